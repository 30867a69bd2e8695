#include "server/onboarding/openings.h"

#include "network/formatters/member_formats.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/players.h"

namespace gridlane {

struct PlayerOpening : Record {
    OptionalText opening;

    RECORD(PlayerOpening, Record, opening)
};
FORMATTERS(PlayerOpening)

namespace {

void StoreOpening(Call& call) {
    call.player->Change<PlayerOpening>().opening = ToText(call.server.OpeningOfNewPlayers());
}
const NewPlayerPart s_opening(&StoreOpening);

}  // namespace

Opening OpeningOf(ServerPlayer& player) {
    return EnumFromText<Opening>(*player.Get<PlayerOpening>().opening).value_or(Opening::None);
}

}  // namespace gridlane
