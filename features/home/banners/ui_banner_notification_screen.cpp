/*
 * Puts the banner above the popups, runs it, and switches the whole screen off again when the
 * banner reports that it is done.
 */
#include "features/home/banners/ui_banner_notification_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"

namespace gridlane {

DESCRIBED(UIBannerNotificationScreen)

void UIBannerNotificationScreen::ConfigureAndFireBannerNotification(const BannerNotificationConfig& config) {
    bool hasButton = config.ButtonCallback != nullptr;
    LieAbovePopups();
    SetActive(true);
    m_canvasGroup->SetInteractable(hasButton);
    m_canvasGroup->SetBlocksPointer(hasButton);
    ClearEventSubscriptions();
    // Popups and screens that come or go while the banner is shown could cover it, so its place is
    // renewed each time.
    Listen({UIEventCode::Popup_WillBecomeTopPopup, UIEventCode::Popup_Closed, UIEventCode::Screen_WillTransitionIn,
            UIEventCode::Screen_HasTransitionedOut},
           &UIBannerNotificationScreen::LieAbovePopups);
    // By default a banner stays for 2.5 seconds, or 4 with a button.
    Banner().Run(
        config,
        {m_transitionDefaultSeconds, m_displaySeconds + (hasButton ? m_additionalTimeForButtonDisplaySeconds : 0)},
        WhileAlive(this, &UIBannerNotificationScreen::Hide));
}

void UIBannerNotificationScreen::Hide() {
    ClearEventSubscriptions();
    SetActive(false);
}

}  // namespace gridlane
