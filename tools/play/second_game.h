// Another player's game, in a process of its own: gridlane-play --guest.
#pragma once

#include <sys/types.h>

#include "tools/play/journey.h"
#include "tools/play/journey_server.h"

namespace gridlane {

/// Its requests and web sockets go over a channel to the journey's server. The two games share a clock and take turns:
/// while one plays a step, time also passes for the other.
class SecondGame {
public:
    /// `pass` lets time pass in the first game.
    SecondGame(JourneyServer& server, Journey::Setup setup, Lookout& lookout, std::function<void(double)> pass);
    ~SecondGame();

    /// Plays the lines of a script (script.h). "kill" kills the other process; the next step starts a new one.
    void Play(std::string_view steps);
    void Give(Gift gift) { m_line.Give(std::move(gift)); }
    ServerPlayer& PlayerOnServer() { return m_line.Player(); }

    /// The main function of the other process. It returns when the first process ends. The setup comes from its command
    /// line.
    static void BeGuest(Journey::Setup setup);

private:
    class Channel;
    class Host;
    struct GuestSocket {
        std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
        std::unique_ptr<Conversation> conversation{};
    };

    void PlayLine(const std::string& line);
    /// Does what the guest asks for a web socket, and returns what the server has said on it.
    Json ServeSocket(const Json& message);
    void Launch();
    void Kill();

    ServerLine m_line;
    Journey::Setup m_setup;
    Lookout& m_lookout;
    std::function<void(double)> m_pass;
    std::filesystem::path m_dataFolder;
    pid_t m_process = 0;
    std::unique_ptr<Channel> m_channel;
    std::map<int, GuestSocket> m_sockets;  // by the numbers that the guest has given them
};

}  // namespace gridlane
