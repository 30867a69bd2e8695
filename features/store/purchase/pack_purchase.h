// What all ways of buying a pack have in common.
#pragma once

#include <functional>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/network/request_settings.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/item_handle.h"

namespace gridlane {

class OfferData;

/// What a pack costs. If there is an offer, its price counts, not that of the pack.
struct PackPrice {
    PackPrice(const CardPackData& pack, const OfferData* offer);
    int In(CurrencyType currency) const;

    int cash = 0;
    int gold = 0;
    ItemHandle items{};
    bool isFree = false;
    bool isRealMoney = false;
};

struct PackPurchase {
    /// Gets the cards, sorted with the lowest hand rating first. It must make sure that they are passed to AddToDeck.
    using Bought = std::function<void(CardRecordList)>;

    /// If the player can't, this opens the currency store, or a popup that shows which items are missing.
    static bool CanAffordOrShowWay(const PackPrice& price, CurrencyType currency);
    /// Always calls exactly one of the two callbacks, even if the request can't be sent.
    static void Buy(const CardPackData& pack, CurrencyType currency, Bought bought, const FailureAction& failed);
    static CardRecordList InOrderOfReveal(CardRecordList cards);
    /// Skips cards that the player already has, either kept or held.
    static void AddToDeck(const CardRecordList& cards);
};

}  // namespace gridlane
