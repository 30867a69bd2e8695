/*
 * Builds a shop product from a row of the product list, lets remote settings adjust it and draws
 * it on a tile. Quantity, price and id live in the shared StoreProduct, while the type, image and
 * visibility are kept beside it. Selecting the tile only routes the product id as an event.
 */
#include "features/store/currency/product_data.h"

#include "contracts/ui/screen_words.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/view/color.h"
#include "features/store/currency/ui_product.h"
#include "foundation/events/event_router.h"
#include "foundation/text/local_text.h"
#include "foundation/text/parse.h"
#include "platform/corvex_core.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

// A product of type Other starts hidden from the store and is labelled "IAP_CardPack"; the rest
// are shown and labelled by their type.
ProductData::ProductData(const ProductRow& row)
    : IsMostPopularProduct(row.isMostPopular),
      m_productType(row.type),
      m_corvexStoreProduct(std::make_shared<StoreProduct>(
          StoreProduct{row.id, row.quantity, row.type == ProductType::Other ? "IAP_CardPack" : ToText(row.type), true,
                       row.referencePrice})),
      m_displayInStore(row.type != ProductType::Other),
      m_imageToDisplay(row.imageName) {}

ProductType ProductData::ProductTypeFromCurrencyType(CurrencyType currency) {
    switch (currency) {
        case CurrencyType::Free:
            return ProductType::Free;
        case CurrencyType::Cash:
            return ProductType::Cash;
        case CurrencyType::Gold:
            return ProductType::Gold;
        default:
            // A currency that has no product type of its own ends up here.
            return ProductType::None;
    }
}

void ProductData::SetABTestData(const std::string& attribute, const std::string& value) {
    if (attribute == "Quantity") {
        // A value that can't be parsed leaves the quantity as it was. Whoever holds the
        // StoreProduct sees the change too, as it is shared.
        m_corvexStoreProduct->m_nQuantity = Parse<int>(value).value_or(Quantity());
    } else if (attribute == "DisplayInStore") {
        m_displayInStore = Parse<bool>(value).value_or(m_displayInStore);
    } else {
        CorvexCore::LogWarning("[Product] Unrecognised product attribute: " + attribute);
    }
}

void ProductData::SetupUI(UIProduct& tile) {
    bool isCash = m_productType == ProductType::Cash;
    // Whatever isn't cash takes the colour of gold, but the symbol below is left empty unless the
    // product is cash or gold.
    Color colour = UIUtils::GetIconColor(isCash ? UIUtils::Icons::Cash : UIUtils::Icons::Gold);
    std::string symbol = isCash || m_productType == ProductType::Gold
                             ? GetCurrencySymbol(isCash ? CurrencyType::Cash : CurrencyType::Gold)
                             : "";
    tile.SetHighlightActive(IsDesiredProduct);
    tile.SetupThumbnail(m_imageToDisplay, ScreenImageFlags::Product);
    tile.SetQuantityLabel(colour, LocalText::Format("{0}{1:N0}", symbol, Quantity()));
    tile.SetPriceLabelText(FormattedPrice());
    tile.SetupTag(IsBestValueProduct, IsMostPopularProduct, colour, TagTextToDisplay);
    // Switches the gift tag off. PeriodicIapData::SetupUI switches it on, so for a product with a
    // gift it has to run after this one on the same tile.
    tile.SetupGiftTag(false, Color(), 0, "GIFT_TEXT");
}

void ProductData::HandleOnProductSelected(UIProduct& /*tile*/) {
    Route(UIEventCode::Product_Selected, ProductId());
}

}  // namespace gridlane
