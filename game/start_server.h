// Which server this run of the game plays on.
#pragma once

#include <memory>

#include "game/command_line.h"
#include "network/local_server.h"

namespace gridlane {

/// Starts a local server, unless the command line names another. Keep the result as long as the game runs; it is null
/// for another server.
std::unique_ptr<LocalServer> StartServer(const CommandLine& line);
/// Tells the game's connections where it is, as soon as it listens. From then on every frame sees that it runs.
void ConnectTo(LocalServer& server);

}  // namespace gridlane
