// The switches for groups of reminders in the options.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "features/services/reminders/notification_scheduler.h"
#include "foundation/events/event_router.h"

namespace gridlane {

/// The parameter of Notifications_Toggled.
struct NotificationToggleEventData {
    std::vector<std::shared_ptr<NotificationScheduler>> m_schedulersToSet;
    bool m_toggledValue = false;
};

/// The parameter of NotificationToggled, for the analytics.
struct NotificationAnalyticsData {
    std::string m_category;
    bool m_toggled = false;
};

/// The switch is on if any reminder of its group is.
class UINotificationToggle : public Toggle {
    DESCRIBE(UINotificationToggle, Toggle, m_notificationSchedulers, m_analyticsCategoryString)
protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    virtual void OnToggle(bool toggled);
    /// The settings may have gone with their player since the switch was last seen.
    virtual void ShowSettings();

    std::vector<std::shared_ptr<NotificationScheduler>> m_notificationSchedulers;
    Subscriptions m_routerSubscriptions;

private:
    void OnMasterToggle(bool toggled) { SetOn(toggled); }

    std::string m_analyticsCategoryString;
    bool m_isEnabled = false;  // false while it is being set up, so that only the player's changes are reported
};

/// The switch for all reminders together. Its box shows whether all, some or none of them are on.
class UINotificationPartialToggle : public UINotificationToggle {
    DESCRIBE(UINotificationPartialToggle, UINotificationToggle, m_checkboxFullSprite, m_checkboxPartialSprite,
             m_checkboxNoneSprite, m_checkboxImage)
protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnToggle(bool toggled) override;
    void ShowSettings() override { ShowCheckbox({}); }

private:
    void ShowCheckbox(const NotificationToggleEventData& change);

    std::shared_ptr<Sprite> m_checkboxFullSprite;
    std::shared_ptr<Sprite> m_checkboxPartialSprite;
    std::shared_ptr<Sprite> m_checkboxNoneSprite;
    Ref<Image> m_checkboxImage;
};

}  // namespace gridlane
