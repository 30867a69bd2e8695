// The game's side of a web socket, wherever it leads.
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
        /// Comes once. A connection that got lost has the code 1006.
        std::function<void(const std::string& reason, int code)> onClose;
        std::function<void(const std::string& message, const std::string& exception)> onError;
    };
    using Maker = std::function<std::unique_ptr<IWebSocket>(const std::string& url, Events events)>;

    /// The message of the error when there is no connection to be had.
    static constexpr const char* kCannotConnect = "An interruption has occurred while attempting to connect.";

    virtual ~IWebSocket() = default;

    virtual void ConnectAsync() = 0;
    /// Returns once it is open or has failed.
    virtual void Connect() = 0;
    virtual ReadyState State() const = 0;

    /// One message. `sent` hears whether it went out.
    virtual void Send(std::string data, bool isText, std::function<void(bool)> sent) = 0;
    /// Whether the other side answers within a few seconds.
    virtual void TestLiveness(std::function<void(bool)> tested) = 0;

    virtual void CloseAsync() = 0;
    virtual void Close() = 0;
    /// When it returns, no event or other callback runs any more and none will; inside one, that one still ends.
    virtual void Disconnect() = 0;
};

}  // namespace gridlane
