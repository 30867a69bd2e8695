// The player's whole state, asked for at each start of the game. The features add their shares.
#include "server/features.h"

namespace gridlane {

namespace {

void Sync(Call& call, GameSyncResponseDto& answer) {
    BootSyncPart::AddAll(call, answer);
}
const Endpoint s_sync("api/game/v3/sync/*", &Sync);

}  // namespace

}  // namespace gridlane
