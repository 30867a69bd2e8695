// The game's access to the phone's notifications: those that the game schedules itself, and those pushed from outside.
#pragma once

#include <map>
#include <string>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"
#include "platform/notifications/android_notification_strategy.h"

namespace gridlane {

/// Notifications are accepted whether or not the player has allowed them; the platform decides whether they appear.
class CorvexNotifications : public CorvexSingleton<CorvexNotifications> {
    DESCRIBE(CorvexNotifications, CorvexSingleton<CorvexNotifications>)
public:
    enum class Priority { None = 0, Low = 2, Default = 3, High = 4 };

    static constexpr const char* k_defaultNotificationChannelName = "Corvex Notification Channel";
    static constexpr const char* k_defaultNotificationChannelId = "0000";

    /// Raised when a notification was shown, with the data that it carries for the game.
    static inline Signal<std::map<std::string, std::string>> NotificationReceived;

    /// Raised when the player has been asked, and doesn't allow notifications.
    Signal<> Refused;

    /// Must be called once, before anything else. It puts a PushNotificationHandler beside the service.
    void Initialize();
    /// Asks the player for permission, unless they have given it. With it, push messaging starts.
    void RequestAuthorization();
    void InitializeFirebase() { m_notificationStrategy->InitializeFirebase(); }

    void CreateChannel(const std::string& name, const std::string& description, Priority importance,
                       const std::string& id) {
        m_notificationStrategy->CreateChannel(name, description, static_cast<int>(importance), id);
    }
    void AddLocalNotification(const CorvexDefinition& definition) {
        m_notificationStrategy->AddLocalNotification(definition);
    }
    void RemoveLocalDeliveredNotification(const std::string& name) {
        m_notificationStrategy->RemoveLocalDeliveredNotification(name);
    }
    void RemoveLocalScheduledNotification(const std::string& name) {
        m_notificationStrategy->RemoveLocalScheduledNotification(name);
    }
    void RemoveAllLocalDeliveredNotifications() { Centre().CancelAllDisplayed(); }
    void RemoveAllLocalScheduledNotifications() { Centre().CancelAllScheduled(); }
    void RemoveAllLocalNotifications();

    /// The names and numbers of all notifications that this device has ever sent.
    const std::map<std::string, int>& GetNotifications() {
        return m_notificationStrategy->ReturnAndroidNotificationList();
    }
    NotificationCentre& Centre() const { return m_notificationStrategy->Centre(); }

protected:
    void OnFrame() override;

private:
    void OnAuthorization(bool isGiven);

    std::shared_ptr<AndroidNotificationStrategy> m_notificationStrategy;
};

}  // namespace gridlane
