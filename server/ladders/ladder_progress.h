// What the server remembers of a player on a ladder: attempts, rungs beaten, wins and items paid. Each run has its own.
#pragma once

#include "network/records/ladder_records.h"
#include "server/ladders/ladder_run.h"

namespace gridlane {

class ServerPlayer;

/// With the attempts that the last refill has brought. Null before the player's first match on it.
std::shared_ptr<LadderPlayerDataDto> LadderProgressOf(ServerPlayer& player, const LadderRun& run, DateTime now);
/// The same to be changed, and a new one before the first match. Runs that are over are forgotten.
std::shared_ptr<LadderPlayerDataDto> ChangeLadderProgress(ServerPlayer& player, const LadderRun& run, DateTime now);

/// A rung that is tried for the first time gets its entry.
LadderRungDto& ReachRung(LadderPlayerDataDto& progress, int rung);
/// Three stars are a win, and beat the next rung; fewer are kept as its best result. True for a win.
bool CountLadderMatch(LadderPlayerDataDto& progress, int rung, int stars);

/// Each round of the lock, and whether the player has won it.
RecordList<LadderRequirementDto> RequirementRecords(ServerPlayer& player, const LadderLock& lock, DateTime now);

}  // namespace gridlane
