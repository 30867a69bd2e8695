/*
 * Holds the player's ladders and keeps them current, whether or not the mode is open. Entering the
 * mode syncs with the server and then makes a LadderController, which leads the player until
 * DisposeController ends it. About once a second OnFrame drops finished ladders, renews attempts
 * when they are due and counts the playable rounds, and some events trigger parts of this work
 * sooner. RemoveLadder keeps the list, the card counts, the red dots and the chosen ladders in
 * step, so ladders should leave the list through it.
 */
#include "features/ladders/ladder_manager.h"

#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "features/analytics/screen_transition_time.h"
#include "features/ladders/ladder_controller.h"
#include "features/prizes/prize_display_pool_manager.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/sheets/design_table.h"
#include "match/ladders/ladder_utils.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(LadderManager)

namespace {

// Initialising this constant is what registers the module; its value isn't read.
const bool s_registered = ModuleTable::Register<LadderManager>();

}  // namespace

LadderManager::LadderManager() : GameModeManager(kGameMode) {}

void LadderManager::OnAwake() {
    Listen({UIEventCode::Challenges_BuyAttempts}, &LadderManager::NetworkAttemptsRefresh);
    Listen({GameEventCode::Ladder_RequestInitialLadderSync}, &LadderManager::OnInitialSyncRequested);
    Listen({GameEventCode::PlayerDeck_PrizeCarReceived}, &LadderManager::OnWhatPlayerSeesChanged);
    Listen({GameEventCode::PlayerLevel_LevelSet}, &LadderManager::OnWhatPlayerSeesChanged);
    // The number of playable rounds depends on the inventory, so it is counted at once and not
    // only at the next tick.
    Listen({GameEventCode::Inventory_UpdatedPlayerInventory}, &LadderManager::CountPlayableRounds);
}

void LadderManager::OnInitialSyncRequested() {
    NetworkRequestLadderSyncAll({.quiet = true});
}

void LadderManager::AskAgain() {
    // A selected ladder means that a match may be under way, and a sync could change the ladder in
    // the middle of it.
    if (!m_matchEngine->SelectedLadder()) {
        OnInitialSyncRequested();
    }
}

void LadderManager::OnWhatPlayerSeesChanged() {
    if (m_isReady) {
        m_ladderRedDotManager.Populate();
    }
}

/// Removes all ladders, because a sync doesn't mention those that the new player hasn't played. They would keep the
/// progress of the last player.
void LadderManager::ForgetPlayer() {
    // Pending prizes are dropped here, not added to the deck as in DisposeController, because the
    // deck may now be another player's.
    m_pending = {};
    for (const std::shared_ptr<LadderGL>& ladder : Ladders()) {
        RemoveLadder(ladder);
    }
}

// ---- Questions

int LadderManager::SelectedRoundNumber() const {
    std::shared_ptr<LadderGL> ladder = m_ladderController ? m_ladderController->CurrentLadderGl() : nullptr;
    return ladder ? ladder->m_lastSelectedRound : LadderGL::kNoRound;
}

std::shared_ptr<LadderGL> LadderManager::GetLadder(const GUID& ladder) const {
    auto found = std::ranges::find(m_ladders, ladder, &LadderGL::Id);
    return found == m_ladders.end() ? nullptr : *found;
}

std::shared_ptr<LadderCategoryData> LadderManager::GetCategoryData(const LadderGL& ladder) const {
    auto found = std::ranges::find(m_categories, ladder.m_ladderData.m_ladderCategoryID, &LadderCategoryData::m_id);
    return found == m_categories.end() ? nullptr : *found;
}

bool LadderManager::LadderHasStarted(const LadderData& ladder) const {
    return Game::ServerTime() >= ladder.m_startDateTime;
}

// Both limits belong to the ladder: at exactly the start time it has started, and at exactly the
// end time it hasn't finished.
bool LadderManager::LadderHasFinished(const LadderData& ladder) const {
    return Game::ServerTime() > ladder.m_endDateTime;
}

// False for an id that isn't in the list. True doesn't mean that the ladder has started, so
// ChooseCurrentAndNext tests that separately.
bool LadderManager::IsEligibleForLadder(const GUID& id) const {
    std::shared_ptr<LadderGL> ladder = GetLadder(id);
    return ladder && LadderUtils::IsAPlayableLadder(*ladder, m_playerLevel->Level(), Game::ServerTime(), *m_playerDeck);
}

std::shared_ptr<LadderGL> LadderManager::ConvertNavigationData() {
    return GetLadder(m_gameModeEnum->TakeMatch());
}

