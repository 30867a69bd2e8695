// The races of an event's coming matches, on a panel that the player opens.
#pragma once

#include <functional>

#include "contracts/ui/i_back_button_service.h"
#include "features/match_flow/previews/ui_track_preview.h"

namespace gridlane {

/// An IUIElementController of this panel fills it, and decides what its two buttons do.
class UITrackPreviewPanel : public UIElement, public IClosesFirst {
    DESCRIBE(UITrackPreviewPanel, UIElement, m_eventTitleText, m_challengePreviews, m_trackPreviewRoot,
             m_trackPreviewButtonRoot, m_trackPreviewClosePanel, m_trackPreviewPanelRect, OnTrackPreviewToggleClick,
             OnTrackPreviewCloseClick)
public:
    using Clicked = std::function<void(UITrackPreviewPanel&)>;

    /// The button that opens the panel appears once both callbacks are set.
    void SetForTrackPreview(Clicked toggle, Clicked close);
    void DisableTrackPreview();
    void ToggleTrackPreviewPanel(bool isOpen);
    void SetEventNameTitleText(const std::string& text) { m_eventTitleText->SetText(text); }
    UIChallengePreview& Row(int challengeIndex) const {
        return *m_challengePreviews.at(static_cast<size_t>(challengeIndex));
    }

    void OnTrackPreviewToggleClick();
    void OnTrackPreviewCloseClick();
    bool CloseBeforeGoingBack() override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;

private:
    void ResetPanelPosition();

    Ref<Label> m_eventTitleText;
    std::vector<Ref<UIChallengePreview>> m_challengePreviews;
    Ref<SceneObject> m_trackPreviewRoot, m_trackPreviewButtonRoot, m_trackPreviewClosePanel;
    Ref<RectTransform> m_trackPreviewPanelRect;
    Clicked m_trackPreviewToggleButtonCallback, m_trackPreviewCloseButtonCallback;
};

}  // namespace gridlane
