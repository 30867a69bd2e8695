/*
 * Runs the clubs mode: it answers events from the rest of the game, owns the controller that leads
 * the player, and moves the war on with each frame. Entering creates a fresh controller, and
 * leaving disposes it. The frame first handles the sockets and queues, then updates the battles,
 * then looks at the season. Battles and seasons that have run out aren't ended on the spot but
 * through commands in one queue, so they are handled in the order in which they were found.
 */
#include "features/clubs/clubs_manager.h"

#include <algorithm>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/clubs/analytics/clubs_analytics.h"
#include "features/clubs/club_events_controller.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/commands/war_news_commands.h"
#include "features/onboarding/tutorial/introductions/ui_clubs_tutorial_overlay.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "network/records/club_records.h"

namespace gridlane {

DESCRIBED(ClubsManager)
static const bool s_registered = ModuleTable::Register<ClubsManager>();

ClubsManager::ClubsManager() : GameModeManager(kGameMode) {}

void ClubsManager::OnAwake() {
    m_analyticsHelper = std::make_shared<AnalyticsHelper>(*this);
    using enum ClubRewardList;
    for (ClubRewardList list :
         {EventParticipation, EventPerformance, EventRank, SeasonParticipation, SeasonPerformance, SeasonRank}) {
        // Each list of rewards gets its own entry, built from the same value that serves as its
        // key.
        m_criteriaLists.emplace(list, list);
    }

    Listen({GameEventCode::Network_RequestFactionSync}, &ClubsManager::OnRequestFactionsSync);
    Listen({GameEventCode::Network_ReceivedClubEventFactionPlayerData}, &ClubsManager::OnReceivedFactionPlayerData);
    Listen({GameEventCode::ClubEvent_RequestEventDetail}, &ClubsManager::OnRequestEventDetail);
    Listen({GameEventCode::ClubEvent_RequestQuitMatch}, &ClubsManager::OnRequestQuitMatch);
    Listen({GameEventCode::ClubEvent_RequestLeaderboard}, &ClubsManager::OnRequestLeaderboard);
    Listen({UIEventCode::Screen_HasTransitionedIn}, &ClubsManager::OnScreenHasTransitionedIn);
    Listen({UIEventCode::ClubEvent_CurrentlyViewing}, &ClubsManager::OnCurrentlyViewing);
    Listen({GameEventCode::ClubEvent_RequestEventRewardValues}, &ClubsManager::OnRequestEventRewardValues);
    Listen({UIEventCode::ClubEvent_RequestShowWarMapScreen}, &ClubsManager::OnRequestShowWarMapScreen);
    Listen({UIEventCode::ClubEvent_RequestShowWarMapScreenFromDeepLink},
           &ClubsManager::OnRequestShowWarMapScreenFromDeepLink);
    Listen({GameEventCode::Match_Result}, &ClubsManager::OnMatchResult);
}

void ClubsManager::OnEnter() {
    // Clears the selection and disposes any earlier controller first, so that two never react to
    // the same events. Injection has to come before the landing screen, which already uses the
    // injected services.
    m_matchEngine->SelectNothing();
    DisposeController();
    m_clubEventsController = std::make_shared<ClubEventsController>(*this, *m_dependencyInjector);
    m_dependencyInjector->Inject(*m_clubEventsController);
    m_clubEventsController->ShowLandingScreen(true);
}

void ClubsManager::OnExit() {
    GameModeManager::OnExit();
    DisposeController();
}

void ClubsManager::DisposeController() {
    // The member is emptied before Dispose runs, so a second call, such as OnEnter after OnExit,
    // finds nothing to do.
    if (auto controller = std::exchange(m_clubEventsController, nullptr)) {
        controller->Dispose();
    }
}

// From these two screens back means leaving the mode. On the others this answers false.
bool ClubsManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    return club_screens::Is(topScreen, club_screens::kMap) || club_screens::Is(topScreen, club_screens::kFactions);
}

void ClubsManager::OnFrame() {
    UpdateSocketsAndQueues();
    // Both steps need a season; WatchSeasonsEnd reads it without a further check. Battles go
    // first, so that one which runs out in the same frame as the season is queued ahead of it.
    if (m_war.ActiveSeason()) {
        UpdateClubEvents();
        WatchSeasonsEnd();
    }
}

