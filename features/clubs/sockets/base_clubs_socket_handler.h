// What the handlers of both club sockets have in common: the way from the sockets' thread to the main one.
#pragma once

#include <functional>

#include "engine/core/object.h"
#include "network/sockets/game_socket.h"

namespace gridlane {

class ClubsManager;

/// Lives for one connection. Its callbacks come on any thread, where they only read what came and hand the rest over.
/// All that it decides, it decides on the main thread: in the order of arrival, before the manager steps its queues.
class BaseClubsSocketHandler : public std::enable_shared_from_this<BaseClubsSocketHandler>,
                               public IGameSocketConnectionHandlerPingable,
                               public IGameSocketDataReceiveHandler,
                               public IGameSocketDataSendHandler,
                               public IGameSocketErrorHandler {
public:
    explicit BaseClubsSocketHandler(ClubsManager& clubsManager);

    /// A frame that can't be read is dropped.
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
    /// The work may use `this`: it isn't done when the handler or the manager has gone.
    void HandOver(std::function<void()> work);

    Ref<ClubsManager> m_clubsManager;
};

}  // namespace gridlane
