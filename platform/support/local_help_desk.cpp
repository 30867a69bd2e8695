#include "platform/support/local_help_desk.h"

#include "engine/core/file.h"
#include "engine/core/member_json.h"
#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "platform/data_folder.h"
#include "platform/kept_file.h"
#include "platform/languages/localisation.h"
#include "platform/player_file.h"
#include "platform/support/help_desk_page.h"

namespace gridlane {

static const PlayerFile s_tickets("support");

static std::filesystem::path Folder() {
    return DataFolder::Path() / "support";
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
    TakeOverTicket();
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

std::filesystem::path LocalHelpDesk::TicketFile() const {
    auto id = m_user.find("userId");
    bool isKnown = id != m_user.end() && PlayerFile::MayHold(id->second);
    return (isKnown ? Folder() / id->second : Folder()) / "ticket.json";
}

/// What was written before the login belongs to whoever logs in next. Older versions kept everything there.
void LocalHelpDesk::TakeOverTicket() const {
    std::filesystem::path unowned = Folder() / "ticket.json";
    if (!std::filesystem::exists(TicketFile()) && std::filesystem::exists(unowned)) {
        std::error_code failed;
        std::filesystem::create_directories(TicketFile().parent_path(), failed);
        std::filesystem::rename(unowned, TicketFile(), failed);
    }
}

/// A conversation that can't be read is set aside, and a new one begins.
LocalHelpDesk::Ticket LocalHelpDesk::ReadTicket() const {
    KeptFile file(TicketFile());
    try {
        std::optional<std::string> text = file.Read();
        return text ? ParseJson(*text).get<Ticket>() : Ticket();
    } catch (const std::exception&) {
        Log::Exception(TicketFile().string());
        file.SetAside();
        return {};
    }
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

bool LocalHelpDesk::Add(Ticket ticket, Message message) const {
    message.sentAt = Clock::UtcNow().ToText("yyyy-MM-dd HH:mm:ss");
    ticket.messages.push_back(std::move(message));
    try {
        std::filesystem::create_directories(TicketFile().parent_path());
        KeptFile(TicketFile()).Write(JsonText(Json(ticket), 4));
        return true;
    } catch (const std::system_error& error) {
        Log::Warning(fmt::format("The support ticket can't be stored: {}", error.what()));
        return false;
    }
}

}  // namespace gridlane
