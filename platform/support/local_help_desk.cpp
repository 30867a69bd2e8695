#include "platform/support/local_help_desk.h"

#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/languages/localisation.h"
#include "platform/support/help_desk_page.h"

namespace gridlane {

static std::filesystem::path TicketFile() {
    return DataFolder::Path() / "support" / "ticket.json";
}

void LocalHelpDesk::Install(const std::string&, const std::string&, const Json& configuration) {
    m_configuration = configuration;
}

void LocalHelpDesk::Login(const Texts& userData) {
    if (m_user["userId"] != userData.at("userId")) {
        m_user.clear();
    }
    for (const auto& [key, value] : userData) {
        m_user[key] = value;
    }
}

// ---- The page

HelpDeskPage& LocalHelpDesk::Open(const Json& configuration) {
    m_configuration = configuration;
    if (!m_page || !m_page->IsActiveAndEnabled()) {
        m_page = HelpDeskPage::Open(*this);
    }
    return *m_page;
}

void LocalHelpDesk::ShowFAQs(const Json& configuration) {
    Open(configuration).ShowSection("");
}

void LocalHelpDesk::ShowFAQSection(const std::string& section, const Json& configuration) {
    Open(configuration).ShowSection(section);
}

void LocalHelpDesk::ShowSingleFAQ(const std::string& question, const Json& configuration) {
    Open(configuration).ShowAnswer(question);
}

void LocalHelpDesk::ShowConversation(const Json& configuration) {
    Open(configuration).ShowConversation(configuration.value("conversationPrefillText", ""));
}

// ---- The ticket

LocalHelpDesk::Ticket LocalHelpDesk::ReadTicket() {
    return ObjectFileSerialiser<Ticket>::LoadOrDefault(TicketFile());
}

bool LocalHelpDesk::Send(const std::string& text) {
    Ticket ticket = ReadTicket();
    ticket.user = m_user;
    ticket.tags = m_configuration.value("tags", Json::array());
    ticket.metadata = m_configuration.value("customMetaData", Json::object());
    ticket.takesPushMessages = m_hasPushToken;
    return Add(std::move(ticket), {.text = text});
}

void LocalHelpDesk::HandlePush(const Texts& data) {
    auto alert = data.find("alert");
    if (alert == data.end() || !Add(ReadTicket(), {.isAnswer = true, .text = alert->second})) {
        return;
    }
    if (m_page) {
        m_page->ShowMessages();
    } else if (m_configuration.value("enableInAppNotification", "") == "yes") {
        Desktop::Notify(Localisation::Localise("HELP_TITLE"), alert->second);
    }
}

bool LocalHelpDesk::Add(Ticket ticket, Message message) {
    message.sentAt = Clock::UtcNow().ToText("yyyy-MM-dd HH:mm:ss");
    ticket.messages.push_back(std::move(message));
    try {
        std::filesystem::create_directories(TicketFile().parent_path());
        File::Write(TicketFile(), JsonText(Json(ticket), 4), File::For::OwnerOnly);
        return true;
    } catch (const std::system_error& error) {
        Log::Warning(fmt::format("The support ticket can't be stored: {}", error.what()));
        return false;
    }
}

}  // namespace gridlane
