// The volumes that the player has set.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IAudioService : public IInjectable {
public:
    virtual float SfxVol() const = 0;  // 0..1
    virtual float MusicVol() const = 0;
};

}  // namespace gridlane
