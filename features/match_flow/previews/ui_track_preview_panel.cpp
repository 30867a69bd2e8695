#include "features/match_flow/previews/ui_track_preview_panel.h"

#include "engine/program/input.h"
#include "features/home/bars/ui_top_bar.h"
#include "features/home/bars/ui_top_bar_screen.h"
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
    HookBackButton(isOpen);
    m_backKeyClaim.reset();
    ResetPanelPosition();
}

void UITrackPreviewPanel::OnTrackPreviewToggleClick() {
    if (Clicked toggle = m_trackPreviewToggleButtonCallback) {
        toggle(*this);
    }
}

void UITrackPreviewPanel::OnTrackPreviewCloseClick() {
    if (Clicked close = m_trackPreviewCloseButtonCallback) {
        close(*this);
    }
}

bool UITrackPreviewPanel::IsInFront() const {
    return m_trackPreviewRoot->IsActiveSelf() && !m_screenManager->IsAnyPopupLoadingOrActive();
}

void UITrackPreviewPanel::UpdateCallback() {
    if (!IsInFront()) {
        m_backKeyClaim.reset();
    } else if (!m_backKeyClaim) {
        Input::ClaimKey(Key::Escape, &m_backKeyClaim.emplace());
    } else if (Input::WentDown(Key::Escape, &*m_backKeyClaim)) {
        OnTrackPreviewCloseClick();
    }
}

void UITrackPreviewPanel::HookBackButton(bool isHooked) {
    auto* screen = m_screenManager->GetScreen("TopBarScreen").As<UITopBarScreen>();
    if (!screen || std::exchange(m_isBackButtonHooked, isHooked) == isHooked) {
        return;
    }
    if (!isHooked) {
        screen->TopBar()->ClearPreOnBackButtonPressedCallback();
        return;
    }
    screen->TopBar()->SetPreOnBackButtonPressedCallback([panel = Ref(this)] {
        bool isInFront = panel && panel->IsInFront();
        if (isInFront) {
            panel->OnTrackPreviewCloseClick();
        }
        return isInFront;
    });
}

void UITrackPreviewPanel::ResetPanelPosition() {
    m_trackPreviewPanelRect->SetAnchoredPosition({m_trackPreviewPanelRect->AnchoredPosition().x, 0});
}

}  // namespace gridlane
