/*
 * Leads the player through the ladders: from the categories to the ladders of one category, and on
 * to the match screen of one ladder. ShowLandingScreen picks the entry point, and the RefreshUI
 * methods rebuild the tiles of the list being shown. A match screen opens only after its ladder
 * has been synced, and since that takes time, ShowMatchScreen first checks that the controller and
 * the ladder are still current. Lists that may be out of date are refreshed by a routine that
 * waits until no screen or popup is moving.
 */
#include "features/ladders/ladder_controller.h"

#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/analytics/screen_transition_time.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/ladders/ladder_analytics.h"
#include "features/ladders/ladder_manager.h"
#include "features/ladders/lists/ladder_tile_controllers.h"
#include "features/ladders/rungs/dungeon_ladder_match_screen_controller.h"
#include "foundation/dependency_injector.h"
#include "match/ladders/ladder_requirements.h"

namespace gridlane {

DESCRIBED(LadderController)

LadderController::LadderController(LadderManager& manager, IDependencyInjector& injector)
    : GameModeController(manager, injector), m_ladderManager(manager) {}

void LadderController::Dispose() {
    GameModeController::Dispose();
    // The routine runs on the manager but uses this controller, so it has to stop here.
    m_ladderManager->StopRoutine(m_refreshing);
    // The exchange empties the member first, so a second call finds null and doesn't dispose the
    // timer twice.
    if (auto timer = std::exchange(m_tapGoScreenTimeAnalyticsService, nullptr)) {
        timer->Dispose();
    }
}

bool LadderController::IsInCharge() const {
    // The manager may have another controller by now. A late callback on this one must then not
    // open screens.
    return m_ladderManager && m_ladderManager->Controller().get() == this;
}

void LadderController::ShowLandingScreen() {
    if (!IsInCharge()) {
        m_screenManager->Show<UIHomeScreen>();
        return;
    }
    // Once a ladder has been chosen, its match screen is the landing screen. ShowMatchScreen
    // relies on this when it calls back here.
    if (m_dungeonLadderMatchScreenController) {
        m_screenManager->Show<UIDungeonLadderMatchScreen>(m_dungeonLadderMatchScreenController);
        return;
    }
    ConstructLadderCategoryTileControllers();
    std::shared_ptr<LadderGL> target = SetupNavigation();
    // Comes before the check of the target, so without visible ladders the message appears in
    // either case.
    if (m_ladderCategorySelectTileControllers.empty()) {
        m_screenManager->ShowMessage(m_localisationService->Localise("POP_UP_NO_CHALLENGES_AVAILABLE"));
    } else if (target) {
        SyncLadderAndShowMatchScreen(target);
    } else {
        m_screenManager->Show<UILadderCategorySelectScreen>(this);
    }
}

std::shared_ptr<LadderGL> LadderController::SetupNavigation() {
    std::shared_ptr<LadderGL> target = m_ladderManager->ConvertNavigationData();
    // A ladder that is only announced can't be played yet.
    if (!target || !m_ladderManager->IsEligibleForLadder(target->Id()) || !m_ladderManager->GetCategoryData(*target) ||
        !m_ladderManager->LadderHasStarted(target->m_ladderData)) {
        return nullptr;
    }
    // Chooses the category here, so that the list behind the match screen shows the target's
    // neighbours.
    m_lastSelectedCategoryID = target->m_ladderData.m_ladderCategoryID;
    return target;
}

// ---- The two lists

void LadderController::ShowBars(ScreenBase& screen, const std::string& previousScreen) const {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    // Must be set before RefreshUI of the ladder list uses PrevScreen().
    screen.SetPrevScreen(m_screenManager->GetScreen(previousScreen));
    m_matchEngine->SelectNothing();  // the bar leads to the garage, where no limit may apply
}

void LadderController::ListVisibleLadders(LadderCategoryData& category) const {
    std::vector<std::shared_ptr<LadderGL>> ladders = m_ladderManager->Ladders();
    // Ladders that have started all count as starting now, so among them the higher priority comes
    // first; the others follow by start time. At 12:00, A (since 9:00, priority 1), B (since
    // 11:00, priority 5) and C (from 13:00, priority 9) come out as B, A, C. Ties keep the
    // manager's order.
    std::ranges::stable_sort(ladders, {}, [now = Game::ServerTime()](const std::shared_ptr<LadderGL>& ladder) {
        return std::pair(std::max(ladder->m_ladderData.m_startDateTime, now), -ladder->m_ladderData.m_priority);
    });
    // The category object belongs to the manager's data and is filled anew each time; without
    // clearing it, the ladders would pile up.
    category.ClearAllLadders();
    for (const std::shared_ptr<LadderGL>& ladder : ladders) {
        if (ladder->m_ladderData.m_ladderCategoryID == category.m_id &&
            m_ladderManager->IsEligibleForLadder(ladder->Id())) {
            category.AddLadder(ladder->Id());
        }
    }
}

void LadderController::ConstructLadderCategoryTileControllers() {
    m_ladderCategorySelectTileControllers.clear();
    for (const std::shared_ptr<LadderCategoryData>& category : m_ladderManager->GetCategories()) {
        ListVisibleLadders(*category);
        // A category without visible ladders gets no tile, so the tile list is empty exactly when
        // the player can see no ladder.
        if (category->LadderCount() > 0) {
            m_ladderCategorySelectTileControllers.push_back(
                std::make_shared<LadderCategorySelectTileController>(*this, *m_ladderManager, category));
        }
    }
}

void LadderController::RefreshUI(UILadderCategorySelectScreen& screen) {
    ConstructLadderCategoryTileControllers();
    ShowBars(screen, "HomeScreen");
}

void LadderController::OnCategorySelectTileButtonClick(const LadderCategoryData& category) {
    // Must be set before the screen is shown, since the ladder list is built from it.
    m_lastSelectedCategoryID = category.m_id;
    m_screenManager->Show<UIChallengeSelectScreen>(this);
}

void LadderController::ConstructLadderSelectTileControllers() {
    m_ladderSelectTileControllers.clear();
    for (const std::shared_ptr<LadderCategoryData>& category : m_ladderManager->GetCategories()) {
        if (category->m_id != m_lastSelectedCategoryID) {
            continue;
        }
        Route(UIEventCode::TopBar_SetTitle, m_localisationService->Localise(category->m_name));
        // Fills m_ladderIDs, which the loop below reads, in the order of the tiles.
        ListVisibleLadders(*category);
        for (const GUID& id : category->m_ladderIDs) {
            std::shared_ptr<LadderGL> ladder = m_ladderManager->GetLadder(id);
            m_ladderSelectTileControllers.push_back(std::make_shared<LadderChallengeSelectTileController>(
                *this, ladder, m_ladderManager->RedDots().GetLadderRedDot(ladder)));
        }
    }
}

void LadderController::RefreshUI(UIChallengeSelectScreen& screen) {
    ShowBars(screen, TemplateNameOf<UILadderCategorySelectScreen>());
    // The player may come here without having seen the category list, so it gets its controller
    // now for the way back.
    screen.PrevScreen()->SetLastParameter(this);
    ConstructLadderSelectTileControllers();
    // The category may have become empty. The screen can't be left in the middle of its own
    // refresh, so the routine does that later.
    if (m_ladderSelectTileControllers.empty()) {
        RefreshScreenContent();
    }
}

void LadderController::RefreshScreenContent() {
    // While a refresh is waiting, further requests are dropped. This also stops an empty list,
    // whose refresh asks for another one, from starting routines over and over.
    if (IsInCharge() && !m_refreshing.IsRunning()) {
        m_refreshing = m_ladderManager->StartRoutine(RefreshWhenAtRest());
    }
}

Routine LadderController::RefreshWhenAtRest() {
    // Lets the current call finish first, as the request may come from within a RefreshUI.
    AWAIT(NextFrame);
    AWAIT(Until([this] { return !m_screenManager->IsScreenOrPopupTransitioning(); }));
    Ref<ScreenBase> list = m_screenManager->TopScreen();
    // The top screen is looked up only after the wait, and is refreshed only if it is one of the
    // two lists; the player may have moved on.
    if (list.As<UIChallengeSelectScreen>() || list.As<UILadderCategorySelectScreen>()) {
        Route(UIEventCode::Screen_RefreshContent);
    }
    // Still empty after the refresh, so there is nothing to pick here and the player goes back to
    // the categories.
    if (list.As<UIChallengeSelectScreen>() && m_ladderSelectTileControllers.empty()) {
        m_screenManager->Show<UILadderCategorySelectScreen>(this);
    }
}

// ---- The rungs

void LadderController::OnChallengeSelectTileButtonClick(const std::shared_ptr<LadderGL>& ladder) {
    SyncLadderAndShowMatchScreen(ladder);
}

void LadderController::SyncLadderAndShowMatchScreen(const std::shared_ptr<LadderGL>& ladder) {
    // The lambda holds on to the ladder, so it exists until the answer comes even if the manager
    // drops it.
    m_ladderManager->RequestLadderSync(*ladder, WhileAlive(this, [this, ladder] { ShowMatchScreen(ladder); }));
}

void LadderController::ShowMatchScreen(const std::shared_ptr<LadderGL>& ladder) {
    if (!IsInCharge()) {
        return;
    }
    // Compares the objects and not just the ids, so a ladder that was replaced under the same id
    // counts as removed too.
    if (m_ladderManager->GetLadder(ladder->Id()) != ladder) {  // the ladder was removed by the sync
        RefreshScreenContent();
        return;
    }
    m_currentLadderGL = ladder;
    m_dungeonLadderMatchScreenController =
        std::make_shared<DungeonLadderMatchScreenController>(ladder, *this, *m_ladderManager);
    m_dependencyInjector->Inject(*m_dungeonLadderMatchScreenController);
    // So the back button leads to the list, even if the player has never seen it.
    m_screenManager->Get<UIChallengeSelectScreen>()->SetLastParameter(this);

    // If a match screen is already on top, it is given the new controller in place. Otherwise
    // ShowLandingScreen opens it, as the controller is set by now.
    if (m_screenManager->TopScreen().As<UIDungeonLadderMatchScreen>()) {
        Route(UIEventCode::Screen_RefreshContent, m_dungeonLadderMatchScreenController);
    } else {
        ShowLandingScreen();
    }
}

void LadderController::TryJumpToLadder(const LadderRequirementData& requirement) {
    // Without a required ladder nothing happens, and nothing is reported. Otherwise the report
    // goes out before the sync, so it counts the tap even if the ladder turns out to be gone.
    if (std::shared_ptr<LadderGL> ladder = requirement.RequiredLadder()) {
        Route(AnalyticsEventCode::Generic_Event,
              LadderRequirementAnalytic::ChallengeLinkPressed(requirement.LadderName(), requirement.TargetRung()));
        SyncLadderAndShowMatchScreen(ladder);
    }
}

}  // namespace gridlane
