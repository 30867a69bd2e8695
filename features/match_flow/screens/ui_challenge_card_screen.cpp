#include "features/match_flow/screens/ui_challenge_card_screen.h"

#include <ranges>

#include "contracts/ui/ui_event_code.h"
#include "features/match_flow/rounds/ui_challenge_card_panel.h"
#include "features/match_flow/rounds/ui_challenge_info.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen.h"
#include "ui/cards/faces/ui_card_stat_highlighter.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIChallengeCardScreen)

namespace {

void Highlight(UIFullCardStatHighlighter& card, const std::vector<HintType>& hints) {
    card.DisableAllHighlights();
    for (HintType hint : hints) {
        card.SetHighlight(hint, hint == hints.front() ? StatMark::Best : StatMark::Important);
    }
}

}  // namespace

void UIChallengeCardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIScreenController<UIChallengeCardScreen>>()) {
        controller->RefreshUI(*this);
    }
}

void UIChallengeCardScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Screen_WillTransitionIn}, &UIChallengeCardScreen::OnScreenWillTransitionIn);
    Listen({UIEventCode::Screen_HasTransitionedIn}, &UIChallengeCardScreen::OnScreenHasTransitionedIn);
}

void UIChallengeCardScreen::OnScreenWillTransitionIn(ScreenBase& screen) {
    if (screen.As<PopupBase>()) {
        return;  // the result still shows behind a popup
    }
    SetPlayerCardHighlights({});
    SetOpponentCardHighlights({});
    EnablePlayerWinFX(false);
    EnableOpponentWinFX(false);
}

void UIChallengeCardScreen::OnScreenHasTransitionedIn(ScreenBase& screen) {
    if (screen.As<UIChallengeCardPickScreen>()) {
        m_challengeInfo->Setup();
    }
}

void UIChallengeCardScreen::SetPlayerCardHighlights(const std::vector<HintType>& hints) {
    Highlight(*m_playerCardStatHighLighter, hints);
}

void UIChallengeCardScreen::SetOpponentCardHighlights(const std::vector<HintType>& hints) {
    Highlight(*m_opponentCardStatHighLighter, hints);
}

void UIChallengeCardScreen::EnablePlayerWinFX(bool isEnabled) {
    UIUtils::SetGameObjectActive(m_playerCardWinnerVFX, isEnabled);
}

void UIChallengeCardScreen::EnableOpponentWinFX(bool isEnabled) {
    UIUtils::SetGameObjectActive(m_opponentCardWinnerVFX, isEnabled);
}

}  // namespace gridlane
