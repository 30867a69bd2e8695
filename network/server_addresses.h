// Which addresses the game's servers have.
#pragma once

#include <string>

#include "network/host_type.h"

namespace gridlane {

/// What this program knows of the game's rules and cars. Sent with every request, so that the server can tell.
inline constexpr int kGameDataVersion = 1;

class ServerAddresses {
public:
    /// "https://play.example/", with the slash; empty when the program wasn't told.
    static const std::string& Of(HostType type);
    static void Set(HostType type, std::string address);

    /// The same server's address for web sockets: "wss://play.example/".
    static std::string SocketOf(HostType type);
};

}  // namespace gridlane
