// A popup. It is created when it is opened, shown above all screens, and destroyed when it is closed.
#pragma once

#include <functional>

#include "ui/framework/blurred_screen_base.h"

namespace gridlane {

class PopupBase : public BlurredScreenBase {
    DESCRIBE(PopupBase, BlurredScreenBase, m_allowClosePopupDelay, ClosePopup, DelayedClosePopup)
public:
    /// Called once when the popup is closed, but not when a switch of screens removes it.
    std::function<void()> OnCloseAction;

    /// Whether the player may close the popup with the back key or the top bar's back button instead of giving an
    /// answer.
    virtual bool MayBeLeft() const { return true; }
    BackKeyAction OnBackKey() const override { return MayBeLeft() ? BackKeyAction::GoBack : BackKeyAction::Ignore; }

    int SortingOrder() const override { return ScreenLayers::Popup; }
    float CameraPlaneDistance() const override { return BlurredScreenBase::CameraPlaneDistance() * 0.5f; }
    /// If a popup has a camera of its own, that also draws the popup or the bars directly above it.
    virtual bool HasUICamera() const { return false; }
    virtual Ref<Camera> UICamera() const { return nullptr; }

    void OnHasTransitionedIn() override;

    void ClosePopup();
    /// Closes the popup, unless it has only just appeared and the player can't have read it yet.
    void DelayedClosePopup();

protected:
    float m_allowClosePopupDelay = 0.5f;      // seconds
    double m_popupHasTransitionedInTime = 0;  // in game time
};

}  // namespace gridlane
