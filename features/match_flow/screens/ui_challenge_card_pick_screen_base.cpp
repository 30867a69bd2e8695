#include "features/match_flow/screens/ui_challenge_card_pick_screen_base.h"

#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "features/match_flow/way_out.h"
#include "match/engine/hand.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIChallengeCardPickScreenBase)

void UIChallengeScreenUtil::RouteAppropriateEvent(const EventGL*) {
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForChallenge);
}

void UIChallengeCardPickScreenBase::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    SetQuitButtonActive(false);
    SetActiveDebugBestScoreButton(false);
    SetQuitButtonLabelText(Localisation::Localise("QUIT_MATCH"));
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
    m_controller = ControllerOf<IUIQuickChallengeCardPickScreenController>(parameter);
    m_controller->RefreshUI(*this);
}

void UIChallengeCardPickScreenBase::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Match_QuitClicked}, &UIChallengeCardPickScreenBase::OnQuitButtonClicked);
}

void UIChallengeCardPickScreenBase::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    StopAllRoutines();
}

void UIChallengeCardPickScreenBase::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    m_controller = nullptr;
}

void UIChallengeCardPickScreenBase::SetActiveDebugBestScoreButton(bool isActive) {
    UIUtils::SetGameObjectActive(m_debugBestScoreButton, isActive);
}

BackKeyAction UIChallengeCardPickScreenBase::OnBackKey() const {
    return m_quitButtonRoot->IsActiveSelf() ? BackKeyAction::QuitMatch : BackKeyAction::Ignore;
}

void UIChallengeCardPickScreenBase::OnQuitButtonClicked() {
    if (m_matchEngine->PlayerHand()->NumCardsSet() > 0) {
        m_controller->OnQuitButtonClicked(*this);
    } else {
        LeaveBrokenMatch(*m_screenManager);
    }
}

}  // namespace gridlane
