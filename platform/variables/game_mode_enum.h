#pragma once

#include "engine/core/describe.h"

namespace gridlane {

/// A value of an enumeration that data can extend: each asset is a value, equal only to itself.
class GameEnum : public Object {
    DESCRIBE(GameEnum, Object, name)
public:
    std::string name;  // of the asset
};

/// A game mode, with what it is playing now. They stand in data/assets/modes: Assets::Get<GameModeEnum>("LadderMode").
class GameModeEnum : public GameEnum {
    DESCRIBE(GameModeEnum, GameEnum)
public:
    GUID CurrentMatchGUID;
    Param NavigationData;  // for the mode's screens
};

}  // namespace gridlane
