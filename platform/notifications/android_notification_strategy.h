// Sends notifications as an Android phone does.
#pragma once

#include <map>

#include "engine/scene/routine.h"
#include "platform/notifications/local_push_messaging.h"
#include "platform/notifications/notification_centre.h"
#include "platform/notifications/notification_definition.h"

namespace gridlane {

/// The game knows notifications by name, the phone by number. A name keeps its first number for ever, in the player's
/// settings, so that a later run can replace what an earlier one has scheduled.
class AndroidNotificationStrategy : public Object {
public:
    using ExtraData = std::vector<CorvexHashEntryDef>;

    void Init();
    void SetPushNotificationHandler(PushNotificationHandler& handler);
    Routine RequestAuthorization(std::function<void(bool isGiven)> completed);
    /// Starts push messaging: from here on its tokens and messages come to the handler.
    void InitializeFirebase();
    void Tick();

    void CreateChannel(const std::string& name, const std::string& description, int importance, const std::string& id);
    void AddLocalNotification(const CorvexDefinition& definition);
    void RemoveLocalDeliveredNotification(const std::string& name);
    void RemoveLocalScheduledNotification(const std::string& name);
    const std::map<std::string, int>& ReturnAndroidNotificationList();
    NotificationCentre& Centre() const { return *m_centre; }

    /// Both use the form "key=value,key=value", without escapes. A piece without "=" is left out; if a key comes twice,
    /// the last one counts.
    static std::string DictToString(const ExtraData& extraData);
    static std::map<std::string, std::string> StringToDict(const std::string& text);

private:
    void GetNotificationsFromSave();
    void Remember(const std::string& name, int id);
    void ProcessReceivedNotifications(std::string extraData);
    void OnTokenReceived(const std::string& token);
    void OnMessageReceived(const PushMessage& message);

    std::shared_ptr<NotificationCentre> m_centre = std::make_shared<NotificationCentre>();
    std::optional<LocalPushMessaging> m_pushMessaging;
    Ref<PushNotificationHandler> m_pushNotificationHandler;
    std::map<std::string, int> m_notifications;
};

}  // namespace gridlane
