#include "features/store/products_utils.h"

#include "contracts/player/currency_amount.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/product_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/home/doors.h"

namespace gridlane {

void ProductsUtils::ShowCurrencyStorePopup(IScreenManager& screenManager, CurrencyType wanted,
                                           std::function<void()> onStorePopupClose) {
    ProductType products = wanted == CurrencyType::Cash ? ProductType::Cash : ProductType::Gold;
    OpenDoor(screenManager, "StorePopup", products, std::move(onStorePopupClose));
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
