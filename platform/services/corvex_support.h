// The game's access to the help desk: answers to common questions, and a conversation with the people who made the
// game.
#pragma once

#include <map>
#include <string>
#include <variant>
#include <vector>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"
#include "platform/notifications/push_notification_handler.h"
#include "platform/support/help_desk.h"

namespace gridlane {

/// What the help desk learns about the player who asks.
struct SupportMetadata {
    std::map<std::string, std::variant<std::string, int64_t, double>> facts{};
    std::vector<std::string> tags{};
    bool isForChild = false;  // then it keeps the strictest privacy, and offers no conversation
};

/// Made after CorvexNotifications, whose push messages it hands on when they are meant for the help desk.
class CorvexSupport : public CorvexSingleton<CorvexSupport> {
    DESCRIBE(CorvexSupport, CorvexSingleton<CorvexSupport>, m_sHelpshiftDomain, m_sHelpshiftAppId,
             m_bEnableHelpshiftPushNotifications, m_bEnableCOPPAMode, m_enableLogging, m_screenOrientation,
             m_notificationIcon, m_largeNotificationIcon)
public:
    NAMED_ENUM_IN_CLASS(ScreenOrientation, int, ORIENTATION_DEFAULT = -1, ORIENTATION_LANDSCAPE, ORIENTATION_PORTRAIT)

    /// Raised before the help desk opens, so that everybody who knows something about the player can add it.
    static inline Signal<SupportMetadata&> UpdateMetadata;

    void Login(const std::string& userId, const std::string& name, const std::string& email);
    void ShowFAQ();
    /// Sections and questions have the ids of data/templates/help/HelpDeskPage.json.
    void ShowFAQSection(const std::string& section);
    void ShowFAQQuestion(const std::string& question);
    void ShowConversation();
    void ShowPrefilledConversation(const std::string& prefillText, const std::vector<std::string>& additionalTags = {});
    /// Raised when the player has left the help desk.
    Signal<>& Closed() const { return m_helpDesk->Closed; }

    const std::string& FCMPushNotificationToken() const { return m_fcmPushNotificationToken; }

protected:
    void OnCreated() override;

private:
    Json Configuration(const std::vector<std::string>& additionalTags = {}) const;
    void OnUserIdUpdated(std::string userId);
    void OnIOSDeviceToken(std::string token) { m_helpDesk->RegisterPushToken(token); }
    void OnPushToken(std::string token);
    void OnPushMessage(PushMessage message);

    std::string m_sHelpshiftDomain;
    std::string m_sHelpshiftAppId;
    bool m_bEnableHelpshiftPushNotifications = true;
    bool m_bEnableCOPPAMode = false;  // treats every player as a child
    bool m_enableLogging = false;
    ScreenOrientation m_screenOrientation = ScreenOrientation::ORIENTATION_DEFAULT;
    std::string m_notificationIcon;
    std::string m_largeNotificationIcon;

    std::shared_ptr<IHelpDesk> m_helpDesk;
    std::string m_fcmPushNotificationToken;
};

}  // namespace gridlane