// The cache is made at the first call. If that call comes from RemoveLadder, the cache is still
// empty and there is simply nothing to remove.
IEligibilityFilterResultsCache& LadderManager::CardCounts() {
    if (!m_eligibilityResultsCache) {
        m_eligibilityResultsCache = std::make_shared<LadderFlexibleCriteriaResultsCache>(*m_cardFilteringManager);
    }
    return *m_eligibilityResultsCache;
}

const std::shared_ptr<PrizeDisplayPoolManager>& LadderManager::PrizeDisplays() {
    if (!m_prizeDisplayPoolManager) {
        // Enough for all visible tiles, so that none has to be made while the player scrolls.
        m_prizeDisplayPoolManager = std::make_shared<PrizeDisplayPoolManager>(
            SceneObject::Create("StagingArea", &Owner()), PrizeDisplayPoolConfig{.initialSize = 6});
    }
    return m_prizeDisplayPoolManager;
}

// ---- Entering and leaving

void LadderManager::OnEnter() {
    // A player below the unlock level is sent out before a timer, a sync or a controller exists.
    if (m_playerLevel->Level() < DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().LadderUnlockRQ()) {
        Exit();
        return;
    }
    DisposeController();  // the player may have gone home by the bar, which doesn't leave the mode
    m_enteringTimer = std::make_shared<ScreenTransitionTimeAnalyticsService>(m_analyticsService, "ChallengeCategories",
                                                                             typeid(UILadderCategorySelectScreen));
    m_enteringTimer->StartTimer();
    StartRoutine(Land());
}

Routine LadderManager::Land() {
    Reply ladders = NetworkRequestLadderSyncAll();
    AWAIT(ladders);
    // Much can happen during the wait: the sync can fail, the player can leave, or a second entry
    // can start another Land. Whichever routine finishes first makes the controller, and a later
    // one finds it and does nothing.
    if (ladders && IsEntered() && !m_ladderController) {
        m_ladderController = std::make_shared<LadderController>(*this, *m_dependencyInjector);
        // The landing screen uses injected services, so the injection has to come first.
        m_dependencyInjector->Inject(*m_ladderController);
        m_ladderController->ShowLandingScreen();
    }
}

void LadderManager::OnExit() {
    GameModeManager::OnExit();
    DisposeController();
    if (m_prizeDisplayPoolManager) {
        // Only the pools are emptied; the pool manager itself is kept for the next visit.
        m_prizeDisplayPoolManager->ClearAllPools();
    }
}

void LadderManager::DisposeController() {
    // The member is null before Dispose runs, so code called from there no longer finds the
    // controller. It also makes a repeated call harmless, as OnEnter and OnExit both come here.
    if (auto controller = std::exchange(m_ladderController, nullptr)) {
        controller->Dispose();
    }
    if (auto timer = std::exchange(m_enteringTimer, nullptr)) {
        timer->Dispose();
    }
    // These prizes won't be shown any more, but they still belong to the player.
    PackPurchase::AddToDeck(TakePendingPrizes().cards);
    // The player may have left before the callback that follows the prizes could release this
    // lock.
    Route(UIEventCode::TopBar_LockAnimations, false);
}

// The way out is open only from the categories. Any other screen, or none, gives false.
bool LadderManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    return dynamic_cast<const UILadderCategorySelectScreen*>(topScreen) != nullptr;
}

// Each ladder has its own name for the remembered hand, so a hand for one doesn't replace that for
// another. Until a ladder is opened, the name of the mode is used.
std::string LadderManager::GetEventHandMemoryName() const {
    std::shared_ptr<LadderGL> ladder = m_ladderController ? m_ladderController->CurrentLadderGl() : nullptr;
    return ladder ? ladder->Id().ToString() : GameModeManager::GetEventHandMemoryName();
}

// ---- What happens with time

void LadderManager::OnFrame() {
    // Frame times add up only once the ladders are ready. With frames of 0.4 seconds the sum
    // reaches 1.2 at the third, which does the work and starts again from 0; the extra 0.2 is
    // dropped, so the interval can be slightly longer than a second.
    if (!m_isReady || (m_timeSinceLastLadderSimulationTick += Clock::UnscaledFrameTime()) < 1) {
        return;
    }
    m_timeSinceLastLadderSimulationTick = 0;
    // A loop over m_ladders itself would break here, because RemoveLadder erases from it.
    for (const std::shared_ptr<LadderGL>& ladder : Ladders()) {
        if (ladder->m_ladderData.IsFinished(Game::ServerTime())) {
            RemoveLadder(ladder);
        }
    }
    RefreshAttemptsWhenDue();
    CountPlayableRounds();
}

