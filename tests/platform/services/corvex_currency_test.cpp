/*
 * Checks how named balances start, change and announce themselves, with the player prefs as their
 * store. The fixture fills the prefs before it adds two currencies, and collects each announcement
 * as a line with name, balance and change. Since the prefs outlast a test, they are emptied before
 * and after it.
 */
#include "platform/services/corvex_currency.h"

#include "engine/program/test_frame.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CorvexCurrencyTest : public testing::Test, protected TestFrame {
protected:
    CorvexCurrencyTest() {
        CorvexPlayerPrefs::DeleteAll();
        // Has to be stored before Cash is added, so that the stored 70 wins over the starting
        // balance of 50.
        CorvexPlayerPrefs::SetInt("Cash", 70);
        // Listens before the currencies are added, so an announcement caused by adding them would
        // be noticed.
        currency->CurrencyBalanceChanged.Add(currency.Get(), [this](const std::string& name, int balance, int change) {
            changes.push_back(fmt::format("{} {} by {}", name, balance, change));
        });
        EXPECT_TRUE(currency->AddCurrency({"Cash", {}, 50}));
        EXPECT_TRUE(currency->AddCurrency({"Gold", {{.m_sProductIdentifier = "gold_100", .m_nQuantity = 100}}, 5}));
    }
    ~CorvexCurrencyTest() override { CorvexPlayerPrefs::DeleteAll(); }

    // Members are created in the order they are declared, so the store exists before the currency.
    Ref<CorvexStore> store = CorvexStore::Create();
    Ref<CorvexCurrency> currency = CorvexCurrency::Create();
    std::vector<std::string> changes;
};

TEST_F(CorvexCurrencyTest, ChangesStoredBalances) {
    // The name is taken, so the call is refused and its balance of 1 has no effect.
    EXPECT_FALSE(currency->AddCurrency({"Cash", {}, 1}));
    EXPECT_EQ(currency->GetBalance("Cash"), 70) << "the stored one";
    EXPECT_EQ(currency->GetBalance("Gold"), 5);
    EXPECT_EQ(currency->GetBalance("Silver"), -1);
    EXPECT_THAT(changes, IsEmpty());

    EXPECT_TRUE(currency->SetBalance("Gold", 8));
    // With true the balance can't fall below zero: 8 - 9 is refused, 8 - 8 isn't. With false Cash
    // goes from 70 to -30.
    EXPECT_FALSE(currency->CurrencySubtractFromBalance("Gold", 9, true));
    EXPECT_TRUE(currency->CurrencySubtractFromBalance("Gold", 8, true));
    EXPECT_TRUE(currency->CurrencyAddToBalance("Cash", -100, false));
    EXPECT_FALSE(currency->CurrencyAddToBalance("Silver", 1, false));
    EXPECT_FALSE(currency->CurrencySubtractFromBalance("Silver", -5, false));
    EXPECT_FALSE(currency->SetBalance("Silver", 1));
    EXPECT_THAT(changes, ElementsAre("Gold 8 by 3", "Gold 0 by -8", "Cash -30 by -100"));
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("Cash", 0), -30);

    changes.clear();
    // A change made past the currency is noticed when the prefs raise their event. Gold goes from
    // 0 to 12, and Cash, which is unchanged, isn't announced.
    CorvexPlayerPrefs::SetInt("Gold", 12);
    CorvexPlayerPrefs::PrefsUpdatedEvent.Raise();
    EXPECT_THAT(changes, ElementsAre("Gold 12 by 12"));
}

}  // namespace
}  // namespace gridlane
