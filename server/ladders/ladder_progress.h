// What the server remembers of a player on a ladder: attempts, beaten rungs, wins and paid items. It is kept for each
// run separately.
#pragma once

#include "network/records/ladder_records.h"
#include "server/ladders/ladder_run.h"

namespace gridlane {

class PrizeGrowth;
class ServerPlayer;

/// The player's progress, including the attempts that have been refilled by now. Null before the player's first match.
std::shared_ptr<LadderPlayerDataDto> LadderProgressOf(ServerPlayer& player, const LadderRun& run, DateTime now);
/// The same, but to be changed; creates it before the first match. Progress in runs that are over is deleted.
std::shared_ptr<LadderPlayerDataDto> ChangeLadderProgress(ServerPlayer& player, const LadderRun& run, DateTime now);

/// The progress on that rung. Creates its entry at the first attempt.
LadderRungDto& ReachRung(LadderPlayerDataDto& progress, int rung);
/// Three stars are a win and open the next rung. With fewer stars only the rung's best result is kept. Returns true for
/// a win.
bool CountLadderMatch(LadderPlayerDataDto& progress, int rung, int stars);

/// What that rung can bring this player: cash grows with the level, and at the highest one it takes the place of
/// experience and levels.
std::vector<LadderPrizeRow> PrizesOfRung(ServerPlayer& player, const PrizeGrowth& growth, const LadderDesign& design,
                                         int rung);

/// The rounds that the lock asks for, and whether the player has won each of them.
RecordList<LadderRequirementDto> RequirementRecords(ServerPlayer& player, const LadderLock& lock, DateTime now);

}  // namespace gridlane
