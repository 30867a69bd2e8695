/*
 * Connects the switches for reminders with each other by events. A changed switch routes
 * Notifications_Toggled with its schedulers and the new value; nothing here writes to the
 * schedulers themselves. The switch for all reminders listens to that event to redraw its box, and
 * routes Notifications_MasterToggled when it is changed itself, which the group switches follow.
 */
#include "features/home/popups/ui_notification_toggle.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UINotificationToggle)
DESCRIBED(UINotificationPartialToggle)

void UINotificationToggle::OnCreated() {
    Toggle::OnCreated();
    changed.Add(this, [this](bool isOn) { OnToggle(isOn); });
    m_routerSubscriptions.Listen(this, {UIEventCode::Notifications_MasterToggled},
                                 &UINotificationToggle::OnMasterToggle);
    m_routerSubscriptions.Listen(this, {UIEventCode::Screen_WillTransitionIn}, &UINotificationToggle::ShowSettings);
}

void UINotificationToggle::ShowSettings() {
    // Set silently, because OnToggle would otherwise route the shown state as if it were a new
    // choice.
    SetOnSilently(std::ranges::any_of(m_notificationSchedulers, &NotificationScheduler::IsEnabled));
}

void UINotificationToggle::OnEnabled() {
    Toggle::OnEnabled();
    SetOn(std::ranges::any_of(m_notificationSchedulers, &NotificationScheduler::IsEnabled));
    m_isEnabled = true;
}

void UINotificationToggle::OnDisabled() {
    Toggle::OnDisabled();
    m_isEnabled = false;
}

void UINotificationToggle::OnToggle(bool toggled) {
    Route(UIEventCode::Notifications_Toggled, NotificationToggleEventData{m_notificationSchedulers, toggled});
    if (m_isEnabled) {
        Route(AnalyticsEventCode::NotificationToggled, NotificationAnalyticsData{m_analyticsCategoryString, toggled});
    }
}

void UINotificationPartialToggle::OnCreated() {
    UINotificationToggle::OnCreated();
    m_routerSubscriptions.Listen(this, {UIEventCode::Notifications_Toggled},
                                 &UINotificationPartialToggle::ShowCheckbox);
}

/// Showing this switch must not change any reminder. Its own changes aren't reported.
void UINotificationPartialToggle::OnEnabled() {
    // This calls Toggle directly and passes over UINotificationToggle::OnEnabled. So m_isEnabled
    // stays false, and the analytics branch of OnToggle isn't reached.
    Toggle::OnEnabled();
    ShowSettings();
}

void UINotificationPartialToggle::OnToggle(bool toggled) {
    // First the schedulers are announced with their new value, then the group switches are told to
    // follow.
    UINotificationToggle::OnToggle(toggled);
    Route(UIEventCode::Notifications_MasterToggled, toggled);
}

/// Uses the values of `change`, because the manager may not have stored them yet.
void UINotificationPartialToggle::ShowCheckbox(const NotificationToggleEventData& change) {
    auto on = std::ranges::count_if(m_notificationSchedulers, [&](const auto& scheduler) {
        // Schedulers are compared by pointer, so the groups and this switch have to share the same
        // objects. An empty change, as from ShowSettings, matches none, and the stored settings
        // decide.
        return std::ranges::count(change.m_schedulersToSet, scheduler) ? change.m_toggledValue : scheduler->IsEnabled();
    });
    bool areAllOn = on == std::ssize(m_notificationSchedulers);
    SetOnSilently(areAllOn);  // so that a tap always changes something
    // Example: of 5 reminders, a group of 2 is just being switched on and 1 of the other 3 is on.
    // That makes 3, neither 0 nor 5, so the partial sprite is shown and the switch is off; a tap
    // then turns everything on.
    m_checkboxImage->SetSprite(on == 0    ? m_checkboxNoneSprite
                               : areAllOn ? m_checkboxFullSprite
                                          : m_checkboxPartialSprite);
}

}  // namespace gridlane
