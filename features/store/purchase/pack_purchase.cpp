/*
 * Holds the steps of a purchase: working out the price, checking that the player can pay, sending
 * the request, and preparing the cards that come back. Buy doesn't look at balances, so
 * CanAffordOrShowWay has to be asked beforehand. The two list functions at the end also work for
 * cards that were claimed without Buy.
 */
#include "features/store/purchase/pack_purchase.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/guid.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/store/offers/offer_data.h"
#include "features/store/products_utils.h"
#include "features/store/purchase/inventory_item_cost_popup_controller.h"
#include "foundation/events/event_router.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"

namespace gridlane {

// An offer replaces the pack's prices completely. If it costs 0 gold and the pack 300, gold is 0
// here. Without an offer the price is never real money.
PackPrice::PackPrice(const CardPackData& pack, const OfferData* offer)
    : cash(offer ? offer->CashCost() : pack.CashCost()),
      gold(offer ? offer->GoldCost() : pack.GoldCost()),
      items(offer ? ItemHandle{offer->InventoryItemToPurchase, offer->InventoryItemCost()}
                  : ItemHandle{pack.InventoryItemToPurchase(), pack.InventoryItemCost()}),
      isFree(CardPackUtils::IsFree(pack, offer)),
      isRealMoney(offer && offer->IsIAPOffer()) {}

// A result of 0 can also mean that there is no price in this currency.
int PackPrice::In(CurrencyType currency) const {
    switch (currency) {
        case CurrencyType::Cash:
            return cash;
        case CurrencyType::Gold:
            return gold;
        case CurrencyType::InventoryItem:
            return items.count;
        default:
            return 0;
    }
}

bool PackPurchase::CanAffordOrShowWay(const PackPrice& price, CurrencyType currency) {
    IScreenManager& screens = *Game::Find<IScreenManager>();
    if (currency == CurrencyType::FestivalPasses) {  // no pack is sold for this currency
        ProductsUtils::ShowCurrencyStorePopup(screens, {currency});
        return false;
    }
    if (currency != CurrencyType::InventoryItem) {
        return ProductsUtils::CanAffordOrShowStore(screens, *Game::Find<ICurrencyService>(),
                                                   {currency, price.In(currency)});
    }
    // Items can't be bought in the currency store, so a shortage opens the popup that shows the
    // needed item instead.
    bool hasEnough = Game::Find<IInventoryService>()->HasEnoughItems(price.items.item, price.items.count);
    if (!hasEnough) {
        screens.Open<UINeededItemsPopup>(std::make_shared<InventoryItemCostPopupController>(price.items));
    }
    return hasEnough;
}

void PackPurchase::Buy(const CardPackData& pack, CurrencyType currency, Bought bought, const FailureAction& failed) {
    Game::SetRequestContext(RequestAnalyticsContext::CardPack, pack.Guid().ToString(), pack.AnalyticsName());
    // Kept for the reply, which may come without an inventory. For other currencies the GUID stays
    // invalid, and no inventory event is sent in that case.
    GUID paidItem = currency == CurrencyType::InventoryItem ? pack.InventoryItemToPurchase() : GUID();
    auto answered = [bought = std::move(bought), paidItem](const std::shared_ptr<PurchasePackResponseDto>& answer) {
        // The event carries either the whole inventory or just the GUID of the item that was paid
        // with, so its listeners have to handle both. It is routed before the callback gets the
        // cards.
        if (answer->inventory) {
            Route(GameEventCode::Network_ReceivedPlayerInventory, *answer->inventory);
        } else if (paidItem.IsValid()) {
            Route(GameEventCode::Network_ReceivedPlayerInventory, paidItem);
        }
        bought(InOrderOfReveal(CardDataUtils::CardRecordListFromDtoConvertion(*answer->newCards)));
    };
    Game::Find<IGenericNetworkRequestHandler>()->Send(PurchasePackRequest{pack.Guid(), GetCurrencyServerName(currency)},
                                                      answered, failed);
}

// Sorts by rising hand rating, so the strongest card comes last: 80, 45, 62 becomes 45, 62, 80.
// Cards with equal ratings keep the order in which they came.
CardRecordList PackPurchase::InOrderOfReveal(CardRecordList cards) {
    std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->CardData().HandRating(); });
    return cards;
}

// Cards that the deck already keeps or holds are skipped, so none is added twice. If one of three
// cards is already there, two go to the holding pool.
void PackPurchase::AddToDeck(const CardRecordList& cards) {
    Ref<IPlayerDeckService> deck = Game::Find<IPlayerDeckService>();
    CardRecordList missing = cards;
    std::erase_if(missing,
                  [&](const auto& card) { return deck->GetKeptCard(card->Guid()) || deck->GetHeldCard(card->Guid()); });
    CardRecordUtils::AddCarsToHoldingPool(missing);
}

}  // namespace gridlane
