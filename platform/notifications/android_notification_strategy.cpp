/*
 * Schedules local notifications on Android and hands push messages to a handler. A notification
 * has a name in the game and a number at the notification centre; m_notifications links the two,
 * and the player's preferences keep the pairs between runs. Init reads them, AddLocalNotification
 * rereads and extends them, and the remove methods look up a number by name. Parameters travel as
 * one line of text, which DictToString writes on sending and StringToDict reads on receipt. A push
 * handler must be set before InitializeFirebase starts the messages.
 */
#include "platform/notifications/android_notification_strategy.h"

#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "foundation/text/split.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/services/corvex_notifications.h"

namespace gridlane {

namespace {

// The number of saved pairs. Pair i lies under the two keys below with i added, counted from 0:
// "LiveNotificationName0" and "LiveNotificationID0".
constexpr char kNumLiveKey[] = "NumLiveNotifications";
constexpr char kNameKey[] = "LiveNotificationName";
constexpr char kIdKey[] = "LiveNotificationID";

const char* WordsFor(PermissionStatus status) {
    switch (status) {
        case PermissionStatus::Allowed:
            return "Notifications Permission granted by the user, enabling push token request.";
        case PermissionStatus::Denied:
            return "Notifications Permissions were Denied. Local and Push Notifications will not function";
        case PermissionStatus::DeniedDontAskAgain:
            return "Notifications Denied with dont ask again enabled";
        case PermissionStatus::NotificationsBlockedForApp:
            return "Notifications have been blocked for the application";
        case PermissionStatus::NotRequested:
            return "Notification Permissions were not requested. This may be because they were accepted or denied in "
                   "the past. hasNotificationPermission = False";
        default:
            return "Default switch case reached. Somethings gone wrong";
    }
}

/// Wraps a listener, so that it may be called on any thread and runs on the main one.
template <class Listener>
auto OnMainThread(Listener listener) {
    // The value is moved into the bound call, which owns it until the main thread gets round to
    // running it.
    return [listener](auto value) { CorvexCore::ExecuteOnMainThread(std::bind_front(listener, std::move(value))); };
}

}  // namespace

void AndroidNotificationStrategy::Init() {
    m_centre->Received.Add(this, &AndroidNotificationStrategy::ProcessReceivedNotifications);
    // Android shows a notification only in a channel that is registered, so the default one is
    // made before anything can be scheduled.
    CreateChannel(CorvexNotifications::k_defaultNotificationChannelName, "Generic Notifications",
                  static_cast<int>(CorvexNotifications::Priority::Default),
                  CorvexNotifications::k_defaultNotificationChannelId);
    GetNotificationsFromSave();
}

void AndroidNotificationStrategy::Tick() {
    m_centre->Tick();
    // Push messaging exists only once InitializeFirebase has been called.
    if (m_pushMessaging) {
        m_pushMessaging->Tick();
    }
}

// Asks for the permission, waits over as many frames as the answer takes, and then calls completed
// once with the outcome.
Routine AndroidNotificationStrategy::RequestAuthorization(std::function<void(bool)> completed) {
    // Android asks the user for this permission from version 13 on. On older versions the result
    // is true whatever the centre reports.
    bool isHeld = DeviceFacts::g_fOSVersion < 13;
    CorvexCore::Log(Format("CorvexNotifications::RequestAuthorization Has notifications permissions? {0}", isHeld));
    m_centre->RequestPermission();
    AWAIT(Until([this] { return m_centre->Permission() != PermissionStatus::RequestPending; }));
    if (!isHeld) {
        CorvexCore::Log(fmt::format("CorvexNotifications::RequestAuthorization. {}", WordsFor(m_centre->Permission())));
    }
    completed(isHeld || m_centre->Permission() == PermissionStatus::Allowed);
}

// ---- Names and numbers

void AndroidNotificationStrategy::GetNotificationsFromSave() {
    // The map is rebuilt from nothing, so names that are no longer in the save disappear from it.
    m_notifications.clear();
    for (int i = 0; i < CorvexPlayerPrefs::GetInt(kNumLiveKey, 0); ++i) {
        std::string name = CorvexPlayerPrefs::GetString(kNameKey + std::to_string(i), "");
        int id = CorvexPlayerPrefs::GetInt(kIdKey + std::to_string(i), -1);
        CorvexCore::Log(fmt::format(
            "Notification with Name: {} and ID of: {} was found in the save data and added to the dictionary", name,
            id));
        // A slot without a name is skipped. If a name came twice, emplace would keep the first
        // number.
        if (!name.empty()) {
            m_notifications.emplace(name, id);
        }
    }
}

// Adds a pair to the map and to the end of the save. With two pairs saved, the new one goes to
// slot 2 and the count becomes 3. Call it only for a name that isn't saved yet, because it doesn't
// look for an older slot.
void AndroidNotificationStrategy::Remember(const std::string& name, int id) {
    int count = CorvexPlayerPrefs::GetInt(kNumLiveKey, 0);
    m_notifications[name] = id;
    CorvexPlayerPrefs::SetInt(kIdKey + std::to_string(count), id);
    CorvexPlayerPrefs::SetString(kNameKey + std::to_string(count), name);
    // The count is written last, so it never covers a slot that hasn't been filled.
    CorvexPlayerPrefs::SetInt(kNumLiveKey, count + 1);
}

const std::map<std::string, int>& AndroidNotificationStrategy::ReturnAndroidNotificationList() {
    // Rereading the save changes the map behind any reference that an earlier call returned.
    GetNotificationsFromSave();
    return m_notifications;
}

// ---- Local notifications

void AndroidNotificationStrategy::CreateChannel(const std::string& name, const std::string& description, int importance,
                                                const std::string& id) {
    m_centre->RegisterChannel(id, {name, description, importance});
}

// Schedules a notification, or sends it anew under its old number when the name is known. The name
// is what identifies it, so a definition without one is refused.
void AndroidNotificationStrategy::AddLocalNotification(const CorvexDefinition& definition) {
    const std::string& name = definition.m_notificationName;
    if (name.empty()) {
        CorvexCore::Log("Name is empty or null - Notification not scheduled - Exit");
        return;
    }
    GetNotificationsFromSave();  // the last player's names may be gone from there
    std::string extraData = DictToString(definition.m_parameters);
    // The icons are read from the text form, where each value is a string. An icon that isn't
    // among the parameters comes out empty, because operator[] adds an empty entry for it.
    std::map<std::string, std::string> extras = StringToDict(extraData);
    // The fire time is a point in time, not a delay: at 1000 Unix seconds, a trigger time of 60
    // seconds gives 1060.
    NotificationCentre::Notification notification{
        .channel = definition.m_androidChannelId,
        .title = definition.m_title,
        .text = definition.m_body,
        .fireTime = (Clock::UtcNow() + definition.TriggerTime()).UnixSeconds(),
        .smallIcon = extras["smallIcon"],
        .largeIcon = extras["largeIcon"],
        .intentData = extraData};
    if (auto known = m_notifications.find(name); known != m_notifications.end()) {
        // The saved number is used again, so the pair in the save stays right and Remember isn't
        // needed.
        notification.id = known->second;
        CorvexCore::Log(
            fmt::format("Notification of name {} already exists. Cancelling existing notification with ID {}", name,
                        notification.id));
        m_centre->CancelDisplayed(notification.id);
        m_centre->Send(std::move(notification));
    } else {
        CorvexCore::Log(fmt::format("Notification of name {} does not exist. Adding to Dictionary", name));
        // The centre hands out the number on sending, so the pair can only be saved afterwards.
        Remember(name, m_centre->Send(std::move(notification)));
    }
    CorvexCore::Log(
        fmt::format("CorvexNotifications: Scheduled local notification: {} : {} in {} seconds. EXTRADATA: {}",
                    definition.m_title, definition.m_body, definition.m_fireSecondsFromNow, extraData));
}

void AndroidNotificationStrategy::RemoveLocalDeliveredNotification(const std::string& name) {
    // Looks only in the map as last read, not in the save. The pair stays in both after the
    // removal, so a later notification of this name gets the same number.
    auto known = m_notifications.find(name);
    if (known == m_notifications.end()) {
        CorvexCore::Log("Delivered Notification of this name does not exist");
        return;
    }
    m_centre->CancelDisplayed(known->second);
    CorvexCore::Log("Status of removed delivered location is: " + ToText(m_centre->StatusOf(known->second)));
}

void AndroidNotificationStrategy::RemoveLocalScheduledNotification(const std::string& name) {
    auto known = m_notifications.find(name);
    if (known == m_notifications.end()) {
        CorvexCore::Log("Scheduled Notification of this name does not exist in this sessions dictionary");
        return;
    }
    // This too leaves the pair in place, for use by the next notification of the name.
    m_centre->CancelScheduled(known->second);
    CorvexCore::Log("Status of removed scheduled notification is: " + ToText(m_centre->StatusOf(known->second)));
}

void AndroidNotificationStrategy::ProcessReceivedNotifications(std::string extraData) {
    // A notification that carries no parameters raises no event.
    if (!extraData.empty()) {
        CorvexCore::Log("CorvexNotifications: Local notification was received: " + extraData);
        CorvexNotifications::NotificationReceived.Raise(StringToDict(extraData));
    }
}

// Joins the pairs as "a=1,b=2". Nothing is escaped, so keys and values must not contain a comma or
// an equals sign if StringToDict is to read them back.
std::string AndroidNotificationStrategy::DictToString(const ExtraData& extraData) {
    std::string text;
    for (const auto& [key, value] : extraData) {
        text += fmt::format("{}{}={}", text.empty() ? "" : ",", key, value);
    }
    return text;
}

std::map<std::string, std::string> AndroidNotificationStrategy::StringToDict(const std::string& text) {
    std::map<std::string, std::string> extraData;
    for (const std::string& piece : Split(text, ',')) {
        // A piece without "=" is dropped, since it has no value. If a key comes twice, the last
        // value stays.
        if (std::vector<std::string> pair = Split(piece, '='); pair.size() >= 2) {
            extraData[pair[0]] = pair[1];
        }
    }
    return extraData;
}

// ---- Push messages

void AndroidNotificationStrategy::SetPushNotificationHandler(PushNotificationHandler& handler) {
    m_pushNotificationHandler = handler;
    CorvexCore::Log("CorvexNotifications:: Assign Push Handler. Push Notification Handler assigned - True");
}

void AndroidNotificationStrategy::InitializeFirebase() {
    // Further calls do nothing, so the listeners are registered once. Both run on the main thread,
    // whichever thread delivers the token or message.
    if (!m_pushMessaging) {
        m_pushMessaging.emplace(OnMainThread(WhileAlive(this, &AndroidNotificationStrategy::OnTokenReceived)),
                                OnMainThread(WhileAlive(this, &AndroidNotificationStrategy::OnMessageReceived)));
    }
}

void AndroidNotificationStrategy::OnTokenReceived(const std::string& token) {
    CorvexCore::Log("CorvexNotifications::TokenReceived. A push token was received");
    // Calls through the handler without checking for one, so SetPushNotificationHandler must have
    // run before a token arrives. The same holds for messages.
    m_pushNotificationHandler->SetFcmPushNotificationToken(token);
}

void AndroidNotificationStrategy::OnMessageReceived(const PushMessage& message) {
    CorvexCore::Log(fmt::format("CorvexNotifications::MessageReceived. Message From {0} received from sender {1}",
                                message.from, "LocalPushMessaging"));
    m_pushNotificationHandler->SetFcmPushNotificationMessage(message);
}

}  // namespace gridlane
