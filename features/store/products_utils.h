// The way to more cash or gold, for whatever the player can't afford.
#pragma once

#include <functional>

#include "contracts/player/currency_type.h"
#include "engine/core/param.h"

namespace gridlane {

struct CurrencyAmount;
class ICurrencyService;
class IScreenManager;
class OfferData;

struct ProductsUtils {
    static void ShowCurrencyStorePopup(IScreenManager& screenManager, CurrencyType wanted,
                                       std::function<void()> onStorePopupClose = nullptr);
    static bool IsObjectThisOfferIAPString(const OfferData* offer, const Param& product);
    /// True when the player has enough; otherwise the store opens on that currency.
    static bool CanAffordOrShowStore(IScreenManager& screenManager, const ICurrencyService& balances,
                                     const CurrencyAmount& price);
};

}  // namespace gridlane
