/*
 * Stores the latest push token or message and passes it on by signal. Each setter works the same
 * way: it assigns the field, raises the signal with the new value, and then logs that something
 * came, without its content.
 */
#include "platform/notifications/push_notification_handler.h"

#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(PushNotificationHandler)

void PushNotificationHandler::SetIosDeviceToken(const std::string& token) {
    // The assignment happens before Raise is called, so listeners that read the getter see the new
    // token too.
    OnIOSDeviceTokenReceived.Raise(m_iosDeviceToken = token);
    CorvexCore::Log("CorvexNotifications:: PushToken Updated. IOS Device Token received");
}

void PushNotificationHandler::SetFcmPushNotificationToken(const std::string& token) {
    OnFCMPushTokenReceived.Raise(m_fcmPushNotificationToken = token);
    CorvexCore::Log("CorvexNotifications:: FCM PushToken Updated. Your Push token has been updated");
}

void PushNotificationHandler::SetFcmPushNotificationMessage(const PushMessage& message) {
    OnFCMPushNotificationReceived.Raise(m_fcmPushNotificationMessage = message);
    CorvexCore::Log("CorvexNotifications:: FCM Remote Message Received.");
}

}  // namespace gridlane
