// For trying out a socket: these write down what happens at it.
#pragma once

#include "network/sockets/game_socket.h"

namespace gridlane {

// One object takes all four handler roles, so it can be given to a socket for each of these kinds
// of event.
class LoggingGameSocketHandler : public IGameSocketConnectionHandler,
                                 public IGameSocketDataReceiveHandler,
                                 public IGameSocketDataSendHandler,
                                 public IGameSocketErrorHandler {
public:
    bool IsEnabled() const { return m_isEnabled; }
    // Takes effect with the next event; what happened while it was off is not written later.
    void SetEnabled(bool isEnabled) { m_isEnabled = isEnabled; }

    void OnOpen(IGameSocket& socket) override;
    void OnClose(IGameSocket& socket, const std::string& closeMessage, int closeCode) override;
    void OnDataReceiveSuccess(IGameSocket& socket, const std::string& dataAsString,
                              const std::string& dataAsRawData) override;
    void OnDataReceiveFailure(IGameSocket& socket, const std::string& errorMessage) override;
    void OnSendBegin(IGameSocket& socket, const std::string& sentData) override;
    void OnSendSuccess(IGameSocket& socket, int sizeOfSentData) override;
    void OnSendFailure(IGameSocket& socket, const std::string& errorMessage) override;
    void OnError(IGameSocket& socket, const std::string& errorMessage, GameSocketErrorCode errorCode) override;

protected:
    /// The class's name for the log: "[LoggingGameSocketHandler]"
    std::string DebugClassName() const;
    // Anything but LogLevel::Error is written as information.
    void Write(LogLevel level, const std::string& text) const;

private:
    bool m_isEnabled = true;
};

// Inherits the handlers as they are, and its lines start with "[HelloWorldGameSocketHandler]".
class HelloWorldGameSocketHandler : public LoggingGameSocketHandler {
public:
    // Far below the InternalOpCodes, which begin at 48.
    static constexpr int HELLO_WORLD_OPCODE = 1;
    // Not one of the socket's events, so it has to be called with a payload that is already text.
    // It goes through Write, so SetEnabled(false) silences it too.
    void HelloWorld(const std::string& payload);
};

}  // namespace gridlane
