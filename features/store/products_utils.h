// Leads to the store when the player can't afford something.
#pragma once

#include <functional>

#include "contracts/player/currency_amount.h"
#include "engine/core/param.h"

namespace gridlane {

class ICurrencyService;
class IScreenManager;
class OfferData;

struct ProductsUtils {
    /// Opens the store at the currency that the player lacks. If its amount isn't 0, the store says how much it is.
    static void ShowCurrencyStorePopup(IScreenManager& screenManager, const CurrencyAmount& missing,
                                       std::function<void()> onStorePopupClose = nullptr);
    static bool IsObjectThisOfferIAPString(const OfferData* offer, const Param& product);
    /// Returns true when the player has enough. Otherwise the store opens.
    static bool CanAffordOrShowStore(IScreenManager& screenManager, const ICurrencyService& balances,
                                     const CurrencyAmount& price);
};

}  // namespace gridlane
