// Tells other services of push tokens and push messages.
#pragma once

#include <map>
#include <string>

#include "engine/core/signal.h"
#include "engine/scene/component.h"

namespace gridlane {

struct PushMessage {
    std::string from{};
    std::map<std::string, std::string> data{};
    MEMBERS(PushMessage, from, data)
};

/// Keeps the last token and the last message. Main thread only. Tokens are never logged.
class PushNotificationHandler : public Component {
    DESCRIBE(PushNotificationHandler, Component)
public:
    Signal<std::string> OnIOSDeviceTokenReceived;
    Signal<std::string> OnFCMPushTokenReceived;
    Signal<PushMessage> OnFCMPushNotificationReceived;

    const std::string& IosDeviceToken() const { return m_iosDeviceToken; }
    const std::string& FcmPushNotificationToken() const { return m_fcmPushNotificationToken; }
    const PushMessage& FcmPushNotificationMessage() const { return m_fcmPushNotificationMessage; }
    void SetIosDeviceToken(const std::string& token);
    void SetFcmPushNotificationToken(const std::string& token);
    void SetFcmPushNotificationMessage(const PushMessage& message);

private:
    std::string m_iosDeviceToken;
    std::string m_fcmPushNotificationToken;
    PushMessage m_fcmPushNotificationMessage;
};

}  // namespace gridlane
