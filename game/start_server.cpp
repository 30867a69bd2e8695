#include "game/start_server.h"

#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/core/data_folder.h"

namespace gridlane {

std::unique_ptr<LocalServer> StartServer(const CommandLine& line) {
    if (!line.server.empty()) {
        CorvexBackend::SetCurrentHostType(HostType::Prod);
        ServerAddresses::Set(HostType::Prod, line.server);
        return nullptr;
    }
    std::vector<std::string> options{"--players", DataFolder::Path() / "players.db"};
    if (!line.disturb.empty()) {
        options.insert(options.end(), {"--disturb", line.disturb});
    }
    auto server = std::make_unique<LocalServer>(options);
    CorvexBackend::SetCurrentHostType(HostType::Local);
    ServerAddresses::Set(HostType::Local, "http://" + server->Address());
    return server;
}

}  // namespace gridlane
