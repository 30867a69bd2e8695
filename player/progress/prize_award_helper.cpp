/*
 * Shows prizes that are already granted and reports them to the analytics. The overload with one
 * mixed list of cards sorts out the single ones and hands over to the overload with separate
 * lists. That one opens the popup for single prizes if there is need and gives it the pack popup
 * as the next step. The overload that is given a pack goes straight to the pack popup. All of them
 * lead to FirePrizeCardPackAward, which passes `finish` to the pack popup or calls it itself. The
 * analytics don't wait for the player to close anything.
 */
#include "player/progress/prize_award_helper.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_prize_data_sort_helper.h"
#include "player/inventory/inventory_analytics.h"

namespace gridlane {

DESCRIBED(PrizeAwardHelper)

namespace {

/// The first prize that is a pack. Null when there is none, or the game doesn't know the pack.
std::shared_ptr<CardPackData> PackOf(const EventPrizes& prizes) {
    std::shared_ptr<EventPrizeData> prize = EventPrizeDataSortHelper::TryFindPackPrize(prizes);
    return prize ? DesignTable<CardPackList>()->GetCardPackByGuid(prize->Guid()) : nullptr;
}

}  // namespace

bool PrizeAwardHelper::RequiresIndividualCardAwardPopup(const EventPrizes& prizes) {
    // The projection reads the type through each pointer, so the list mustn't contain null. An
    // empty list gives false.
    return std::ranges::any_of(prizes, &PrizeUtils::IsSingularCardPrize, &EventPrizeData::Type);
}

bool PrizeAwardHelper::RequiresCardPackAwardPopup(const EventPrizes& prizes) {
    return std::ranges::any_of(prizes, &PrizeUtils::IsCardPackPrize, &EventPrizeData::Type);
}

void PrizeAwardHelper::AwardPrizes(const std::string& source, const std::shared_ptr<CardPackData>& pack,
                                   const CardRecordList& packCards, Finish finish) {
    // A null pack is allowed here: nothing is reported then, and the cards still reach the player
    // through the holding pool.
    SendPackAnalytics(source, pack);
    FirePrizeCardPackAward(source, std::move(finish), pack, packCards);
}

void PrizeAwardHelper::AwardPrizes(const std::string& source, const CardRecordList& packCards,
                                   const CardRecordList& singleCards, const EventPrizes& prizes, Finish finish) {
    std::shared_ptr<CardPackData> pack = PackOf(prizes);
    // It needs a copy of this helper, because the original may be gone by then.
    auto showPack = [helper = *this, source, finish, shown = packCards.empty() ? nullptr : pack, packCards]() mutable {
        // `shown` is null if no cards came with the pack. No pack popup opens then, and `finish`
        // is called at once.
        helper.FirePrizeCardPackAward(source, finish, shown, packCards);
    };
    // A car from a group counts as a pack, but it is shown in the popup for single prizes.
    if (RequiresIndividualCardAwardPopup(prizes) || !singleCards.empty()) {
        // The pack has to wait for this popup, so showPack is handed over instead of being called
        // here.
        m_cardAwardPopups->ShowCardAward(prizes, singleCards, showPack);
    } else {
        showPack();
    }
    SendMultiplePrizeAnalytics(source, prizes, singleCards);
    // This takes `pack` and not `shown`, so a pack that came without cards is still reported
    // although no popup opens for it.
    SendPackAnalytics(source, pack);
}

void PrizeAwardHelper::AwardPrizes(const std::string& source, CardRecordList prizeCards, const EventPrizes& prizes,
                                   Finish finish) {
    // Without a pack among the prizes there is nothing to sort: all the cards count as single
    // ones, even if their car isn't listed as a prize.
    if (std::ranges::none_of(prizes, &EventPrizeData::IsCardPackType)) {
        AwardPrizes(source, {}, prizeCards, prizes, std::move(finish));
        return;
    }
    // This must come before the next call, which passes prizeCards on as the cards of the pack.
    // The list is this method's own copy, so the caller's list stays as it was.
    CardRecordList singleCards = EventPrizeDataSortHelper::GetSingularPrizeRecordsFromList(prizes, prizeCards);
    AwardPrizes(source, prizeCards, singleCards, prizes, std::move(finish));
}

void PrizeAwardHelper::FirePrizeCardPackAward(const std::string& source, Finish finish,
                                              const std::shared_ptr<CardPackData>& pack,
                                              const CardRecordList& packCards) {
    if (pack) {
        // From here on the popup is responsible for the cards and for `finish`. Going on would add
        // the cards to the holding pool and call `finish` a second time.
        m_cardPackPopups->ShowCardPack(pack, source, packCards, std::move(finish));
        return;
    }
    CardRecordUtils::AddCarsToHoldingPool(packCards);  // they belong to the player even without a pack
    // Calling an empty std::function throws, and `finish` may be left out.
    if (finish) {
        finish();
    }
}

void PrizeAwardHelper::SendMultiplePrizeAnalytics(const std::string& source, const EventPrizes& prizes,
                                                  const CardRecordList& singleCards) const {
    // Prizes and cards are matched by their order alone, since the iterator moves on only at a
    // prize that is a single card. With the prizes car, items, car and the cards a and b, the
    // first car gets a and the last gets b. If the cards run out, further cars send no Card_Get.
    auto card = singleCards.begin();
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        if (prize->IsSingleCardType() && card != singleCards.end()) {
            Route(AnalyticsEventCode::Card_Get, CardGetData{nullptr, source, &(*card++)->CardData(), source});
        } else if (prize->Type() == PrizeType::InventoryItems) {
            Route(AnalyticsEventCode::Generic_Event,
                  std::make_shared<InventoryGainAnalytic>(*m_inventoryService,
                                                          ItemHandle{prize->Guid(), prize->IntValue()}, source));
        }
    }
}

void PrizeAwardHelper::SendPackAnalytics(const std::string& source, const std::shared_ptr<CardPackData>& pack) const {
    if (pack) {
        TrySendInventoryGainFromPackAnalytics(source, pack.get());
        // The currency is Free because the pack was won and not bought.
        Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, source});
    }
}

void PrizeAwardHelper::TrySendInventoryGainFromPackAnalytics(const std::string& source,
                                                             const CardPackData* pack) const {
    InventoryUtils::TrySendInventoryGainAnalytics(pack, {}, source, *m_inventoryService);
}

}  // namespace gridlane
