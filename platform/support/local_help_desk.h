// The help desk on this machine: a page over the game, and a ticket in the data folder.
#pragma once

#include <filesystem>

#include "engine/core/json.h"
#include "engine/core/members.h"
#include "platform/support/help_desk.h"

namespace gridlane {

class HelpDeskPage;

/// Everything that a player has written forms one conversation, kept in support/ID/ticket.json. Whoever writes before
/// there is a player finds it in support/ticket.json. An answer comes as a push message with an "alert".
class LocalHelpDesk : public IHelpDesk {
public:
    struct Message {
        bool isAnswer = false;
        std::string sentAt{};
        std::string text{};
        MEMBERS(Message, isAnswer, sentAt, text)
    };
    struct Ticket {
        Texts user{};
        Json tags = Json::array();
        Json metadata = Json::object();
        bool takesPushMessages = false;
        std::vector<Message> messages{};
        MEMBERS(Ticket, user, tags, metadata, takesPushMessages, messages)
    };

    void Install(const std::string& appId, const std::string& domain, const Json& configuration) override;
    void Login(const Texts& userData) override;
    void ShowFAQs(const Json& configuration) override;
    void ShowFAQSection(const std::string& section, const Json& configuration) override;
    void ShowSingleFAQ(const std::string& question, const Json& configuration) override;
    void ShowConversation(const Json& configuration) override;
    void RegisterPushToken(const std::string&) override { m_hasPushToken = true; }
    void HandlePush(const Texts& data) override;

    // HelpDeskPage uses these.
    bool OffersConversation() const { return m_configuration.value("enableContactUs", "yes") != "no"; }
    Ticket ReadTicket() const;
    /// Adds a message to the conversation; returns false when it couldn't be stored.
    bool Send(const std::string& text);

private:
    HelpDeskPage& Open(const Json& configuration);
    std::filesystem::path TicketFile() const;
    void TakeOverLetters() const;
    bool Add(Ticket ticket, Message message) const;
    bool Write(const Ticket& ticket) const;

    Json m_configuration = Json::object();
    Texts m_user;
    bool m_hasPushToken = false;
    Ref<HelpDeskPage> m_page;
};

}  // namespace gridlane
