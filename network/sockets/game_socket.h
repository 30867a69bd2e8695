// The game's view of a real-time connection to its server, and the handlers that hear what happens on it.
#pragma once

#include <memory>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(GameSocketState, int16_t, NOT_CONNECTED = -1, CONNECTING, CONNECTED, CLOSING, CLOSED)
NAMED_ENUM(GameSocketErrorCode, int, GENERAL_ERROR = 1, ISSUE_CONNECTING_TO_SERVER, UNRECOGNISED_OPCODE, PING_TIMEOUT)

class IServerDetails {
public:
    virtual ~IServerDetails() = default;
};

class IWebsocketServerDetails : public IServerDetails {
public:
    /// The address. It contains the player's token, so it must not be logged.
    virtual std::string Url() const = 0;
};

class IGameSocket {
public:
    virtual ~IGameSocket() = default;
    virtual GameSocketState State() const = 0;
    /// Whether there was an error since the last call of Connect.
    virtual bool HasError() const = 0;
    /// Waits until it is connected or has failed.
    virtual void Connect(const IServerDetails& details) = 0;
    virtual void ConnectAsync(const IServerDetails& details) = 0;
    virtual void Close() = 0;
    virtual void CloseAsync() = 0;
    virtual void SendAsync(const std::string& text) = 0;
};

class IGameSocketUpdateable {
public:
    virtual ~IGameSocketUpdateable() = default;
    virtual void Update(float dt) = 0;
};

// All handlers may be called on other threads, too: an implementation only notes what came, so that the main thread can
// handle it.

class IGameSocketConnectionHandler {
public:
    virtual ~IGameSocketConnectionHandler() = default;
    virtual void OnOpen(IGameSocket& socket) = 0;
    virtual void OnClose(IGameSocket& socket, const std::string& closeMessage, int closeCode) = 0;
};

class IGameSocketConnectionHandlerPingable : public IGameSocketConnectionHandler {
public:
    /// `pingTimeMS` is the time in one direction, which is half of the time until the answer came.
    virtual void OnPingSuccess(IGameSocket& socket, int pingTimeMS) = 0;
    /// `pingTimeMS` is that of the last ping that was answered.
    virtual void OnPingFail(IGameSocket& socket, int pingTimeMS) = 0;
};

class IGameSocketDataReceiveHandler {
public:
    virtual ~IGameSocketDataReceiveHandler() = default;
    /// A message comes as text or as bytes; the other one is empty.
    virtual void OnDataReceiveSuccess(IGameSocket& socket, const std::string& dataAsString,
                                      const std::string& dataAsRawData) = 0;
    virtual void OnDataReceiveFailure(IGameSocket& socket, const std::string& errorMessage) = 0;
};

class IGameSocketDataSendHandler {
public:
    virtual ~IGameSocketDataSendHandler() = default;
    virtual void OnSendBegin(IGameSocket& socket, const std::string& sentData) = 0;
    virtual void OnSendSuccess(IGameSocket& socket, int sizeOfSentData) = 0;
    virtual void OnSendFailure(IGameSocket& socket, const std::string& errorMessage) = 0;
};

class IGameSocketErrorHandler {
public:
    virtual ~IGameSocketErrorHandler() = default;
    virtual void OnError(IGameSocket& socket, const std::string& errorMessage, GameSocketErrorCode errorCode) = 0;
};

class IGameSocketHandleable : public IGameSocket {
public:
    /// For a missing handler, one is used that does nothing.
    virtual void SetHandlers(std::shared_ptr<IGameSocketConnectionHandler> connection,
                             std::shared_ptr<IGameSocketDataReceiveHandler> receive,
                             std::shared_ptr<IGameSocketDataSendHandler> send,
                             std::shared_ptr<IGameSocketErrorHandler> error) = 0;
};

}  // namespace gridlane
