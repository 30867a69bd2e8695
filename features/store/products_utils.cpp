#include "features/store/products_utils.h"

#include "contracts/player/currency_amount.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/product_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/store/currency/ui_store_popup.h"
#include "features/store/offers/offer_data.h"

namespace gridlane {

void ProductsUtils::ShowCurrencyStorePopup(IScreenManager& screenManager, CurrencyType wanted,
                                           std::function<void()> onStorePopupClose) {
    screenManager.Open<UIStorePopup>(ProductData::ProductTypeFromCurrencyType(wanted), nullptr,
                                     std::move(onStorePopupClose));
}

bool ProductsUtils::IsObjectThisOfferIAPString(const OfferData* offer, const Param& product) {
    const auto* id = product.As<std::string>();
    return offer && id && !id->empty() && *id == offer->CorvexStoreIAPOfferString;
}

bool ProductsUtils::CanAffordOrShowStore(IScreenManager& screenManager, const ICurrencyService& balances,
                                         const CurrencyAmount& price) {
    if (price.IsFree() || balances.GetBalance(price.type) >= price.quantity) {
        return true;
    }
    ShowCurrencyStorePopup(screenManager, price.type);
    return false;
}

}  // namespace gridlane
