// The player's level and trophies.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IPlayerLevelService : public IInjectable {
public:
    virtual int Level() const = 0;
    virtual int EloScore() const = 0;
    /// The level on the scale of the game's first version; -1 without a conversion table.
    virtual int LevelScaledToV1() const = 0;
};

}  // namespace gridlane
