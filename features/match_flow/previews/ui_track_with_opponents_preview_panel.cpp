/*
 * Shows the races and opponents of a single player match on a panel that the player can fold away.
 * A refresh hides everything first, then lets the controller call ShowMatch to bring it back.
 * m_isClosed holds the player's choice, apart from what is visible at the moment.
 */
#include "features/match_flow/previews/ui_track_with_opponents_preview_panel.h"

#include "contracts/ui/ui_event_code.h"
#include "match/campaign/opponent_list.h"
#include "match/engine/match_utils.h"
#include "match/races/challenge_set_list.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UITrackWithOpponentsPreviewPanel)

void UITrackWithOpponentsPreviewPanel::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // The exchange comes first so that m_staysAsLeft is used up in any case. A closed panel stays
    // closed for one refresh if it was set, and opens at the next.
    m_isClosed = std::exchange(m_staysAsLeft, false) && m_isClosed;
    DisableTrackPreview();
    if (auto* controller = parameter.As<IUIElementController<UITrackWithOpponentsPreviewPanel>>()) {
        controller->RefreshUI(*this);
    }
}

void UITrackWithOpponentsPreviewPanel::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    DisableTrackPreview();
}

void UITrackWithOpponentsPreviewPanel::ShowMatch(const ISinglePlayerMatchData& match) {
    if (!FeatureSetManager::HandSelect()) {
        DisableTrackPreview();
        return;
    }
    EnableTrackPreview();
    m_challengePreview->Setup(match.GetChallengeSetData()->Challenges(),
                              match.GetOpponentData()->PickHandCardsForCampaignMatch(match));
    SetSurfaceLabelText(MatchUtils::DetermineSurfaceLabelForMatch(match));
}

void UITrackWithOpponentsPreviewPanel::EnableTrackPreview() {
    m_openButton->SetActive(true);
    m_mainPanelObject->SetActive(!m_isClosed);
}

// Leaves m_isClosed alone, so hiding the panel doesn't count as the player closing it.
void UITrackWithOpponentsPreviewPanel::DisableTrackPreview() {
    m_openButton->SetActive(false);
    m_mainPanelObject->SetActive(false);
}

void UITrackWithOpponentsPreviewPanel::OnPanelOpenButtonClicked() {
    // The button works both ways: a visible panel is noted as closed and hidden, a hidden one is
    // shown.
    m_isClosed = m_mainPanelObject->IsActiveSelf();
    m_mainPanelObject->SetActive(!m_isClosed);
}

void UITrackWithOpponentsPreviewPanel::OnPanelCloseButtonClicked() {
    m_isClosed = true;
    m_mainPanelObject->SetActive(false);
}

void UITrackWithOpponentsPreviewPanel::OnRandomHandClicked() {
    Route(UIEventCode::CardDeckOptions_RandomHandClicked);
}

}  // namespace gridlane
