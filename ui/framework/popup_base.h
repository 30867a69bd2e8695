// A popup: made when it is opened, above all screens, and gone once it is closed.
#pragma once

#include <functional>

#include "ui/framework/blurred_screen_base.h"

namespace gridlane {

class PopupBase : public BlurredScreenBase {
    DESCRIBE(PopupBase, BlurredScreenBase, m_allowClosePopupDelay, ClosePopup, DelayedClosePopup)
public:
    /// Whoever opened the popup hears once that it was closed. Not when a switch of screens takes it away.
    std::function<void()> OnCloseAction;

    /// Whether the player can close it by going back, with the back key or in the top bar, in place of an answer.
    virtual bool MayBeLeft() const { return true; }
    BackKeyAction OnBackKey() const override { return MayBeLeft() ? BackKeyAction::GoBack : BackKeyAction::Ignore; }

    int SortingOrder() const override { return ScreenLayers::Popup; }
    float CameraPlaneDistance() const override { return BlurredScreenBase::CameraPlaneDistance() * 0.5f; }
    /// A popup with a camera of its own has those above it drawn by it too.
    virtual bool HasUICamera() const { return false; }
    virtual Ref<Camera> UICamera() const { return nullptr; }

    void OnHasTransitionedIn() override;

    void ClosePopup();
    /// Closes the popup only if the player has had a moment to read it.
    void DelayedClosePopup();

protected:
    float m_allowClosePopupDelay = 0.5f;      // seconds
    double m_popupHasTransitionedInTime = 0;  // of game time
};

}  // namespace gridlane
