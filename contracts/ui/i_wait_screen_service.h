// A screen that covers the game and asks the player to wait.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IWaitScreenService : public IInjectable {
public:
    virtual void SetWaitScreenEnabled(bool enabled) = 0;
};

}  // namespace gridlane
