/*
 * Checks how the player's balances follow the server's answers, local credits, notifications and
 * events. Each test sends records written as JSON and compares the list of what was announced: a
 * changed balance, and whether the difference counts as given or spent. Take empties that list, so
 * each check sees just what happened since the last one.
 */
#include "player/currency.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "network/formatters/record_formatter.h"
#include "network/records/root_responses.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_notifications.h"
#include "tests/support/heard_player_events.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CurrencyTest : public testing::Test, protected TestFrame {
protected:
    CurrencyTest() { CorvexPlayerPrefs::DeleteAll(); }
    ~CurrencyTest() override { CorvexPlayerPrefs::DeleteAll(); }

    // The received record names what an answer gave the player, and the end point tells which
    // request it answers. Most tests leave both at their defaults.
    void Receive(const char* user, const char* received = "null", const std::string& endPoint = "api/game/sellcard") {
        currency->ReceiveCurrencyUpdate(ReadRecord<UserDto>(user), ReadRecord<WebshopPrizeCurrencyDto>(received),
                                        endPoint);
    }

    // The comma operator creates the store before the currency is instantiated from its template;
    // only the second result is kept.
    Ref<Currency> currency =
        (CorvexStore::Create(), Assets::Get<ObjectTemplate>("Currency")->Instantiate().Find<Currency>());
    std::shared_ptr<HeardPlayerEvents> events = std::make_shared<HeardPlayerEvents>();
};

TEST_F(CurrencyTest, TheNextPlayersBalancesAreNeitherGivenNorSpent) {
    Receive(R"({"softCurrency1": 500, "hardCurrency1": 20})");
    events->Take();
    // The first answer after this moves the balances without a Given or Spent, since they belong
    // to someone else. From the next answer on, differences count again: 30 to 25 is 5 spent.
    currency->ForgetPlayer();
    Receive(R"({"softCurrency1": 100, "hardCurrency1": 30})");
    Receive(R"({"hardCurrency1": 25})");
    EXPECT_THAT(events->Take(), ElementsAre("Cash 100 by -400", "Gold 30 by 10", "Gold 25 by -5", "Spent 5 Gold"));
}

TEST_F(CurrencyTest, EachAnswerSettlesTheBalances) {
    struct Answer {
        const char* user;
        const char* received;
        std::string endPoint;
        std::vector<std::string> events;
    };
    // A gain of Cash in an answer from this end point changes the balance but isn't reported as
    // given.
    const std::string match = "api/game/resolvecampaignmatch_v3";
    // The rows build on each other, so their order matters: Gold is 20 after the first, which
    // makes 5 a loss of 15. A missing figure or record leaves balances as they are. Where 50 Gold
    // is named as received, it is announced once, ahead of the balance, and not again for the
    // difference.
    const Answer answers[] = {
        {R"({"softCurrency1": 500, "hardCurrency1": 20, "hardCurrency2": 1})",
         "null",
         "sync",
         {"Cash 500 by 500", "Given 500 Cash", "Gold 20 by 20", "Given 20 Gold", "FestivalPasses 1 by 1",
          "Given 1 FestivalPasses"}},
        {R"({"softCurrency1": 500, "hardCurrency1": 5})", "null", "fuse", {"Gold 5 by -15", "Spent 15 Gold"}},
        {"{}", "null", "sync", {}},
        {"null", "null", "sync", {}},
        // The gains of a match are reported elsewhere.
        {R"({"softCurrency1": 600, "hardCurrency2": 2})",
         "null",
         match,
         {"Cash 600 by 100", "FestivalPasses 2 by 1", "Given 1 FestivalPasses"}},
        {R"({"hardCurrency1": 55})", R"({"hardCurrency1": 50})", "sync", {"Given 50 Gold", "Gold 55 by 50"}},
        {R"({"hardCurrency1": 56})", "null", "sync", {"Gold 56 by 1", "Given 1 Gold"}},
        // A balance can't be negative.
        {R"({"hardCurrency1": -1})", "null", "sync", {}},
    };
    for (const Answer& answer : answers) {
        Receive(answer.user, answer.received, answer.endPoint);
        EXPECT_EQ(events->Take(), answer.events) << answer.user;
    }
}

TEST_F(CurrencyTest, ALocalCreditComesAheadOfTheServer) {
    Receive(R"({"softCurrency1": 500})");
    events->Take();
    // Takes the new balance and the change. The later answer with the same 750 finds no
    // difference, so the credit isn't counted twice.
    currency->ChangeCurrencyLocal(CurrencyType::Cash, 750, 250);
    EXPECT_THAT(events->Take(), ElementsAre("Cash 750 by 250", "Given 250 Cash", "Cash 750 by 250"));
    Receive(R"({"softCurrency1": 750})");
    EXPECT_THAT(events->Take(), IsEmpty());
    EXPECT_EQ(Assets::Get<CurrencyVariable>("CashBalance")->Value(), 750);
}

TEST_F(CurrencyTest, KnowsWhatThePlayerCanAfford) {
    Receive(R"({"softCurrency1": 100})");
    EXPECT_TRUE(currency->CanAfford({CurrencyType::Cash, 100}));
    EXPECT_FALSE(currency->CanAfford({CurrencyType::Cash, 101}));
    // Nothing has been received for Gold, yet a price of 0 is affordable, and so is one in Free.
    EXPECT_TRUE(currency->CanAfford({CurrencyType::Gold, 0}));
    EXPECT_TRUE(currency->CanAfford({CurrencyType::Free, 5}));
    // A type without a balance gives -1, which differs from an empty balance.
    EXPECT_EQ(currency->GetBalance(CurrencyType::InventoryItem), -1);
}

TEST_F(CurrencyTest, CreditsWhatANotificationPromises) {
    // A value that is no number and a key that is no currency are passed over without spoiling the
    // valid one.
    CorvexNotifications::NotificationReceived.Raise({{"Gold", "25"}, {"Cash", "much"}, {"screen", "5"}});
    EXPECT_THAT(events->Take(), ElementsAre("Gold 25 by 25", "Given 25 Gold"));
}

TEST_F(CurrencyTest, TakesOnlyABalanceFromAnEvent) {
    Route(CurrencyEvent::SetCurrency, CurrencyBalance{CurrencyType::Gold, 7});
    EXPECT_THAT(events->Take(), ElementsAre("Gold 7 by 7", "Given 7 Gold"));
    // Has to be announced before the event with the wrong data, which must leave the 7 Gold
    // untouched.
    ExpectException("Expected gridlane::CurrencyBalance");
    Route(EnumValue(CurrencyEvent::SetCurrency), 9);
    EXPECT_EQ(currency->GetBalance(CurrencyType::Gold), 7);
}

}  // namespace
}  // namespace gridlane
