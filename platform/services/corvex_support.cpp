/*
 * Opens the help desk and tells it who the player is and which settings apply. OnCreated installs
 * the desk, then subscribes to changes of the user id and, if there is a push handler, to its
 * tokens and messages. Each method that shows a page builds a fresh Configuration, which raises
 * UpdateMetadata, so the desk gets what the listeners know at that moment.
 */
#include "platform/services/corvex_support.h"

#include "platform/corvex_core.h"
#include "platform/services/user_details.h"
#include "platform/support/local_help_desk.h"

namespace gridlane {

DESCRIBED(CorvexSupport)

void CorvexSupport::OnCreated() {
    m_helpDesk = std::make_shared<LocalHelpDesk>();
    // Building the configuration raises UpdateMetadata here already, before this service has
    // passed on a user id.
    m_helpDesk->Install(m_sHelpshiftAppId, m_sHelpshiftDomain, Configuration());

    Owner().AddComponent<UserDetails>().OnUserIdUpdated.Add(this, &CorvexSupport::OnUserIdUpdated);
    // An id that was set before the subscription raises no signal any more, so it is passed on by
    // hand.
    if (UserDetails::HasUserId()) {
        OnUserIdUpdated(UserDetails::UserId());
    }
    // CorvexNotifications::Initialize adds this handler. The search isn't repeated, so a handler
    // that appears later stays unconnected to the help desk.
    if (Ref<PushNotificationHandler> push = Scene::Find<PushNotificationHandler>(Inactive::Skip)) {
        push->OnIOSDeviceTokenReceived.Add(this, &CorvexSupport::OnIOSDeviceToken);
        push->OnFCMPushTokenReceived.Add(this, &CorvexSupport::OnPushToken);
        push->OnFCMPushNotificationReceived.Add(this, &CorvexSupport::OnPushMessage);
    }
}

Json CorvexSupport::Configuration(const std::vector<std::string>& additionalTags) const {
    // Switches are written as "yes" or "no", the orientation as its number, which is -1 for the
    // default.
    Json configuration{{"callbackTarget", "CorvexSupport"},
                       {"screenOrientation", static_cast<int>(m_screenOrientation)},
                       {"disableEntryExitAnimations", "no"},
                       {"enableInboxPolling", "no"},
                       {"enableInAppNotification", m_bEnableHelpshiftPushNotifications ? "yes" : "no"},
                       {"enableDefaultFallbackLanguage", "yes"},
                       {"enableLogging", m_enableLogging ? "yes" : "no"}};
    if (!m_notificationIcon.empty()) {
        configuration["notificationIcon"] = m_notificationIcon;
    }
    if (!m_largeNotificationIcon.empty()) {
        configuration["largeNotificationIcon"] = m_largeNotificationIcon;
    }

    SupportMetadata metadata;
    // Listeners fill the metadata through the reference, so this must come before its privacy
    // flag, tags and facts are read.
    UpdateMetadata.Raise(metadata);
    // Either source is enough: with COPPA mode on, a listener can't loosen the privacy by leaving
    // isForChild false.
    if (m_bEnableCOPPAMode || metadata.isForChild) {
        configuration["fullPrivacy"] = "yes";
        configuration["enableContactUs"] = "no";
    }
    // The caller's tags follow those of the listeners. If there are none from either, the key is
    // left out.
    std::ranges::copy(additionalTags, std::back_inserter(metadata.tags));
    if (!metadata.tags.empty()) {
        configuration["tags"] = metadata.tags;
    }
    for (const auto& [name, fact] : metadata.facts) {
        // The visit keeps the type of each fact, so a number stays a number in the JSON instead of
        // becoming text. Without facts there is no "customMetaData" at all.
        configuration["customMetaData"][name] = std::visit([](const auto& value) { return Json(value); }, fact);
    }
    return configuration;
}

void CorvexSupport::Login(const std::string& userId, const std::string& name, const std::string& email) {
    m_helpDesk->Login({{"userId", userId}, {"userEmail", email}, {"userName", name}});
}

void CorvexSupport::OnUserIdUpdated(std::string userId) {
    CorvexCore::Log("CorvexSupport: user id " + userId);
    m_helpDesk->Login({{"userId", userId}});
}

void CorvexSupport::ShowFAQ() {
    m_helpDesk->ShowFAQs(Configuration());
}

void CorvexSupport::ShowFAQSection(const std::string& section) {
    m_helpDesk->ShowFAQSection(section, Configuration());
}

void CorvexSupport::ShowFAQQuestion(const std::string& question) {
    m_helpDesk->ShowSingleFAQ(question, Configuration());
}

void CorvexSupport::ShowConversation() {
    m_helpDesk->ShowConversation(Configuration());
}

void CorvexSupport::ShowPrefilledConversation(const std::string& prefillText,
                                              const std::vector<std::string>& additionalTags) {
    Json configuration = Configuration(additionalTags);
    configuration["conversationPrefillText"] = prefillText;
    m_helpDesk->ShowConversation(configuration);
}

void CorvexSupport::OnPushToken(std::string token) {
    // Kept for FCMPushNotificationToken(); the iOS token is registered without being kept.
    m_fcmPushNotificationToken = std::move(token);
    m_helpDesk->RegisterPushToken(m_fcmPushNotificationToken);
}

void CorvexSupport::OnPushMessage(PushMessage message) {
    for (const auto& [key, value] : message.data) {
        CorvexCore::Log(fmt::format("CorvexSupport: push message data {}: {}", key, value));
    }
    // Messages from elsewhere may have no "origin", hence find. Those without it, or with another
    // value, are logged and go no further.
    if (auto origin = message.data.find("origin"); origin != message.data.end() && origin->second == "helpshift") {
        m_helpDesk->HandlePush(message.data);
    }
}

}  // namespace gridlane
