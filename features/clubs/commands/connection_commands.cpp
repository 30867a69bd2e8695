/*
 * Opens and closes sockets and sends messages over several frames, without blocking.
 * ReconnectSocketCommand runs a CloseSocketCommand of its own to the end before it connects, then
 * polls the new socket until it is connected or the timer gives up. The other two commands use the
 * socket that the manager holds: one waits for it to be connected, the other repeats its request
 * until it is cancelled.
 */
#include "features/clubs/commands/connection_commands.h"

#include "engine/program/clock.h"
#include "features/clubs/clubs_manager.h"
#include "network/sockets/game_socket_dot_io.h"

namespace gridlane {

using Waited = SocketCommandWaitTimer::UpdateResult;

Command::ExecuteResult CloseSocketCommand::Execute(ClubsManager& manager) {
    if (!m_socket.socket) {
        return FINISHED;
    }
    // The first call starts the closing, and the second finds the flag set and goes on to tell the
    // manager.
    if (!std::exchange(m_isClosing, true)) {
        m_socket.socket->CloseAsync();
        return PROCESSING;  // the handler learns of it in the next frame
    }
    manager.OnCloseSocketCommandFinish(m_socket);
    return FINISHED;
}

ReconnectSocketCommand::ReconnectSocketCommand(ClubSocketFactory factory, ClubSocket oldSocket,
                                               std::function<void(const ClubSocket&)> finishSuccess,
                                               std::function<void()> finishFailed)
    : m_factory(std::move(factory)),
      m_closeSocketCommand(std::move(oldSocket)),
      m_finishSuccess(std::move(finishSuccess)),
      m_finishFailed(std::move(finishFailed)) {}

ReconnectSocketCommand::~ReconnectSocketCommand() {
    if (m_newSocket.socket) {
        m_newSocket.socket->CloseAsync();
    }
}

Command::ExecuteResult ReconnectSocketCommand::Execute(ClubsManager& manager) {
    if (m_newSocket.socket) {
        return WaitForNewSocket(manager);
    }
    if (m_closeSocketCommand.Execute(manager) == FINISHED) {
        m_newSocket = m_factory.Connect(manager);
    }
    return PROCESSING;
}

Command::ExecuteResult ReconnectSocketCommand::WaitForNewSocket(ClubsManager& manager) {
    if (m_newSocket.State() == GameSocketState::CONNECTED) {
        // The exchange empties the member, so the destructor doesn't close the socket that has
        // been handed over.
        m_finishSuccess(std::exchange(m_newSocket, {}));
        return FINISHED;
    }
    Waited waited = m_waitTimer.Update(Clock::FrameTime());
    if (waited == Waited::REACHED_MAX_RETRIES) {
        // RequestShowWarMapScreenCommand passes null here and looks at the socket instead.
        if (m_finishFailed) {
            m_finishFailed();
        }
        return FINISHED;
    }
    // A socket that is still opening is kept and gets more time.
    if (waited == Waited::REACHED_MAX_WAIT_TIME && !m_newSocket.IsOpenOrOpening()) {
        m_newSocket = m_factory.Connect(manager);  // a new one, because a socket serves only one connection
    }
    return PROCESSING;
}

Command::ExecuteResult SendSocketMessage::Execute(ClubsManager& manager) {
    if (!manager.HasWarMapSocketBeenCreatedAndConnected()) {
        return REQUEUE;
    }
    manager.WarMapSocket().socket->SendAsync(m_text);
    return FINISHED;
}

Command::ExecuteResult ReplayMissedMessageCommand::Execute(ClubsManager& manager) {
    if (m_isCancelled || !manager.WarMapSocket().socket) {
        return FINISHED;
    }
    // The first call skips the timer and counts as a wait that is over, so the first request goes
    // out at once.
    Waited waited =
        std::exchange(m_hasAsked, true) ? m_waitTimer.Update(Clock::FrameTime()) : Waited::REACHED_MAX_WAIT_TIME;
    if (waited == Waited::REACHED_MAX_RETRIES) {
        manager.ReconnectWarMapSocket();
        return FINISHED;
    }
    if (waited == Waited::REACHED_MAX_WAIT_TIME) {
        manager.SendWebSocketMessage(ClientWebSocketMessageTypes::ReplayMessage, ReplayMissedMessage{m_messageId});
    }
    return PROCESSING;
}

}  // namespace gridlane
