// The address of a game server, as an asset.
#pragma once

#include <string>

#include "engine/core/describe.h"
#include "network/sockets/game_socket.h"

namespace gridlane {

class GameServerDetailsObject : public Object, public IServerDetails {
    // These three names are the fields that the asset holds; there are no setters, so a new field
    // has to be listed here as well.
    DESCRIBE(GameServerDetailsObject, Object, m_ipAddress, m_hostName, m_port)
public:
    const std::string& IPAddress() const { return m_ipAddress; }
    const std::string& Hostname() const { return m_hostName; }
    int32_t Port() const { return m_port; }

private:
    std::string m_ipAddress;
    std::string m_hostName;
    // 0 until a port is set.
    int32_t m_port = 0;
};

}  // namespace gridlane
