#include "server/store/packs.h"

#include <string>

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/packs/card_pack_list.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/match/prize_type.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/item_handle.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_prize_data.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "server/balances.h"
#include "server/events/event_packs.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/matches/prizes.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "server/progression/goal_counter.h"
#include "server/store/flexible_packs.h"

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

const PrizeGiver s_givers[] = {{PrizeType::CardPack, &GivePrizePack}, {PrizeType::FlexibleCardPack, &GivePrizePack}};

void Pay(ServerPlayer& player, const CardPackData& pack, const std::string& currency) {
    auto isIn = [&](CurrencyType type) { return currency == GetCurrencyServerName(type); };
    if (isIn(CurrencyType::Cash) && pack.CashCost() > 0) {
        Charge(player, {CurrencyType::Cash, pack.CashCost()});
    } else if (isIn(CurrencyType::Gold) && pack.GoldCost() > 0) {
        Charge(player, {CurrencyType::Gold, pack.GoldCost()});
    } else if (isIn(CurrencyType::InventoryItem) && pack.InventoryItemCost() > 0) {
        ChangeItemCount(player, pack.InventoryItemToPurchase(), -pack.InventoryItemCost());
    } else if (!CardPackUtils::IsFree(pack)) {
        throw Refusal(400, "The pack isn't sold for that");
    }
}

void PurchasePack(Call& call, const PurchasePackRequest& request, PurchasePackResponseDto& answer) {
    std::shared_ptr<CardPackData> pack = PackOnServer(request.cardPackId);
    if (pack->Type() != CardPackType::Regular || !pack->CanBePurchased()) {
        throw Refusal(400, "The pack isn't on sale");
    }
    Pay(*call.player, *pack, request.currencyType);
    CountDeed(*call.player, {ObjectiveType::BuyPack});
    answer.newCards = GrantPack(call, *pack);
    answer.inventory = HeldItems(*call.player);
}

const Endpoint s_purchasePack(&PurchasePack);

}  // namespace

std::shared_ptr<CardPackData> PackOnServer(const GUID& id) {
    if (std::shared_ptr<FlexibleCardPackDto> ofAnEvent = EventPacks().Find(id)) {
        return std::make_shared<CardPackData>(*ofAnEvent, CardPackType::Regular);
    }
    for (const CardPackData& designed : DesignTable<CardPackList>()->DesignedCardPacks()) {
        if (designed.Guid() == id) {
            return std::make_shared<CardPackData>(designed);
        }
    }
    for (const std::shared_ptr<FlexibleCardPackDto>& flexible : FlexiblePacks()) {
        if (GUID(*flexible->id) == id) {
            return std::make_shared<CardPackData>(*flexible, CardPackType::Regular);
        }
    }
    throw Refusal(404, "There is no such pack");
}

Cards GrantPack(Call& call, const CardPackData& pack) {
    CardDataList cars = pack.IsFlexiblePack() ? DrawFlexiblePack(pack) : CardDataUtils::GetCardsUsingCardPackData(pack);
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
    CountDeed(*call.player, {ObjectiveType::OpenPack});
    return cards;
}

}  // namespace gridlane
