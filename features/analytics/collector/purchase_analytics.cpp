/*
 * Follows a purchase for real money from the selection of a product to its end, with one event for
 * each step. Selection, start and completion look the product up through ProductOf and send
 * nothing if it is unknown; the other steps send the id as it came. A completed purchase is also
 * added to the total in Stats() and to PurchaseLedger. The total is what UpdateSupportMetadata
 * later passes on to support.
 */
#include "features/analytics/collector/purchase_analytics.h"

#include "contracts/game/game.h"
#include "features/analytics/collector/purchase_ledger.h"
#include "features/store/currency/product_data.h"
#include "foundation/text/parse.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(PurchaseAnalytics)

static AnalyticsPayload PayloadOf(const ProductData& product) {
    return {{"ItemType", product.Type()}, {"Item", product.ProductId()}};
}

void PurchaseAnalytics::OnCreated() {
    Listen({UIEventCode::Product_Selected}, &PurchaseAnalytics::OnIAPSelected);
    Listen({GameEventCode::Products_StorePurchaseStarted}, &PurchaseAnalytics::OnIAPStarted);
    Listen({GameEventCode::Products_StorePurchaseCancelled}, &PurchaseAnalytics::OnIAPCancelled);
    Listen({GameEventCode::Products_StorePurchaseDeferred}, &PurchaseAnalytics::OnIAPDeferred);
    Listen({GameEventCode::Products_StorePurchaseComplete}, &PurchaseAnalytics::OnIAPComplete);
    Listen({GameEventCode::Products_StorePurchaseValidateFailed}, &PurchaseAnalytics::OnIAPValidationFailed);
    // This is a callback and not a notice: the spend is read from Stats() whenever the metadata is
    // asked for.
    CorvexSupport::UpdateMetadata.Add(this, &PurchaseAnalytics::UpdateSupportMetadata);
}

std::shared_ptr<ProductData> PurchaseAnalytics::ProductOf(const Param& productId) const {
    const auto* id = productId.As<std::string>();
    // An id that is empty or isn't text counts as an unknown product, and the service isn't asked
    // about it.
    return id && !id->empty() ? m_productsService->GetProductForID(*id) : nullptr;
}

void PurchaseAnalytics::OnIAPSelected(std::string productId) {
    if (std::shared_ptr<ProductData> product = ProductOf(productId)) {
        Send("Purchase.Selected", PayloadOf(*product));
    }
}

void PurchaseAnalytics::OnIAPStarted(std::string productId) {
    if (std::shared_ptr<ProductData> product = ProductOf(productId)) {
        Send("Purchase.Started", PayloadOf(*product));
        // Set only for a known product, since the context needs both its id and its type.
        Game::SetRequestContext(RequestAnalyticsContext::IAP, product->ProductId(), ToText(product->Type()));
    }
}

void PurchaseAnalytics::OnIAPCancelled(std::string productId) {
    // There is no lookup here, so the step is reported even for a product that the game doesn't
    // know.
    Send("Purchase.Cancelled", {{"Item", productId}});
}

void PurchaseAnalytics::OnIAPDeferred(std::string productId) {
    Send("Purchase.Deferred", {{"Item", productId}});
}

void PurchaseAnalytics::OnIAPComplete(std::string productId) {
    // Taken before the product is looked up, so it also happens when the product is unknown and
    // nothing is sent.
    Collector().TakeSnapshot();
    std::shared_ptr<ProductData> product = ProductOf(productId);
    if (!product) {
        return;
    }
    const std::string& value = product->CorvexStoreProduct()->m_sReferencePrice;
    AnalyticsPayload payload = PayloadOf(*product);
    // A product without a quantity, such as one with 0, reports kNone as its amount.
    payload.Add({{"Value", value},
                 {"CurrencyAmount", product->Quantity() < 1 ? kNone : std::to_string(product->Quantity())},
                 {"FirstPurchase", !m_playerService->HadPurchasedIAPAtFirstUserProfileUpdate()}});
    Send("Purchase.Complete", payload);
    // The price arrives as text. If it isn't a number, the event has been sent with that text, but
    // neither the total nor the ledger changes. The total is stored first, because writing the
    // ledger can raise an error.
    if (std::optional<float> price = Parse<float>(value)) {
        Stats().SetFloat(stats::kTotalSpend, Stats().GetFloat(stats::kTotalSpend, 0) + *price);
        PurchaseLedger::AddPurchaseToLedger(*price, Game::ServerTime());
    }
}

void PurchaseAnalytics::OnIAPValidationFailed(const StorePurchaseValidateFailedData& failed) {
    Send("Purchase.ValidationFailed", {{"Item", failed.productId}});
}

void PurchaseAnalytics::UpdateSupportMetadata(SupportMetadata& metadata) {
    float spend = Stats().GetFloat(stats::kTotalSpend, 0);
    metadata.facts["Spend"] = std::round(spend * 100.0) / 100;  // or 4.99 would read 4.989999771
    // The fact "Spend" is set even at 0, but the tag is given only to players who have spent
    // something.
    if (spend > 0) {
        metadata.tags.push_back("spender");
    }
}

}  // namespace gridlane
