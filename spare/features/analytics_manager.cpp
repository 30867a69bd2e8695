/*
 * Turns adverts watched, sign-ins and store purchases into analytics events, and remembers when
 * the game was first run with it. OnCreated starts the session, opens the stored stats, subscribes
 * the handlers and then reads the install date. Purchase events pass through LogPurchase, which
 * asks the IAPManager for the details. The stats are shared by the install date and the player's
 * sign-in data.
 */
#include "spare/features/analytics_manager.h"

#include "engine/program/clock.h"
#include "features/accounts/social/corvex_social.h"
#include "features/ads/mediation/corvex_ads.h"
#include "platform/corvex_core.h"
#include "platform/services/corvex_analytics.h"
#include "spare/features/iap_manager.h"

namespace gridlane::Corvex {

DESCRIBED(AnalyticsManager)

namespace {

constexpr char kInstallDateKey[] = "InstallDateTime";

}  // namespace

void AnalyticsManager::OnCreated() {
    // Added before the session starts, so that data which arrives with the start finds its
    // handler.
    CorvexAnalytics::Create()->ABTestDataReceived.Add(this, &ApplyLatestABTestData);
    CorvexAnalytics::StartSession();
    // Until this line m_stats is empty, and the other methods use it without a test. It must
    // therefore come before Subscribe and FindInstallDate.
    m_stats.emplace("AM_stats", false);
    Subscribe();
    FindInstallDate();
}

void AnalyticsManager::Subscribe() {
    CorvexAds::IncentivePerformed.Add(this, [](const std::string& rewardType, int quantity) {
        CorvexAnalytics::LogWithPayload("Ad.Watch2Earn",
                                        {{"RewardType", rewardType}, {"RewardValue", std::to_string(quantity)}});
    });
    CorvexSocial::NetworkLogInSuccess.Add(this, &AnalyticsManager::OnLogIn);
    CorvexSocial::NetworkLogOut.Add(this, [](ESocialProvider provider) {
        if (provider == ESocialProvider::k_eFacebook) {
            CorvexAnalytics::LogWithPayload("Facebook.Logout");
        }
    });
    CorvexStore& store = *CorvexStore::Create();
    store.PurchaseStart.Add(this, [](const std::string& productId) { LogPurchase("StorePurchase.Start", productId); });
    // A completion that isn't an actual sale sends no event, although its start was logged.
    store.PurchaseComplete.Add(this, [](const std::string& productId, bool isActualSale) {
        if (isActualSale) {
            LogPurchase("StorePurchase.Complete", productId);
        }
    });
}

void AnalyticsManager::FindInstallDate() {
    // A stored date that can't be parsed counts as a missing one: the present time replaces it and
    // is saved at once, without waiting for OnDestroyed.
    std::optional<DateTime> stored = DateTime::Parse(m_stats->GetString(kInstallDateKey, ""));
    m_installDateTime = stored.value_or(Clock::UtcNow());
    if (!stored) {
        m_stats->SetString(kInstallDateKey, m_installDateTime.ToText("MM/dd/yyyy HH:mm:ss"));
        m_stats->Save();
    }
}

std::string AnalyticsManager::DaysSinceInstall() const {
    return std::to_string((Clock::UtcNow() - m_installDateTime).Days());
}

void AnalyticsManager::ApplyLatestABTestData() {
    CorvexCore::Log("Applying latest AB test data");
    CorvexAnalytics::AutoApplyABTestAttributes();
    CorvexAnalytics::ApplyABTestAttributes();
}

void AnalyticsManager::OnLogIn(ESocialProvider provider) {
    if (provider != ESocialProvider::k_eFacebook) {
        return;
    }
    const SocialUser& player = *CorvexSocial::Get()->PlayerUser();
    // Cuts the three characters of the enum prefix, so k_eFacebook, for example, would become
    // "Facebook". Names without that prefix would lose their own first letters.
    m_stats->SetString("UserGender", ToText(player.m_eGender).substr(std::string_view("k_e").size()));
    m_stats->SetString("UserLocale", player.m_sLocale.empty() ? "Unknown" : player.m_sLocale);
    CorvexAnalytics::LogWithPayload("Facebook.Login", {{"Success", "True"}});
}

// Sends nothing unless the manager exists and knows both the reward and the price. The two calls
// fill item, quantity and price, so they must come before the payload is built. An active offer
// adds a suffix to the type: "Gold" becomes "Gold-Offer".
void AnalyticsManager::LogPurchase(const std::string& eventName, const std::string& productId) {
    Ref<IAPManager> products = IAPManager::Get();
    std::string item, price;
    int quantity = 0;
    if (products && products->GetIAPReward(productId, item, quantity) &&
        products->GetIAPReferencePrice(productId, price)) {
        CorvexAnalytics::LogWithPayload(eventName,
                                        {{"Type", products->GetIAPIsOfferActiveNow(productId) ? item + "-Offer" : item},
                                         {"Amount", std::to_string(quantity)},
                                         {"ID", productId},
                                         {"Price", price}});
    }
}

int AnalyticsManager::SafeDivideInt(int dividend, int divisor) {
    if (divisor == -1) {  // dividing the smallest int by -1 would crash
        // Unsigned subtraction wraps instead of overflowing: 5 gives -5, and -2147483648 gives
        // itself.
        return static_cast<int>(0u - static_cast<unsigned>(dividend));
    }
    return divisor == 0 ? 0 : dividend / divisor;
}

}  // namespace gridlane::Corvex
