/*
 * Lays the game's socket interface over an IWebSocket. Connecting creates the web socket with
 * events that lead back here, and these are passed on to whichever handlers are set at that
 * moment. The handlers are exchanged and copied under a lock, because events may come on another
 * thread. End puts dummies in their place before it reports the close. In between, Update runs the
 * timer that starts the liveness tests.
 */
#include "network/sockets/game_socket_dot_io.h"

#include "engine/program/main_thread.h"
#include "network/sockets/dummy_game_socket_handler.h"
#include "network/sockets/web_socket.h"

namespace gridlane {

namespace {

constexpr int kNormalClosure = 1000;

GameSocketState StateOf(WebSocket::ReadyState state) {
    switch (state) {
        case WebSocket::ReadyState::Connecting:
            return GameSocketState::CONNECTING;
        case WebSocket::ReadyState::Open:
            return GameSocketState::CONNECTED;
        case WebSocket::ReadyState::Closing:
            return GameSocketState::CLOSING;
        case WebSocket::ReadyState::Closed:
            return GameSocketState::CLOSED;
    }
    // Not reached for the four named states, which all return above.
    return GameSocketState::NOT_CONNECTED;
}

// Read when a game socket opens, so a change leaves web sockets that already exist as they are.
IWebSocket::Maker s_webSocketMaker;

std::unique_ptr<IWebSocket> MakeWebSocket(const std::string& url, IWebSocket::Events events) {
    return s_webSocketMaker ? s_webSocketMaker(url, std::move(events))
                            : std::make_unique<WebSocket>(url, std::move(events));
}

}  // namespace

void GameSocketDotIO::SetWebSocketMaker(IWebSocket::Maker maker) {
    s_webSocketMaker = std::move(maker);
}

GameSocketDotIO::GameSocketDotIO(float pingIntervalTimeSecs)
    : m_pingIntervalTimer(pingIntervalTimeSecs, true, [this] { TestConnection(); }) {
    m_pingIntervalTimer.DoCountdown = true;
    // Puts dummies in all places, so that no event has to test a handler for null.
    SetHandlers(nullptr, nullptr, nullptr, nullptr);
}
GameSocketDotIO::~GameSocketDotIO() = default;

void GameSocketDotIO::SetHandlers(std::shared_ptr<IGameSocketConnectionHandler> connection,
                                  std::shared_ptr<IGameSocketDataReceiveHandler> receive,
                                  std::shared_ptr<IGameSocketDataSendHandler> send,
                                  std::shared_ptr<IGameSocketErrorHandler> error) {
    auto dummy = std::make_shared<DummyGameSocketHandler>();
    Exchange({connection ? connection : dummy, receive ? receive : dummy, send ? send : dummy, error ? error : dummy});
}

GameSocketDotIO::Handlers GameSocketDotIO::Exchange(Handlers handlers) {
    std::lock_guard lock(m_handlersLock);
    // The old handlers leave through the return value, so none is destroyed while the lock is
    // held.
    std::swap(m_handlers, handlers);
    return handlers;
}

// Gives out a copy, so that the lock is free again before a handler is called. A handler may
// therefore call SetHandlers or Close itself, and the copy keeps it alive until its call ends.
GameSocketDotIO::Handlers GameSocketDotIO::GetHandlers() const {
    std::lock_guard lock(m_handlersLock);
    return m_handlers;
}

void GameSocketDotIO::Open(const IServerDetails& details) {
    // The web socket is never reset, so a further call keeps the first one and its address, even
    // after a close.
    if (m_webSocket) {
        return;
    }
    m_hasError = false;
    // Details of another kind make this cast throw std::bad_cast. The token in the address is the
    // one valid at this moment.
    m_webSocket = MakeWebSocket(dynamic_cast<const IWebsocketServerDetails&>(details).Url(),
                                WebSocket::Events{
                                    .onOpen =
                                        [this] {
                                            GetHandlers().connection->OnOpen(*this);
                                            m_isCountingDown = true;
                                        },
                                    .onMessage =
                                        [this](const std::string& data, bool isText) {
                                            GetHandlers().receive->OnDataReceiveSuccess(*this, isText ? data : "",
                                                                                        isText ? "" : data);
                                        },
                                    .onClose = [this](const std::string& reason, int code) { End(reason, code); },
                                    .onError = [this](const std::string& message,
                                                      const std::string& exception) { OnError(message, exception); },
                                });
}

void GameSocketDotIO::Connect(const IServerDetails& details) {
    Open(details);
    m_webSocket->Connect();
}
void GameSocketDotIO::ConnectAsync(const IServerDetails& details) {
    Open(details);
    m_webSocket->ConnectAsync();
}

GameSocketState GameSocketDotIO::State() const {
    return m_webSocket ? StateOf(m_webSocket->State()) : GameSocketState::NOT_CONNECTED;
}

void GameSocketDotIO::OnError(const std::string& message, const std::string& exception) {
    // A failed connection is known only by its text, so the web socket has to pass on
    // kCannotConnect unchanged.
    GameSocketErrorCode code = message == WebSocket::kCannotConnect ? GameSocketErrorCode::ISSUE_CONNECTING_TO_SERVER
                                                                    : GameSocketErrorCode::GENERAL_ERROR;
    GetHandlers().error->OnError(*this, fmt::format("{} Exception = {}", message, exception), code);
    m_isCountingDown = false;
    m_hasError = true;
}

// Runs when the game closes and also when the web socket reports its end. Whichever comes first
// takes the real handlers out and tells them; the other finds the dummies, so OnClose isn't
// repeated.
void GameSocketDotIO::End(const std::string& reason, int code) {
    m_isCountingDown = false;
    auto dummy = std::make_shared<DummyGameSocketHandler>();
    Handlers handlers = Exchange({dummy, dummy, dummy, dummy});
    handlers.connection->OnClose(*this, reason, code);
    // The last holder of a handler must let go of it on the main thread, and this may be another thread.
    MainThread::Post([handlers = std::move(handlers)] {});
    // There is no web socket if Close comes before the first Connect; the handler has still been
    // told.
    if (m_webSocket) {
        m_webSocket->Disconnect();
    }
}

void GameSocketDotIO::Close() {
    End("Normal close", kNormalClosure);
    if (m_webSocket) {
        m_webSocket->Close();
    }
}
void GameSocketDotIO::CloseAsync() {
    End("Normal close", kNormalClosure);
    if (m_webSocket) {
        m_webSocket->CloseAsync();
    }
}

// An empty text is dropped without a word to the send handler. BeginSend has no such test.
void GameSocketDotIO::SendAsync(const std::string& text) {
    if (!text.empty()) {
        Send(text, true);
    }
}
void GameSocketDotIO::BeginSend(const std::string& bytes, bool /*notifyHandler*/) {
    Send(bytes, false);
}

void GameSocketDotIO::Send(const std::string& data, bool isText) {
    if (m_webSocket) {
        // The callback keeps the size, not the data, because the reference may be gone when it
        // runs. It also looks up the handlers only then, so after End the result goes to a dummy.
        m_webSocket->Send(data, isText, [this, size = static_cast<int>(data.size())](bool isSent) {
            if (isSent) {
                GetHandlers().send->OnSendSuccess(*this, size);
            } else {
                GetHandlers().send->OnSendFailure(*this, FAILED_TO_SEND_DATA_MSG);
            }
        });
    }
    GetHandlers().send->OnSendBegin(*this, data);
}

void GameSocketDotIO::Update(float dt) {
    // The time stands still before the connection opens and during a test, so the interval counts
    // from the end of the last test.
    if (m_isCountingDown && State() == GameSocketState::CONNECTED) {
        m_pingIntervalTimer.Update(dt);
    }
}

void GameSocketDotIO::TestConnection() {
    // This must come before the test starts: the answer may arrive on another thread and set the
    // flag again, and clearing it afterwards would stop the tests for good.
    m_isCountingDown = false;
    auto start = std::chrono::steady_clock::now();
    // The web socket exists here, because Update runs the timer only in the state CONNECTED.
    m_webSocket->TestLiveness([this, start](bool isAlive) {
        auto taken = std::chrono::steady_clock::now() - start;
        OnTested(isAlive, static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(taken).count()));
    });
}

void GameSocketDotIO::OnTested(bool isAlive, int millisecondsTaken) {
    Handlers handlers = GetHandlers();
    auto* pingable = dynamic_cast<IGameSocketConnectionHandlerPingable*>(handlers.connection.get());
    if (isAlive) {
        // An answer after 85 ms is stored as 42. If the next test fails, OnPingFail still gets 42;
        // before the first answer it gets 0.
        m_currentPingTime = millisecondsTaken / 2;
    }
    if (isAlive && pingable) {
        pingable->OnPingSuccess(*this, m_currentPingTime);
    } else if (pingable) {
        // A pingable handler hears of the failure itself, and the error handler isn't called.
        // Without one, only failures are reported.
        pingable->OnPingFail(*this, m_currentPingTime);
    } else if (!isAlive) {
        handlers.error->OnError(*this, "Ping timeout", GameSocketErrorCode::PING_TIMEOUT);
    }
    // The tests go on after a failure too, since nothing here closes the connection; that is left
    // to the handlers.
    m_isCountingDown = true;
}

}  // namespace gridlane
