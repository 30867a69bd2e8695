/*
 * Keeps the milestone data, the blue dot, the banner, the screen and analytics in step with the
 * battle pass. Events from the pass lead to GenerateData or SyncData, and both end in ShowData,
 * which passes the new state on to everything that depends on it. A request for the screen opens
 * it at once if the data is current, or after a sync. A claim notes the prizes before the request
 * and hands them out when the answer arrives. Initialise must run before anything else, since it
 * creates the provider of the pass data.
 */
#include "features/progression/milestones/milestone_manager.h"

#include "cards/card_data_utils.h"
#include "cards/card_record_utils.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/home/i_banner_notification_service.h"
#include "contracts/progression/battle_pass_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/progression/milestones/milestone_controller.h"
#include "features/progression/objectives/objective_analytics.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(MilestoneManager)

void MilestoneManager::Initialise(Component& host) {
    // The provider must exist and have its dependencies before the pass is initialised below.
    m_milestoneDataProvider = std::make_shared<GridlaneBattlePassManager>(m_networkRequestHandler.Get(), host);
    m_dependencyInjector->Inject(*m_milestoneDataProvider);
    m_dependencyInjector->Inject(*m_objectiveNavigationHelper);
    m_dependencyInjector->Inject(m_analyticHelper);
    BattlePass().Initialise();

    // A change in the player's data updates the existing objects, while a change of the pass
    // generates them anew.
    m_eventSubscriptions.Listen(this, {BattlePassEventCode::PlayerDataChanged}, &MilestoneManager::SyncData);
    m_eventSubscriptions.Listen(this, {BattlePassEventCode::GoalComplete}, &MilestoneManager::OnGoalComplete);
    m_eventSubscriptions.Listen(this, {BattlePassEventCode::BattlePassChanged}, &MilestoneManager::GenerateData);
    m_eventSubscriptions.Listen(this, {GameEventCode::Milestones_RequestMilestoneScreen},
                                &MilestoneManager::OnMilestoneScreenRequest);
}

// ---- Following the pass

void MilestoneManager::GenerateData() {
    // Without a usable pass the old data is dropped. The count becomes 0 rather than unknown, so
    // prizes that turn up later can raise a banner.
    if (!BattlePass().CanGenerateData()) {
        BattlePass().ResetMilestoneData();
        UpdateBlueDot(0);
        return;
    }
    BattlePass().GenerateMilestoneData();
    // The flag is set by the first generation, so the summary is sent once in the lifetime of this
    // manager.
    if (!std::exchange(m_isPerSessionObjectiveAnalyticSent, true)) {
        m_analyticHelper.SendObjectiveSummaryAnalytics(*Data());
    }
    ShowData();
}

void MilestoneManager::SyncData() {
    if (!BattlePass().CanGenerateData()) {
        return;
    }
    // The player's data can change before any milestone data has been generated.
    if (!Data()) {
        GenerateData();
    }
    BattlePass().SyncMilestoneData();
    ShowData();
}

void MilestoneManager::OnGoalComplete(const BattlePassGoalCompleted& completed) {
    // Comes first so that the event below carries the points and the tier from after the update.
    SyncData();
    if (Data()) {
        m_analyticHelper.SendObjectiveCompleteAnalytic(*completed.goal, *Data());
    }
}

// Callers make sure that Data() isn't null. The completion events and the dot read the tier
// statuses, so those must be up to date by now.
void MilestoneManager::ShowData() {
    m_endPointCollection.PrepareActiveEndPoints(Data()->ObjectivesData());
    m_analyticHelper.TrySendMilestoneCompleteAnalytic(*Data());
    UpdateBlueDot(CountClaimablePrizes());
    if (!m_milestoneController) {
        return;
    }
    // Done even if another screen is on top, so that the controller doesn't keep old data.
    m_milestoneController->RefreshData(Data());
    if (m_screenManager->TopScreen().As<UIMilestoneScreen>()) {  // otherwise this would refresh another screen
        Route(UIEventCode::Screen_RefreshContent, m_milestoneController.Share());
    }
}

// ---- The dot and the banner

int MilestoneManager::CountClaimablePrizes() const {
    // Two prizes left over from earlier seasons and one from the current pass count as 3.
    return static_cast<int>(BattlePass().LeftOverPrizes().size() + BattlePass().GetPrizeIndexesLeftToClaim().size());
}

void MilestoneManager::UpdateBlueDot(int claimablePrizes) {
    Route(UIEventCode::Milestones_SetBlueDotPrizesAvailable, claimablePrizes);
    // The count is empty before the first call, so prizes that were already waiting at the start
    // raise no banner. Afterwards only a rise does: going from 1 to 3 can announce 3, while going
    // from 3 to 1 or staying at 3 announces nothing.
    std::optional<int> before = std::exchange(m_claimablePrizesCount, claimablePrizes);
    if (before && claimablePrizes > *before && claimablePrizes >= kMilestonePrizesRequiredForBannerNotification) {
        m_bannerService->EnqueueBannerNotification(
            {.LocalisedSourceString = Localisation::Localise("MILESTONES_SCREEN_TITLE"),
             .Message = Localisation::LocaliseFormat("OBJECTIVES_PRIZES_TO_CLAIM", claimablePrizes),
             .ButtonCallback = WhileAlive(this, &MilestoneManager::BannerOpenMilestonesCallback),
             .BannerViewedAnalytic =
                 NotificationBannerViewedAnalytic::PrizesViewed(kDailyObjectivesSource, claimablePrizes),
             .IsOutdated = [manager = Ref(this), claimablePrizes] {
                 // The manager is tested first because the other two conditions use it. A banner
                 // for 2 prizes is outdated as soon as the count is 3, and also while the
                 // milestone screen is open.
                 return !manager || manager->m_claimablePrizesCount != claimablePrizes ||
                        manager->m_screenManager->TopScreen().As<UIMilestoneScreen>();
             }});
    }
}

