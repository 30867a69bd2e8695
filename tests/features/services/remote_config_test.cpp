/*
 * Runs the whole game against a scripted server and checks what served configuration values and
 * gift codes change in it. A configuration answer has to be scripted before the game starts or
 * restarts, because the game takes it up at its start. The tests then read values along with a
 * default, or have them applied to fields and products and look at the result.
 */
#include "contracts/game/game.h"
#include "contracts/player/i_products_service.h"
#include "features/store/currency/product_data.h"
#include "platform/services/corvex_analytics.h"
#include "server/game_server.h"
#include "spare/platform/corvex_gift_codes.h"
#include "tests/support/journey_test.h"

namespace gridlane {
namespace {

class RemoteConfigTest : public JourneyTest {
protected:
    /// Sets the configuration that the game gets at its next start.
    void Serve(const std::string& entries) { AnswerAllWith(R"("with": {"entries": )" + entries + "}"); }
    void AnswerAllWith(const std::string& disturbance) {
        // Empties the whole script, so that no earlier answer competes with the new one.
        Server().GetScript() = {};
        Disturb(R"({"path": "remoteconfig/*", "times": 0, )" + disturbance + "}");
        ExpectError("Failed to fetch campaigns");
    }
};

TEST_F(RemoteConfigTest, TheLastGoodValuesOutliveFetchesThatFail) {
    Serve(R"({"Laps": "7", "Empty": "", "Words": "many", "Pack1.Price": "1.5", "Off": "FALSE"})");
    // A failure scripted at the end of one pass is met by the restart in the next. The last one,
    // the late answer, is met by the restart after the loop.
    for (const char* failure :
         {R"("status": 503)", R"("broken": true)", R"("with": {"entries": [1]})", R"("late": 5)"}) {
        IsRunning() ? Restart() : ReachHome();
        EXPECT_EQ(CorvexAnalytics::GetABTestAttributeInt("Laps", 5), 7);
        // Neither an empty text nor a word is a number, so the caller's default of 5 comes back.
        EXPECT_EQ(CorvexAnalytics::GetABTestAttributeInt("Empty", 5), 5);
        EXPECT_EQ(CorvexAnalytics::GetABTestAttributeInt("Words", 5), 5);
        EXPECT_EQ(CorvexAnalytics::GetABTestItemAttributeFloat("Pack1", "Price", 0), 1.5f);
        EXPECT_FALSE(CorvexAnalytics::GetABTestAttributeBool("Off", true));
        // The 7 was not served for this provider, so the default counts.
        EXPECT_EQ(CorvexAnalytics::GetABTestAttributeInt("Laps", 5, EAnalyticsProvider::k_eGoogle), 5);
        AnswerAllWith(failure);
    }
    Restart();
    WaitUntil("the server's file has come", [] { return CorvexAnalytics::GetABTestAttributeInt("Laps", 5) == 5; });
}

TEST_F(RemoteConfigTest, AttributesReachTheFieldsThatTheyName) {
    Serve(R"({"CorvexAnalytics.m_firebaseCacheExpirationHours": "12", "CorvexAnalytics.m_nEventSamplingRate": "x"})");
    ReachHome();
    CorvexAnalytics::AutoApplyABTestAttributes();
    auto field = [](const char* name) {
        return CorvexAnalytics::StaticClass().FindField(name)->In<int>(*CorvexAnalytics::Get());
    };
    EXPECT_EQ(field("m_firebaseCacheExpirationHours"), 12);
    // "x" is no integer, so it must not reach the field.
    EXPECT_EQ(field("m_nEventSamplingRate"), 1);
}

TEST_F(RemoteConfigTest, ASettingOfAProductReachesTheShop) {
    // The product's id has an underscore of its own: the entry has to be read as gold_1 and
    // Quantity.
    Serve(R"({"Products.gold_1_Quantity": "500"})");
    ReachHome();
    CorvexAnalytics::ApplyABTestAttributes();
    EXPECT_EQ(Game::Find<IProductsService>()->GetProductForID("gold_1")->Quantity(), 500);
}

TEST_F(RemoteConfigTest, AGiftCodeIsRedeemedOnceOnADevice) {
    std::vector<std::string> gifts;
    Object listener;
    CorvexGiftCodes::GiftCodeRedeemed.Add(&listener, [&](std::string, std::string gift) { gifts.push_back(gift); });
    ReachHome();
    EXPECT_FALSE(CorvexGiftCodes::Create()->RedeemGiftCode("PITLANE"));
    EXPECT_TRUE(CorvexGiftCodes::Get()->RedeemGiftCode("PADDOCK"));
    Restart();
    // The code is still known after the restart, so the refusal that follows is due to its earlier
    // use.
    EXPECT_TRUE(CorvexGiftCodes::Create()->GetGiftCode("PADDOCK"));
    EXPECT_FALSE(CorvexGiftCodes::Get()->RedeemGiftCode("PADDOCK"));
    EXPECT_THAT(gifts, testing::ElementsAre("WelcomeGift"));
}

}  // namespace
}  // namespace gridlane
