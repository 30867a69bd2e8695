#include "server/onboarding/openings.h"

#include "network/formatters/member_formats.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/onboarding/stories.h"
#include "server/player_cards.h"

namespace gridlane {

struct PlayerOpening : Record {
    OptionalText opening;

    RECORD(PlayerOpening, Record, opening)
};
FORMATTERS(PlayerOpening)

namespace {

Opening StoredOpening(ServerPlayer& player) {
    return EnumFromText<Opening>(*player.Get<PlayerOpening>().opening).value_or(Opening::None);
}

void StoreOpening(Call& call) {
    call.player->Change<PlayerOpening>().opening = ToText(call.server.OpeningOfNewPlayers());
}
const NewPlayerPart s_opening(&StoreOpening);

}  // namespace

Opening OpeningOf(ServerPlayer& player) {
    Opening opening = StoredOpening(player);
    return opening == Opening::Lessons && !FeatureSetManager::NewFTUE() ? Opening::None : opening;
}

void BeginAnewWithoutLessons(Call& call) {
    if (StoredOpening(*call.player) == Opening::Lessons && OpeningOf(*call.player) != Opening::Lessons &&
        call.player->Get<PlayerCards>().cards->empty()) {
        StoreOpening(call);
        AdvanceStory(*call.player, TutorialStory::FirstMatch, TutorialStoryState::Started);
    }
}

}  // namespace gridlane
