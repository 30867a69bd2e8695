/*
 * Chooses the products of a store tab and fills their tiles. The grid filters the shared product
 * list, marks the desired and the best product, and only then lets the base class refresh. Each
 * entry passes its product to a tile as the controller, and the controller writes its texts and
 * colours back through the tile's setters. Gifts are laid over that afterwards.
 */
#include "features/store/currency/ui_product.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "engine/view/look.h"
#include "features/store/currency/periodic_iap_manager.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIProduct)
DESCRIBED(UIProductGridEntry)
DESCRIBED(UIProductGrid)

void UIProduct::Setup(const std::shared_ptr<IUIProductController>& controller) {
    m_productController = controller;
    // The default colour is set before the controller runs, so a colour from its SetupUI wins and
    // a reused tile doesn't keep the old one.
    m_pricePlate->SetColor(Look::kAccent);
    if (controller) {
        controller->SetupUI(*this);
    }
}

void UIProduct::SetQuantityLabel(const Color& colour, const std::string& text) {
    m_quantityLabel->SetColor(colour);
    m_quantityLabel->SetText(text);
}

void UIProduct::SetPriceCurrency(CurrencyType currency) {
    m_pricePlate->SetColor(currency == CurrencyType::Gold ? Look::kCareful : Look::kGood);
}

void UIProduct::SetupTag(bool isBestValue, bool isMostPopular, const Color& colour, const std::string& textKey) {
    const char* usual = isBestValue ? "PRODUCT_TAG_BEST_VALUE" : "PRODUCT_TAG_MOST_POPULAR";
    // The flags alone decide whether the tag shows; a textKey without either flag stays hidden. If
    // both flags are set, best value wins, and textKey replaces only the wording.
    m_tagLabelBox->Owner().SetActive(isBestValue || isMostPopular);
    m_tagLabelBox->SetColor(colour);
    m_tagLabel->SetText(Localisation::Localise(textKey.empty() ? usual : textKey));
    m_bestValueShimmerObject->SetActive(isBestValue);
}

void UIProduct::SetupGiftTag(bool isActive, const Color& colour, int quantity, const std::string& text) {
    UIUtils::SetGameObjectActive(m_giftRoot, isActive);
    UIUtils::SetText(m_giftQuantityLabel, quantity);
    if (isActive && !text.empty()) {
        UIUtils::SetTextColour(m_giftLabel, colour);
        UIUtils::SetText(m_giftLabel, text);
    }
}

void UIProductGridEntry::SetupCallback() {
    std::shared_ptr<IUIProductController> product = DataObject().Share<IUIProductController>();
    m_product->Setup(product);
    // Runs after Setup, because gifts write to the same tile and the product's own setup could
    // overwrite them.
    for (const std::shared_ptr<PeriodicIapData>& gift : Game::PeriodicIapManager()->CurrentPeriodicIAPs()) {
        if (gift->ProductId() == product->ProductId()) {
            gift->SetupUI(*m_product);
        }
    }
}

void UIProductGrid::OnWillTransitionIn() {
    UIGrid::OnWillTransitionIn();
    Listen({GameEventCode::PeriodicIAP_ReceivedProduct}, &UIProductGrid::OnPeriodicProducts);
}

void UIProductGrid::OnRefreshContent(const Param& parameter) {
    // This copies the list, so filtering leaves the service's list whole, but the products in it
    // are shared.
    m_filteredProducts = m_productsService->AllProducts();
    std::erase_if(m_filteredProducts, [this](const auto& product) {
        return !product->DisplayInStore() || (m_productType != ProductType::None && product->Type() != m_productType);
    });
    const auto* desired = parameter.As<DesiredProduct>();
    const ProductData* best = BestValueProduct();
    for (const std::shared_ptr<ProductData>& product : m_filteredProducts) {
        // Both flags live on the shared products, so they are written for every product shown,
        // false as well as true; marks from an earlier refresh would otherwise remain.
        product->IsDesiredProduct = desired && desired->type == m_productType && desired->product == product;
        product->IsBestValueProduct = product.get() == best;
    }
    UIGrid::OnRefreshContent(parameter);
}

const ProductData* UIProductGrid::BestValueProduct() const {
    const ProductData* best = nullptr;
    for (const std::shared_ptr<ProductData>& product : m_filteredProducts) {
        if (!product->TagTextToDisplay.empty()) {
            return product.get();
        }
        // For untagged quantities 100, 500 and 500, the first 500 wins, since an equal quantity
        // doesn't replace it. Without a tag or a quantity above 0 the result is null, and no
        // product is marked.
        if (product->Quantity() > (best ? best->Quantity() : 0)) {
            best = product.get();
        }
    }
    return best;
}

}  // namespace gridlane