void MilestoneManager::BannerOpenMilestonesCallback() {
    // The count has a value here, because a banner is queued only after UpdateBlueDot has stored
    // one.
    ObjectivePrizesClickedAnalytic analytic(kDailyObjectivesSource, *m_claimablePrizesCount);
    m_analyticsService->SendAnalytic(analytic);
    m_objectiveNavigationHelper->NavigateToMilestones();
}

// ---- The screen

void MilestoneManager::OnMilestoneScreenRequest() {
    if (IsUpToDate()) {
        OpenScreen();
    } else {  // a sync may be running already, but quietly, and the player must see that the game is at it
        BattlePass().SyncForPlayer(WhileAlive(this, &MilestoneManager::OpenScreen));
    }
}

bool MilestoneManager::IsUpToDate() const {
    // Data() is tested first, since the last condition reads from it. The exact moment of the
    // refresh still counts as up to date.
    return Data() && BattlePass().IsPassActive() &&
           m_networkRequestHandler->ServerUtcDateTime() <= Data()->ObjectiveRefreshDate();
}

void MilestoneManager::OpenScreen() {
    // It may be open already: the banner's button can be pressed there too.
    if (!IsUpToDate() || m_screenManager->TopScreen().As<UIMilestoneScreen>()) {
        return;
    }
    auto controller = std::make_shared<MilestoneController>(*this, Data(), m_objectiveNavigationHelper);
    m_dependencyInjector->Inject(*controller);
    // Registered before the screen is shown, so that a change of the pass reaches the controller
    // from the start.
    RegisterMilestoneController(*controller);
    m_analyticHelper.SendScreenOpenAnalytic(*Data());
    m_screenManager->Show<UIMilestoneScreen>(controller);
    BattlePass().ServerSyncBattlePass();  // some answers, such as that to a turbo upgrade, don't bring the progress
}

void MilestoneManager::RegisterMilestoneController(MilestoneController& controller) {
    m_milestoneController = &controller;
}

void MilestoneManager::DeregisterMilestoneController(MilestoneController& controller) {
    // A controller that leaves late must not remove a newer one that has registered in the
    // meantime.
    if (m_milestoneController.Get() == &controller) {
        m_milestoneController = nullptr;
    }
}

// ---- The claim

void MilestoneManager::ClaimPrizes() {
    // Without data the flag isn't touched. Otherwise it is set here, and further claims are
    // ignored until one of the two callbacks below clears it.
    if (!Data() || std::exchange(m_claimInProgress, true)) {
        return;
    }
    // The list is made before the request and kept in the callback, because the answer brings only
    // the cards and these prizes stop being claimable once claimed.
    EventPrizes prizes = BattlePass().LeftOverPrizes();
    std::ranges::copy_if(Data()->PrizeTierData(), std::back_inserter(prizes), [this](const auto& tier) {
        return BattlePass().IsPrizeIndexAvailableToClaim(tier->PrizeTier());
    });
    m_analyticHelper.PrepareMilestoneClaimedAnalytics(*Data());
    Game::SetRequestContext(RequestAnalyticsContext::MilestoneTiers, "", "");
    // The second callback only allows another claim. The prepared analytics stay unsent, and the
    // next preparation discards them.
    BattlePass().ClaimPrizes(
        WhileAlive(this,
                   [this, prizes](const RecordList<CardRecordDto>& cards) { OnClaimPrizesResponse(prizes, cards); }),
        WhileAlive(this, [this] { m_claimInProgress = false; }));
}

void MilestoneManager::OnClaimPrizesResponse(const EventPrizes& prizes, const RecordList<CardRecordDto>& cards) {
    m_claimInProgress = false;
    // The events were built before the claim, so the sync on the next line can change the tier
    // statuses without affecting them.
    m_analyticHelper.SendMilestoneClaimedAnalytics();
    SyncData();  // there are no more prizes left over from earlier seasons
    if (std::ranges::count(prizes, PrizeType::InventoryItems, &EventPrizeData::Type) > 0) {
        Route(GameEventCode::Network_RequestPlayerInventory);  // the answer doesn't contain the player's items
    }
    CardRecordList records = CardDataUtils::CardRecordListFromDtoConvertion(cards);
    if (m_milestoneController) {
        m_milestoneController->OnPrizesReceived(prizes, records);
    } else {
        CardRecordUtils::AddCarsToHoldingPool(records);  // the cars belong to the player even if they aren't shown
    }
}

}  // namespace gridlane
