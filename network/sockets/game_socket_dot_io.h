// The real-time connection of the club events.
#pragma once

#include <atomic>
#include <mutex>

#include "foundation/commands/countdown_timer.h"
#include "network/sockets/game_socket.h"
#include "network/sockets/i_web_socket.h"

namespace gridlane {

/// An object serves a single connection: to connect again, make a new one. While it is connected, it checks in equal
/// intervals whether the other side still answers.
class GameSocketDotIO : public IGameSocketHandleable, public IGameSocketUpdateable {
public:
    static constexpr const char* FAILED_TO_SEND_DATA_MSG = "Failed to send data.";
    static constexpr const char* UNRECOGNISED_MESSAGE_FORMAT_MSG = "Unrecognised message format.";

    /// For the scripted player, whose sockets stay inside its process. Null restores those of the network.
    static void SetWebSocketMaker(IWebSocket::Maker maker);

    explicit GameSocketDotIO(float pingIntervalTimeSecs);
    ~GameSocketDotIO() override;

    void SetHandlers(std::shared_ptr<IGameSocketConnectionHandler> connection,
                     std::shared_ptr<IGameSocketDataReceiveHandler> receive,
                     std::shared_ptr<IGameSocketDataSendHandler> send,
                     std::shared_ptr<IGameSocketErrorHandler> error) override;

    /// The details must be those of a web socket.
    void Connect(const IServerDetails& details) override;
    void ConnectAsync(const IServerDetails& details) override;
    GameSocketState State() const override;
    bool HasError() const override { return m_hasError; }

    void SendAsync(const std::string& text) override;
    void BeginSend(const std::string& bytes, bool notifyHandler);

    /// Closes the connection. The connection handler is told at once, and afterwards no handler is called any more.
    void Close() override;
    void CloseAsync() override;

    void Update(float dt) override;

private:
    struct Handlers {
        std::shared_ptr<IGameSocketConnectionHandler> connection;
        std::shared_ptr<IGameSocketDataReceiveHandler> receive;
        std::shared_ptr<IGameSocketDataSendHandler> send;
        std::shared_ptr<IGameSocketErrorHandler> error;
    };

    void Open(const IServerDetails& details);
    Handlers GetHandlers() const;
    /// Sets the handlers and returns the old ones.
    Handlers Exchange(Handlers handlers);
    void Send(const std::string& data, bool isText);
    void End(const std::string& reason, int code);
    void OnError(const std::string& message, const std::string& exception);
    void TestConnection();
    void OnTested(bool isAlive, int millisecondsTaken);

    mutable std::mutex m_handlersLock;
    Handlers m_handlers;
    ActionCountdownTimer m_pingIntervalTimer;
    std::atomic<bool> m_isCountingDown = false;  // whether the time until the next check runs; both threads change it
    std::atomic<bool> m_hasError = false;
    std::atomic<int> m_currentPingTime = 0;   // in milliseconds
    std::unique_ptr<IWebSocket> m_webSocket;  // the last member: it must be destroyed before what its events use
};

}  // namespace gridlane
