/*
 * Notes when a popup has arrived, so that a delayed close can be ignored until the delay has
 * passed.
 */
#include "ui/framework/popup_base.h"

#include "engine/program/clock.h"

namespace gridlane {

DESCRIBED(PopupBase)

void PopupBase::OnHasTransitionedIn() {
    BlurredScreenBase::OnHasTransitionedIn();
    m_popupHasTransitionedInTime = Clock::GameTime();
}

void PopupBase::ClosePopup() {
    m_screenManager->ClosePopup(this);
    // Emptied before the call, so closing again from inside it can't repeat it.
    if (auto closed = std::exchange(OnCloseAction, nullptr)) {
        closed();
    }
}

void PopupBase::DelayedClosePopup() {
    if (HasTransitionedIn() && Clock::GameTime() - m_popupHasTransitionedInTime > m_allowClosePopupDelay) {
        ClosePopup();
    }
}

}  // namespace gridlane
