// The limits of the rewards for adverts, which are all that guards them on the server.
#include "engine/core/json.h"
#include "features/ads/rewards/progressive_ads_analytics.h"
#include "features/ads/rewards/rewarded_ad_config.h"
#include "foundation/sheets/design_sheets.h"
#include "network/records/prize_records.h"
#include "network/requests/ad_requests.h"
#include "tests/server/asking_player.h"
#include "tools/play/gifts.h"

namespace gridlane {

namespace {

// Asks a real GameServer as one player, with a clock that stands still until a test moves it.
// Limits can therefore be tried to the minute.
class AdServerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    auto Claim(std::string ladder, std::string rung) {
        return player.Ask(RewardedAdListRequest{.listId = std::move(ladder), .rungBeingClaimed = std::move(rung)});
    }
    GUID NewCard() { return player.Give(gifts::CarNamed("Pappel")); }
    // Takes a fresh card each time, so a refusal comes from the limits on adverts and not from the
    // state of the card.
    void UpgradeNewCard() { player.Ask(RewardedAdRequest{NewCard(), "engine"}); }
    int Gold() { return player->Get<UserDto>().hardCurrency1.value_or(0); }
    void Pass(double minutes) { now = now + TimeSpan::FromMinutes(minutes); }

    // The server's clock reads this member on each call, so it is declared before the server.
    // Starting at 20:00 puts midnight only four hours away, which tells limits that end at
    // midnight from those that last 24 hours.
    DateTime now = DateTime::Of(2026, 3, 1, 20);
    GameServer server{{.tokenLife = TimeSpan::FromDays(7), .now = [this] { return now; }}};
    AskingPlayer player{server};
};

TEST_F(AdServerTest, ALadderGivesOnlyItsNextRungUntilItsDayIsOver) {
    int gold = Gold();
    // With nothing claimed yet only "0" is right. The rung is text, and even "00" does not pass
    // for it.
    for (const char* rung : {"1", "-1", "", "00", "x"}) {
        EXPECT_THROW(Claim("adlist_gold", rung), Refusal) << rung;
    }
    EXPECT_THROW(Claim("after_matches", "0"), Refusal);
    EXPECT_THROW(Claim("adlist_upgrade", "0"), Refusal) << "names no card";
    for (const char* rung : {"0", "1", "2", "3", "4"}) {
        Claim("adlist_gold", rung);
        EXPECT_THROW(Claim("adlist_gold", rung), Refusal);
        Pass(60);
    }
    EXPECT_THROW(Claim("adlist_gold", "5"), Refusal);
    // The five rungs took five hours, so this is 23 hours and 59 minutes after the first claim.
    // Midnight has long passed, yet the ladder stays closed until the full 24 hours are over.
    Pass(19 * 60 - 1);
    EXPECT_THROW(Claim("adlist_gold", "0"), Refusal);
    EXPECT_EQ(Gold(), gold + 24);

    Pass(1);
    Claim("adlist_gold", "0");
    Pass(24 * 60);
    // The claim names rung 1, but a new day has begun since rung 0. It is accepted rather than
    // refused, and pays 2.
    EXPECT_EQ(*Claim("adlist_gold", "1")->prizeRewarded->prizeValue, "2") << "the day ended on the way";
}

TEST_F(AdServerTest, FiveUpgradesADayComeFiveMinutesApart) {
    int cash = *player->Get<UserDto>().softCurrency1;
    for (int upgrade = 0; upgrade < 5; ++upgrade) {
        UpgradeNewCard();
        Pass(5);
        // Exactly five minutes are still too few; the sixth minute opens the next upgrade.
        EXPECT_THROW(UpgradeNewCard(), Refusal);
        Pass(1);
    }
    // Six minutes have passed since the fifth upgrade, so it is the daily count that refuses here.
    EXPECT_THROW(UpgradeNewCard(), Refusal);
    // One minute past midnight, less than five hours after the first upgrade: this count follows
    // the calendar day, unlike that of a ladder.
    now = DateTime::Of(2026, 3, 2, 0, 1);
    EXPECT_EQ(player.Ask(RewardedAdRequest{NewCard(), "weight"})->rewardedAd->playerdata->numAdsWatched, 1);
    // The upgrades are free, so the cash is as it was at the start.
    EXPECT_EQ(player->Get<UserDto>().softCurrency1, cash);
}

TEST_F(AdServerTest, ARefusedUpgradeChangesNothingAndUsesUpNothing) {
    GUID held;
    player.Do([&](Call& call) {
        held.Set(*GiveCard(*call.player, gifts::CarNamed("Pappel"), now, CardServerState::kHeld)->cardRecordId);
    });
    GUID dear = player.Give(gifts::CarNamed("Folgorante Turbo"));
    player.Ask(RewardedAdListRequest{"adlist_upgrade", dear, "engine", "0"});  // its first upgrade costs just the limit
    std::string before = WriteRecord(player->Get<PlayerCards>());
    // A held card, a card whose next upgrade costs more than the limit, a part that does not exist
    // and a card the player does not have.
    for (const RewardedAdRequest& request :
         {RewardedAdRequest{held, "engine"}, {dear, "engine"}, {dear, "wings"}, {GUID::Generate(), "engine"}}) {
        EXPECT_THROW(player.Ask(request), Refusal);
    }
    EXPECT_EQ(WriteRecord(player->Get<PlayerCards>()), before);
    // Succeeds at once, so the refusals used up neither the daily count nor the pause between
    // upgrades.
    UpgradeNewCard();
}

TEST_F(AdServerTest, TheBonusIsPaidOnceAndNotBeforeItsTime) {
    int gold = Gold();
    for (int pip : {1, 2, 3}) {
        Pass(60);
        EXPECT_EQ(player.Ask(VideoBonusRequest{})->adState, pip);
    }
    // The four hours run from the third video, not the first: 239 minutes after it is too early,
    // 240 is enough.
    Pass(239);
    EXPECT_THROW(player.Ask(VideoBonusRequest{}), Refusal);
    Pass(1);
    EXPECT_EQ(player.Ask(VideoBonusRequest{})->goldAwarded, 10);
    // Three videos and this one make 4; the request that collected the bonus is not counted.
    EXPECT_EQ(player.Ask(VideoBonusRequest{})->totalAdsWatched, 4);
    EXPECT_EQ(Gold(), gold + 10);
}

TEST_F(AdServerTest, EachAdvertCountsForGoalsAndCollectingTheBonusDoesNot) {
    // Static because the lambda below captures nothing and could not reach a local variable
    // otherwise.
    static int64_t adverts = 0;
    SideData counter(
        [](Call& call) {
            adverts += std::ranges::count(call.player->Deeds(), ObjectiveType::WatchAd, &Deed::type);
            return SideData::News();
        },
        [](Call&, const SideData::News&, auto&) {});
    Claim("adlist_cash", "0");
    UpgradeNewCard();
    for (int request = 0; request < 4; ++request) {
        player.Ask(VideoBonusRequest{});
        Pass(240);
    }
    // One rung, one upgrade and three videos. The fourth bonus request collects, as 240 minutes
    // have passed since the third.
    EXPECT_EQ(adverts, 5);
}

TEST(RewardedAdConfig, TheCapHoldsFromItsCountOnUntilItsPeriodOrDayIsOver) {
    struct Case {
        int cap, watched;
        const char* midnightReset;
        double hoursLater;
        bool allows;
    };
    // The first advert was at 20:00. Five hours later it is past midnight, which frees the cap
    // only with midnightReset. Without it the period of 86400 seconds must be exceeded: 24 hours
    // are refused, 24.1 allowed. A cap of 0 means no limit.
    for (Case c : {Case{3, 2, "true", 1, true},
                   {3, 3, "true", 1, false},
                   {3, 4, "true", 1, false},
                   {0, 9, "true", 1, true},
                   {3, 3, "true", 5, true},
                   {3, 3, "false", 24, false},
                   {3, 3, "false", 24.1, true}}) {
        RewardedAdConfig config(Json{
            {"config", {{"cap", c.cap}, {"capPeriod", 86400}, {"midnightReset", c.midnightReset}, {"gameConfig", 7}}},
            {"playerdata", {{"numAdsWatched", c.watched}, {"firstAdWatchedInPeriod", "2026-03-01T20:00:00.000Z"}}}});
        EXPECT_EQ(config.AllowsAdAt(DateTime::Of(2026, 3, 1, 20) + TimeSpan::FromHours(c.hoursLater)), c.allows)
            << c.watched << " of " << c.cap << ", " << c.hoursLater << " hours later";
    }
}

TEST(AdsLadderData, PassesOverUnknownPrizesAndCountsAllAsUpgrades) {
    auto config = ReadRecord<RewardedAdConfigDto>(R"({"prizes": [
        {"prizeType": 0, "prizeValue": "100"}, {"prizeType": 9}, {"prizeType": 3, "prizeValue": "4d733363-e10f-5526-b590-57724b371a59"},
        {"prizeType": 4, "prizeValue": "500"}, {"prizeType": 1, "prizeValue": "5"}]})");
    AdsLadderData cash(AdsLadderType::Cash, *config), upgrades(AdsLadderType::Upgrades, *config);
    // The cash ladder keeps only the types 0 and 3 and closes the gaps, so index 1 is the pack
    // although it stands third in the list. The upgrade ladder counts all five entries and takes
    // its limit of 500 from type 4.
    EXPECT_EQ(cash.RungCount(), 2);
    EXPECT_EQ(std::pair(upgrades.RungCount(), upgrades.UpgradeCashCostLimit()), std::pair(5, 500));
    EXPECT_EQ(ProgressiveAdsAnalytic(AdsLadderType::Cash, 2, cash.GetPrizeForIndex(1)).Entries(),
              (GenericAnalyticDataPackage{{"Reward_LadderRung", "2"},
                                          {"RewardType", "Cash_Pack"},
                                          {"Reward_Amount", "4d733363-e10f-5526-b590-57724b371a59"}}));
}

}  // namespace

}  // namespace gridlane
