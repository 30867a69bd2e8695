/*
 * Handles a request for the multiplayer screen by syncing the events and then choosing a
 * destination. The request goes through SyncAndShow to Land on success, or to Fail, which routes
 * the reason. The clubs and events mode objects carry what was asked for, and both exits consume
 * some of it. Alongside this, a timer and a screen subscription measure the wait for the event
 * list.
 */
#include "features/campaign/mode_selection/multi_player_mode_manager.h"

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/analytics/screen_transition_time.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(MultiPlayerModeManager)

namespace {

constexpr const char* kEventList = "PickEventMatchScreen";

const bool s_registered = ModuleTable::Register<MultiPlayerModeManager>();

}  // namespace

MultiPlayerModeManager::MultiPlayerModeManager()
    : m_clubsGameModeEnum(Assets::Get<GameModeEnum>("ClubsMode")),
      m_eventsGameModeEnum(Assets::Get<GameModeEnum>("EventMode")) {}

void MultiPlayerModeManager::OnCreated() {
    using enum GameEventCode;
    m_eventSubs.Listen(this, {MultiPlayerMode_RequestShowModeSelectScreen},
                       &MultiPlayerModeManager::OnRequestShowModeSelectScreen);
    m_eventSubs.Listen(this, {Network_FactionSyncComplete}, &MultiPlayerModeManager::OnFactionSyncComplete);
}

void MultiPlayerModeManager::OnRequestShowModeSelectScreen() {
    // The flag is set before the request is routed, so later calls don't repeat it. A failed sync
    // clears it, and the next call then tries again.
    if (!std::exchange(m_initialSync, true)) {
        Route(GameEventCode::Network_RequestFactionSync);
    }
    if (!m_eventModeManager->HasUnlockedEvents()) {
        Fail(RequestShowModeSelectScreenFailReason::RQ_NOT_HIGH_ENOUGH);
    } else if (!m_showing.IsRunning()) {
        m_showing = StartRoutine(SyncAndShow());
    }
}

Routine MultiPlayerModeManager::SyncAndShow() {
    m_screenTransitionTimeAnalyticHandler = std::make_shared<ScreenTransitionTimeAnalyticHandler>("EventSelection");
    m_screenTransitionTimeAnalyticHandler->StartTimer();
    m_screenTransitionedInSubscription = EventRouter::Global().Subscribe(
        this, {UIEventCode::Screen_HasTransitionedIn}, &MultiPlayerModeManager::OnScreenHasTransitionedIn);
    Reply sync = m_eventModeManager->SyncEvents();
    AWAIT(sync);
    if (sync) {
        Land();
    } else {
        // The list won't appear after a failure, so the measurement has to end here.
        StopTimer();
        Fail(RequestShowModeSelectScreenFailReason::SYNC_FAILED);
    }
}

void MultiPlayerModeManager::Land() {
    // Taking the data empties it even if it isn't a map, so it can't steer a later request. The
    // clubs come before an event.
    if (m_clubsGameModeEnum->TakeNavigationData().As<ModeMap>()) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, m_clubsGameModeEnum);
    } else if (m_eventsGameModeEnum->CurrentMatchGUID.IsValid()) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, m_eventsGameModeEnum);
    } else {
        // It may have been left an event that has ended, to say so.
        m_screenManager->ShowScreen(kEventList, m_screenManager->GetScreen(kEventList)->LastParameter());
    }
}

void MultiPlayerModeManager::Fail(RequestShowModeSelectScreenFailReason reason) {
    // What was asked for is discarded, or the next successful request would lead there
    // unexpectedly.
    m_clubsGameModeEnum->TakeNavigationData();
    m_eventsGameModeEnum->TakeMatch();
    Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreenFail, reason);
}

void MultiPlayerModeManager::OnFactionSyncComplete(bool hasSucceeded) {
    if (!hasSucceeded) {
        m_initialSync = false;
    }
}

void MultiPlayerModeManager::OnScreenHasTransitionedIn(ScreenBase& shown) {
    // The event is raised for other screens too, and only the list ends the measurement. Sending
    // comes first because StopTimer releases the handler.
    if (shown.Owner().Name() == kEventList) {
        m_analyticsService->SendAnalytic(*m_screenTransitionTimeAnalyticHandler);
        StopTimer();
    }
}

void MultiPlayerModeManager::StopTimer() {
    m_screenTransitionedInSubscription = {};
    // The exchange leaves null behind, so a repeated call finds no timer and does nothing.
    if (auto timer = std::exchange(m_screenTransitionTimeAnalyticHandler, nullptr)) {
        timer->StopTimer();
    }
}

}  // namespace gridlane
