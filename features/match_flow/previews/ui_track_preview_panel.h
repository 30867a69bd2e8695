// The races of an event's coming matches, on a panel that the player opens.
#pragma once

#include <functional>

#include "contracts/ui/i_screen_manager.h"
#include "features/match_flow/previews/ui_track_preview.h"

namespace gridlane {

/// An IUIElementController of this panel fills it, and decides what its two buttons do.
class UITrackPreviewPanel : public UIElement {
    DESCRIBE(UITrackPreviewPanel, UIElement, m_eventTitleText, m_challengePreviews, m_trackPreviewRoot,
             m_trackPreviewButtonRoot, m_trackPreviewClosePanel, m_trackPreviewPanelRect, m_screenManager,
             OnTrackPreviewToggleClick, OnTrackPreviewCloseClick)
public:
    using Clicked = std::function<void(UITrackPreviewPanel&)>;

    /// The button that opens the panel appears once both callbacks are set.
    void SetForTrackPreview(Clicked toggle, Clicked close);
    void DisableTrackPreview();
    /// While the panel is open, the back key and the top bar's back button close it, unless a popup lies over it.
    void ToggleTrackPreviewPanel(bool isOpen);
    void SetEventNameTitleText(const std::string& text) { m_eventTitleText->SetText(text); }
    UIChallengePreview& Row(int challengeIndex) const {
        return *m_challengePreviews.at(static_cast<size_t>(challengeIndex));
    }

    void OnTrackPreviewToggleClick();
    void OnTrackPreviewCloseClick();
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;

private:
    void HookBackButton(bool isHooked);
    bool CloseBeforeGoingBack();
    void ResetPanelPosition();

    Ref<Label> m_eventTitleText;
    std::vector<Ref<UIChallengePreview>> m_challengePreviews;
    Ref<SceneObject> m_trackPreviewRoot, m_trackPreviewButtonRoot, m_trackPreviewClosePanel;
    Ref<RectTransform> m_trackPreviewPanelRect;
    Use<IScreenManager> m_screenManager;
    Clicked m_trackPreviewToggleButtonCallback, m_trackPreviewCloseButtonCallback;
    bool m_isBackButtonHooked = false;
};

}  // namespace gridlane
