/*
 * Syncs the season's pass with the server and turns it, together with the player's state, into the
 * MilestoneData that screens show. Sync sends the request and OnSynced shares out the answer: pass
 * and player state go to the base class, card packs to their manager. GenerateMilestoneData then
 * makes a snapshot, and SyncMilestoneData refreshes it in place, so the first has to run before
 * the second. Generating also sets the time that SyncWhenDue watches. Syncs and claims share
 * m_waitingForNetworkResponse.
 */
#include "features/progression/battle_pass/gridlane_battle_pass_manager.h"

#include <algorithm>

#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/home/i_banner_notification_service.h"
#include "engine/core/while_alive.h"
#include "features/progression/objectives/objective_analytics.h"
#include "features/progression/objectives/progress_banner.h"
#include "network/records/saved_records.h"
#include "network/requests/progression_requests.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(GridlaneBattlePassManager)

void GridlaneBattlePassManager::Initialise() {
    m_canUpdatePass = true;
    ServerSyncBattlePass();
    Init();
}

void GridlaneBattlePassManager::SyncWhenDue() {
    if (m_nextRequiredSyncDateTime && *m_nextRequiredSyncDateTime < m_networkRequestHandler->ServerUtcDateTime()) {
        // Cleared before sending, so that one due time starts one sync. If it fails, Sync sets a
        // new time; otherwise the next one comes from GenerateMilestoneData.
        m_nextRequiredSyncDateTime.reset();
        Sync({.quiet = true, .priority = RequestPriority::High});  // until the answer the screen has to wait
    }
}

void GridlaneBattlePassManager::Sync(const RequestOptions& options, std::function<void()> answered) {
    auto succeed = [this, answered](const std::shared_ptr<MilestoneSyncResponseDto>& answer) {
        OnSynced(answer);
        // By now the new state is in place. This also runs after a null answer, which OnSynced
        // ignores apart from ending the wait.
        if (answered) {
            answered();
        }
    };
    auto fail = [this] {
        m_waitingForNetworkResponse = false;
        // Makes SyncWhenDue try again in a minute, whoever asked for the sync. It replaces a later
        // time that was already set.
        m_nextRequiredSyncDateTime = m_networkRequestHandler->ServerUtcDateTime() + TimeSpan::FromMinutes(1);
    };
    m_waitingForNetworkResponse = true;
    m_networkRequestHandler->Send(
        MilestoneSyncRequest{m_flexibleCardPacksManager->GetHashForEndpoint(kMilestoneSyncEndPointString)},
        WhileAlive(this, succeed), WhileAlive(this, fail), options);
}

// A pass or player state that the answer lacks leaves the present one as it is. The left-over
// prizes, however, are replaced as a whole, even by an empty list.
void GridlaneBattlePassManager::OnSynced(const std::shared_ptr<MilestoneSyncResponseDto>& answer) {
    m_waitingForNetworkResponse = false;
    if (!answer) {
        return;
    }
    m_leftOverPrizes.clear();
    for (const std::shared_ptr<Reward>& reward : *answer->leftOverPrizes) {
        if (reward) {
            m_leftOverPrizes.push_back(std::make_shared<EventPrizeData>(*reward));
        }
    }
    if (answer->battlePass) {
        ReceiveBattlePass(answer->battlePass);
    }
    if (answer->battlePassPlayerData) {
        ReceiveBattlePassPlayerData(answer->battlePassPlayerData);
    }
    if (answer->flexibleCardPacks) {
        auto packs = std::make_shared<FlexiblePackData>();
        packs->Endpoint = kMilestoneSyncEndPointString;
        packs->PackHash = answer->flexibleCardPacksChecksum;
        packs->PackDatas = answer->flexibleCardPacks;
        m_flexibleCardPacksManager->AddPacksData(packs);
    }
}

