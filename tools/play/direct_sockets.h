// Web sockets that lead straight into a server, on the game's clock.
#pragma once

#include <list>

#include "server/web_server.h"

namespace gridlane {

/// The server's end of such a socket. It keeps what the server says until somebody fetches it.
class Mailbox final : public ServerSocket {
public:
    /// How the server has ended the connection, with the codes of the web socket protocol.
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

/// While an object of this class lives, all sockets of the game are of this kind. Nothing happens on them except in
/// Serve.
class DirectSockets {
public:
    explicit DirectSockets(Site& site);
    ~DirectSockets();

    /// Call it between two frames. It connects sockets, lets the server speak, and delivers what both sides have said.
    void Serve();
    /// Whether a socket is being opened, or still waits for its first message.
    bool IsBusy() const;

private:
    class Socket;
    struct Line;

    Site& m_site;
    std::list<std::shared_ptr<Line>> m_lines;
};

}  // namespace gridlane
