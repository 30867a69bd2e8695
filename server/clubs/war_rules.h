// The figures by which the club war is fought. Its times are whole seconds since the start of the season.
#pragma once

#include "engine/core/members.h"
#include "features/clubs/records/club_event_config.h"
#include "server/calendar.h"

namespace gridlane {

namespace war_rules {

inline constexpr int kFactions = 3;  // known by their rows in the sheet "ClubFactions"
inline constexpr int kNoFaction = -1;
inline constexpr int kPlacesOfASide = 10;

inline constexpr int kLongestBattle = 20 * 60;  // also how long before the end of a season people may begin the last
// In seconds before the end of a season: the computer attacks until then, and all battles are over by then.
inline constexpr int kLastAttack = 2 * 60;
inline constexpr int kCeasefire = 60;
inline constexpr int kHoldingTime = 10 * 60;

// After the end of a battle. A tile that rests plays no result, so the sector changes hands first and rests afterwards.
inline constexpr int kUntilSectorIsTaken = 3;
inline constexpr int kUntilSectorRests = kUntilSectorIsTaken + 4;
inline constexpr int kUntilRestIsOver = kUntilSectorRests + 5 * 60;

/// Equal for both sides, because its two ways to the game cross them.
const ClubEventConfig& Config();
const Calendar& Seasons();

GUID FactionId(int faction);
/// kNoFaction for an id that is none.
int FactionOf(const GUID& id);

}  // namespace war_rules

/// The war's chance. It is kept with the war, which so takes the same course in one step or many, and after a restart.
struct Dice {
    uint64_t state = 0;

    uint64_t Next();
    /// Both included.
    int Between(int low, int high) { return low + static_cast<int>(Next() % static_cast<uint64_t>(high - low + 1)); }
    int Below(size_t count) { return static_cast<int>(Next() % count); }

    MEMBERS(Dice, state)
};

}  // namespace gridlane
