// Sells through the platform's billing service.
#pragma once

#include <string>
#include <vector>

#include "platform/store/local_billing.h"
#include "platform/store/store_product.h"
#include "platform/store/store_strategy.h"

namespace gridlane {

/// The service keeps a paid purchase until ConfirmTransaction.
class PlatformIAPStrategy final : public IStoreStrategy {
public:
    void Init(const StoreConfiguration& configuration) override;
    std::string CurrencyCode() override;
    void RequestProducts(bool force) override;
    bool StartPurchase(const std::string& productId) override;
    /// There is nothing to do: the service delivers by itself what the player owns.
    void RestorePurchases() override {}
    void FinishPendingTransactions() override;
    void SetAccount(const std::string& account) override { m_billing->SetAccount(account); }
    void ConfirmTransaction(const std::string& transactionId) override { m_billing->Finish(transactionId); }
    std::vector<std::string> UnfinishedPurchases() const override { return m_billing->UnfinishedPurchases(); }
    void RemoveAllProducts() override;
    /// These are for a service that restores purchases by itself.
    void RestoreTransactionsFinished();
    void RestoreTransactionsFailed(const std::string& error);

    /// The currency's sign in a price: the text before the digits, or else behind them; without either, it is
    /// `currencyCode`.
    static std::string CurrencySymbolOf(const std::string& formattedPrice, const std::string& currencyCode);

private:
    void OnInitialized();
    void OnInitializeFailed(std::string reason);
    void Describe(StoreProduct& product);
    void OnProcessPurchase(BillingSale sale);
    void OnPurchaseDeferred(std::string productId);
    void OnPurchaseFailed(BillingAnswer reason);

    Ref<LocalBilling> m_billing;
    bool m_isInitialized = false;
};

}  // namespace gridlane
