/*
 * Finds packs by id, takes the payment for them and gives out their contents. A purchase runs
 * through PackOnServer, PayForPack and SellPack in that order; a prize goes from PackOnServer
 * straight to GrantPack, without payment. The shorter GrantPack draws the cars; the longer one
 * gives the player those cars and then the rewards, and counts the opening.
 */
#include "server/store/packs.h"

#include <string>

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/match/prize_type.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/item_handle.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_prize_data.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "server/balances.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/matches/prizes.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "server/progression/goal_counter.h"
#include "server/store/flexible_packs.h"
#include "server/store/sold_packs.h"

namespace gridlane {

namespace {

using Cards = RecordList<CardRecordDto>;

void GiveRewards(Call& call, const CardPackData& pack) {
    for (const PackReward& reward : pack.AmountRewards()) {
        GrantPrize(call, EventPrizeData(reward.type, reward.amount, GUID()));
    }
    for (const ItemHandle& item : pack.AwardedInventoryItems()) {
        ChangeItemCount(*call.player, item.item, item.count);
    }
}

Cards GivePrizePack(Call& call, const EventPrizeData& prize) {
    return GrantPack(call, *PackOnServer(prize.Guid()));
}

// One function serves both types, because PackOnServer searches the designed packs as well as the
// flexible ones.
const PrizeGiver s_givers[] = {{PrizeType::CardPack, &GivePrizePack}, {PrizeType::FlexibleCardPack, &GivePrizePack}};

void PurchasePack(Call& call, const PurchasePackRequest& request, PurchasePackResponseDto& answer) {
    std::shared_ptr<CardPackData> pack = PackOnServer(request.cardPackId);
    // Flexible packs pass the first test, since PackOnServer makes them Regular; for them
    // CanBePurchased decides.
    if (pack->Type() != CardPackType::Regular || !pack->CanBePurchased()) {
        throw Refusal(400, "The pack isn't on sale");
    }
    PayForPack(*call.player, PackPrice(*pack, nullptr), request.currencyType);
    answer.newCards = SellPack(call, *pack);
    answer.inventory = HeldItems(*call.player);
}

const Endpoint s_purchasePack(&PurchasePack);

}  // namespace

// Designed packs are searched first and win if an id occurs twice. The caller gets a copy, so that
// changing it leaves the sheet alone.
std::shared_ptr<CardPackData> PackOnServer(const GUID& id) {
    for (const CardPackData& designed : DesignTable<CardPackList>()->DesignedCardPacks()) {
        if (designed.Guid() == id) {
            return std::make_shared<CardPackData>(designed);
        }
    }
    if (std::shared_ptr<FlexibleCardPackDto> flexible = FindFlexiblePack(id)) {
        return std::make_shared<CardPackData>(*flexible, CardPackType::Regular);
    }
    throw Refusal(404, "There is no such pack");
}

void PayForPack(ServerPlayer& player, const PackPrice& price, const std::string& currency) {
    // The price must be above 0, or a player could name a currency in which the pack has no price
    // and get it for nothing.
    auto isIn = [&](CurrencyType type) { return currency == GetCurrencyServerName(type) && price.In(type) > 0; };
    if (price.isFree) {
        // Leaves before the deed is counted, so a free pack doesn't count as bought.
        return;
    }
    if (isIn(CurrencyType::Cash)) {
        Charge(player, {CurrencyType::Cash, price.cash});
    } else if (isIn(CurrencyType::Gold)) {
        Charge(player, {CurrencyType::Gold, price.gold});
    } else if (isIn(CurrencyType::InventoryItem)) {
        ChangeItemCount(player, price.items.item, -price.items.count);
    } else {
        throw Refusal(400, "The pack isn't sold for that");
    }
    CountDeed(player, {ObjectiveType::BuyPack});
}

Cards GrantPack(Call& call, const CardPackData& pack) {
    CardDataList cars = pack.IsFlexiblePack() ? DrawFlexiblePack(pack) : CardDataUtils::GetCardsUsingCardPackData(pack);
    // A pack with a quantity of 0 may hold rewards alone and passes; one that should have cars is
    // refused before any reward is given.
    if (cars.empty() && pack.Quantity() > 0) {
        throw Refusal(500, "The pack has no cars");
    }
    return GrantPack(call, pack, cars, pack.KeepCards() ? CardServerState::kKept : CardServerState::kHeld);
}

Cards GrantPack(Call& call, const CardPackData& pack, const CardDataList& cars, CardServerState state) {
    Cards cards;
    for (const CardData* car : cars) {
        cards.push_back(GiveCard(*call.player, *car, call.server.Now(), state));
    }
    GiveRewards(call, pack);
    // Counts once for the pack, however many cars it had.
    CountDeed(*call.player, {ObjectiveType::OpenPack});
    return cards;
}

}  // namespace gridlane
