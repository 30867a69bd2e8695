/*
 * Turns the answers of a cloud shop into product details and events of the parent store. Each
 * request gives the shop a callback made with WhileAlive, and the answer arrives in a later frame.
 * A catalogue answer fills in the products that the game knows. The answers to a purchase and to a
 * restore both end in CompleteAll, which hands each purchase to Complete.
 */
#include "spare/platform/fb_cloud_store_strategy.h"

#include "engine/core/while_alive.h"
#include "platform/services/corvex_store.h"
#include "platform/store/store_product.h"

namespace gridlane {

void FBCloudStoreStrategy::RequestProducts(bool force) {
    if (force) {
        // The shop is asked in either case. Force only marks the list as missing at once, not when
        // the answer comes.
        m_productList = ProductList::Missing;
    }
    m_shop->GetCatalog(WhileAlive(this, &FBCloudStoreStrategy::OnCatalog));
}

void FBCloudStoreStrategy::OnCatalog(const ICloudShop::Result& result) {
    // An error or an empty catalogue leaves the list missing, even if an earlier answer had filled
    // it.
    m_productList = ProductList::Missing;
    if (!result.isError && !result.catalog.empty()) {
        for (const ICloudShop::Article& article : result.catalog) {
            Describe(article);
        }
        m_sCurrencyCode = result.catalog.front().currencyCode;
        m_storeParent->StoreSetup.Raise();
        m_productList = ProductList::Here;
    }
}

void FBCloudStoreStrategy::Describe(const ICloudShop::Article& article) {
    std::shared_ptr<StoreProduct> product = GetProduct(article.productId);
    // The shop may offer articles that the game doesn't know; these are skipped.
    if (!product) {
        return;
    }
    // An article without a title or price can't be offered. The product keeps its earlier texts,
    // and ProductSetup isn't raised.
    if (article.title.empty() || article.price.empty()) {
        product->m_available = StoreProduct::Availability::k_eUnavailable;
        return;
    }
    product->m_available = StoreProduct::Availability::k_eAvailable;
    product->m_sTitle = article.title;
    product->m_sDescription = article.description;
    // The full price is kept for display, while m_sPrice begins at the first digit: "€4.99" gives
    // "4.99". Without a digit the search returns npos, for which substr would throw, so the
    // minimum turns it into the length and the result is empty.
    product->m_sFormattedPrice = article.price;
    // The currency's sign before the price may take several bytes.
    product->m_sPrice = article.price.substr(std::min(article.price.find_first_of("0123456789"), article.price.size()));
    product->m_sCurrencyCode = article.currencyCode;
    m_storeParent->ProductSetup.Raise(article.productId);
}

bool FBCloudStoreStrategy::StartPurchase(const std::string& productId) {
    if (!GetProduct(productId)) {
        return false;
    }
    // PurchaseStart is raised after this call but still comes before the outcome, because the shop
    // answers in a later frame.
    m_shop->Buy(productId, WhileAlive(this, &FBCloudStoreStrategy::OnPurchase));
    m_storeParent->PurchaseStart.Raise(productId);
    return true;
}

void FBCloudStoreStrategy::OnPurchase(const ICloudShop::Result& result) {
    // Cancelling is checked first, so a result with both flags set counts as cancelled, not as
    // failed.
    if (result.isCancelled) {
        m_storeParent->PurchaseIsCancelled.Raise();
    } else if (result.isError) {
        m_storeParent->PurchaseHasFailed.Raise();
    } else {
        CompleteAll(result);
    }
}

void FBCloudStoreStrategy::RestorePurchases() {
    m_shop->GetPurchases(WhileAlive(this, &FBCloudStoreStrategy::OnPurchases));
    m_isRestoringPurchases = true;
    m_storeParent->RestoreStarted.Raise();
}

void FBCloudStoreStrategy::OnPurchases(const ICloudShop::Result& result) {
    if (result.isError) {
        m_storeParent->RestoreFailed.Raise();
    } else {
        CompleteAll(result);
    }
    // The flag falls only after CompleteAll, so each Complete call of a restore runs while it is
    // still set.
    m_isRestoringPurchases = false;
}

void FBCloudStoreStrategy::CompleteAll(const ICloudShop::Result& result) {
    for (const ICloudShop::Purchase& purchase : result.purchases) {
        Complete(purchase.productId, purchase.paymentId, purchase.rawResult);
    }
}

}  // namespace gridlane