// Needs a current pass, because the request names its id. The tiers' statuses don't change here;
// they follow once the player's new state has arrived and SyncMilestoneData has run.
void GridlaneBattlePassManager::ClaimPrizes(std::function<void(const RecordList<CardRecordDto>&)> successCallback,
                                            FailureAction failureCallback) {
    auto succeed = [this, successCallback](const std::shared_ptr<MilestoneClaimPrizeResponseDto>& answer) {
        // The wait ends before the callback runs, so the callback already finds the manager idle.
        m_waitingForNetworkResponse = false;
        m_leftOverPrizes.clear();
        // With 2 individual cards and 5 from packs, the callback gets 7, the pack cards at
        // positions 2 to 6.
        RecordList<CardRecordDto> cards = *answer->individualCards;
        cards.insert(cards.end(), answer->cardPackCards->begin(), answer->cardPackCards->end());
        successCallback(cards);
    };
    auto fail = [this, failureCallback](int statusCode, const std::string& message) {
        m_waitingForNetworkResponse = false;
        failureCallback(statusCode, message);
    };
    // Set before Send: a claim that fails at once clears the flag during the call, and setting it
    // afterwards would leave it on.
    m_waitingForNetworkResponse = true;
    m_networkRequestHandler->Send(ClaimMilestonePrizesRequest{GetCurrentPass()->id}, WhileAlive(this, succeed),
                                  WhileAlive(this, fail));
}

// ---- The snapshot

DateTime GridlaneBattlePassManager::CalculateNextObjectivesOrTrackerResetDateTime() const {
    DateTime reset = GetCurrentPass()->endDate;
    for (const auto& [index, goal] : DailyGoalDictionary()) {
        DateTime expiry = goal->startDate + TimeSpan::FromSeconds(goal->duration);
        // Goals that have already ended are passed over. Otherwise the result would lie in the
        // past and SyncWhenDue would find a sync due at once.
        if (expiry > m_networkRequestHandler->ServerUtcDateTime()) {
            reset = std::min(reset, expiry);
        }
    }
    return reset;
}

// Call it only when CanGenerateData is true, since both the pass and the player's state are
// dereferenced on the way.
void GridlaneBattlePassManager::GenerateMilestoneData() {
    const BattlePassDTO& pass = *GetCurrentPass();
    m_nextRequiredSyncDateTime = CalculateNextObjectivesOrTrackerResetDateTime();
    m_milestoneData = std::make_shared<MilestoneData>(pass.id.ToString(), pass.startDate, pass.endDate,
                                                      *m_nextRequiredSyncDateTime, GetCurrentPoints());
    SyncMilestoneData();
}

// The lists are built only while they are empty. The objectives thus keep their last progress,
// which UpdatePlayerProgress compares with the new one to decide on banners. New levels or goals
// in the pass therefore need GenerateMilestoneData. Each list must be there before its statuses or
// progress can be set.
void GridlaneBattlePassManager::SyncMilestoneData() {
    m_milestoneData->SetPlayerPoints(GetCurrentPoints());
    if (m_milestoneData->PrizeTierData().empty()) {
        BuildPrizeTiers();
    }
    ValidatePrizeClaimStatus();
    if (m_milestoneData->ObjectivesData().empty()) {
        BuildObjectives();
    }
    UpdatePlayerProgress();
}

void GridlaneBattlePassManager::BuildPrizeTiers() {
    MilestoneData::PrizeTiers tiers;
    // Levels count from 1 and tiers from 0, so level 3 becomes tier 2 with the points limit of
    // level 3. Without levels the amount is -1 and no tier is made.
    for (int level = 1; level <= GetPassLevelAmount(); ++level) {
        std::shared_ptr<Reward> freePrize, proPrize;
        TryGetLevelPrizes(level, freePrize, proPrize);
        if (!freePrize) {  // a level without a free prize gives zero cash
            freePrize = std::make_shared<Reward>();
            freePrize->rewardType = static_cast<int>(PrizeType::Cash);
            freePrize->rewardId = "0";
        }
        tiers.push_back(std::make_shared<MilestonePrizeTierData>(*freePrize, level - 1, GetLevelPointsLimit(level)));
    }
    m_milestoneData->SetPrizeTierData(std::move(tiers));
}

void GridlaneBattlePassManager::BuildObjectives() {
    MilestoneData::Objectives objectives;
    for (const std::shared_ptr<Goal>& goal : *GetCurrentPass()->dailyGoals) {
        if (goal) {
            objectives.push_back(std::make_shared<MilestoneObjectivePanelData>(*goal));
        }
    }
    m_milestoneData->SetObjectivesData(std::move(objectives));
}

