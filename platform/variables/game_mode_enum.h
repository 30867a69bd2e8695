#pragma once

#include "engine/core/describe.h"

namespace gridlane {

/// A value of an enumeration that data can extend: each asset is a value, equal only to itself.
class GameEnum : public Object {
    DESCRIBE(GameEnum, Object, name)
public:
    std::string name;  // the asset's name
};

/// Stands in NavigationData for a mode's map, without a place on it.
struct ModeMap {};

/// A game mode, with where the way leads on which the player will enter it. That is set after the last mode was left,
/// and leads there only once: whoever lands the player takes it. The modes are in data/assets/modes:
/// Assets::Get<GameModeEnum>("LadderMode").
class GameModeEnum : public GameEnum {
    DESCRIBE(GameModeEnum, GameEnum)
public:
    Param TakeNavigationData() { return std::exchange(NavigationData, {}); }
    GUID TakeMatch() { return std::exchange(CurrentMatchGUID, GUID::Invalid); }

    GUID CurrentMatchGUID;  // an event, a ladder or a festival
    Param NavigationData;   // a campaign, one of its locations or matches, a lesson, or a ModeMap
};

}  // namespace gridlane
