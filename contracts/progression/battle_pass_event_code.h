// The events of the battle pass.
#pragma once

#include <memory>

#include "engine/core/enum_type.h"

namespace gridlane {

// clang-format off
NAMED_ENUM(BattlePassEventCode, int,
    None = -1,
    GoalComplete = 0,                         // BattlePassGoalCompleted, once for each goal
    BattlePassChanged = 1,                    // BattlePassDTO or nothing
    PlayerDataChanged = 2,                    // BattlePassPlayerData or nothing
    Network_ReceivedBattlePass = 3,           // BattlePassDTO
    Network_ReceivedBattlePassData = 4,       // BattlePassData, partial progress that came with another answer
    Network_ReceivedBattlePassPlayerData = 5, // BattlePassPlayerData that came with another answer
    Network_ReceivedClaimPrizes = 6)
// clang-format on

struct Goal;

/// GoalComplete
struct BattlePassGoalCompleted {
    std::shared_ptr<Goal> goal;
    bool isWeeklyGoal = false;
};

}  // namespace gridlane
