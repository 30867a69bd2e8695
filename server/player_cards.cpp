#include "server/player_cards.h"

#include "cards/card_list.h"
#include "contracts/cards/car_types.h"
#include "engine/core/entropy.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "server/game_server.h"

namespace gridlane {

FORMATTERS(PlayerCards)

std::shared_ptr<CardRecordDto> GiveCard(ServerPlayer& player, const CardData& car, DateTime now) {
    auto card = std::make_shared<CardRecordDto>();
    card->cardRecordId = GUID::Generate().ToString();
    card->cardId = car.Guid().ToString();
    card->locked = false;
    card->engineMajor = card->weightMajor = card->chassisMajor = card->gearingMajor = 1;
    card->engineMinor = card->weightMinor = card->chassisMinor = card->gearingMinor = 0;
    card->cardWins = card->cardLosses = card->cardDraws = 0;
    card->state = static_cast<int>(CardServerState::kKept);
    card->racesTilService = DesignTable<CardTierList>()->GetTierData(car.Tier())->ServiceInterval();
    card->dateStateChanged = card->dateTimeAdded = TimeUtils::BuildJavaScriptTimeString(now);

    auto& owned = player.Change<PlayerCards>();
    RecordList<CardRecordDto> cards = *owned.cards;
    cards.push_back(card);
    owned.cards = std::move(cards);
    player.Change<UserDto>().garageSlotsUsed = static_cast<int>(owned.cards->size());
    return card;
}

namespace {

/// Enough for two hands, of which some are a little better.
void GiveFirstCards(Call& call) {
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
const NewPlayerPart s_firstCards(&GiveFirstCards);

void AddDeck(Call& call, GameSyncResponseDto& answer) {
    answer.playerDeck = call.player->Get<PlayerCards>().cards;
}
const BootSyncPart s_deck(&AddDeck);

}  // namespace

}  // namespace gridlane
