// Contains the banner, and lies above all screens and popups.
#pragma once

#include "features/home/banners/ui_banner_notification.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ITutorialManager;
class ScreenCameras;

/// It is always there, and the player never switches to it. It takes input only while a banner has a button.
class UIBannerNotificationScreen : public ScreenBase {
    DESCRIBE(UIBannerNotificationScreen, ScreenBase, m_transitionDefaultSeconds, m_displaySeconds,
             m_additionalTimeForButtonDisplaySeconds, m_progressBanner, m_tutorialManager, m_screenCameras)
public:
    int SortingOrder() const override { return ScreenLayers::NetworkRequest; }
    float CameraPlaneDistance() const override { return ScreenBase::CameraPlaneDistance() * 0.5f; }

    UIBannerNotification& Banner() const { return *m_progressBanner; }
    bool CanFireBannerNotification() const { return Banner().State() == UIBannerNotification::BannerState::None; }
    void ConfigureAndFireBannerNotification(const BannerNotificationConfig& config);

private:
    void OverrideScreenSpaceCamera();
    void Hide();

    float m_transitionDefaultSeconds = 0.5f;
    float m_displaySeconds = 2.5f;
    float m_additionalTimeForButtonDisplaySeconds = 1.5f;
    Ref<UIBannerNotification> m_progressBanner;
    Use<ITutorialManager> m_tutorialManager;
    Use<ScreenCameras> m_screenCameras;
};

}  // namespace gridlane
