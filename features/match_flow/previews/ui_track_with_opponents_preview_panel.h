// A panel that the player can open while picking a hand: the races of the match, and the opponent's car in each.
#pragma once

#include "contracts/match/i_single_player_match_data.h"
#include "features/match_flow/previews/ui_track_preview.h"

namespace gridlane {

/// The panel appears only if the screen's parameter is an IUIElementController of it and enables it.
class UITrackWithOpponentsPreviewPanel : public UIElement {
    DESCRIBE(UITrackWithOpponentsPreviewPanel, UIElement, m_challengePreview, m_openButton, m_openButtonSurfaceLabel,
             m_mainPanelObject, OnPanelOpenButtonClicked, OnPanelCloseButtonClicked, OnRandomHandClicked)
public:
    /// Shows a match for one player. This is all that the controller has to do; unless the feature HandSelect is on,
    /// the panel stays away.
    void ShowMatch(const ISinglePlayerMatchData& match);

    UIChallengePreview& ChallengePreview() const { return *m_challengePreview; }
    void SetSurfaceLabelText(const std::string& textToSet) { m_openButtonSurfaceLabel->SetText(textToSet); }
    /// Each time the screen is shown, the panel is open, but after this call it is as the player has left it.
    void StayAsLeft() { m_staysAsLeft = true; }
    void EnableTrackPreview();
    void DisableTrackPreview();

    /// Opens the panel, or closes it when it is open.
    void OnPanelOpenButtonClicked();
    void OnPanelCloseButtonClicked();
    void OnRandomHandClicked();
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;

private:
    Ref<UIChallengePreview> m_challengePreview;
    Ref<SceneObject> m_openButton, m_mainPanelObject;
    Ref<Label> m_openButtonSurfaceLabel;

    bool m_isClosed = false;  // by the player
    bool m_staysAsLeft = false;
};

}  // namespace gridlane
