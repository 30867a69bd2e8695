// Chooses the server of this run, and starts it if it is the local one.
#pragma once

#include <memory>

#include "game/command_line.h"
#include "network/local_server.h"

namespace gridlane {

/// Starts a local server, unless the command line names another one. Keep the result as long as the game runs. It is
/// null if another server is used.
std::unique_ptr<LocalServer> StartServer(const CommandLine& line);
/// Waits until the server listens, and tells the game's connections its address. From then on the server is started
/// again whenever it has ended. Returns false if it can't run, as when the game is running already; the player has
/// been told why.
bool ConnectTo(LocalServer& server);

}  // namespace gridlane
