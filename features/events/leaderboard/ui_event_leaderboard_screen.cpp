/*
 * Runs the leaderboard screen after a match and chooses where the player goes next. If the refresh
 * parameter brings a controller, that fills the screen and handles the taps. Otherwise the screen
 * shows the selected event, and a tap leads through MoveOnByItself to the prize pick, to the quick
 * event or the map of the clubs, or to the list of events.
 */
#include "features/events/leaderboard/ui_event_leaderboard_screen.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "features/events/list/ui_event_match.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/way_out.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/prizes/match_prize_record.h"

namespace gridlane {

DESCRIBED(UIEventLeaderboardScreen)

bool UIEventLeaderboardScreen::IsPrizePickAllowed(const EventGL& event) {
    std::shared_ptr<MatchPrizeRecord> board = Game::Find<IPlayerPrizeService>()->GetMatchPrizeRecord(&event);
    // A club event may lack a prize record, so only other events log it. Without a record there is
    // no pick in either case.
    if (!board && !event.m_isClubEvent) {
        DebugUtils::LogErrorFromStatic("MatchPrizeRecord for event match " + event.m_eventData.m_name +
                                       " is not available!");
    }
    return board && !board->AllPrizesClaimed() &&
           Game::Find<IMatchEngine>()->CurrentMatchResolver()->Winner() == ChallengeWinner::Car1;
}

void UIEventLeaderboardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // Cleared on each refresh, since a flag left from the last showing would swallow the tap.
    m_hasFullscreenBeenClicked = false;
    m_controller = parameter.Share<IUIEventLeaderboardScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    } else if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        ShowEvent(event);
    }
}

void UIEventLeaderboardScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Match_SkipClicked}, &UIEventLeaderboardScreen::OnFullscreenClick);
}

void UIEventLeaderboardScreen::ShowEvent(const std::shared_ptr<EventGL>& event) {
    m_eventMatch->Setup(event);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
}

void UIEventLeaderboardScreen::OnFullscreenClick() {
    // Taps during the transition are dropped. The flag is set only without a controller, so a
    // controller gets repeated taps too and has to cope with them.
    if (m_hasFullscreenBeenClicked || !HasTransitionedIn()) {
        return;
    }
    if (m_controller) {
        m_controller->OnFullscreenClick(*this);
    } else {
        m_hasFullscreenBeenClicked = true;
        MoveOnByItself();
    }
}

void UIEventLeaderboardScreen::MoveOnByItself() {
    std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent();
    // The prize pick comes first, so a club event with prizes left goes there as well, without
    // asking for its details.
    if (event && IsPrizePickAllowed(*event)) {
        m_screenManager->Show<UICardAwardScreen>();
    } else if (event && event->m_isClubEvent) {
        // Listens before the request goes out, so that a quick reply isn't missed. Success and
        // failure share one handler, and the flag set by the tap keeps a second request from
        // following.
        Listen(
            {GameEventCode::Network_ReceivedClubEventDetailSuccess, GameEventCode::Network_ReceivedClubEventDetailFail},
            &UIEventLeaderboardScreen::OnClubEventDetail);
        Route(GameEventCode::ClubEvent_RequestEventDetail, event->Id());
    } else {
        m_screenManager->Show<UIPickEventMatchScreen>();
    }
}

/// If the request has failed, the parameter is only the event's id.
void UIEventLeaderboardScreen::OnClubEventDetail(const Param& detail) {
    std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent();
    // Going on needs the details, a selected event, and time left by the server's clock. If one of
    // them is missing, the player lands on the map of the clubs.
    bool goesOn = detail.GetObject() && event && !event->EventHasFinished(Game::ServerTime());
    ShowScreenOrHome(*m_screenManager, goesOn ? "QuickEventMatchScreen" : "ClubsMapScreen");
}

}  // namespace gridlane
