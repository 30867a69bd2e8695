// The figures by which the club war is fought. Its times are whole seconds since the start of the season.
#pragma once

#include "engine/core/members.h"
#include "features/clubs/records/club_event_config.h"
#include "server/calendar.h"

namespace gridlane {

namespace war_rules {

inline constexpr int kFactions = 3;  // a faction's number is its row in the sheet "ClubFactions"
inline constexpr int kNoFaction = -1;
inline constexpr int kPlacesOfASide = 10;

inline constexpr int kLongestBattle = 20 * 60;  // people can't begin one when less than this is left of the season
// In seconds before the end of a season: when the computer stops attacking, and when all battles are over.
inline constexpr int kLastAttack = 2 * 60;
inline constexpr int kCeasefire = 60;
inline constexpr int kHoldingTime = 10 * 60;

// In seconds after the end of a battle. The game shows no result on a sector that rests, so the sector changes hands
// first and rests afterwards.
inline constexpr int kUntilSectorIsTaken = 3;
inline constexpr int kUntilSectorRests = kUntilSectorIsTaken + 4;
inline constexpr int kUntilRestIsOver = kUntilSectorRests + 5 * 60;

/// Attackers and defenders have the same figures, because the two records that bring them to the game mix up the sides.
const ClubEventConfig& Config();
const Calendar& Seasons();

GUID FactionId(int faction);
/// kNoFaction if no faction has that id.
int FactionOf(const GUID& id);

}  // namespace war_rules

/// The war's random numbers. Their state is saved with the war, so that it takes the same course in one step or in
/// many, and after a restart.
struct Dice {
    uint64_t state = 0;

    uint64_t Next();
    /// Returns a number from `low` to `high`, both included.
    int Between(int low, int high) { return low + static_cast<int>(Next() % static_cast<uint64_t>(high - low + 1)); }
    int Below(size_t count) { return static_cast<int>(Next() % count); }

    MEMBERS(Dice, state)
};

}  // namespace gridlane
