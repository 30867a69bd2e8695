/*
 * Decides which server the run talks to and makes the local one reachable. StartServer either
 * registers the address from the command line or starts a local server with its files in the data
 * folder. ConnectTo is the second half for the local case: it takes the address from the server,
 * or tells the player why there is none. Between the two calls the caller can do other work.
 */
#include "game/start_server.h"

#include <csignal>

#include "engine/program/frame.h"
#include "engine/view/window.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/data_folder.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

/// Who starts the game from the desktop doesn't see what the server has printed.
void TellWhyThereIsNone(StartFault fault) {
    for (int signal : {SIGINT, SIGTERM}) {
        std::signal(signal, SIG_DFL);  // nobody would answer them while the box is open
    }
    // Two faults have a message of their own, and the one about players that can't be kept names
    // the data folder. Other faults share the general message.
    Window::Get().ShowMessage(fault == StartFault::PlayersInUse ? Localisation::Localise("START_RUNS_ALREADY")
                              : fault == StartFault::PlayersNotKept
                                  ? Localisation::LocaliseFormat("START_NOTHING_KEPT", DataFolder::Path())
                                  : Localisation::Localise("START_FAILED"));
}

}  // namespace

std::unique_ptr<LocalServer> StartServer(const CommandLine& line) {
    if (!line.server.empty()) {
        // The given address is filed under Prod, so the host type has to be switched to Prod as
        // well for the login to use it.
        CorvexBackend::SetCurrentHostType(HostType::Prod);
        ServerAddresses::Set(HostType::Prod, line.server);
        return nullptr;
    }
    std::vector<std::string> options{"--players", DataFolder::Path() / "players.db",
                                     "--log",     DataFolder::Path() / "server.log",
                                     "--hits",    LocalAnalyticsServices::Folder()};
    if (!line.disturb.empty()) {
        options.insert(options.end(), {"--disturb", line.disturb});
    }
    if (!line.opening.empty()) {
        options.insert(options.end(), {"--opening", line.opening});
    }
    if (line.debug) {
        options.emplace_back("--debug");
    }
    CorvexBackend::SetCurrentHostType(HostType::Local);
    return std::make_unique<LocalServer>(options);
}

bool ConnectTo(LocalServer& server) {
    // An empty address means that the server couldn't start, and Fault() then tells the reason.
    if (server.Address().empty()) {
        TellWhyThereIsNone(server.Fault());
        return false;
    }
    ServerAddresses::Set(HostType::Local, server.Address());
    LocalAnalyticsServices::SetWebHost(ServerAddresses::Of(HostType::Local));
    // The callback keeps a reference, so the server must live as long as frames run.
    Frame::Add(FrameStage::Input, [&server] { server.KeepRunning(); });
    return true;
}

}  // namespace gridlane