void GridlaneBattlePassManager::ValidatePrizeClaimStatus() {
    for (const std::shared_ptr<MilestonePrizeTierData>& tier : m_milestoneData->PrizeTierData()) {
        bool isClaimed = std::ranges::count(*GetBattlePassPlayerData()->prizeLevelsClaimed, tier->PrizeTier()) > 0;
        // Points are tested first, so a tier below its limit is NotEarnt even if it is listed as
        // claimed. For a limit of 300, 299 points give NotEarnt, and 300 give Claimed or
        // Claimable.
        tier->SetStatus(GetCurrentPoints() < tier->PointsToClaim() ? PrizeStatus::NotEarnt
                        : isClaimed                                ? PrizeStatus::Claimed
                                                                   : PrizeStatus::Claimable);
    }
}

void GridlaneBattlePassManager::UpdatePlayerProgress() {
    const RecordList<GoalProgress>& entries = *GetBattlePassPlayerData()->dailyGoalProgress;
    // Entries and objectives are taken to belong together only if their numbers agree. With 3
    // objectives and 2 entries, nothing is updated, not even the objectives that have an entry.
    if (entries.size() != m_milestoneData->ObjectivesData().size()) {
        return;
    }
    for (const std::shared_ptr<MilestoneObjectivePanelData>& objective : m_milestoneData->ObjectivesData()) {
        // Matched by goal index, because the position in the list says nothing about the goal. An
        // objective without an entry keeps its progress.
        auto entry = std::ranges::find_if(
            entries, [&](const auto& one) { return one && one->goalIndex == objective->BattlePassIndex(); });
        if (entry == entries.end()) {
            continue;
        }
        // The limits keep the value within the range of int, outside which the cast would be
        // undefined. Fractions are dropped: 2.9 becomes 2, and -5 becomes 0.
        int progress = static_cast<int>(std::clamp((*entry)->progression, 0.0f, 1e9f));
        if (CanSendBanner(objective->Progress(), progress, objective->Target())) {
            SendProgressBanner(*objective, progress);
        }
        // Must come after the banner, which reads the old progress from the objective as its
        // starting point.
        objective->SetProgress(progress);
    }
}

// Banners call this later, when the snapshot may have been replaced or reset. That is why the goal
// is looked up by its index each time, and why a missing snapshot counts as an empty list.
int GridlaneBattlePassManager::ProgressOf(int goalIndex) const {
    const MilestoneData::Objectives today =
        m_milestoneData ? m_milestoneData->ObjectivesData() : MilestoneData::Objectives();
    auto goal = std::ranges::find(today, goalIndex, &MilestoneObjectivePanelData::BattlePassIndex);
    return goal == today.end() ? 0 : (*goal)->Progress();
}

void GridlaneBattlePassManager::SendProgressBanner(const MilestoneObjectivePanelData& objective, int newProgress) {
    BannerNotificationConfig banner{.LocalisedSourceString = Localisation::Localise("MILESTONES_SCREEN_TITLE"),
                                    .Message = Localisation::LocaliseFormat(objective.TextKey(), objective.Target()),
                                    .ProgressStart = objective.Progress(),
                                    .ProgressFinish = newProgress,
                                    .Target = objective.Target(),
                                    .LatestProgress = [manager = Ref(this), index = objective.BattlePassIndex()] {
                                        // Holds the index and not the objective, which may be gone
                                        // by the time the banner asks. If the manager itself is
                                        // gone, the answer is 0.
                                        return manager ? manager->ProgressOf(index) : 0;
                                    }};
    // Only progress that lands exactly on the target is reported as viewed; a banner for 4 of 5
    // carries no analytic.
    if (newProgress == objective.Target()) {
        banner.BannerViewedAnalytic = NotificationBannerViewedAnalytic::ProgressViewed(
            kDailyObjectivesSource, objective.Description(), objective.Target());
    }
    m_bannerNotificationService->EnqueueBannerNotification(std::move(banner));
}

}  // namespace gridlane
