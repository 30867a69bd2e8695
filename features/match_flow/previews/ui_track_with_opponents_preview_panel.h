// While the hand is picked: the races of the match and the opponent's car in each, on a panel that folds away.
#pragma once

#include "contracts/match/i_single_player_match_data.h"
#include "features/match_flow/previews/ui_track_preview.h"

namespace gridlane {

/// It appears only when its screen's parameter is an IUIElementController of itself that enables it.
class UITrackWithOpponentsPreviewPanel : public UIElement {
    DESCRIBE(UITrackWithOpponentsPreviewPanel, UIElement, m_challengePreview, m_openButton, m_openButtonSurfaceLabel,
             m_mainPanelObject, OnPanelOpenButtonClicked, OnPanelCloseButtonClicked, OnRandomHandClicked)
public:
    /// All that a controller has to do for a match of one player: it stays away unless the feature HandSelect is on.
    void ShowMatch(const ISinglePlayerMatchData& match);

    UIChallengePreview& ChallengePreview() const { return *m_challengePreview; }
    void SetSurfaceLabelText(const std::string& textToSet) { m_openButtonSurfaceLabel->SetText(textToSet); }
    void EnableTrackPreview();
    void DisableTrackPreview();

    /// It folds an open panel away again.
    void OnPanelOpenButtonClicked() { m_mainPanelObject->SetActive(!m_mainPanelObject->IsActiveSelf()); }
    void OnPanelCloseButtonClicked();
    void OnRandomHandClicked();
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;

private:
    Ref<UIChallengePreview> m_challengePreview;
    Ref<SceneObject> m_openButton, m_mainPanelObject;
    Ref<Label> m_openButtonSurfaceLabel;
};

}  // namespace gridlane
