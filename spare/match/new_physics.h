// The race simulation with another model of the engine, to compare it with the one that decides races.
#pragma once

#include "match/simulation/challenge_stats.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

/// Here an upgraded engine has its own performance curve, and a lighter car gets a boost too. The driver reacts to the
/// limits just ahead, and doesn't plan.
ChallengeStats CalculateChallengeResult_NewPhysics(const ChallengeData& challenge, const CardRecord& card);

}  // namespace gridlane
