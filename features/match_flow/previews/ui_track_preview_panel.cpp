/*
 * Handles the visibility and the buttons of the panel, and leaves its content to a controller,
 * which is called on each refresh. A click just runs the stored callback, so the panel opens or
 * closes when that callback calls ToggleTrackPreviewPanel. Leaving the screen drops both callbacks
 * and hides the panel with its button.
 */
#include "features/match_flow/previews/ui_track_preview_panel.h"

#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UITrackPreviewPanel)

void UITrackPreviewPanel::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UITrackPreviewPanel>>()) {
        controller->RefreshUI(*this);
    }
}

void UITrackPreviewPanel::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    DisableTrackPreview();
}

void UITrackPreviewPanel::SetForTrackPreview(Clicked toggle, Clicked close) {
    m_trackPreviewToggleButtonCallback = std::move(toggle);
    m_trackPreviewCloseButtonCallback = std::move(close);
    if (m_trackPreviewToggleButtonCallback && m_trackPreviewCloseButtonCallback) {
        m_trackPreviewButtonRoot->SetActive(true);
        ResetPanelPosition();
    }
}

void UITrackPreviewPanel::DisableTrackPreview() {
    m_trackPreviewToggleButtonCallback = m_trackPreviewCloseButtonCallback = nullptr;
    m_trackPreviewButtonRoot->SetActive(false);
    ToggleTrackPreviewPanel(false);
}

void UITrackPreviewPanel::ToggleTrackPreviewPanel(bool isOpen) {
    m_trackPreviewRoot->SetActive(isOpen);
    m_trackPreviewClosePanel->SetActive(isOpen);
    ResetPanelPosition();
}

void UITrackPreviewPanel::OnTrackPreviewToggleClick() {
    // The copy keeps the function alive while it runs, even if it calls DisableTrackPreview, which
    // clears the member.
    if (Clicked toggle = m_trackPreviewToggleButtonCallback) {
        toggle(*this);
    }
}

void UITrackPreviewPanel::OnTrackPreviewCloseClick() {
    if (Clicked close = m_trackPreviewCloseButtonCallback) {
        close(*this);
    }
}

bool UITrackPreviewPanel::CloseBeforeGoingBack() {
    // Read before the click, since the callback may close the panel and the result must tell
    // whether it was open.
    bool isOpen = m_trackPreviewRoot->IsActiveSelf();
    if (isOpen) {
        OnTrackPreviewCloseClick();
    }
    return isOpen;
}

void UITrackPreviewPanel::ResetPanelPosition() {
    // Keeps x and returns y to 0, undoing any vertical shift.
    m_trackPreviewPanelRect->SetAnchoredPosition({m_trackPreviewPanelRect->AnchoredPosition().x, 0});
}

}  // namespace gridlane
