// The player's battle pass for one season: its levels and goals, and how far the player has come.
#pragma once

#include <map>
#include <set>

#include "contracts/network/i_network_request_handler.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"
#include "network/records/battle_pass_records.h"
#include "player/progress/pass_levels.h"

namespace gridlane {

/// Keeps the pass and the player's state, adds the progress that comes with other answers, and reports each change by a
/// BattlePassEventCode. What screens ask for in every frame is worked out only when something has changed.
class BattlePassManager : public Object {
public:
    struct SyncTimes {
        int autoSyncSeconds;
        float minSecsBetweenUpdates;
    };
    using Goals = std::map<int, std::shared_ptr<Goal>>;  // by their index in the pass

    /// The manager's routine runs on `host`.
    BattlePassManager(Ref<INetworkRequestHandler> networkRequestHandler, Component& host)
        : BattlePassManager(networkRequestHandler, host, {900, 30}) {}
    BattlePassManager(Ref<INetworkRequestHandler> networkRequestHandler, Component& host, SyncTimes times);
    void Init();
    void Dispose();

    // ---- The pass and its levels

    const std::shared_ptr<BattlePassDTO>& GetCurrentPass() const { return m_currentBattlePass; }
    const std::shared_ptr<BattlePassPlayerData>& GetBattlePassPlayerData() const { return m_battlePassPlayerData; }
    bool IsPassActive() const;
    static int GetLevelBasedOnPoints(const BattlePassDTO* pass, int points) {
        return PassLevels(pass, nullptr).ReachedWith(points);
    }
    int GetCurrentLevel() const { return Levels().Current(); }
    int GetCurrentPoints() const { return Levels().Points(); }
    /// Returns -1 when the pass has no levels.
    int GetPassLevelAmount() const {
        return m_currentBattlePass && m_currentBattlePass->levels ? Levels().Count() : -1;
    }
    int GetLevelPointsLimit(int level) const { return Levels().PointsOf(level); }
    /// The points since the start of the current level, and how many points a level takes after the one before it.
    int GetLevelAdjustedPoints() const { return GetCurrentPoints() - GetLevelPointsLimit(GetCurrentLevel()); }
    int GetLevelAdjustedPointsLimit(int level) const {
        return GetLevelPointsLimit(level) - GetLevelPointsLimit(level - 1);
    }
    int GetLevelCostToSkip(int level) const { return Levels().CostToSkip(level); }
    bool IsProUnlocked() const { return m_battlePassPlayerData && m_battlePassPlayerData->isPro; }
    bool IsVeteranAvailable() const;

    // ---- Prizes; see PassLevels for their indexes

    bool HasPrizeLevelsToClaim() const { return GetAmountPrizeLevelsToClaim() > 0; }
    bool HasPrizeIndexesLeftToClaim() const { return !m_prizeIndexesLeftToClaim.empty(); }
    /// Returns -1 until the player's state has arrived.
    int GetAmountPrizeLevelsToClaim() const;
    /// Returns -1 when there is nothing to claim.
    int GetNextPrizeLevelToClaim() const { return HasPrizeLevelsToClaim() ? *m_prizeLevelsLeftToClaim->begin() : -1; }
    const std::vector<int>& GetPrizeIndexesLeftToClaim() const { return m_prizeIndexesLeftToClaim; }
    bool IsPrizeIndexAvailableToClaim(int prizeIndex) const;
    bool TryGetLevelPrizes(int level, std::shared_ptr<Reward>& freePrize, std::shared_ptr<Reward>& proPrize) const;

    // ---- Goals

    const Goals& DailyGoalDictionary() const { return m_daily.goals; }
    const Goals& WeeklyGoalDictionary() const { return m_weekly.goals; }
    /// Whether any goal of these types is still open.
    bool IsGoalTypeActive(const std::vector<int>& goalTypes) const;
    /// Goals that were completed but haven't been shown to the player yet. Daily goals come first.
    bool HasGoalsCompletedToShow() const { return !m_daily.completed.empty() || !m_weekly.completed.empty(); }
    std::shared_ptr<Goal> TakeFirstGoalCompletedToShow();
    RecordList<Goal> GetGoalsCompletedToShow() const;
    void ClearGoalsCompletedToShow();

    // ---- Requests. When one fails, nothing changes.

