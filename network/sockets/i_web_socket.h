// The game's end of a web socket, wherever it leads.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Its events come one after another. Destroying it closes it without further events.
class IWebSocket {
public:
    NAMED_ENUM_IN_CLASS(ReadyState, int, Connecting, Open, Closing, Closed)

    struct Events {
        std::function<void()> onOpen;
        std::function<void(const std::string& data, bool isText)> onMessage;
        /// Called once. The code of a lost connection is 1006.
        std::function<void(const std::string& reason, int code)> onClose;
        std::function<void(const std::string& message, const std::string& exception)> onError;
    };
    using Maker = std::function<std::unique_ptr<IWebSocket>(const std::string& url, Events events)>;

    /// The error message when no connection can be made.
    static constexpr const char* kCannotConnect = "An interruption has occurred while attempting to connect.";

    virtual ~IWebSocket() = default;

    virtual void ConnectAsync() = 0;
    /// Connects; returns once the connection is open or has failed.
    virtual void Connect() = 0;
    virtual ReadyState State() const = 0;

    /// Sends one message. `sent` is told whether it went out.
    virtual void Send(std::string data, bool isText, std::function<void(bool)> sent) = 0;
    /// Tells `tested` whether the other side answers within a few seconds.
    virtual void TestLiveness(std::function<void(bool)> tested) = 0;

    virtual void CloseAsync() = 0;
    virtual void Close() = 0;
    /// After this returns, no event or other callback runs any more. Called inside one of them, only that one still
    /// ends.
    virtual void Disconnect() = 0;
};

}  // namespace gridlane
