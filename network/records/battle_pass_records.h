// The battle pass: its levels and goals, and the player's progress.
#pragma once

#include "engine/core/date_time.h"
#include "network/records/platform_responses.h"

namespace gridlane {

// One entry in the `restrictions` of a goal. The value is text whatever the type, and may be
// absent.
struct Restriction : Record {
    int32_t type = 0;
    OptionalText value;

    RECORD(Restriction, Record, type, value)
};

// What a goal asks for. How far the player has come stands apart in GoalProgress, which repeats
// goalIndex and type.
struct Goal : Record {
    int32_t goalIndex = 0, type = 0, targetAmount = 0, pointsWorth = 0;
    OptionalText goalString;
    OptionalRecords<Restriction> restrictions;
    int32_t minTier = 0;
    // No end is stored; it follows from this and the duration. With 86400, the goal ends one day
    // after its start.
    DateTime startDate;
    int32_t duration = 0;  // seconds

    RECORD(Goal, Record, goalIndex, type, targetAmount, pointsWorth, goalString, restrictions, minTier, startDate,
           duration)
};

/// The player's progress on one goal.
struct GoalProgress : Record {
    bool isComplete = false;
    int32_t goalIndex = 0, type = 0;
    // A float, while Goal::targetAmount is a whole number. Comparing the two converts the target
    // to float, which is exact up to 16777216.
    float progression = 0;

    /// The server's time at which the client last merged this entry; never sent.
    int64_t UpdateTicks() const { return m_updateTicks; }
    void SetUpdateTicks(int64_t ticks) { m_updateTicks = ticks; }

    // Leaves out m_updateTicks, which belongs to the client alone. A new field that is to travel
    // must be named here.
    RECORD(GoalProgress, Record, isComplete, goalIndex, type, progression)

private:
    // Stays 0 until SetUpdateTicks is called, which marks an entry that hasn't been merged yet.
    int64_t m_updateTicks = 0;
};

// One prize of a level. Whether it is an amateur or a pro prize is told by the list that holds it,
// not by a field.
struct Reward : Record {
    int32_t rewardType = 0;
    OptionalText rewardId;
    int32_t rewardAmount = 0;
    bool isBigPrize = false;

    RECORD(Reward, Record, rewardType, rewardId, rewardAmount, isBigPrize)
};

// The level's number isn't stored; it follows from the position in BattlePassDTO::levels, so that
// list must keep its order and have no gaps.
struct PassLevel : Record {
    OptionalRecords<Reward> amateurRewards, proRewards;
    // If two levels in a row need 100 and 250, a player with 180 points has reached the first and
    // lacks 70 for the second.
    int32_t points = 0;  // needed for this level, counted from the start of the pass
    int32_t costToSkip = 0;

    RECORD(PassLevel, Record, amateurRewards, proRewards, points, costToSkip)
};

/// One battle pass. Entry k - 1 of `levels` describes level k.
struct BattlePassDTO : Record {
    StrictGUID id;
    int32_t version = 0;
    DateTime startDate, endDate;
    OptionalText name;
    // A number of its own, which nothing here ties to the size of the list below; the same holds
    // for the weekly goals.
    int32_t numberOfDailyGoals = 0;
    OptionalRecords<Goal> dailyGoals;
    int32_t numberOfWeeklyGoals = 0;
    OptionalRecords<Goal> weeklyGoals;
    // The size also enters the indexes in prizeLevelsClaimed. With 50 levels, the free prize of
    // level 3 is 2 and its pro prize is 52, so another size would shift the pro prizes.
    OptionalRecords<PassLevel> levels;
    int32_t levelsUnlockedWithVeteranPass = 0, maxLevelVeteranPassCanBeClaimed = 0;
    // The price of a swap is a currency with an amount, and weekly goals have a pair of their own.
    OptionalText swapGoalCostCurrencyType;
    int32_t swapGoalCostAmount = 0;
    OptionalText swapWeeklyGoalCostCurrencyType;
    int32_t swapWeeklyGoalCostAmount = 0;

    RECORD(BattlePassDTO, Record, id, version, startDate, endDate, name, numberOfDailyGoals, dailyGoals,
           numberOfWeeklyGoals, weeklyGoals, levels, levelsUnlockedWithVeteranPass, maxLevelVeteranPassCanBeClaimed,
           swapGoalCostCurrencyType, swapGoalCostAmount, swapWeeklyGoalCostCurrencyType, swapWeeklyGoalCostAmount)
};

/// The player's state in one pass.
struct BattlePassPlayerData : Record {
    // The pass is named by text here, whereas BattlePassDTO::id is a StrictGUID.
    OptionalText corvexId, passId;
    int32_t currentPoints = 0, day = 0;
    bool isPro = false, isVeteran = false;
    /// The indexes of the claimed prizes: k - 1 is the free prize of level k; its pro prize has that number plus the
    /// number of levels.
    OptionalList<int32_t> prizeLevelsClaimed;
    OptionalRecords<GoalProgress> dailyGoalProgress, weeklyGoalProgress;
    int32_t upgradeToNextLevelCost = 0;

