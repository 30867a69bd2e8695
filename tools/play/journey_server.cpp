/*
 * Keeps a GameServer in the journey's own process, where it can be started, killed and restarted
 * while the game goes on. Requests arrive through a ServerLine, which answers with status 0 while
 * no server runs, and otherwise reads the player's id from the bearer token before it passes the
 * request on. A web socket is wrapped on its way to the game, so that the server's end can be
 * dropped while the game still holds its object. Each start kills the running server first, but
 * the folder with the players stays until this object is destroyed.
 */
#include "tools/play/journey_server.h"

#include "features/analytics/fanout/local_analytics_services.h"
#include "network/session_token.h"
#include "server/players_file.h"

namespace gridlane {

// The CuttableConversation owns this, and the server's list only watches it. An entry therefore
// expires as soon as the game lets its conversation go.
struct JourneyServer::OpenSocket {
    std::shared_ptr<ServerSocket> socket;
    std::unique_ptr<Conversation> conversation;  // null once the connection was broken
};

/// The holder of this object may live longer than the server.
class JourneyServer::CuttableConversation final : public Conversation {
public:
    explicit CuttableConversation(std::shared_ptr<OpenSocket> open) : m_open(std::move(open)) {}

    void OnMessage(std::string_view text) override {
        if (m_open->conversation) {
            m_open->conversation->OnMessage(text);
        }
    }
    void OnTick() override {
        if (m_open->conversation) {
            m_open->conversation->OnTick();
        }
    }

private:
    std::shared_ptr<OpenSocket> m_open;
};

JourneyServer::JourneyServer(std::filesystem::path folder) : m_folder(std::move(folder)) {
    Matter::WatchForUnreportedChanges();
    // Players left by an earlier run must be gone before Start() points the server at this folder.
    std::filesystem::remove_all(m_folder);
    std::filesystem::create_directories(m_folder);
    PlayersFile::OutlivesPowerCuts = false;
    Start();
}

JourneyServer::~JourneyServer() {
    Kill();
    std::error_code ignored;
    std::filesystem::remove_all(m_folder, ignored);
}

void JourneyServer::SetOpening(Opening opening) {
    m_opening = opening;
    Start();
}

void JourneyServer::SetDebugging() {
    m_isDebugging = true;
    Start();
}

void JourneyServer::Start() {
    Kill();
    // The clock reads `Lead` on each call, so a new lead reaches a running server. The opening and
    // the debug flag are handed over only here, which is why their setters restart.
    m_server.emplace(GameServer::Settings{.playersFile = m_folder / "players.db",
                                          .now = [] { return Clock::UtcNow() + Lead; },
                                          .opening = m_opening,
                                          .webHitsFolder = LocalAnalyticsServices::Folder(),
                                          .isDebugging = m_isDebugging});
    m_server->SetTermsDate(GameServer::kTermsDate);
}

void JourneyServer::Kill() {
    // The conversations came from the server, so they are destroyed while it still exists.
    CutSockets();
    m_server.reset();
}

GameServer& JourneyServer::Get() {
    if (!m_server) {
        throw std::logic_error("The server doesn't run");
    }
    return *m_server;
}

std::unique_ptr<Conversation> JourneyServer::Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) {
    std::unique_ptr<Conversation> conversation = m_server ? m_server->Open(request, socket) : nullptr;
    if (!conversation) {
        return nullptr;
    }
    auto open = std::make_shared<OpenSocket>(std::move(socket), std::move(conversation));
    m_sockets.push_back(open);
    return std::make_unique<CuttableConversation>(open);
}

void JourneyServer::CutSockets() {
    // The list is emptied before the loop, so a socket that is opened during a Break() can't
    // disturb the iteration.
    for (const std::weak_ptr<OpenSocket>& watched : std::exchange(m_sockets, {})) {
        if (std::shared_ptr<OpenSocket> open = watched.lock()) {
            // This comes before Break(), so that a message sent in reaction to the break goes
            // nowhere.
            open->conversation = nullptr;
            open->socket->Break("");
        }
    }
}

WebAnswer ServerLine::Answer(const WebRequest& request) {
    if (!m_server.IsRunning()) {
        return {.status = 0};
    }
    if (std::string_view bearer = request.Header("Authorization"); bearer.starts_with("Bearer ")) {
        NotePlayer(std::string(bearer.substr(bearer.find(' ') + 1)));
    }
    GameServer& server = m_server.Get();
    if (!m_cheat) {
        return server.Answer(request);
    }
    m_cheat->TryForgeries(server, server.GetPlayers().Find(m_playerId), request);
    WebAnswer answer = server.Answer(request);
    if (answer.status == 200) {
        m_cheat->TryAgain(server, server.GetPlayers().Find(m_playerId), request);
    }
    return answer;
}

void ServerLine::NotePlayer(const std::string& token) {
    if (std::string id = SessionToken(token).UserId(); !id.empty()) {
        m_playerId = std::move(id);
        // Give() would queue the gifts again if the id weren't set by now. Emptying both lists
        // ensures that later requests don't repeat them.
        for (std::vector<Gift>* gifts : {&m_sparingGifts, &m_waitingGifts}) {
            for (Gift& gift : std::exchange(*gifts, {})) {
                Give(std::move(gift));
            }
        }
    }
}

void ServerLine::Give(Gift gift) {
    if (m_playerId.empty()) {
        m_waitingGifts.push_back(std::move(gift));
        return;
    }
    gift(Player(), m_server.Get());
    Player().KeepChanges();
}

ServerPlayer& ServerLine::Player() {
    std::shared_ptr<ServerPlayer> player = m_server.Get().GetPlayers().Find(m_playerId);
    if (!player) {
        throw std::logic_error("The server doesn't know the player: the game must have logged in");
    }
    return *player;
}

}  // namespace gridlane
