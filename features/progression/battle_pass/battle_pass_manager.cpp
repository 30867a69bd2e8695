/*
 * Holds the current battle pass and the player's progress in it, and keeps both in step with the
 * server. News comes in as network events or as answers to the requests at the end; both go
 * through the same Receive methods, which store it, note newly completed goals and route events to
 * the rest of the game. UpdateRoutine asks for a full sync when one is due. Daily and weekly goals
 * share one code path through GoalsOfAKind, whose `progress` member pointer picks the matching
 * list in the player data. The active goal types and the prizes left to claim are derived values,
 * rebuilt in TellOfPlayerData.
 */
#include "features/progression/battle_pass/battle_pass_manager.h"

#include <algorithm>
#include <cmath>

#include "contracts/progression/battle_pass_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/battle_pass_requests.h"

namespace gridlane {

namespace {

// Skips null entries, so a result other than end() can be dereferenced twice. With a list that
// isn't const, the caller can replace the entry through the iterator.
auto FindProgress(auto& list, int goalIndex) {
    return std::ranges::find_if(list,
                                [goalIndex](const auto& entry) { return entry && entry->goalIndex == goalIndex; });
}

// Turns the event's plain pointer into shared ownership, for records that the manager keeps after
// the event is over.
template <class T>
std::shared_ptr<T> Shared(const Param& parameter) {
    return Ref<T>(parameter.As<T>()).Share();
}

}  // namespace

BattlePassManager::BattlePassManager(Ref<INetworkRequestHandler> networkRequestHandler, Component& host,
                                     SyncTimes times)
    : m_networkRequestHandler(networkRequestHandler), m_host(&host), m_times(times) {
    using enum BattlePassEventCode;
    // Subscribes at construction, so news is taken in even before Init starts the regular syncs.
    m_subscription = EventRouter::Global().Subscribe(
        this, {Network_ReceivedBattlePass, Network_ReceivedBattlePassData, Network_ReceivedBattlePassPlayerData},
        &BattlePassManager::OnNetworkEvent);
    if (!m_networkRequestHandler) {
        DebugUtils::LogError(this, "BattlePassManager - Bad initialization. NetworkRequestHandler is null!");
    }
}

void BattlePassManager::Init() {
    m_updateRoutine = m_host->StartRoutine(UpdateRoutine());
}

void BattlePassManager::Dispose() {
    m_subscription = {};
    if (m_host) {
        m_host->StopRoutine(m_updateRoutine);
    }
}

// ---- Questions

bool BattlePassManager::IsPassActive() const {
    // At the exact end time the pass is no longer active. Without a network handler there is no
    // server time to compare with, so the answer is false.
    return m_currentBattlePass && m_networkRequestHandler &&
           m_currentBattlePass->endDate > m_networkRequestHandler->ServerUtcDateTime();
}

bool BattlePassManager::IsVeteranAvailable() const {
    return m_currentBattlePass && m_battlePassPlayerData && !m_battlePassPlayerData->isVeteran &&
           GetCurrentLevel() <= m_currentBattlePass->maxLevelVeteranPassCanBeClaimed;
}

int BattlePassManager::GetAmountPrizeLevelsToClaim() const {
    // -1 means that no player data has been processed yet, as opposed to 0 for nothing left to
    // claim.
    return m_prizeLevelsLeftToClaim ? static_cast<int>(m_prizeLevelsLeftToClaim->size()) : -1;
}

bool BattlePassManager::IsPrizeIndexAvailableToClaim(int prizeIndex) const {
    return std::ranges::count(m_prizeIndexesLeftToClaim, prizeIndex) > 0;
}

bool BattlePassManager::TryGetLevelPrizes(int level, std::shared_ptr<Reward>& freePrize,
                                          std::shared_ptr<Reward>& proPrize) const {
    // Gives only the first prize of each list. Both outputs are always written, and either can be
    // null even when the result is true, which says only that the level exists.
    const PassLevel* entry = Levels().Find(level);
    freePrize = entry && !entry->amateurRewards->empty() ? entry->amateurRewards->front() : nullptr;
    proPrize = entry && !entry->proRewards->empty() ? entry->proRewards->front() : nullptr;
    return entry != nullptr;
}

bool BattlePassManager::IsGoalTypeActive(const std::vector<int>& goalTypes) const {
    return std::ranges::any_of(goalTypes, [this](int type) { return m_activeGoalTypeSet.contains(type); });
}

std::shared_ptr<Goal> BattlePassManager::TakeFirstGoalCompletedToShow() {
    for (GoalsOfAKind* kind : {&m_daily, &m_weekly}) {
        if (m_currentBattlePass && !kind->completed.empty()) {
            std::shared_ptr<Goal> goal = kind->Find(kind->completed.front());
            // The index leaves the list even if its goal is no longer known, for example after a
            // swap. Daily goals come before weekly ones.
            kind->completed.erase(kind->completed.begin());
            if (goal) {
                return goal;
            }
        }
    }
    return nullptr;
}

// Unlike TakeFirstGoalCompletedToShow, this leaves the lists as they are;
// ClearGoalsCompletedToShow empties them.
RecordList<Goal> BattlePassManager::GetGoalsCompletedToShow() const {
    RecordList<Goal> goals;
    for (const GoalsOfAKind* kind : {&m_daily, &m_weekly}) {
        for (int index : kind->completed) {
            if (std::shared_ptr<Goal> goal = kind->Find(index); goal && m_currentBattlePass) {
                goals.push_back(goal);
            }
        }
    }
    return goals;
}

void BattlePassManager::ClearGoalsCompletedToShow() {
    m_daily.completed.clear();
    m_weekly.completed.clear();
}

std::shared_ptr<Goal> BattlePassManager::GoalsOfAKind::Find(int goalIndex) const {
    auto goal = goals.find(goalIndex);
    return goal == goals.end() ? nullptr : goal->second;
}

// ---- Staying in step with the server

Routine BattlePassManager::UpdateRoutine() {
    while (true) {
        // The waiting flag matters because m_lastUpdateTime changes only when the sync ends.
        // Without it, a sync that is due would be sent again on each frame until then.
        if (m_canUpdatePass && !m_waitingForNetworkResponse) {
            SyncWhenDue();
        }
        AWAIT(NextFrame);
    }
}

void BattlePassManager::SyncWhenDue() {
    if (Clock::RealTime() >= m_lastUpdateTime + m_times.autoSyncSeconds) {
        // A new day of the pass doesn't send a request directly but brings the next sync forward.
        // If that sync fails, m_nextDayStartTime stays in the past, so another try follows after
        // the minimum wait.
        NetworkGetBattlePassData();
    } else if (IsPassActive() && m_networkRequestHandler->ServerUtcDateTime() >= m_nextDayStartTime) {
        UpdateWhenAllowed();
    }
}

// Brings the next sync forward while keeping minSecsBetweenUpdates since the last one. Calling it
// repeatedly doesn't push the sync back, as nothing changes once it is due within that time.
void BattlePassManager::UpdateWhenAllowed() {
    double now = Clock::RealTime();
    if (m_lastUpdateTime + m_times.autoSyncSeconds - now > m_times.minSecsBetweenUpdates) {
        // With an automatic sync each 600 seconds, a minimum of 30, a last update at 1090 and now
        // at 1100, the sync is due at 1120. m_lastUpdateTime is set back to 520, so that
        // SyncWhenDue fires at 520 + 600. It is then no longer the real time of the last update.
        double due = std::max(now, std::min(m_lastUpdateTime, now) + m_times.minSecsBetweenUpdates);
        m_lastUpdateTime = due - m_times.autoSyncSeconds;
    }
}

// ---- What arrives

void BattlePassManager::OnNetworkEvent(EnumValue code, const Param& parameter) {
    if (code == BattlePassEventCode::Network_ReceivedBattlePass) {
        ReceiveBattlePass(Shared<BattlePassDTO>(parameter));
    } else if (code == BattlePassEventCode::Network_ReceivedBattlePassData) {
        // This update is only read during the call, so a plain pointer will do. The other two
        // records are stored and need shared ownership.
        ReceiveBattlePassData(parameter.As<BattlePassData>());
    } else {
        ReceiveBattlePassPlayerData(Shared<BattlePassPlayerData>(parameter));
    }
}

void BattlePassManager::GoalsOfAKind::Take(const OptionalRecords<Goal>& list) {
    // Goals are dropped only when a list has come, so a pass without one keeps the known goals,
    // while an empty list removes them all.
    if (list) {
        goals.clear();
    }
    for (const std::shared_ptr<Goal>& goal : *list) {
        if (goal) {
            goals[goal->goalIndex] = goal;
        }
    }
}

void BattlePassManager::ReceiveBattlePass(const std::shared_ptr<BattlePassDTO>& pass) {
    m_currentBattlePass = pass;
    if (pass) {
        m_daily.Take(pass->dailyGoals);
        m_weekly.Take(pass->weeklyGoals);
    }
    if (pass && m_networkRequestHandler) {
        // Days count from the moment the pass started, not from midnight. If 2 days and 5 hours
        // have gone by, the next day starts 3 days after the start.
        double days = std::floor((m_networkRequestHandler->ServerUtcDateTime() - pass->startDate).TotalDays());
        m_nextDayStartTime = pass->startDate + TimeSpan::FromDays(days + 1);
    }
    Route(BattlePassEventCode::BattlePassChanged, pass);
}

void BattlePassManager::ReceiveBattlePassPlayerData(const std::shared_ptr<BattlePassPlayerData>& data) {
    // Must run before the new record is stored, because CheckGoalComplete reads the old one from
    // m_battlePassPlayerData. With the first record there is nothing to compare, so goals
    // completed earlier aren't announced.
    if (data && m_battlePassPlayerData) {
        CheckGoalComplete(m_daily, *data);
        CheckGoalComplete(m_weekly, *data);
    }
    m_battlePassPlayerData = data;
    TellOfPlayerData();
}

// Notes goals that were incomplete in the stored record and are complete in the new one. No points
// are added here, since the new record replaces the whole old one, including its points.
void BattlePassManager::CheckGoalComplete(GoalsOfAKind& kind, const BattlePassPlayerData& news) {
    const RecordList<GoalProgress>& before = *(*m_battlePassPlayerData.*kind.progress);
    const RecordList<GoalProgress>& after = *(news.*kind.progress);
    // Entries are compared place by place. Lists of different lengths are skipped altogether, and
    // so is a place that now holds another goal.
    for (size_t place = 0; before.size() == after.size() && place < after.size(); ++place) {
        const auto& [was, is] = std::tie(before[place], after[place]);
        if (was && is && was->goalIndex == is->goalIndex && !was->isComplete && is->isComplete) {
            kind.completed.push_back(is->goalIndex);
        }
    }
}

// Merges a partial update into the stored player data, so it does nothing until a full record has
// arrived.
void BattlePassManager::ReceiveBattlePassData(const BattlePassData* update) {
    if (!update || !m_battlePassPlayerData) {
        return;
    }
    // The rest of the update is ignored in this case, as the full sync will bring the whole state.
    if (update->needToRefresh) {
        UpdateWhenAllowed();
        return;
    }
    // Zero or less leaves the known cost unchanged.
    if (update->upgradeToNextLevelCost > 0) {
        m_battlePassPlayerData->upgradeToNextLevelCost = update->upgradeToNextLevelCost;
    }
    UpdateGoalProgress(m_daily, update->battlePassDailyGoalProgress);
    UpdateGoalProgress(m_weekly, update->battlePassWeeklyGoalProgress);
    TellOfPlayerData();
}

void BattlePassManager::UpdateGoalProgress(GoalsOfAKind& kind, const OptionalRecords<GoalProgress>& news) {
    // This copy of the pointer keeps the record alive, and `stored` valid, even if a listener of
    // GoalComplete causes m_battlePassPlayerData to be replaced.
    std::shared_ptr<BattlePassPlayerData> player = m_battlePassPlayerData;
    OptionalRecords<GoalProgress>& stored = *player.*kind.progress;
    for (const std::shared_ptr<GoalProgress>& entry : *news) {
        if (!entry || !stored) {
            continue;
        }
        entry->SetUpdateTicks(m_networkRequestHandler ? m_networkRequestHandler->ServerUtcDateTime().ticks : 0);
        RecordList<GoalProgress> merged = *stored;
        auto known = FindProgress(merged, entry->goalIndex);
        // A goal seen for the first time is only added. Even if it is already complete, it gives
        // no points and isn't announced.
        if (known == merged.end()) {
            merged.push_back(entry);
        } else if (!std::exchange(*known, entry)->isComplete && entry->isComplete) {
            kind.completed.push_back(entry->goalIndex);
            if (std::shared_ptr<Goal> goal = kind.Find(entry->goalIndex)) {
                // The exchange above stores the new entry and tests the old one, so points are
                // added only on the change to complete. A goal worth 50 takes 120 points to 170,
                // and a repeat of the same news adds nothing.
                player->currentPoints += goal->pointsWorth;
                Route(BattlePassEventCode::GoalComplete, BattlePassGoalCompleted{goal, kind.isWeekly});
            }
        }
        stored = std::move(merged);
    }
}

void BattlePassManager::ReceiveSwapGoals(int oldGoalIndex, const std::shared_ptr<Goal>& newGoal,
                                         const std::shared_ptr<GoalProgress>& newProgress, GoalsOfAKind& kind) {
    if (!newGoal || !newProgress || !m_battlePassPlayerData) {
        return;
    }
    // The new progress takes the old one's place in the list. If the old goal has no progress
    // entry, nothing is changed at all.
    RecordList<GoalProgress> progress = *(*m_battlePassPlayerData.*kind.progress);
    auto old = FindProgress(progress, oldGoalIndex);
    if (old == progress.end()) {
        return;
    }
    *old = newProgress;
    *m_battlePassPlayerData.*kind.progress = std::move(progress);
    // Erase first: if the new goal has the same index as the old one, the other order would remove
    // the new goal.
    kind.goals.erase(oldGoalIndex);
    kind.goals[newGoal->goalIndex] = newGoal;
    TellOfPlayerData();
}

// Rebuilds the derived values and only then routes the event, so listeners see them up to date.
// Call it after each change to the player data. When that is null, the active goal types stay as
// they were, but the event is still sent.
void BattlePassManager::TellOfPlayerData() {
    if (m_battlePassPlayerData) {
        m_activeGoalTypeSet.clear();
        for (const GoalsOfAKind* kind : {&m_daily, &m_weekly}) {
            for (const std::shared_ptr<GoalProgress>& entry : *(*m_battlePassPlayerData.*kind->progress)) {
                if (entry && !entry->isComplete) {
                    m_activeGoalTypeSet.insert(entry->type);
                }
            }
        }
    }
    m_prizeIndexesLeftToClaim = Levels().PrizeIndexesLeftToClaim();
    m_prizeLevelsLeftToClaim.emplace();
    for (int index : m_prizeIndexesLeftToClaim) {
        // Prize indexes run through all levels and then start over, while levels count from 1.
        // With 10 levels, indexes 3 and 13 both give level 4.
        m_prizeLevelsLeftToClaim->insert(index % Levels().Count() + 1);
    }
    Route(BattlePassEventCode::PlayerDataChanged, m_battlePassPlayerData);
}

// ---- Requests

template <Request R>
void BattlePassManager::Send(const R& request, std::function<void(const typename R::Answer&)> receive, bool& isWaiting,
                             RequestOptions options, std::function<void()> ended) {
    if (!m_networkRequestHandler) {
        DebugUtils::LogError(this, "BattlePassManager - NetworkRequestHandler not set!");
        return;
    }
    // Runs on success and on failure. The flag is captured by reference, so callers must pass a
    // member of this object, not a local variable. `ended` is called without a test and must not
    // be empty.
    auto end = [&isWaiting, ended] {
        isWaiting = false;
        ended();
    };
    auto succeed = [end, receive](const std::shared_ptr<typename R::Answer>& answer) {
        // Clears the flag before the answer is processed, so a listener that it sets off finds the
        // manager no longer waiting. A null answer ends the wait without changing any state.
        end();
        if (answer) {
            receive(*answer);
        }
    };
    // Set before sending, so that a handler that answers at once can't have its reset of the flag
    // overwritten.
    isWaiting = true;
    m_networkRequestHandler->Send(request, WhileAlive(this, succeed), WhileAlive(this, end), options);
}

// Sends a request whose answer carries the player data and, for some requests, the pass too. Local
// state changes only when that answer arrives.
template <Request R>
void BattlePassManager::SendForState(const R& request, bool& isWaiting, RequestOptions options,
                                     std::function<void()> ended) {
    auto receive = [this](const typename R::Answer& answer) {
        // The pass goes first, so that its goals are in place when TellOfPlayerData runs for the
        // player data.
        if constexpr (requires { answer.battlePass; }) {
            ReceiveBattlePass(answer.battlePass);
        }
        // This answer has its player data under another field name.
        if constexpr (std::same_as<typename R::Answer, BattlePassClaimPrizesResponse>) {
            ReceiveBattlePassPlayerData(answer.battlePassData);
        } else {
            ReceiveBattlePassPlayerData(answer.battlePassPlayerData);
        }
    };
    Send(request, receive, isWaiting, options, std::move(ended));
}

void BattlePassManager::NetworkGetBattlePassData() {
    // The time is taken when the request ends, whether it succeeded or failed, so the next
    // automatic sync is a full interval away from that moment.
    SendForState(GetBattlePassDataRequest{}, m_waitingForNetworkResponse, {.quiet = true},
                 [this] { m_lastUpdateTime = Clock::RealTime(); });
}

void BattlePassManager::NetworkClaimPrizes(const GUID& battlePassId, const std::vector<int>& prizeIndexes,
                                           bool hasBattlePassProgressed) {
    SendForState(ClaimBattlePassPrizesRequest{battlePassId, prizeIndexes, hasBattlePassProgressed},
                 m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkClaimAllPrizes(const GUID& battlePassId, bool hasBattlePassProgressed) {
    SendForState(ClaimAllBattlePassPrizesRequest{battlePassId, hasBattlePassProgressed}, m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkBuyBattlePassLevels(int numberOfLevels, bool hasBattlePassProgressed) {
    if (!m_battlePassPlayerData || GetPassLevelAmount() < 0) {
        return;
    }
    // The price is worked out here and sent along with the request. No value means that the levels
    // can't be bought, and nothing is sent.
    std::optional<int> price = Levels().CostOfNext(numberOfLevels);
    if (!price) {
        DebugUtils::LogError(this, "Battle Pass - Trying to buy levels above the level limit.");
        return;
    }
    SendForState(BuyBattlePassLevelsRequest{numberOfLevels, m_currentBattlePass->id, *price, hasBattlePassProgressed},
                 m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkSwapGoals(int oldGoalIndex, const std::string& currencyType, int price,
                                         bool isWeeklyGoal, bool hasBattlePassProgressed) {
    auto receive = [=, this](const BattlePassSwapGoalsResponse& answer) {
        const BattlePassData* update = answer.battlePassData.get();
        if (update && answer.newGoal) {
            const auto& news =
                isWeeklyGoal ? *update->battlePassWeeklyGoalProgress : *update->battlePassDailyGoalProgress;
            // The answer has the new goal and its progress in separate places, so the progress is
            // looked up by the goal's index in the daily or weekly list.
            if (auto progress = FindProgress(news, answer.newGoal->goalIndex); progress != news.end()) {
                ReceiveSwapGoals(oldGoalIndex, answer.newGoal, *progress, KindOf(isWeeklyGoal));
            }
        }
        // Must follow the swap. In the other order the new goal's progress would first be appended
        // as unknown and then also replace the old entry, leaving it in the list twice.
        ReceiveBattlePassData(update);
    };
    Send(SwapGoalRequest{oldGoalIndex, currencyType, price, hasBattlePassProgressed, isWeeklyGoal}, receive,
         m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkDebugSetIsPro(const GUID& battlePassId, bool isVeteranPass) {
    SendForState(DebugSetIsProRequest{battlePassId, isVeteranPass}, m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkDebugResetBattlePassData(const GUID& battlePassId) {
    // Has its own waiting flag, so unlike most requests here it doesn't hold back the regular
    // sync.
    SendForState(DebugResetPassProgressRequest{battlePassId}, m_waitingForResetPassData, {.quiet = true});
}

void BattlePassManager::NetworkDebugAddPassPoints(const GUID& battlePassId, int pointsToAdd) {
    SendForState(DebugAddPassPointsRequest{battlePassId, pointsToAdd}, m_waitingForAddBattlePassPoints,
                 {.quiet = true});
}

void BattlePassManager::NetworkDebugSetGoalPoints(const GUID& battlePassId, int goalIndex, int newGoalPoints,
                                                  bool isWeeklyGoal) {
    SendForState(DebugSetGoalPointsRequest{battlePassId, goalIndex, newGoalPoints, isWeeklyGoal},
                 m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkDebugResetGoalProgress(const GUID& battlePassId, bool refreshDailyGoals,
                                                      bool refreshWeeklyGoals) {
    SendForState(DebugResetGoalProgressRequest{battlePassId, refreshDailyGoals, refreshWeeklyGoals},
                 m_waitingForNetworkResponse);
}

void BattlePassManager::NetworkDebugSwapGoal(int oldGoalIndex, bool isWeeklyGoal, int newGoalIndex) {
    auto receive = [=, this](const BattlePassDebugSwapGoalResponse& answer) {
        ReceiveSwapGoals(oldGoalIndex, answer.newGoalPassData, answer.newGoalPlayerData, KindOf(isWeeklyGoal));
    };
    // A negative index is sent as no value, so the request names no particular new goal.
    Send(DebugSwapGoalRequest{oldGoalIndex, isWeeklyGoal,
                              newGoalIndex >= 0 ? std::optional(newGoalIndex) : std::nullopt},
         receive, m_waitingForNetworkResponse);
}

}  // namespace gridlane
