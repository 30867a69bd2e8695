// Stands in for the service that provides the remote configuration. The file is read for each request, so that a change
// takes effect at the next start of a game.
#include "platform/remote_config/remote_config.h"

#include "engine/core/file.h"
#include "server/features.h"

namespace gridlane {
namespace {

void TellRemoteConfig(Call&, WebAnswer& answer) {
    std::optional<std::string> file = File::Read("data/server/remote_config.json");
    if (!file) {
        throw Refusal(404, "There is no remote configuration");
    }
    answer.body = std::move(*file);
}

const Endpoint s_fetch(RemoteConfig::kPath, &TellRemoteConfig, Endpoint::For::Everybody);

}  // namespace
}  // namespace gridlane
