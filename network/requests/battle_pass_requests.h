// The requests of a battle pass. The milestones have their own, in progression_requests.h.
#pragma once

#include "contracts/network/request.h"
#include "network/records/battle_pass_records.h"

namespace gridlane {

// Carries no pass id, so the caller needn't know a pass before asking, whereas the claims below
// have to name theirs.
struct GetBattlePassDataRequest {
    GET_REQUEST(GetBattlePassDataRequest, "api/game/gettolvapassdata", GetBattlePassDataResponse)
};

struct ClaimBattlePassPrizesRequest {
    GUID battlePassId{};
    // A list, so one request can claim several prizes; the order of levels plays no part in its
    // type.
    std::vector<int> levelsToClaim{};  // indexes of prizes, despite the name
    bool haveGoalsProgressed = false;
    POST_REQUEST(ClaimBattlePassPrizesRequest, "api/game/battlepass/claimprizes", BattlePassClaimPrizesResponse,
                 battlePassId, levelsToClaim, haveGoalsProgressed)
};

// Has the same answer type as ClaimBattlePassPrizesRequest, so both answers can be handled alike;
// it just leaves out the list of prizes.
struct ClaimAllBattlePassPrizesRequest {
    GUID battlePassId{};
    bool haveGoalsProgressed = false;
    POST_REQUEST(ClaimAllBattlePassPrizesRequest, "api/game/battlepass/claimallprizes", BattlePassClaimPrizesResponse,
                 battlePassId, haveGoalsProgressed)
};

// The count stands before the pass id here, unlike in the claims, which matters to code that fills
// the fields by position. Count and price are both int, so the compiler won't notice if they are
// swapped.
struct BuyBattlePassLevelsRequest {
    int noOfLevels = 0;
    GUID battlePassId{};
    int price = 0;
    bool haveGoalsProgressed = false;
    POST_REQUEST(BuyBattlePassLevelsRequest, "api/game/battlepass/levels", BuyBattlePassLevelsResponse, noOfLevels,
                 battlePassId, price, haveGoalsProgressed)
};

// Names the goal by its index plus isWeeklyGoal, so an index means nothing without that flag.
// There is no pass id and no field for the replacement goal.
struct SwapGoalRequest {
    int oldGoalIndex = 0;
    std::string currencyType{};
    int price = 0;
    bool haveGoalsProgressed = false;
    bool isWeeklyGoal = false;
    POST_REQUEST(SwapGoalRequest, "api/game/battlepass/swapgoals", BattlePassSwapGoalsResponse, oldGoalIndex,
                 currencyType, price, haveGoalsProgressed, isWeeklyGoal)
};

struct DebugSetIsProRequest {
    GUID battlePassId{};
    // Holds the value to set, although the type and the path speak of "pro".
    bool isVeteranPass = false;
    POST_REQUEST(DebugSetIsProRequest, "debug/api/progress/battlepass/setispro", BattlePassSetIsProResponse,
                 battlePassId, isVeteranPass)
};

struct DebugResetPassProgressRequest {
    GUID battlePassId{};
    POST_REQUEST(DebugResetPassProgressRequest, "debug/api/progress/battlepass/resetpassprogress",
                 ResetBattlePassProgressResponse, battlePassId)
};

struct DebugAddPassPointsRequest {
    GUID battlePassId{};
    // An amount to add, whereas newGoalPoints in DebugSetGoalPointsRequest is the new value
    // itself.
    int pointsToAdd = 0;
    POST_REQUEST(DebugAddPassPointsRequest, "debug/api/progress/battlepass/addpoints", AddBattlePassPointsResponse,
                 battlePassId, pointsToAdd)
};

struct DebugSetGoalPointsRequest {
    GUID battlePassId{};
    int goalIndex = 0;
    int newGoalPoints = 0;
    bool isWeeklyGoal = false;
    POST_REQUEST(DebugSetGoalPointsRequest, "debug/api/progress/battlepass/setgoalpoints",
                 BattlePassSetGoalPointsResponse, battlePassId, goalIndex, newGoalPoints, isWeeklyGoal)
};

// The two flags are independent and both start false, so a caller has to ask for each refresh
// explicitly. The path lies under "debug/api/game", not "debug/api/progress" as in the debug
// requests above.
struct DebugResetGoalProgressRequest {
    GUID battlePassId{};
    bool refreshDailyGoals = false;
    bool refreshWeeklyGoals = false;
    POST_REQUEST(DebugResetGoalProgressRequest, "debug/api/game/battlepass/resetgoalprogress",
                 BattlePassResetGoalProgressResponse, battlePassId, refreshDailyGoals, refreshWeeklyGoals)
};

struct DebugSwapGoalRequest {
    int oldGoalIndex = 0;
    bool isWeeklyGoal = false;
    // Empty means that no replacement is named; index 0 is a real choice and differs from that.
    std::optional<int> newGoalIndex{};
    POST_REQUEST(DebugSwapGoalRequest, "debug/api/game/battlepass/swapgoals", BattlePassDebugSwapGoalResponse,
                 oldGoalIndex, isWeeklyGoal, newGoalIndex)
};

}  // namespace gridlane
