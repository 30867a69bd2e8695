// Tests the server's defences: tries each request of a journey in forged forms first.
#pragma once

#include <map>

#include "server/game_server.h"

namespace gridlane {

/// Each member of a request is replaced in turn, by a value of another type, somebody else's id, or a negative or huge
/// amount. The server gets the forgery in exactly the state in which the honest request is right, and everything that
/// it changes is taken back. The server may refuse, do the same as for the honest request, or do nothing. Anything else
/// is logged as an error, and so is a fault of the server. Afterwards the honest request is sent a second time, and
/// must not give anything more.
class Cheat {
public:
    /// Call it before the server gets the request. `player` is null if the request needs none.
    void TryForgeries(GameServer& server, const std::shared_ptr<ServerPlayer>& player, const WebRequest& request);
    /// Call it after the server has carried the request out.
    void TryAgain(GameServer& server, const std::shared_ptr<ServerPlayer>& player, const WebRequest& request);

private:
    std::string m_foreignCard;
    std::map<const Endpoint*, int> m_timesForged;
};

}  // namespace gridlane
