/*
 * Presents the player and the chosen opponent, then moves on to the card pick without waiting for
 * any input. With a controller as its parameter, the screen lets the controller call ShowMatch;
 * without one, it shows the event selected in the match engine. The same controller, or none, then
 * decides what the next screen is given.
 */
#include "features/events/match/ui_challenge_card_event_vs_screen.h"

#include "contracts/accounts/i_social_service.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/ui_event_code.h"
#include "features/accounts/game_utils.h"
#include "features/events/match/ui_profile_picture.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "foundation/text/local_text.h"
#include "match/events/event_gl.h"

namespace gridlane {

DESCRIBED(UIChallengeCardEventVSScreen)

void UIChallengeCardEventVSScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // Null if the parameter is something else. It is kept in the member because MoveOn needs it
    // after the transition.
    m_controller = parameter.Share<IUIChallengeCardEventVSScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    } else if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        ShowMatch(*event);
    }
}

void UIChallengeCardEventVSScreen::ShowMatch(const EventGL& event) {
    m_eventName->SetText(event.m_eventData.m_name);
    m_playerName->SetText(GameUtils::GetUserDisplayName(*Game::Find<ISocialService>(), *Game::Find<IPlayerService>()));
    m_playerScore->SetText(LocalText::Number(Game::Find<IPlayerLevelService>()->EloScore()));
    m_playerProfilePic->ShowPlayer();
    // Without a chosen opponent these fields are left untouched, while the player's side and the
    // bars are still set up.
    if (const EventOpponentData* opponent = event.OpponentData()) {
        m_opponentName->SetText(opponent->m_socialName);
        m_opponentScore->SetText(LocalText::Number(opponent->m_eloScore));
        m_opponentProfilePic->Show(opponent->m_corvexId, opponent->m_socialId);
    }
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
    UIChallengeScreenUtil::RouteAppropriateEvent(&event);
}

void UIChallengeCardEventVSScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // Started only after the transition, so that the next screen isn't requested while this one is
    // still coming in.
    StartRoutine(MoveOn());
}

Routine UIChallengeCardEventVSScreen::MoveOn() {
    // Lets the current frame finish before the screen is replaced.
    AWAIT(EndOfFrame);
    m_screenManager->Show<UIQuickChallengeCardPickScreenWithOpponentHand>(
        m_controller ? m_controller->QuickChallengeCardPickScreenController() : nullptr);
}

void UIChallengeCardEventVSScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    // The pictures are reset once the screen is out of sight, so the next match doesn't begin with
    // the faces of the last one.
    m_playerProfilePic->ShowDefault();
    m_opponentProfilePic->ShowDefault();
}

}  // namespace gridlane
