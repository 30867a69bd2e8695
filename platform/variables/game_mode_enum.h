#pragma once

#include "engine/core/describe.h"

namespace gridlane {

/// A value of an enumeration that data can extend: each asset is a value, equal only to itself.
class GameEnum : public Object {
    DESCRIBE(GameEnum, Object, name)
public:
    std::string name;  // the asset's name
};

/// A game mode, with what is being played in it now. The modes are in data/assets/modes:
/// Assets::Get<GameModeEnum>("LadderMode").
class GameModeEnum : public GameEnum {
    DESCRIBE(GameModeEnum, GameEnum)
public:
    GUID CurrentMatchGUID;
    Param NavigationData;  // tells the mode's screens what to show
};

}  // namespace gridlane
