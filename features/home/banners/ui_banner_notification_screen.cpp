#include "features/home/banners/ui_banner_notification_screen.h"

#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(UIBannerNotificationScreen)

void UIBannerNotificationScreen::ConfigureAndFireBannerNotification(const BannerNotificationConfig& config) {
    bool hasButton = config.ButtonCallback != nullptr;
    OverrideScreenSpaceCamera();
    SetActive(true);
    m_canvasGroup->SetInteractable(hasButton);
    m_canvasGroup->SetBlocksPointer(hasButton);
    ClearEventSubscriptions();
    Listen({UIEventCode::Popup_WillBecomeTopPopup, UIEventCode::Popup_Closed, UIEventCode::Screen_WillTransitionIn,
            UIEventCode::Screen_HasTransitionedOut},
           &UIBannerNotificationScreen::OverrideScreenSpaceCamera);
    Banner().Run(
        config,
        {m_transitionDefaultSeconds, m_displaySeconds + (hasButton ? m_additionalTimeForButtonDisplaySeconds : 0)},
        WhileAlive(this, &UIBannerNotificationScreen::Hide));
}

void UIBannerNotificationScreen::Hide() {
    ClearEventSubscriptions();
    SetActive(false);
}

void UIBannerNotificationScreen::OverrideScreenSpaceCamera() {
    Ref<PopupBase> popup = m_screenManager->TopPopup();
    if (!popup) {
        SetScreenSpaceCamera(m_screenCameras->FrontLayers(), CameraPlaneDistance(), 0);
        return;
    }
    int order = ScreenLayers::Popup + m_screenManager->NumPopupsOpen() + 1 +
                (m_tutorialManager->ActiveParentPopup() == popup ? 1 : 0);
    SetScreenSpaceCamera(popup->HasUICamera() ? popup->UICamera() : m_screenCameras->PopupLayers(),
                         popup->CameraPlaneDistance(), order - SortingOrder());
}

}  // namespace gridlane
