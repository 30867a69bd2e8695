/*
 * Stores which opening a player began with, and does what that opening needs at the start: cards
 * for None, the first story for Stories, nothing more for Lessons. OpeningOf gives the rest of the
 * server the opening that counts now, which differs from the stored one while the lessons are
 * switched off.
 */
#include "server/onboarding/openings.h"

#include "cards/card_list.h"
#include "engine/core/entropy.h"
#include "foundation/sheets/design_table.h"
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

/// Enough cards for two hands, some of them a little better.
void GiveFirstCards(Call& call) {
    // Pairs of tier and count: seven cars of tier 1 and three of tier 2. The sample draws no car
    // twice.
    constexpr std::pair<int, int> kCardsOfTier[] = {{1, 7}, {2, 3}};
    for (auto [tier, count] : kCardsOfTier) {
        CardDataList cars;
        std::ranges::sample(DesignTable<CardList>()->GetNormalCardsForTier(tier), std::back_inserter(cars), count,
                            Entropy());
        for (const CardData* car : cars) {
            GiveCard(*call.player, *car, call.server.Now());
        }
    }
}

/// Lessons and stories give cards of their own.
void BeginOpening(Call& call) {
    Opening opening = call.server.OpeningOfNewPlayers();
    // Must be stored before AdvanceStory is called, which looks the opening up: under None each
    // story counts as completed, and the first would never start.
    call.player->Change<PlayerOpening>().opening = ToText(opening);
    if (opening == Opening::None) {
        GiveFirstCards(call);
    } else if (opening == Opening::Stories) {
        AdvanceStory(*call.player, TutorialStory::FirstMatch, TutorialStoryState::Started);
    }
}
const NewPlayerPart s_opening(&BeginOpening);

}  // namespace

// The stored opening stays as it is, so switching the lessons on again brings these players back
// to them.
Opening OpeningOf(ServerPlayer& player) {
    Opening opening = StoredOpening(player);
    return opening == Opening::Lessons && !FeatureSetManager::NewFTUE() ? Opening::None : opening;
}

void BeginAnewWithoutLessons(Call& call) {
    // True only for players whose stored lessons are switched off. Owning any card, even a held
    // one, rules out a new beginning.
    if (StoredOpening(*call.player) == Opening::Lessons && OpeningOf(*call.player) != Opening::Lessons &&
        call.player->Get<PlayerCards>().cards->empty()) {
        BeginOpening(call);
    }
}

}  // namespace gridlane
