// Hands out the player's state as the boot sync has brought it.
#pragma once

#include <memory>

namespace gridlane {

struct GameSyncResponseDto;

/// Each feature hears its own part by an event, in a fixed order; what the answer lacks is not routed. At the end
/// Network_BootSyncComplete carries the whole answer.
void RouteBootSync(const std::shared_ptr<GameSyncResponseDto>& answer);

}  // namespace gridlane
