/*
 * Sells through m_shop, whose answers arrive in the On... methods and become product data and
 * signals of m_storeParent. The catalogue only describes products that were added before; it adds
 * none. New and restored purchases both go through CompleteAll. The waiting flags are cleared at
 * the end of each answer, whether it succeeded or not.
 */
#include "platform/store/fb_cloud_store_strategy.h"

#include "engine/core/while_alive.h"
#include "platform/services/corvex_store.h"
#include "platform/store/store_product.h"

namespace gridlane {

void FBCloudStoreStrategy::RequestProducts(bool force) {
    if (force) {
        WaitingForProductList = HasProductList = false;
    }
    m_shop->GetCatalog(WhileAlive(this, &FBCloudStoreStrategy::OnCatalog));
}

void FBCloudStoreStrategy::OnCatalog(const ICloudShop::Result& result) {
    if (result.isError) {
        HasProductList = false;
    } else if (!result.catalog.empty()) {
        for (const ICloudShop::Article& article : result.catalog) {
            Describe(article);
        }
        m_sCurrencyCode = result.catalog.front().currencyCode;
        m_storeParent->StoreSetup.Raise();
        HasProductList = true;
    }
    // An empty catalogue without an error ends the wait too, but leaves HasProductList and the
    // products as they were.
    WaitingForProductList = false;
}

void FBCloudStoreStrategy::Describe(const ICloudShop::Article& article) {
    std::shared_ptr<StoreProduct> product = GetProduct(article.productId);
    if (!product) {
        return;
    }
    // Without a title or a price it can't be offered. The texts of an earlier catalogue stay in
    // the product.
    if (article.title.empty() || article.price.empty()) {
        product->m_available = StoreProduct::Availability::k_eUnavailable;
        return;
    }
    product->m_available = StoreProduct::Availability::k_eAvailable;
    product->m_sTitle = article.title;
    product->m_sDescription = article.description;
    // The whole text is kept here, and m_sPrice begins at the first digit: "$4.99" gives "4.99".
    // Without a digit, the minimum turns npos into the length, so that substr gives an empty text
    // instead of throwing.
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
    m_shop->Buy(productId, WhileAlive(this, &FBCloudStoreStrategy::OnPurchase));
    IsWaitingForPurchaseToComplete = true;
    m_storeParent->PurchaseStart.Raise(productId);
    return true;
}

void FBCloudStoreStrategy::OnPurchase(const ICloudShop::Result& result) {
    // Asked before isError, so a result that is marked as both counts as cancelled.
    if (result.isCancelled) {
        m_storeParent->PurchaseIsCancelled.Raise();
    } else if (result.isError) {
        m_storeParent->PurchaseHasFailed.Raise();
    } else {
        CompleteAll(result);
    }
    IsWaitingForPurchaseToComplete = false;
}

void FBCloudStoreStrategy::RestorePurchases() {
    m_shop->GetPurchases(WhileAlive(this, &FBCloudStoreStrategy::OnPurchases));
    IsRestoringPurchases = true;
    m_storeParent->RestoreStarted.Raise();
}

void FBCloudStoreStrategy::OnPurchases(const ICloudShop::Result& result) {
    if (result.isError) {
        m_storeParent->RestoreFailed.Raise();
    } else {
        CompleteAll(result);
    }
    IsRestoringPurchases = false;
}

void FBCloudStoreStrategy::CompleteAll(const ICloudShop::Result& result) {
    // One answer can hold several purchases; each is completed with its own payment and raw
    // result.
    for (const ICloudShop::Purchase& purchase : result.purchases) {
        Complete(purchase.productId, purchase.paymentId, purchase.rawResult);
    }
}

}  // namespace gridlane
