// Somebody who listens to a journey's requests and tries each in forged forms first.
#pragma once

#include <map>

#include "server/game_server.h"

namespace gridlane {

/// Each member of a request is replaced in turn: by a value of another type, somebody else's id, a negative or a huge
/// amount. The server meets the forgery in the very state in which the honest request is right, and all that it then
/// changes is taken back. It may refuse, or do what it does for the honest one, or nothing: anything else is an error
/// in the log, and so is a fault of the server. Afterwards the honest request is tried a second time, and must not give
/// anything away.
class Cheat {
public:
    /// Before the server hears the request; `player` is null when it needs none.
    void TryForgeries(GameServer& server, const std::shared_ptr<ServerPlayer>& player, const WebRequest& request);
    /// After the server has carried it out.
    void TryAgain(GameServer& server, const std::shared_ptr<ServerPlayer>& player, const WebRequest& request);

private:
    std::string m_foreignCard;
    std::map<const Endpoint*, int> m_timesForged;
};

}  // namespace gridlane
