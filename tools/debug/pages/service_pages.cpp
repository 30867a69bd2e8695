// The debug pages of what the game has of the platform: reminders and links.
#include "contracts/ui/ui_event_code.h"
#include "features/marketing/links/deep_links_manager.h"
#include "features/services/reminders/notification_manager.h"
#include "foundation/events/event_router.h"
#include "platform/services/corvex_notifications.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

// Shows the local notifications and the lines of the deep links. DrawReminders leads the first
// page: until the player has registered, it offers nothing but the registration. After that,
// DrawScheduled lists what is waiting in the notification service, and the kinds follow with their
// switches.
void DrawScheduled(NotificationManager& reminders) {
    CorvexNotifications& service = *CorvexNotifications::Get();
    DebugRow row;
    if (row.Button("Schedule")) {
        // What is waiting is removed first, so a second press replaces the earlier notifications
        // instead of adding to them.
        service.RemoveAllLocalNotifications();
        reminders.ScheduleNotifications();
    }
    if (row.Button("Unschedule")) {
        service.RemoveAllLocalNotifications();
    }
    DebugHeading(Format("Scheduled: {0}", service.Centre().Scheduled().size()));
    for (const NotificationCentre::Notification& waiting : service.Centre().Scheduled()) {
        // The fire time is kept in Unix seconds and has to be converted before it can be shown as
        // a date.
        DebugLine("{0}  {1}: {2}", DebugTime(DateTime::FromUnixSeconds(waiting.fireTime)), waiting.title, waiting.text);
    }
}

void DrawReminders(NotificationManager& reminders) {
    if (!reminders.NotificationsRegistered()) {
        DebugHint("The player hasn't agreed to reminders. They are asked during their first lessons.");
        if (ImmediateGui::Button("Register for notifications")) {
            DebugPanel::Close();  // the system also asks, and the panel would cover that
            Route(UIEventCode::Notifications_Register, true);
        }
        return;
    }
    DrawScheduled(reminders);
    DebugHeading("Kinds");
    for (const std::shared_ptr<NotificationScheduler>& kind : reminders.Schedulers()) {
        DebugRow row(kind->name);
        row.Text(kind->name + (kind->IsEnabled() ? " (Enabled)" : " (Disabled)"), 24);
        for (auto [label, isOn] : {std::pair("Enable", true), {"Disable", false}}) {
            // Only the button that would change something can be pressed: an enabled kind offers
            // "Disable", a disabled one "Enable".
            if (row.Button(label, kind->IsEnabled() != isOn)) {
                kind->SetEnable(isOn);
            }
        }
    }
}
const DebugPage s_reminders("Notifications", DebugPage::Services, &DrawReminders);

void DrawLinks(DeepLinksManager& links) {
    std::ranges::for_each(links.DebugLines(), &ImmediateGui::Text);
}
const DebugPage s_links("Deep Links", DebugPage::Services, &DrawLinks);

}  // namespace

}  // namespace gridlane
