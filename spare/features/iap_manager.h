// The platform's older way to sell products for real money. The game doesn't create it by itself.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "platform/services/corvex_store.h"

namespace gridlane::Corvex {

/// Gives the store its own list of products, follows each purchase, and reports restored purchases in a dialog of the
/// device. The store is destroyed together with this manager.
class IAPManager : public CorvexSingleton<IAPManager> {
    DESCRIBE(IAPManager, CorvexSingleton<IAPManager>, m_bIAPManagerLogging, m_IAPProducts)
public:
    NAMED_ENUM_IN_CLASS(EState, int, k_eNone, k_eWaitForProductList, k_eProductListReceived, k_ePurchaseStarted,
                        k_ePurchaseComplete, k_ePurchaseFailed, k_ePurchaseCancelled)

    /// A product that can be on special offer for a limited time.
    struct IAP : CorvexStore::Product {
        bool m_bIsOfferActive = false;
        int m_nOfferQuantity = -1;
        int m_nOfferPercentage = -1;
        DateTime m_offerPeriodStartDate = DateTime::Min();  // both dates are in local time
        DateTime m_offerPeriodEndDate = DateTime::Max();

        bool IsOfferActiveNow() const;
        /// Written by hand, because MEMBERS can't name inherited members.
        static void Members(auto&& member) {
            StoreProduct::Members([&]<class T>(const char* name, T StoreProduct::* inherited) {
                member(name, static_cast<T IAP::*>(inherited));
            });
            member("m_bIsOfferActive", &IAP::m_bIsOfferActive);
            member("m_nOfferQuantity", &IAP::m_nOfferQuantity);
            member("m_nOfferPercentage", &IAP::m_nOfferPercentage);
        }
    };

    std::vector<IAP> m_IAPProducts;  // read when the store is started

    EState State() const { return m_eCurrState; }

    bool IsIAPAvailable(const std::string& productId) const;
    bool StartIAPPurchase(const std::string& productId);

    // Each of these returns false for a product that isn't in the catalogue, with empty texts and -1 as the quantity.
    bool GetIAPFormattedPrice(const std::string& productId, std::string& price) const;
    bool GetIAPReferencePrice(const std::string& productId, std::string& price) const;
    bool GetIAPReward(const std::string& productId, std::string& item, int& quantity) const;
    bool GetIAPIsOfferActiveNow(const std::string& productId) const { return ActiveOffer(productId) != nullptr; }
    /// `expiry` is the time that is left, as in "01D 02:03:04", and empty for an offer without an end.
    bool GetIAPOfferIfActive(const std::string& productId, int& quantity, int& percentage, std::string& expiry) const;

    void IAPManagerLog(const std::string& message) const;

protected:
    void OnCreated() override { StartStore(); }
    void OnDestroyed() override { StopStore(); }

private:
    void StartStore();
    void StopStore();
    void ChangeState(EState state);
    void OnPurchaseStart(std::string productId);
    /// Only a purchase that has started can complete or fail.
    void EndPurchase(EState outcome, bool counts);
    static void Tell(const char* titleKey, const char* messageKey);
    const IAP* ActiveOffer(const std::string& productId) const;

    bool m_bIAPManagerLogging = true;
    std::vector<std::shared_ptr<IAP>> m_listedProducts;  // the products that the store has accepted
    EState m_eCurrState = EState::k_eNone;
    std::string m_sPurchaseProductID;
};

}  // namespace gridlane::Corvex
