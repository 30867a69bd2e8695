// What the handlers of both club sockets have in common: they hand over what arrives on the sockets' thread to the
// main thread.
#pragma once

#include <functional>

#include "engine/core/object.h"
#include "network/sockets/game_socket.h"

namespace gridlane {

class ClubsManager;

/// A handler serves one connection. Its callbacks may come on any thread, where they only read the message and hand it
/// over. All decisions are made on the main thread, in the order in which the messages came, and before the manager
/// steps its queues.
class BaseClubsSocketHandler : public std::enable_shared_from_this<BaseClubsSocketHandler>,
                               public IGameSocketConnectionHandlerPingable,
                               public IGameSocketDataReceiveHandler,
                               public IGameSocketDataSendHandler,
                               public IGameSocketErrorHandler {
public:
    explicit BaseClubsSocketHandler(ClubsManager& clubsManager);

    /// A message that can't be read is dropped.
    void OnDataReceiveSuccess(IGameSocket& socket, const std::string& dataAsString, const std::string&) final;

    void OnOpen(IGameSocket&) override {}
    void OnClose(IGameSocket&, const std::string&, int) override {}
    void OnError(IGameSocket&, const std::string&, GameSocketErrorCode) override {}
    void OnDataReceiveFailure(IGameSocket&, const std::string&) override {}
    void OnSendBegin(IGameSocket&, const std::string&) override {}
    void OnSendSuccess(IGameSocket&, int) override {}
    void OnSendFailure(IGameSocket&, const std::string&) override {}

protected:
    virtual void ReadFrame(const std::string& text) = 0;
    /// Runs the work on the main thread. The work may use `this`: it is dropped if the handler or the manager is gone.
    void HandOver(std::function<void()> work);

    Ref<ClubsManager> m_clubsManager;
};

}  // namespace gridlane
