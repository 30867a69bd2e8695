/*
 * Keeps the player's answer about reminders in the preferences and turns it into posted
 * notifications. Events from the options and the prompt end in OnToggled, which switches the
 * schedulers and asks for permission when needed. Pausing the game clears what is posted and lets
 * each scheduler post anew; resuming, a boot sync or a deleted save only clears. OnFirstFrame has
 * to inject the schedulers' dependencies before any of them is asked what is due.
 */
#include "features/services/reminders/notification_manager.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/game/module_table.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "foundation/text/compare.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_notifications.h"

namespace gridlane {

DESCRIBED(NotificationManager)

namespace {

const bool s_registered = ModuleTable::Register<NotificationManager>();

constexpr char NOTIFICATIONS_REGISTERED_KEY[] = "NotificationsRegistered";
constexpr char NOTIFICATIONS_USER_PROMPT_KEY[] = "NotificationsUserPromptTriggered";

// Both keys are written together, so a refusal is told apart from a question never put: a refusal
// leaves 0 and 1, an unasked player has neither key and reads as 0 and 0.
void StoreAnswer(bool isRegistered) {
    CorvexPlayerPrefs::SetInt(NOTIFICATIONS_REGISTERED_KEY, isRegistered ? 1 : 0, false);
    CorvexPlayerPrefs::SetInt(NOTIFICATIONS_USER_PROMPT_KEY, 1, false);
}

}  // namespace

void NotificationManager::OnCreated() {
    m_routerSubscriptions.Listen(this, {UIEventCode::Notifications_Register}, &NotificationManager::OnRegister);
    m_routerSubscriptions.Listen(this, {UIEventCode::Notifications_Toggled}, &NotificationManager::OnToggled);
    m_routerSubscriptions.Listen(this, {UIEventCode::Notifications_MasterToggled},
                                 &NotificationManager::OnMasterToggled);
    m_routerSubscriptions.Listen(this, {GameEventCode::SaveGameDeleted}, &NotificationManager::ForgetPlayer);
}

void NotificationManager::OnFirstFrame() {
    for (const auto& scheduler : m_notificationSchedulers) {
        // The schedulers hold Use fields, such as the event manager, which their Next methods
        // read.
        m_dependencyInjector->Inject(*scheduler);
    }
    Ref<CorvexNotifications> notifications = CorvexNotifications::Get();
    // Added before the request below, so that a refusal of that request reaches OnRefused.
    notifications->Refused.Add(this, &NotificationManager::OnRefused);
    if (!NotificationsRegistered()) {
        return;  // even if the device refuses them: this player may not have been asked yet
    }
    // Permission can be withdrawn in the device's settings between runs. The stored answer then no
    // longer holds, and OnRefused resets it along with the switches.
    if (notifications->Centre().Permission() == PermissionStatus::Denied) {
        OnRefused();
    } else {
        notifications->RequestAuthorization();  // already granted; this starts push messaging
    }
}

// ---- What the player wants

bool NotificationManager::NotificationsUserPromptTriggered() const {
    return CorvexPlayerPrefs::GetInt(NOTIFICATIONS_USER_PROMPT_KEY, 0, false) == 1;
}

bool NotificationManager::NotificationsRegistered() const {
    return CorvexPlayerPrefs::GetInt(NOTIFICATIONS_REGISTERED_KEY, 0, false) == 1;
}

// Does nothing once the player has agreed, so it can be called at each switch. The agreement is
// stored without waiting for the device's reply; OnRefused is what takes it back.
void NotificationManager::TryRegisterNotifications() {
    if (!NotificationsRegistered()) {
        CorvexNotifications::Get()->RequestAuthorization();
        StoreAnswer(true);
    }
}

void NotificationManager::OnRegister(bool wantsThem) {
    // A player who has already agreed is left alone, so a "no" from the prompt can't undo switches
    // set in the options.
    if (!NotificationsRegistered()) {
        wantsThem ? TryRegisterNotifications() : StoreAnswer(false);
        // This comes back through OnMasterToggled and sets all schedulers. For a "yes", OnToggled
        // calls TryRegisterNotifications again, which finds the stored answer and returns.
        Route(UIEventCode::Notifications_MasterToggled, wantsThem);
    }
}

/// No reminder can appear now, so none is shown as on. The next one that is switched on asks for permission again.
void NotificationManager::OnRefused() {
    // Stored first. With the flag at 0, OnPause posts nothing either.
    StoreAnswer(false);
    Route(UIEventCode::Notifications_MasterToggled, false);
}

void NotificationManager::OnMasterToggled(bool isOn) {
    // The master switch is a toggle of the whole list, so it follows the same path as a single
    // switch.
    OnToggled({m_notificationSchedulers, isOn});
}

void NotificationManager::OnToggled(NotificationToggleEventData toggle) {
    // Only switching on can ask for permission. OnRefused relies on this: the "off" that it routes
    // doesn't lead to another request.
    if (toggle.m_toggledValue) {
        TryRegisterNotifications();
    }
    for (const auto& scheduler : toggle.m_schedulersToSet) {
        scheduler->SetEnable(toggle.m_toggledValue);
    }
}

// ---- Scheduling

void NotificationManager::OnPause(bool paused) {
    if (!paused) {
        // The player sees for themselves now, and may change what a reminder says: keep the car, spend the tickets.
        CorvexNotifications::Get()->RemoveAllLocalNotifications();
    } else if (NotificationsRegistered() && Game::Find<INetworkSyncService>()->HasBootSyncSucceeded()) {
        // Until the server has answered, the game doesn't know when anything is due.
        CorvexNotifications::Get()->RemoveAllLocalNotifications();
        // Each scheduler posts at most one reminder, and the clearing above keeps those of an
        // earlier pause from staying beside the new ones.
        ScheduleNotifications();
    }
}

void NotificationManager::OnBootSynced(const GameSyncResponseDto&) {
    CorvexNotifications::Get()->RemoveAllLocalNotifications();
}

void NotificationManager::ForgetPlayer() {
    CorvexNotifications::Get()->RemoveAllLocalNotifications();
}

void NotificationManager::ScheduleNotifications() {
    for (const auto& scheduler : m_notificationSchedulers) {
        scheduler->ScheduleIfNecessary();
    }
}

// Looks for the scheduler's `name`, not the notification name under which its switch is saved. The
// first match is used, and an unknown name does nothing. The scheduler still decides by its own
// switch and due date whether to post.
void NotificationManager::ScheduleNotification(const std::string& schedulerName) {
    auto named = std::ranges::find_if(m_notificationSchedulers,
                                      [&](const auto& one) { return EqualsIgnoreCase(one->name, schedulerName); });
    if (named != m_notificationSchedulers.end()) {
        (*named)->ScheduleIfNecessary();
    }
}

}  // namespace gridlane
