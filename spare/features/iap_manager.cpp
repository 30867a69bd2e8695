/*
 * Follows purchases as a state machine driven by the store's signals. StartStore connects the
 * listeners, hands over the products and then asks for the product list; the answer and the
 * purchase signals move the state on through ChangeState. The queries read the store's catalogue
 * on each call, so they need the store that StartStore creates. Offers are found only for the
 * manager's own products, which carry the offer fields.
 */
#include "spare/features/iap_manager.h"

#include <algorithm>

#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "platform/corvex_core.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"

namespace gridlane::Corvex {

DESCRIBED(IAPManager)

bool IAPManager::IAP::IsOfferActiveNow() const {
    // One clock reading serves both comparisons. Both ends are exclusive, and with the default
    // dates the flag alone decides.
    DateTime now = Clock::LocalNow();
    return m_bIsOfferActive && m_offerPeriodStartDate < now && now < m_offerPeriodEndDate;
}

// ---- The store's life

void IAPManager::StartStore() {
    CorvexStore& store = *CorvexStore::Create();
    store.StoreSetup.Add(this, [this] { ChangeState(EState::k_eProductListReceived); });
    store.PurchaseStart.Add(this, &IAPManager::OnPurchaseStart);
    store.PurchaseComplete.Add(this, [this](const std::string&, bool isActualSale) {
        // The state is read when the signal arrives. A completion that isn't an actual sale, or
        // that comes without a started purchase, leaves the state alone but still clears the
        // product id.
        EndPurchase(EState::k_ePurchaseComplete, isActualSale && m_eCurrState == EState::k_ePurchaseStarted);
    });
    store.PurchaseHasFailed.Add(
        this, [this] { EndPurchase(EState::k_ePurchaseFailed, m_eCurrState == EState::k_ePurchaseStarted); });
    // A cancellation counts in every state, unlike a completion or a failure.
    store.PurchaseIsCancelled.Add(this, [this] { EndPurchase(EState::k_ePurchaseCancelled, true); });
    store.RestoreStarted.Add(this, [] { Tell("RESTORE_PURCHASES_TITLE", "RESTORE_PURCHASES_BODY"); });
    store.RestoreFailed.Add(this, [] { Tell("LOGIN_FAIL", "NOT_ONLINE"); });
    for (const IAP& product : m_IAPProducts) {
        // The store is given the same copy that is kept here, so ActiveOffer can recognise it by
        // its address.
        if (auto listed = std::make_shared<IAP>(product); store.AddProduct(listed)) {
            m_listedProducts.push_back(listed);
        }
    }
    // This sends the request for the list, so it comes after the listeners and the products are in
    // place.
    ChangeState(EState::k_eWaitForProductList);
}

/// Destroying the store also removes what listens to its signals.
void IAPManager::StopStore() {
    if (CorvexStore::Exists()) {
        CorvexStore::Destroy();
    }
}

void IAPManager::ChangeState(EState state) {
    // The new state is stored before the request below goes out, so a signal raised during that
    // call isn't overwritten afterwards. Setting the current state again does nothing and sends no
    // second request.
    if (std::exchange(m_eCurrState, state) == state) {
        return;
    }
    IAPManagerLog(ToText(state));
    if (state == EState::k_eProductListReceived) {
        m_sPurchaseProductID.clear();
    } else if (state == EState::k_eWaitForProductList) {
        CorvexStore::Get()->RequestProductList(false);
    }
}

void IAPManager::OnPurchaseStart(std::string productId) {
    m_sPurchaseProductID = std::move(productId);
    ChangeState(EState::k_ePurchaseStarted);
}

void IAPManager::EndPurchase(EState outcome, bool counts) {
    if (counts) {
        ChangeState(outcome);
    }
    m_sPurchaseProductID.clear();
}

void IAPManager::Tell(const char* titleKey, const char* messageKey) {
    SystemDialog::ShowSystemDialog(Localisation::Localise(titleKey), Localisation::Localise(messageKey),
                                   Localisation::Localise("BUTTON_OK"), "", [](bool) {});
}

void IAPManager::IAPManagerLog(const std::string& message) const {
    if (m_bIAPManagerLogging) {
        CorvexCore::Log("IAPManager: " + message, {"IAPManager"});
    }
}

// ---- Products

bool IAPManager::IsIAPAvailable(const std::string& productId) const {
    return CorvexStore::Get()->IsStoreSetup() && CorvexStore::Get()->IsProductAvailableInStore(productId);
}

bool IAPManager::StartIAPPurchase(const std::string& productId) {
    // The state changes only when the store signals the start, in OnPurchaseStart.
    return CorvexStore::Get()->StartPurchaseStoreProduct(productId);
}

bool IAPManager::GetIAPFormattedPrice(const std::string& productId, std::string& price) const {
    auto product = CorvexStore::Get()->GetProduct(productId);
    price = product ? product->m_sFormattedPrice : "";
    if (product && price.empty()) {
        price = CorvexStore::ReferenceCurrencyCode + product->m_sReferencePrice;
    }
    return product != nullptr;
}

bool IAPManager::GetIAPReferencePrice(const std::string& productId, std::string& price) const {
    auto product = CorvexStore::Get()->GetProduct(productId);
    price = product ? product->m_sReferencePrice : "";
    return product != nullptr;
}

bool IAPManager::GetIAPReward(const std::string& productId, std::string& item, int& quantity) const {
    auto product = CorvexStore::Get()->GetProduct(productId);
    item = product ? product->m_sGameItem : "";
    quantity = product ? product->m_nQuantity : -1;
    return product != nullptr;
}

const IAPManager::IAP* IAPManager::ActiveOffer(const std::string& productId) const {
    auto product = CorvexStore::Get()->GetProduct(productId);
    // Compares pointers, not ids. A product that isn't one of the manager's own finds no match,
    // and neither does null, since the list holds no null pointers.
    auto own = std::ranges::find_if(m_listedProducts, [&product](const auto& listed) { return listed == product; });
    return own != m_listedProducts.end() && (*own)->IsOfferActiveNow() ? own->get() : nullptr;
}

bool IAPManager::GetIAPOfferIfActive(const std::string& productId, int& quantity, int& percentage,
                                     std::string& expiry) const {
    const IAP* offer = ActiveOffer(productId);
    quantity = offer ? offer->m_nOfferQuantity : -1;
    percentage = offer ? offer->m_nOfferPercentage : -1;
    expiry.clear();
    // The latest possible date means an offer without an end, for which the text stays empty. With
    // 26 hours and 5 minutes left it is "01D 02:05:00".
    if (offer && offer->m_offerPeriodEndDate < DateTime::Max()) {
        TimeSpan left = offer->m_offerPeriodEndDate - Clock::LocalNow();
        expiry = Format("{0:00}D {1:00}:{2:00}:{3:00}", left.Days(), left.Hours(), left.Minutes(), left.Seconds());
    }
    return offer != nullptr;
}

}  // namespace gridlane::Corvex
