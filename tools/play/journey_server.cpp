#include "tools/play/journey_server.h"

#include "network/session_token.h"

namespace gridlane {

JourneyServer::JourneyServer(std::filesystem::path folder) : m_folder(std::move(folder)) {
    std::filesystem::remove_all(m_folder);
    std::filesystem::create_directories(m_folder);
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

void JourneyServer::Start() {
    Kill();
    m_server.emplace(GameServer::Settings{.playersFile = m_folder / "players.db", .now = &Clock::UtcNow, .opening = m_opening});
    m_server->SetTermsDate(GameServer::kTermsDate);
    m_sockets.emplace(*m_server, static_cast<uint16_t>(std::stoi(m_address.substr(m_address.find(':') + 1))));
    m_address = m_sockets->Address();
}

void JourneyServer::Kill() {
    m_sockets.reset();
    m_server.reset();
}

GameServer& JourneyServer::Get() {
    if (!m_server) {
        throw std::logic_error("The server doesn't run");
    }
    return *m_server;
}

void JourneyServer::ServeSockets() {
    if (m_sockets) {
        m_sockets->Poll();
    }
}

WebAnswer ServerLine::Answer(const WebRequest& request) {
    if (!m_server.IsRunning()) {
        return {.status = 0};
    }
    if (std::string_view bearer = request.Header("Authorization"); !bearer.empty()) {
        NotePlayer(std::string(bearer.substr(bearer.find(' ') + 1)));
    }
    return m_server.Get().Answer(request);
}

void ServerLine::NotePlayer(const std::string& token) {
    if (std::string id = SessionToken(token).UserId(); !id.empty()) {
        m_playerId = std::move(id);
        for (Gift& gift : std::exchange(m_waitingGifts, {})) {
            Give(std::move(gift));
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
