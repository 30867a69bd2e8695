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

/// The offer's when there is one, otherwise the pack's.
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
    /// Gets the cards, the lowest hand rating first, and must see to it that they reach AddToDeck.
    using Bought = std::function<void(CardRecordList)>;

    /// If the player can't, the currency store opens, or the popup that tells which items are missing.
    static bool CanAffordOrShowWay(const PackPrice& price, CurrencyType currency);
    /// Exactly one of the two is called, also when the request can't be sent.
    static void Buy(const CardPackData& pack, CurrencyType currency, Bought bought, const FailureAction& failed);
    static CardRecordList InOrderOfReveal(CardRecordList cards);
    /// Skips cards that the deck has already, kept or held.
    static void AddToDeck(const CardRecordList& cards);
};

}  // namespace gridlane
