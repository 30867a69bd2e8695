/*
 * Keeps a player's conversation with support in a JSON ticket and shows it on a page inside the
 * game. Sending a message and receiving a push both read the stored ticket, append one message and
 * write the whole ticket back, so the file is the only copy and nothing is cached between calls.
 * The user from the last login decides which file that is. The configuration is replaced as a
 * whole by installing and by opening the page, and later sends and pushes read from it.
 */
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

static const PlayerFile s_tickets("support/*/ticket.json*"), s_earlyLetters("support/ticket.json*");

static constexpr const char* kTicket = "ticket.json";

static std::filesystem::path Folder() {
    return DataFolder::Path() / "support";
}

void LocalHelpDesk::Install(const std::string&, const std::string&, const Json& configuration) {
    m_configuration = configuration;
}

// A different userId drops the previous player's fields first. With the same id the new fields are
// merged in, so those that aren't sent again keep their values.
void LocalHelpDesk::Login(const Texts& userData) {
    if (m_user["userId"] != userData.at("userId")) {
        m_user.clear();
    }
    for (const auto& [key, value] : userData) {
        m_user[key] = value;
    }
    // Has to come after m_user is filled, because TicketFile() takes the player's folder from it.
    TakeOverLetters();
}

// ---- The page

HelpDeskPage& LocalHelpDesk::Open(const Json& configuration) {
    m_configuration = configuration;
    // A page that is still active is reused with the new configuration; otherwise a new one is
    // opened in its place.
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
    return (isKnown ? Folder() / id->second : Folder()) / kTicket;
}

/// A conversation that can't be read is set aside, and a new one begins.
static LocalHelpDesk::Ticket Read(const std::filesystem::path& path) {
    KeptFile file(path);
    try {
        std::optional<std::string> text = file.Read();
        return text ? ParseJson(*text).get<LocalHelpDesk::Ticket>() : LocalHelpDesk::Ticket();
    } catch (const std::exception&) {
        Log::Exception(path.string());
        file.SetAside();
        return {};
    }
}

LocalHelpDesk::Ticket LocalHelpDesk::ReadTicket() const {
    return Read(TicketFile());
}

/// What was written before there was a player joins the conversation of the one who comes. Older versions kept
/// everything there.
void LocalHelpDesk::TakeOverLetters() const {
    const std::filesystem::path early = Folder() / kTicket;
    if (TicketFile() == early) {
        return;  // there still is no player
    }
    Ticket ticket = Read(early);
    // Also true when the early file doesn't exist or has just been set aside as unreadable.
    if (ticket.messages.empty()) {
        return;
    }
    std::vector<Message> before = ReadTicket().messages;
    // The player's own messages go first: with A and B stored and C written early, the result is
    // A, B, C. Tags, metadata and the push flag are those of the early ticket.
    ticket.messages.insert(ticket.messages.begin(), before.begin(), before.end());
    ticket.user = m_user;
    // The early file goes only once the merged ticket is stored. If writing fails, it stays and
    // the next login tries again.
    if (Write(ticket)) {
        KeptFile(early).Delete();
    }
}

bool LocalHelpDesk::Send(const std::string& text) {
    // User, tags, metadata and push flag are overwritten with the current state at every message;
    // only the messages accumulate.
    Ticket ticket = ReadTicket();
    ticket.user = m_user;
    ticket.tags = m_configuration.value("tags", Json::array());
    ticket.metadata = m_configuration.value("customMetaData", Json::object());
    ticket.takesPushMessages = m_hasPushToken;
    return Add(std::move(ticket), {.text = text});
}

void LocalHelpDesk::HandlePush(const Texts& data) {
    auto alert = data.find("alert");
    // An answer that couldn't be stored isn't announced either, since the page reads its messages
    // from the file.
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
    return Write(ticket);
}

bool LocalHelpDesk::Write(const Ticket& ticket) const {
    try {
        // A new player has no folder before the first message. A failure here is a
        // filesystem_error, which is a system_error, and so ends in the handler below too.
        std::filesystem::create_directories(TicketFile().parent_path());
        KeptFile(TicketFile()).Write(JsonText(Json(ticket), 4));
        return true;
    } catch (const std::system_error& error) {
        Log::Warning(fmt::format("The support ticket can't be stored: {}", error.what()));
        return false;
    }
}

}  // namespace gridlane
