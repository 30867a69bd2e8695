// Opens and closes the clubs' sockets, and sends the game's messages on them.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket.h"

namespace gridlane {

/// When it is done, the manager has forgotten the socket. Does nothing for an empty socket.
class CloseSocketCommand final : public ClubSocketCommand {
public:
    explicit CloseSocketCommand(ClubSocket socket) : m_socket(std::move(socket)) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    ClubSocket m_socket;
    bool m_isClosing = false;
};

/// Closes the old socket and opens a new one. It tries four times, five seconds apart.
class ReconnectSocketCommand final : public ClubSocketCommand {
public:
    /// The parameter of ClubEvent_WarMapSocketReconnectFail.
    NAMED_ENUM_IN_CLASS(FailReason, int, UNKNOWN, TIMED_OUT)

    ReconnectSocketCommand(ClubSocketFactory factory, ClubSocket oldSocket,
                           std::function<void(const ClubSocket&)> finishSuccess, std::function<void()> finishFailed);
    /// Closes the new socket, unless it was handed over.
    ~ReconnectSocketCommand() override;

    const ClubSocketFactory& Factory() const { return m_factory; }
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    ExecuteResult WaitForNewSocket(ClubsManager& manager);

    ClubSocketFactory m_factory;
    CloseSocketCommand m_closeSocketCommand;
    std::function<void(const ClubSocket&)> m_finishSuccess;
    std::function<void()> m_finishFailed;
    ClubSocket m_newSocket;  // empty until the old socket is closed, and again when this one is handed over
    SocketCommandWaitTimer m_waitTimer{{.maxWaitTimeSecs = 5, .maxRetries = 3}};
};

/// Waits until the war map's socket is open, and sends one message.
class SendSocketMessage final : public ClubSocketCommand {
public:
    explicit SendSocketMessage(std::string text) : m_text(std::move(text)) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    std::string m_text;
};

/// Requests a missed message once a second until it is cancelled. After four attempts it opens the socket anew, which
/// brings a full sync.
class ReplayMissedMessageCommand final : public ClubSocketCommand {
public:
    explicit ReplayMissedMessageCommand(int64_t messageId) : m_messageId(messageId) {}
    ExecuteResult Execute(ClubsManager& manager) override;
    void Cancel(ClubsManager&) override { m_isCancelled = true; }

private:
    int64_t m_messageId;
    SocketCommandWaitTimer m_waitTimer{{.maxWaitTimeSecs = 1, .maxRetries = 3}};
    bool m_hasAsked = false;
    bool m_isCancelled = false;
};

}  // namespace gridlane
