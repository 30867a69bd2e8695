// Knows the addresses of the game's servers.
#pragma once

#include <string>

#include "network/host_type.h"

namespace gridlane {

/// The version of the rules and cars that this program knows. It is sent with every request, so that the server can
/// react to it.
inline constexpr int kGameDataVersion = 1;

class ServerAddresses {
public:
    /// A server's address with a slash at its end, such as "https://play.example/"; empty when the program wasn't told.
    static const std::string& Of(HostType type);
    static void Set(HostType type, std::string address);

    /// The same server's address for web sockets: "wss://play.example/".
    static std::string SocketOf(HostType type);
};

}  // namespace gridlane
