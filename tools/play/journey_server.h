// The real server, in the journey's process and on its clock.
#pragma once

#include <filesystem>
#include <optional>

#include "server/game_server.h"
#include "tools/play/cheat.h"
#include "tools/play/features/achievements.h"
#include "tools/play/features/progression.h"
#include "tools/play/gifts.h"

namespace gridlane {

/// Requests and web sockets reach it through a ServerLine.
class JourneyServer {
public:
    /// Keeps its players in that folder, which it makes and takes away again.
    explicit JourneyServer(std::filesystem::path folder);
    ~JourneyServer();

    /// Of the players who register from now on; it starts the server anew.
    void SetOpening(Opening opening);
    /// It answers debug requests from now on; this too starts it anew.
    void SetDebugging();
    void Start();
    /// It saves nothing more, and forgets how it was to be disturbed.
    void Kill();
    bool IsRunning() const { return m_server.has_value(); }
    /// Throws while it doesn't run.
    GameServer& Get();

    /// Null when it refuses, or doesn't run.
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket);
    /// All open ones lose their connection.
    void CutSockets();

private:
    struct OpenSocket;
    class CuttableConversation;

    std::filesystem::path m_folder;
    Opening m_opening = Opening::None;
    bool m_isDebugging = false;
    std::optional<GameServer> m_server;
    std::vector<std::weak_ptr<OpenSocket>> m_sockets;
};

/// One game's way to the server. It learns who plays there, and hands them their gifts.
class ServerLine : public Site {
public:
    explicit ServerLine(JourneyServer& server) : m_server(server) {}

    WebAnswer Answer(const WebRequest& request) override;
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) override {
        return m_server.Open(request, std::move(socket));
    }

    JourneyServer& Server() { return m_server; }
    /// At once; to a player who isn't registered yet as soon as they are.
    void Give(Gift gift);
    /// The player begins without the gifts that spare other journeys the daily gift and the banners.
    void SpareNothing() { m_sparingGifts.clear(); }
    void LetCheatListen() { m_cheat.emplace(); }
    /// Throws before they have registered.
    ServerPlayer& Player();

private:
    void NotePlayer(const std::string& token);

    JourneyServer& m_server;
    std::string m_playerId;
    std::optional<Cheat> m_cheat;
    std::vector<Gift> m_sparingGifts{gifts::NoDailyGift(), gifts::NoAchievementBanners()};
    std::vector<Gift> m_waitingGifts;
};

}  // namespace gridlane