    bool WaitingForNetworkResponse() const { return m_waitingForNetworkResponse; }
    /// Brings the next sync forward, as close to the last one as the minimum interval allows.
    void UpdateWhenAllowed();
    void NetworkGetBattlePassData();
    void NetworkClaimPrizes(const GUID& battlePassId, const std::vector<int>& prizeIndexes,
                            bool hasBattlePassProgressed);
    void NetworkClaimAllPrizes(const GUID& battlePassId, bool hasBattlePassProgressed);
    void NetworkBuyBattlePassLevels(int numberOfLevels, bool hasBattlePassProgressed);
    void NetworkSwapGoals(int oldGoalIndex, const std::string& currencyType, int price, bool isWeeklyGoal,
                          bool hasBattlePassProgressed);

    void NetworkDebugSetIsPro(const GUID& battlePassId, bool isVeteranPass);
    void NetworkDebugResetBattlePassData(const GUID& battlePassId);
    void NetworkDebugAddPassPoints(const GUID& battlePassId, int pointsToAdd);
    void NetworkDebugSetGoalPoints(const GUID& battlePassId, int goalIndex, int newGoalPoints, bool isWeeklyGoal);
    void NetworkDebugResetGoalProgress(const GUID& battlePassId, bool refreshDailyGoals, bool refreshWeeklyGoals);
    /// If `newGoalIndex` is below 0, the server chooses the new goal.
    void NetworkDebugSwapGoal(int oldGoalIndex, bool isWeeklyGoal, int newGoalIndex);

protected:
    /// Called in every frame in which the pass may update and no request is running.
    virtual void SyncWhenDue();
    void ReceiveBattlePass(const std::shared_ptr<BattlePassDTO>& pass);
    void ReceiveBattlePassPlayerData(const std::shared_ptr<BattlePassPlayerData>& data);

    bool m_canUpdatePass = false;
    bool m_waitingForNetworkResponse = false;
    Ref<INetworkRequestHandler> m_networkRequestHandler;

private:
    struct GoalsOfAKind {
        bool isWeekly;
        OptionalRecords<GoalProgress> BattlePassPlayerData::* progress;
        Goals goals{};
        std::vector<int> completed{};  // the indexes of completed goals that haven't been shown yet

        void Take(const OptionalRecords<Goal>& list);
        std::shared_ptr<Goal> Find(int goalIndex) const;
    };

    PassLevels Levels() const { return {m_currentBattlePass.get(), m_battlePassPlayerData.get()}; }
    GoalsOfAKind& KindOf(bool isWeekly) { return isWeekly ? m_weekly : m_daily; }
    Routine UpdateRoutine();

    void OnNetworkEvent(EnumValue code, const Param& parameter);
    void ReceiveBattlePassData(const BattlePassData* update);
    void ReceiveSwapGoals(int oldGoalIndex, const std::shared_ptr<Goal>& newGoal,
                          const std::shared_ptr<GoalProgress>& newProgress, GoalsOfAKind& kind);
    void UpdateGoalProgress(GoalsOfAKind& kind, const OptionalRecords<GoalProgress>& news);
    void CheckGoalComplete(GoalsOfAKind& kind, const BattlePassPlayerData& news);
    void TellOfPlayerData();

    /// `isWaiting` is true until the request has ended. `ended` is called then, whatever the outcome.
    template <Request R>
    void Send(
        const R& request, std::function<void(const typename R::Answer&)> receive, bool& isWaiting,
        RequestOptions options = {}, std::function<void()> ended = [] {});
    /// For requests whose answer holds the player's state, and sometimes the pass too.
    template <Request R>
    void SendForState(
        const R& request, bool& isWaiting, RequestOptions options = {}, std::function<void()> ended = [] {});

    Ref<Component> m_host;
    SyncTimes m_times;
    RouterSubscription m_subscription;
    Started m_updateRoutine;
    double m_lastUpdateTime = 0;  // in real time
    DateTime m_nextDayStartTime;
    bool m_waitingForResetPassData = false;
    bool m_waitingForAddBattlePassPoints = false;

    std::shared_ptr<BattlePassDTO> m_currentBattlePass;
    std::shared_ptr<BattlePassPlayerData> m_battlePassPlayerData;
    GoalsOfAKind m_daily{false, &BattlePassPlayerData::dailyGoalProgress};
    GoalsOfAKind m_weekly{true, &BattlePassPlayerData::weeklyGoalProgress};
    std::set<int> m_activeGoalTypeSet;
    std::optional<std::set<int>> m_prizeLevelsLeftToClaim;
    std::vector<int> m_prizeIndexesLeftToClaim;
};

}  // namespace gridlane
