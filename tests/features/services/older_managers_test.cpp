// The platform's older managers, on top of the running game's store and adverts.
#include "engine/program/clock.h"
#include "spare/features/analytics_manager.h"
#include "spare/features/iap_manager.h"
#include "spare/features/store_manager.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/analytics.h"

namespace gridlane::Corvex {

namespace {

using ::testing::ElementsAre;

class OlderManagersTest : public JourneyTest {
protected:
    // The manager's object stays inactive until its product is filled in, so the manager wakes
    // with the offer already there.
    OlderManagersTest() {
        ReachHome();
        SceneObject& object = SceneObject::Create("IAPManager");
        object.SetActive(false);
        IAPManager::IAP& offer = object.AddComponent<IAPManager>().m_IAPProducts.emplace_back();
        // The cast assigns the StoreProduct part alone; the offer's own fields are set one by one
        // below.
        static_cast<StoreProduct&>(offer) = {"tickets", 5, "Tickets", true, "0.99"};
        offer.m_bIsOfferActive = true;
        offer.m_nOfferPercentage = 20;
        // 93784 seconds are 86400 + 7200 + 180 + 4, which is the "01D 02:03:04" that the test
        // expects.
        offer.m_offerPeriodEndDate = Clock::LocalNow() + TimeSpan::FromSeconds(93784);
        object.SetActive(true);
        AnalyticsManager::Create();
    }
};

TEST_F(OlderManagersTest, AnOfferIsDescribedAndOnlyItsActualSaleCounts) {
    IAPManager& products = *IAPManager::Get();
    std::string price, expiry;
    int quantity = 0, percentage = 0;
    EXPECT_TRUE(products.GetIAPFormattedPrice("tickets", price) &&
                products.GetIAPOfferIfActive("tickets", quantity, percentage, expiry));
    EXPECT_EQ(std::tuple(price, percentage, expiry), std::tuple("USD0.99", 20, "01D 02:03:04"));
    EXPECT_FALSE(products.GetIAPIsOfferActiveNow("gold_1") || products.GetIAPFormattedPrice("nothing", price));

    CorvexStore& store = *CorvexStore::Get();
    store.PurchaseStart.Raise("tickets");
    // A completion that carries false leaves the purchase at its start, so no sale is reported for
    // it.
    store.PurchaseComplete.Raise("tickets", false);
    EXPECT_EQ(products.State(), IAPManager::EState::k_ePurchaseStarted);
    // The offer runs for a little over 26 hours, so it has ended by now. The start was reported as
    // "Tickets-Offer", but the completed sale counts as plain "Tickets".
    Wait(27h);
    store.PurchaseComplete.Raise("tickets", true);
    // A failure raised after the completion must not undo the state.
    store.PurchaseHasFailed.Raise();
    EXPECT_EQ(products.State(), IAPManager::EState::k_ePurchaseComplete);
    EXPECT_THAT(Reported("StorePurchase.Start"),
                ElementsAre(Json{{"Type", "Tickets-Offer"}, {"Amount", "5"}, {"ID", "tickets"}, {"Price", "0.99"}}));
    EXPECT_THAT(Reported("StorePurchase.Complete"),
                ElementsAre(Json{{"Type", "Tickets"}, {"Amount", "5"}, {"ID", "tickets"}, {"Price", "0.99"}}));
    AnalyticsManager::Destroy();
    // The 27 hours make one full day. The manager was destroyed in between, so the install date
    // must outlive it.
    EXPECT_EQ(AnalyticsManager::Create()->DaysSinceInstall(), "1");
    // The true quotient is 2147483648, one more than a 32-bit int can hold, and a plain division
    // would be undefined behaviour. The helper gives the dividend back.
    EXPECT_EQ(AnalyticsManager::SafeDivideInt(INT32_MIN, -1), INT32_MIN);

    store.RestoreStarted.Raise();
    See("RESTORE_PURCHASES_BODY");
}

TEST_F(OlderManagersTest, TheShopSellsForAVideoAndOnceForALike) {
    StoreManager& shop = *StoreManager::Create();
    // The video item names no reward and so keeps the default, which the loop expects to be paid
    // out as Cash.
    shop.m_storeItems = {{.m_sName = "video",
                          .m_purchaseType = StoreManager::StoreItemType::IncentivisedVideoAd,
                          .m_adZone = AdZone::RewardSoft},
                         {"like", StoreManager::StoreItemType::FacebookLike, StoreManager::StoreItemReward::Gold}};
    for (auto [name, reward] : {std::pair("video", "Cash"), {"like", "Gold"}}) {
        const StoreManager::StoreItem& item = *shop.FindStoreItem(name);
        std::string currency;
        int quantity = 0;
        EXPECT_TRUE(shop.IsItemAvailable(item) && shop.GetItemReward(item, currency, quantity));
        EXPECT_EQ(currency, reward);
        shop.PurchaseItem(item);
        // Checked straight after the purchase, while the video's test advert is still showing and
        // the like has just been used up.
        EXPECT_FALSE(shop.IsItemAvailable(item));
    }
    EXPECT_TRUE(Shows("ADVERT_IS_A_TEST"));
}

}  // namespace

}  // namespace gridlane::Corvex
