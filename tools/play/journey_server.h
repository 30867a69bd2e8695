// Runs the real server in the journey's process and on its clock.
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
    /// How far the server's time is ahead of the computer's clock. A clock that was ahead and has been put right leaves
    /// it like that.
    static inline TimeSpan Lead;

    /// Stores its players in that folder, which it creates and deletes again.
    explicit JourneyServer(std::filesystem::path folder);
    ~JourneyServer();

    /// Sets the opening of players who register from now on. This restarts the server.
    void SetOpening(Opening opening);
    /// Lets the server answer debug requests. This restarts it too.
    void SetDebugging();
    void Start();
    /// Kills the server, which can't save anything more and forgets its disturbances.
    void Kill();
    bool IsRunning() const { return m_server.has_value(); }
    /// Throws if the server isn't running.
    GameServer& Get();

    /// Null if the server refuses the connection, or isn't running.
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket);
    /// Breaks the connections of all open web sockets.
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

/// One game's connection to the server. It finds out which player uses it, and gives them their gifts.
class ServerLine : public Site {
public:
    explicit ServerLine(JourneyServer& server) : m_server(server) {}

    WebAnswer Answer(const WebRequest& request) override;
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) override {
        return m_server.Open(request, std::move(socket));
    }

    JourneyServer& Server() { return m_server; }
    /// Gives at once, or as soon as the player is registered.
    void Give(Gift gift);
    /// Leaves out the gifts that normally spare a journey the daily gift and the banners.
    void SpareNothing() { m_sparingGifts.clear(); }
    void LetCheatListen() { m_cheat.emplace(); }
    /// Throws if the player isn't registered yet.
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
