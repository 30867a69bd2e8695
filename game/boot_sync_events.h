// Hands out the player's state that the boot sync has fetched.
#pragma once

#include <memory>

namespace gridlane {

struct GameSyncResponseDto;

/// Routes an event for each feature's part of the answer, in a fixed order; parts that the answer lacks are left out.
/// At the end Network_BootSyncComplete carries the whole answer.
void RouteBootSync(const std::shared_ptr<GameSyncResponseDto>& answer);

}  // namespace gridlane
