// Another player's game, in a process of its own: gridlane-play --guest.
#pragma once

#include <sys/types.h>

#include "tools/play/journey.h"

namespace gridlane {

/// Its requests and web sockets come over a channel to the journey's server. The two games take turns on one clock:
/// while one plays a step, the other's time goes by.
class SecondGame {
public:
    /// `pass` lets the first game's time go by.
    SecondGame(JourneyServer& server, Journey::Setup setup, Lookout& lookout, std::function<void(double)> pass);
    ~SecondGame();

    /// Lines of a script (script.h). "kill" kills the process itself; the next step begins a new one.
    void Play(std::string_view steps);
    void Give(Gift gift) { m_line.Give(std::move(gift)); }
    ServerPlayer& PlayerOnServer() { return m_line.Player(); }

    /// What the other process does, until the first one ends. The setup is that of its command line.
    static void BeGuest(Journey::Setup setup);

private:
    class Channel;
    class Host;
    struct GuestSocket {
        std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
        std::unique_ptr<Conversation> conversation{};
    };

    void PlayLine(const std::string& line);
    /// Does what the guest's end of a web socket asks, and answers with what the server has said on it.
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
    std::map<int, GuestSocket> m_sockets;  // by the guest's numbers
};

}  // namespace gridlane
