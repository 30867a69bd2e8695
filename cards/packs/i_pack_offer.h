// What a pack needs to know about the offer that sells it.
#pragma once

#include "cards/packs/card_pack_data.h"

namespace gridlane {

class IPackOffer {
public:
    virtual ~IPackOffer() = default;
    virtual int CashCost() const = 0;
    virtual int GoldCost() const = 0;
    virtual int InventoryItemCost() const = 0;
    /// Whether the offer is sold for real money.
    virtual bool IsIAPOffer() const = 0;
    virtual bool IsPermanentOffer() const = 0;
    virtual PackRewards Bonus() const = 0;
};

struct CardPackUtils {
    /// If there is an offer, its price counts, not the pack's. Starter and tutorial packs are always free.
    static bool IsFree(const CardPackData& pack, const IPackOffer* offer = nullptr);
    static bool IsPermanentFlexibleOffer(const CardPackData& pack, const IPackOffer* offer);
};

}  // namespace gridlane
