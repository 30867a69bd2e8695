// The way to more cash or gold, for whatever the player can't afford.
#pragma once

#include <functional>

#include "contracts/player/currency_type.h"

namespace gridlane {

struct CurrencyAmount;
class ICurrencyService;
class IScreenManager;

struct ProductsUtils {
    static void ShowCurrencyStorePopup(IScreenManager& screenManager, CurrencyType wanted,
                                       std::function<void()> onStorePopupClose = nullptr);
    /// True when the player has enough; otherwise the store opens on that currency.
    static bool CanAffordOrShowStore(IScreenManager& screenManager, const ICurrencyService& balances,
                                     const CurrencyAmount& price);
};

}  // namespace gridlane