// The pointer is taken by value because erasing destroys the list's own copy, and the ladder is
// still compared afterwards.
void LadderManager::RemoveLadder(std::shared_ptr<LadderGL> ladder) {
    CardCounts().RemoveCriteria(*ladder);
    m_ladderRedDotManager.RemoveLadder(*ladder);
    std::erase(m_ladders, ladder);
    if (m_nextLadder == ladder) {
        m_nextLadder = nullptr;
    }
    if (m_currentLadder == ladder) {
        SetCurrentLadder(nullptr);
    }
}

void LadderManager::RefreshAttemptsWhenDue() {
    if (Game::ServerTime() < m_nextAttemptsRefreshDateTime) {
        return;
    }
    // Reckoned from the present time and not from the missed date, so a long pause leads to one
    // renewal, not to one for each date that has passed.
    m_nextAttemptsRefreshDateTime = LadderAttempts::NextRefresh(Game::ServerTime());
    for (const std::shared_ptr<LadderGL>& ladder : m_ladders) {
        ladder->m_playerData.RegenerateAttempts(ladder->m_ladderData.m_maxAttempts);
    }
    if (!m_ladders.empty()) {
        Route(GameEventCode::Ladder_AttemptsRefreshed);
    }
}

void LadderManager::CountPlayableRounds() {
    for (const std::shared_ptr<LadderGL>& ladder : m_ladders) {
        // Before the inventory has arrived, a count would be made as if the player owned nothing.
        if (!m_inventoryService->IsPopulated() || !ladder->IsLadderValid(Game::ServerTime())) {
            continue;
        }
        // A ladder with default player data is counted from the inventory alone; the others also
        // need the card counts.
        if (ladder->m_playerData.IsDefault()) {
            ladder->TryEstablishDefaultPlayableRounds(*m_inventoryService);
        } else {
            ladder->EstablishPlayableRoundsCount(*m_inventoryService, CardCounts());
        }
    }
}

// Finds two ladders in one pass: the next to start, and the running one to be featured. A finished
// current ladder is dropped first, so that it can't hold its place against a running one.
void LadderManager::ChooseCurrentAndNext() {
    auto isPlayed = [](const std::shared_ptr<LadderGL>& ladder) { return ladder->m_playerData.HasPlayedBefore(); };
    auto endsNoLater = [](const std::shared_ptr<LadderGL>& one, const std::shared_ptr<LadderGL>& other) {
        return one->m_ladderData.m_endDateTime <= other->m_ladderData.m_endDateTime;
    };
    if (m_currentLadder && m_currentLadder->m_ladderData.IsFinished(Game::ServerTime())) {
        SetCurrentLadder(nullptr);
    }
    std::shared_ptr<LadderGL> candidate;
    m_nextLadder = nullptr;
    for (const std::shared_ptr<LadderGL>& ladder : Ladders()) {
        const LadderData& data = ladder->m_ladderData;
        if (!IsEligibleForLadder(ladder->Id())) {
            continue;
        }
        if (!LadderHasStarted(data)) {
            // The earliest start wins, and with equal starts the ladder found first stays.
            bool isSooner = !m_nextLadder || data.m_startDateTime < m_nextLadder->m_ladderData.m_startDateTime;
            m_nextLadder = isSooner ? ladder : m_nextLadder;
            continue;
        }
        // A ladder replaces the candidate only if it ends no later, and an unplayed one never
        // replaces a played one. If the candidate is played and ends on day 5, an unplayed ladder
        // that ends on day 3 is passed over, but a played one takes its place.
        if (!candidate || (endsNoLater(ladder, candidate) && (isPlayed(ladder) || !isPlayed(candidate)))) {
            candidate = ladder;
        }
        // The exchange sets the flag and returns its old value, so the start is announced once for
        // each ladder object, however often this method runs.
        if (!std::exchange(ladder->m_ladderStartedNotificationSent, true)) {
            Route(GameEventCode::Ladder_LadderStarted, ladder);
        }
    }
    // A current ladder that has been played keeps its place until it ends or is removed. An
    // unplayed one that ends on day 5 gives way to a candidate that ends on day 3.
    if (candidate && (!m_currentLadder || (endsNoLater(candidate, m_currentLadder) && !isPlayed(m_currentLadder)))) {
        SetCurrentLadder(candidate);
    }
}

// Null is allowed and means that no ladder is current. The member is set before the event is
// routed, so listeners who ask the manager see the new state.
void LadderManager::SetCurrentLadder(std::shared_ptr<LadderGL> ladder) {
    m_currentLadder = std::move(ladder);
    Route(GameEventCode::Ladder_CurrentLadderChanged, m_currentLadder);
}

}  // namespace gridlane