// ---- Where the player is

Ref<ScreenBase> ClubsManager::TopScreen() const {
    return m_screenManager->TopScreen();
}

bool ClubsManager::IsOnScreen(std::string_view name) const {
    return club_screens::Is(TopScreen().Get(), name);
}

bool ClubsManager::IsClubTutorialShown() const {
    return m_tutorialManager->ActiveScreenTutorialOverlay().As<UIClubsTutorialOverlay>() != nullptr;
}

void ClubsManager::OnCurrentlyViewing(GUID eventId) {
    m_currentViewClubEvent = eventId;
}

// ---- The war

bool ClubsManager::CanPlayClubs(int playerLevel, int playerEloScore) const {
    // Without a configuration nobody is admitted.
    return m_war.Config() && m_war.Config()->Admits(playerLevel, playerEloScore);
}

void ClubsManager::OnReceivedFactionPlayerData(const FactionPlayerDataDto& record) {
    m_war.ReceiveFactionPlayerData(&record);
}

/// The season ends behind its battles in the queue, because a battle without its season would never be ended.
void ClubsManager::WatchSeasonsEnd() {
    const std::optional<ClubSeason>& season = m_war.ActiveSeason();
    if (WarState::HasSeasonEnded(season)) {
        // The season still counts as ended in the frames until the command has run, and each of
        // them would otherwise queue another.
        if (!m_socketProcessingCommandQueue.HasCommandType<EndOfSeasonCommand>()) {
            EnqeueClubSocketCommand(std::make_shared<EndOfSeasonCommand>());
        }
    } else if (m_war.Config() && !m_war.IsMapLocked() &&
               WarState::GetTimeLeftForSeason(*season).TotalMilliseconds() <= m_war.Config()->ClubEventDurationMS) {
        m_war.SetMapLocked(true);
        Route(UIEventCode::ClubEvent_RefreshUIClubsMapScreen, m_war.WarMap());
    }
}

void ClubsManager::UpdateClubEvents() {
    // Looks for a waiting command with this battle's id; the queue is the only record that its end
    // is already on the way.
    auto isBeingEnded = [this](const GUID& eventId) {
        return std::ranges::count(m_socketProcessingCommandQueue.GetCommandsFromType<ProcessEventEndedMessageCommand>(),
                                  eventId, &SectorNewsCommand::EventId) > 0;
    };
    for (const std::shared_ptr<ClubsWarMapSector>& sector : m_war.WarMap()->Sectors()) {
        const std::shared_ptr<ClubEvent>& event = sector->m_clubEvent;
        if (!event) {
            continue;
        }
        // Must run before the test below, so that a battle whose time runs out in this frame is
        // noticed at once.
        event->Update(Clock::UnscaledFrameTime());
        // The sector's state covers battles that are already ended, and the queue covers those
        // whose command still waits. Without the second test a finished battle would be queued
        // again with each frame.
        if (sector->m_currentState != ClubsWarMapSector::State::ENDED && event->HasFinished() &&
            !isBeingEnded(event->Id())) {
            EnqeueClubSocketCommand(std::make_shared<ProcessEventEndedMessageCommand>(SectorNews{event, *sector}));
        }
    }
}

void ClubsManager::OnRequestEventDetail(GUID eventId) {
    // The answer goes out as an event: the detail if it could be made, otherwise the id, so that
    // the asker can tell which request failed.
    if (std::shared_ptr<ClubEventDetail> detail = m_war.CreateClubEventDetail(eventId)) {
        Route(GameEventCode::Network_ReceivedClubEventDetailSuccess, detail);
    } else {
        Route(GameEventCode::Network_ReceivedClubEventDetailFail, eventId);
    }
}

void ClubsManager::OnMatchResult(const MatchResultData& match) {
    // Results of every kind of match arrive here, and some have no event, so that is tested before
    // its flag.
    if (match.event && match.event->m_isClubEvent) {
        Route(AnalyticsEventCode::Generic_Event,
              std::make_shared<ClubsAnalyticsHandler>(m_analyticsHelper, match, m_war.PlayerFactionId()));
    }
}

}  // namespace gridlane
