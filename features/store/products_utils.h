// Leads to the store when the player can't afford something.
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
    /// Returns true when the player has enough. Otherwise the store opens at the currency that they lack.
    static bool CanAffordOrShowStore(IScreenManager& screenManager, const ICurrencyService& balances,
                                     const CurrencyAmount& price);
};

}  // namespace gridlane
