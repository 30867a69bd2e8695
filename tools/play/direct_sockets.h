// Web sockets that lead straight into a server, on the game's clock.
#pragma once

#include <list>

#include "server/web_server.h"

namespace gridlane {

/// The server's end of such a socket: it keeps what is said until somebody fetches it.
class Mailbox final : public ServerSocket {
public:
    /// How the server has ended the connection, by the codes of web sockets.
    enum class End { None = 0, Closed = 1000, Lost = 1006 };

    void Send(std::string text) override;
    void Break(std::string) override { Finish(End::Lost); }
    void Close() override { Finish(End::Closed); }

    std::vector<std::string> TakeMessages();
    End HowItEnded() const { return m_end; }

private:
    void Finish(End end) { m_end = m_end == End::None ? end : m_end; }

    std::vector<std::string> m_messages;
    End m_end = End::None;
};

/// While it lives, all sockets that the game opens are of this kind. Nothing happens on them between two calls of
/// Serve.
class DirectSockets {
public:
    explicit DirectSockets(Site& site);
    ~DirectSockets();

    /// Between two frames: connects, lets the server speak, and hands over what both sides have said.
    void Serve();
    /// Whether one is being opened, or has yet to hear its first message.
    bool IsBusy() const;

private:
    class Socket;
    struct Line;

    Site& m_site;
    std::list<std::shared_ptr<Line>> m_lines;
};

}  // namespace gridlane
