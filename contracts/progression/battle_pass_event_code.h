// The events of the battle pass.
#pragma once

#include <memory>

#include "foundation/events/event_codes.h"

namespace gridlane {

struct BattlePassDTO;
struct BattlePassData;
struct BattlePassPlayerData;
struct Goal;

/// GoalComplete
struct BattlePassGoalCompleted {
    std::shared_ptr<Goal> goal;
    bool isWeeklyGoal = false;
};

// clang-format off
EVENT_CODES(BattlePassEventCode,
    (None, -1)
    (GoalComplete, 0, BattlePassGoalCompleted)                       // once for each goal
    (BattlePassChanged, 1, BattlePassDTO, Nothing)
    (PlayerDataChanged, 2, BattlePassPlayerData, Nothing)
    (Network_ReceivedBattlePass, 3, BattlePassDTO)
    (Network_ReceivedBattlePassData, 4, BattlePassData)              // partial progress that came with another answer
    (Network_ReceivedBattlePassPlayerData, 5, BattlePassPlayerData)  // that came with another answer
    (Network_ReceivedClaimPrizes, 6))
// clang-format on

}  // namespace gridlane
