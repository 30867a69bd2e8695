/*
 * Passes receipts from the shop's signal to CorvexAnalytics::LogPurchaseAttempt, subscribing in
 * OnEnabled and unsubscribing in OnDisabled.
 */
#include "platform/analytics/log_store_purchase_attempt.h"

#include "platform/services/corvex_analytics.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

DESCRIBED(LogStorePurchaseAttempt)

void LogStorePurchaseAttempt::OnEnabled() {
    CorvexStore::Create()->PurchaseReceiptReceived.Add(this, &LogStorePurchaseAttempt::OnReceipt);
}

void LogStorePurchaseAttempt::OnDisabled() {
    // The shop may be gone before this component is disabled; then there is nothing left to
    // unsubscribe from.
    if (CorvexStore::Exists()) {
        CorvexStore::Get()->PurchaseReceiptReceived.Remove(this);
    }
}

void LogStorePurchaseAttempt::OnReceipt(StoreReceipt receipt) {
    CorvexAnalytics::LogPurchaseAttempt(
        receipt, LogToAllAnalyticsProviders ? EAnalyticsProvider::k_eAll : EAnalyticsProvider::k_eNone);
}

}  // namespace gridlane
