/*
 * Compares a price with the player's balance and opens the currency store for the difference.
 */
#include "features/store/products_utils.h"

#include "contracts/player/i_currency_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/store/currency/ui_store_popup.h"
#include "features/store/offers/offer_data.h"

namespace gridlane {

void ProductsUtils::ShowCurrencyStorePopup(IScreenManager& screenManager, const CurrencyAmount& missing,
                                           std::function<void()> onStorePopupClose) {
    screenManager.Open<UIStorePopup>(Param::Of(missing), nullptr, std::move(onStorePopupClose));
}

bool ProductsUtils::IsObjectThisOfferIAPString(const OfferData* offer, const Param& product) {
    // An empty product never matches, not even an offer whose own string is empty.
    const auto* id = product.As<std::string>();
    return offer && id && !id->empty() && *id == offer->CorvexStoreIAPOfferString;
}

bool ProductsUtils::CanAffordOrShowStore(IScreenManager& screenManager, const ICurrencyService& balances,
                                         const CurrencyAmount& price) {
    // With a price of 500 and a balance of 320, the store opens for the missing 180 and the result
    // is false. Nothing is retried when the store closes, so the caller has to ask again.
    int balance = price.IsFree() ? 0 : balances.GetBalance(price.type);
    if (price.IsFree() || balance >= price.quantity) {
        return true;
    }
    ShowCurrencyStorePopup(screenManager, {price.type, price.quantity - balance});
    return false;
}

}  // namespace gridlane
