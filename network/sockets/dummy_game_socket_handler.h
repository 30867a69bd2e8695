// Takes the place of a handler that a game socket has not been given.
#pragma once

#include "network/sockets/game_socket.h"

namespace gridlane {

// One object can fill all four handler places, since it implements all four interfaces with empty
// bodies. It has no fields, so sharing it between places and threads needs no lock. It isn't a
// pingable handler: with it as the connection handler, a failed liveness test is reported to the
// error handler instead.
class DummyGameSocketHandler : public IGameSocketConnectionHandler,
                               public IGameSocketDataReceiveHandler,
                               public IGameSocketDataSendHandler,
                               public IGameSocketErrorHandler {
public:
    void OnConnectBegin(IGameSocket&) {}
    void OnOpen(IGameSocket&) override {}
    void OnClose(IGameSocket&, const std::string&, int) override {}
    void OnDataReceiveSuccess(IGameSocket&, const std::string&, const std::string&) override {}
    void OnDataReceiveFailure(IGameSocket&, const std::string&) override {}
    void OnSendBegin(IGameSocket&, const std::string&) override {}
    void OnSendSuccess(IGameSocket&, int) override {}
    void OnSendFailure(IGameSocket&, const std::string&) override {}
    void OnError(IGameSocket&, const std::string&, GameSocketErrorCode) override {}
};

}  // namespace gridlane
