// Contains the banner, and lies above all screens and popups.
#pragma once

#include "features/home/banners/ui_banner_notification.h"
#include "features/home/screens/ui_topmost_screen.h"

namespace gridlane {

/// It takes input only while a banner has a button.
class UIBannerNotificationScreen : public UITopmostScreen {
    DESCRIBE(UIBannerNotificationScreen, UITopmostScreen, m_transitionDefaultSeconds, m_displaySeconds,
             m_additionalTimeForButtonDisplaySeconds, m_progressBanner)
public:
    UIBannerNotification& Banner() const { return *m_progressBanner; }
    bool CanFireBannerNotification() const { return Banner().State() == UIBannerNotification::BannerState::None; }
    void ConfigureAndFireBannerNotification(const BannerNotificationConfig& config);

private:
    void Hide();

    float m_transitionDefaultSeconds = 0.5f;
    float m_displaySeconds = 2.5f;
    float m_additionalTimeForButtonDisplaySeconds = 1.5f;
    Ref<UIBannerNotification> m_progressBanner;
};

}  // namespace gridlane