    RECORD(BattlePassPlayerData, Record, corvexId, passId, currentPoints, day, isPro, isVeteran, prizeLevelsClaimed,
           dailyGoalProgress, weeklyGoalProgress, upgradeToNextLevelCost)
};

/// Changes of the battle pass that come with other answers.
struct BattlePassData : Record {
    // Counts levels gained, and isn't the level reached; 0 means that none was gained.
    int32_t battlePassLevelUps = 0;
    OptionalRecords<GoalProgress> battlePassDailyGoalProgress, battlePassWeeklyGoalProgress;
    bool needToRefresh = false;
    int32_t upgradeToNextLevelCost = 0;

    RECORD(BattlePassData, Record, battlePassLevelUps, battlePassDailyGoalProgress, battlePassWeeklyGoalProgress,
           needToRefresh, upgradeToNextLevelCost)
};

// The pointer is null in a new record, so it must be tested before use.
struct BattlePassBaseResponse : BaseResponse {
    std::shared_ptr<BattlePassData> battlePassData;

    RECORD(BattlePassBaseResponse, BaseResponse, battlePassData)
};

// Brings the pass along with the player's state, as the indexes of claimed pro prizes can't be
// read without the number of levels.
struct GetBattlePassDataResponse : BaseResponse {
    std::shared_ptr<BattlePassDTO> battlePass;
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;

    RECORD(GetBattlePassDataResponse, BaseResponse, battlePass, battlePassPlayerData)
};

/// Despite its name, `battlePassData` is the whole state of the player.
struct BattlePassClaimPrizesResponse : BaseResponse {
    // Not the type that BattlePassBaseResponse has under this name. The level-ups and the refresh
    // flag, which lie inside BattlePassData there, stand beside the state here.
    std::shared_ptr<BattlePassPlayerData> battlePassData;
    bool needToRefreshBattlePassData = false;
    int32_t battlePassLevelUps = 0;

    RECORD(BattlePassClaimPrizesResponse, BaseResponse, battlePassData, needToRefreshBattlePassData, battlePassLevelUps)
};

// Brings the player's whole state instead of changes, so it can replace the old one without a
// merge.
struct BuyBattlePassLevelsResponse : BaseResponse {
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;

    RECORD(BuyBattlePassLevelsResponse, BaseResponse, battlePassPlayerData)
};

// The new goal comes as its definition, but the player's side comes as changes, not as the whole
// state.
struct BattlePassSwapGoalsResponse : BaseResponse {
    std::shared_ptr<Goal> newGoal;
    std::shared_ptr<BattlePassData> battlePassData;

    RECORD(BattlePassSwapGoalsResponse, BaseResponse, newGoal, battlePassData)
};

// Has the same single member as BuyBattlePassLevelsResponse, and so have the next two answers.
struct BattlePassSetIsProResponse : BaseResponse {
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;

    RECORD(BattlePassSetIsProResponse, BaseResponse, battlePassPlayerData)
};

struct ResetBattlePassProgressResponse : BaseResponse {
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;

    RECORD(ResetBattlePassProgressResponse, BaseResponse, battlePassPlayerData)
};

struct AddBattlePassPointsResponse : BaseResponse {
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;

    RECORD(AddBattlePassPointsResponse, BaseResponse, battlePassPlayerData)
};

// The level-ups come separately, because BattlePassPlayerData has no field for them.
struct BattlePassSetGoalPointsResponse : BaseResponse {
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;
    int32_t battlePassLevelUps = 0;

    RECORD(BattlePassSetGoalPointsResponse, BaseResponse, battlePassPlayerData, battlePassLevelUps)
};

// Has the same two members as GetBattlePassDataResponse, so the pass itself can be replaced too.
struct BattlePassResetGoalProgressResponse : BaseResponse {
    std::shared_ptr<BattlePassDTO> battlePass;
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;

    RECORD(BattlePassResetGoalProgressResponse, BaseResponse, battlePass, battlePassPlayerData)
};

// Gives the new goal's definition and its progress as two records. Unlike
// BattlePassSwapGoalsResponse, it has no lists of changes and no refresh flag.
struct BattlePassDebugSwapGoalResponse : BaseResponse {
    std::shared_ptr<Goal> newGoalPassData;
    std::shared_ptr<GoalProgress> newGoalPlayerData;
    int32_t battlePassLevelUps = 0;

    RECORD(BattlePassDebugSwapGoalResponse, BaseResponse, newGoalPassData, newGoalPlayerData, battlePassLevelUps)
};

}  // namespace gridlane
