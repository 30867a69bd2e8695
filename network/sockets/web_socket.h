// The game's side of a web socket.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// With TLS and certificate checks for a "wss" address. Everything that takes time happens on a thread that all sockets
/// share; their events come there too, one after another.
class WebSocket {
public:
    NAMED_ENUM_IN_CLASS(ReadyState, int, Connecting, Open, Closing, Closed)

    struct Events {
        std::function<void()> onOpen;
        std::function<void(const std::string& data, bool isText)> onMessage;
        /// Comes once. A connection that got lost has the code 1006.
        std::function<void(const std::string& reason, int code)> onClose;
        std::function<void(const std::string& message, const std::string& exception)> onError;
    };
    /// The message of the error when there is no connection to be had.
    static constexpr const char* kCannotConnect = "An interruption has occurred while attempting to connect.";

    WebSocket(const std::string& url, Events events);
    /// Closes it without further events.
    ~WebSocket();

    void ConnectAsync();
    /// Returns once it is open or has failed.
    void Connect();
    ReadyState State() const;

    /// One message. `sent` hears whether it went out.
    void Send(std::string data, bool isText, std::function<void(bool)> sent);
    /// Whether the other side answers within a few seconds.
    void TestLiveness(std::function<void(bool)> tested);

    void CloseAsync();
    void Close();
    /// When it returns, no event or other callback runs any more and none will; inside one, that one still ends.
    void Disconnect();

private:
    class Connection;
    std::shared_ptr<Connection> m_connection;
};

}  // namespace gridlane
