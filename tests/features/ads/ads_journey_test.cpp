// The rewards for adverts as a player meets them.
#include "cards/card_record.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/ads/mediation/ad_settings.h"
#include "network/records/rewarded_ad_records.h"
#include "server/player_cards.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/match.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

namespace {

using ::testing::ElementsAre;

// Plays the screens for adverts through taps, with a server behind them. Watch sees an advert to
// its end and TakeAward dismisses what it earned; BeginAdvert stops while the advert is running,
// for tests that close it or kill the game.
class AdsJourneyTest : public JourneyTest {
protected:
    // Starting without cash or gold lets the tests compare whole balances instead of differences.
    AdsJourneyTest() { Give(gifts::StarterCards(), gifts::Cash(0), gifts::Gold(0)); }

    static int Cash() { return Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Cash); }
    static int Gold() { return Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Gold); }
    static IPlayerDeckService& Deck() { return *Game::Find<IPlayerDeckService>(); }
    static auto UpgradedCards() { return std::ranges::count_if(Deck().KeptCards(), &CardRecord::IsUpgraded); }

    void ReachLadders() {
        ReachHome();
        Tap("AdsButton");
        See("ProgressiveAdsScreen");
    }
    void BeginAdvert(const Target& button) {
        QuickTap(button);
        Wait(1s);
        // A failed ASSERT leaves only this helper; the test itself goes on.
        ASSERT_TRUE(Shows("ADVERT_IS_A_TEST"));
    }
    void Watch(const Target& button) {
        BeginAdvert(button);
        SeeNo("TestAdvert");
    }
    void TakeAward() {
        See("AWARD_TAP_TO_TAKE");
        Tap("@0.5,0.1");
        SeeNo("CardAwardPopup");
    }
    // Rungs count from 1 on the screen and both ends are included, whereas requests to the server
    // count from "0".
    void Climb(const std::string& ladder, int from, int to) {
        for (int rung = from; rung <= to; ++rung) {
            Watch(ladder + "/Rung" + std::to_string(rung));
            TakeAward();
        }
    }
    void AcceptMessage(const char* key) {
        See(key);
        Wait(1s);
        Tap("MessagePopup/OK");
    }
    /// Wins the first matches of the campaign, until the offer has appeared.
    void WinThreeMatches() {
        Expect("RewardedAdPopup");
        ReachHome();
        ReachFirstLocation(*this);
        // The first match is played twice, so three wins need only two tiles.
        for (int match : {1, 2, 1}) {
            Tap(MatchTile(*this, match));
            PlayBestHand(*this);
            Tap("@0.5,0.1");
            PickPrizes(*this);
        }
        See("RewardedAdPopup");
    }
};

TEST_F(AdsJourneyTest, TheCashLadderLeadsToAPackAndBeginsAgainADayLater) {
    ReachHome();
    TakePicture("home");
    ReachLadders();
    TakePictureInAllShapes("ladders_fresh");
    // A rung opens only once the one before it has been claimed.
    EXPECT_FALSE(CanTap("CashLadder/Rung2"));
    Climb("CashLadder", 1, 3);
    Watch("GoldLadder/Watch");
    TakeAward();
    Wait(3s);
    TakePictureInAllShapes("ladders_half");
    Climb("CashLadder", 4, 4);
    // The first four rungs add up to 2500, of which the first gives 250.
    EXPECT_EQ(Cash(), 2500);
    EXPECT_EQ(Gold(), 2);

    Watch("CashLadder/Rung5");
    // The pack takes an unknown number of taps to open, so it is tapped once a second until its
    // popup has gone.
    for (See("CardPackPurchasePopup"); Shows("CardPackPurchasePopup"); Wait(1s)) {
        Tap("TapCatcher");
    }
    EXPECT_EQ(Deck().HeldCards().size(), 5u);
    EXPECT_FALSE(Shows("CashLadder/Play") || Shows("CashLadder/Watch"));
    AgreeWithServer();

    Wait(24h);
    EXPECT_FALSE(Shows("Claimed"));
    Climb("CashLadder", 1, 1);
    // The 2500 from yesterday and 250 from the first rung, which can be claimed again.
    EXPECT_EQ(Cash(), 2750);
}

TEST_F(AdsJourneyTest, ARungIsReportedBeforeItsAdvertAndAgainWhenItIsWon) {
    ReachLadders();
    Climb("GoldLadder", 1, 1);
    std::vector<std::string> story = StoryOf();
    // The prefix is short enough to keep both "RewardedAds.Triggered" and "RewardedAd.Claimed";
    // all other events are dropped so that their order does not matter.
    std::erase_if(story, [](const std::string& event) { return !event.starts_with("RewardedAd"); });
    EXPECT_THAT(story, ElementsAre("RewardedAds.Triggered", "RewardedAd.Claimed"));
    Json claim = LastReported("RewardedAd.Claimed");
    EXPECT_EQ(claim["RewardType"], "Gold");
    EXPECT_EQ(claim["Reward_LadderRung"], "1");
    // The balance began at 0, so it equals the amount of this one reward.
    EXPECT_EQ(claim["Reward_Amount"], std::to_string(Gold()));
}

TEST_F(AdsJourneyTest, AnAdvertThatIsClosedEarlyEarnsNothingAndCanBeTriedAgainAtOnce) {
    ReachLadders();
    Ear music({AudioEventCode::Stop_Music, AudioEventCode::Play_Music});
    BeginAdvert("CashLadder/Rung1");
    TakePicture("advert");
    // The ladders must not react while an advert covers them.
    EXPECT_FALSE(CanTap("GoldLadder/Rung1"));
    EXPECT_THAT(music.TakeNames(), ElementsAre("Stop_Music"));
    QuickTap("Cross");
    AcceptMessage("POPUP_AD_WAS_INTERRUPTED");
    // TakeNames hands over only what came since the last call, so the music has stopped once and
    // started once.
    EXPECT_THAT(music.TakeNames(), ElementsAre("Play_Music"));

    QuickTap("CashLadder/Rung1");
    TakeStrip("advert_drives_in", 6, 1s);
    // Going back has to count as closing early, just like the cross.
    Back();
    AcceptMessage("POPUP_AD_WAS_INTERRUPTED");
    EXPECT_EQ(Cash(), 0);
    Climb("CashLadder", 1, 1);
    EXPECT_EQ(Cash(), 250);
}

TEST_F(AdsJourneyTest, ThePlayerIsToldWhenThereIsNoAdvertOrTheServerRefuses) {
    ExpectError("Failed to show an Ad");
    ExpectError("Error showing ad");
    ExpectError("Error Claiming ProgressiveAd Reward");
    AdSettings::Current().loadsFail = true;
    ReachLadders();
    for (const char* button : {"CashLadder/Rung1", "GoldLadder/Rung1", "WatchForBonus"}) {
        Tap(button);
        AcceptMessage("POP_UP_NO_REWARDED_ADS_AVAILABLE");
    }

    // Replaces all the settings, so loading works again and only showing fails. The wait gives the
    // game time to load an advert.
    AdSettings::Current() = {.displaysFail = true};
    Wait(60s);
    Ear music({AudioEventCode::Stop_Music, AudioEventCode::Play_Music});
    for (const char* button : {"CashLadder/Rung1", "WatchForBonus"}) {
        Tap(button);
        AcceptMessage("POP_UP_NO_REWARDED_ADS_AVAILABLE");
        // The music had already stopped for an advert that then failed to show, so it has to be
        // started again.
        EXPECT_THAT(music.TakeNames(), ElementsAre("Stop_Music", "Play_Music"));
        Wait(60s);  // until the next advert is loaded
    }

    AdSettings::Current() = {};
    // Refuses just one claim. The advert was watched in full, but the reward is lost and the rung
    // stays open.
    Disturb(R"({"path": "api/game/rewardedadlist", "times": 1, "status": 400})");
    Watch("CashLadder/Rung1");
    Tap("NetworkRequestScreen/Touch");  // the screen of a failed request covers every message
    ReachLadders();  // the new login is quicker than the splash, and the stories must still count as told

    AdSettings::Current().loadsFail = true;  // the advert that is loaded already can still be watched
    Watch("CashLadder/Rung1");
    Wait(30s);
    TakeAward();
    // Only the second claim was paid: 250, not 500.
    EXPECT_EQ(Cash(), 250);
}

TEST_F(AdsJourneyTest, AKillCostsNoRungAndGivesNoneTwice) {
    ReachLadders();
    BeginAdvert("GoldLadder/Rung1");
    // Killed during the advert, before any claim, so the rung is still there and no gold was
    // given.
    Kill();
    ReachLadders();
    EXPECT_EQ(Gold(), 0);

    BeginAdvert("GoldLadder/Rung1");
    // Here the claim has reached the server before the game dies. After the next login the gold is
    // there and the ladder stands at the second rung, so the first cannot be earned twice.
    KillAfter("api/game/rewardedadlist");
    Wait(10s);
    ReachLadders();
    EXPECT_EQ(Gold(), 2);
    Climb("GoldLadder", 2, 2);
    // 2 from the first rung and 3 from the second.
    EXPECT_EQ(Gold(), 5);
}

TEST_F(AdsJourneyTest, AnUpgradeOfTheLadderReachesTheDeckHoweverItsPopupGoes) {
    ReachLadders();
    Watch("UpgradeLadder/Rung1");
    See("RewardedAdClaimedPopup/Worth");
    // The popup is already open, but the deck takes the upgrade only when it closes.
    EXPECT_EQ(UpgradedCards(), 0);
    Back();
    SeeNo("RewardedAdClaimedPopup");
    EXPECT_EQ(UpgradedCards(), 1);

    Watch("UpgradeLadder/Rung2");
    See("RewardedAdClaimedPopup");
    // Another screen replaces the popup without anyone closing it; the deck must still match the
    // server.
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");
    AgreeWithServer();

    ReachLadders();
    Watch("UpgradeLadder/Rung3");
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");  // leaves before the answer has come
    See("HomeScreen");
    AgreeWithServer();
    EXPECT_EQ(Cash(), 0);
}

TEST_F(AdsJourneyTest, LaddersFollowEverySyncAndWarnWhenNoCarCanBeUpgraded) {
    Give(gifts::EmptyGarage(), gifts::Card("Pappel"), gifts::Upgraded(3, 3, 3));
    ReachLadders();
    See("ADS_NO_CAR_TO_UPGRADE");
    EXPECT_FALSE(CanTap("UpgradeLadder/Rung1"));
    TakePicture("ladders_without_car");

    Back();
    // Plays the part of a sync that brings no ladders at all. The button then shows a message
    // instead of an empty screen.
    Route(GameEventCode::Network_RecievedProgressiveAdsConfig, std::make_shared<RewardedAdListDto>());
    Tap("AdsButton");
    See("POP_UP_NO_REWARDED_ADS_AVAILABLE");
}

TEST_F(AdsJourneyTest, AfterThreeMatchesAnAdvertUpgradesACard) {
    WinThreeMatches();
    See("RewardedAdPopup/Worth");
    TakePictureInAllShapes("offer");
    // Kept from before the upgrade so that the same card can be found in the deck by its Guid at
    // the end.
    std::shared_ptr<CardRecord> card = Find("RewardedAdPopup/Card").Find<UICard>()->CardRecord();
    int cash = Cash();
    Watch("RewardedAdPopup/Yes");
    See("RewardedAdClaimedPopup/Worth");
    TakePictureInAllShapes("upgraded");
    Back();
    AgreeWithServer();
    // The upgrade is paid for by the advert, not with cash.
    EXPECT_EQ(Cash(), cash);

    ReachHome();
    Tap("MyCarsButton");
    See(card->CardData().Model());
    EXPECT_TRUE(Deck().GetKeptCard(card->Guid())->IsUpgraded());
}

TEST_F(AdsJourneyTest, AfterLostMatchesTheResultMakesTheOfferAndIsLeftWhenAllIsDone) {
    Give(gifts::CampaignWins(3));
    Expect("RewardedAdPopup");
    ReachHome();
    ReachFirstLocation(*this);
    for (int match = 0; match < 3; ++match) {
        Tap(MatchTile(*this, 4));
        PlayBestHand(*this);
        Tap("@0.5,0.1");
    }
    Watch("RewardedAdPopup/Yes");
    See("RewardedAdClaimedPopup");
    // The result of the match has stayed beneath the popup and is left only by its own button.
    EXPECT_EQ(Game::Find<IScreenManager>()->TopScreen()->Owner().Name(), "ChallengeExitMatchScreen");
    Tap("Done");
    See("PickMatchScreen");
    EXPECT_EQ(UpgradedCards(), 1);
}

TEST_F(AdsJourneyTest, EveryOtherWayOutOfTheOfferLeadsOnWithoutAnUpgrade) {
    ExpectError("Failed to show an Ad");
    ExpectError("Error showing ad");
    WinThreeMatches();
    AdSettings::Current().displaysFail = true;
    Tap("RewardedAdPopup/Yes");
    AcceptMessage("POP_UP_NO_REWARDED_ADS_AVAILABLE");
    See("PickMatchScreen");
    AdSettings::Current() = {};

    // Each way out must end the flow exactly once: without the event nothing would lead on, and
    // twice would lead on twice. Take empties the list, so each way is counted by itself.
    Ear ended({GameEventCode::RewardedAd_FlowCompleted});
    std::function<void()> waysOut[] = {[this] { Tap("RewardedAdPopup/No"); }, [this] { Back(); },
                                       [this] {
                                           // Leaves in the middle of the advert, which counts as
                                           // not having watched it.
                                           BeginAdvert("RewardedAdPopup/Yes");
                                           Back();
                                       }};
    for (const auto& leave : waysOut) {
        Game::Find<IScreenManager>()->OpenPopup("RewardedAdPopup", Deck().KeptCards().front());
        See("RewardedAdPopup/Worth");
        leave();
        SeeNo("RewardedAdPopup");
        Wait(1s);
        EXPECT_EQ(ended.Take().size(), 1u);
    }
    EXPECT_EQ(UpgradedCards(), 0);
}

TEST_F(AdsJourneyTest, ThreeVideosAndFourHoursEarnTheBonus) {
    ReachLadders();
    for (int video = 0; video < 3; ++video) {
        Watch("WatchForBonus");
    }
    See("ADS_BONUS_READY_IN");
    EXPECT_FALSE(Shows("Collect") || Shows("WatchForBonus"));
    TakePicture("bonus_awaited");
    Restart();
    // The countdown survives the restart and stands just below four hours.
    See("03:5*");
    TakePicture("home_bonus_awaited");
    Wait(4h);
    See("ADS_BONUS_READY");
    TakePicture("home_bonus_ready");

    ReachLadders();
    Tap("Collect");
    See("CardAwardPopup");
    // Collecting gives the 10 gold without another advert, and then a new round of videos begins.
    EXPECT_EQ(Gold(), 10);
    TakeAward();
    See("WatchForBonus");
}

TEST_F(AdsJourneyTest, TheEditorStrategyRewardsThoughItClosesFirst) {
    AdSettings::Current().usesEditorStrategy = true;
    ReachLadders();
    Tap("CashLadder/Rung1");
    // This strategy reports the closing before the reward, so closing alone must not be taken for
    // an interruption: the award comes and no message does.
    Tap("MockAd/Close");
    TakeAward();
    EXPECT_EQ(Cash(), 250);
    EXPECT_FALSE(Shows("MessagePopup"));
}

}  // namespace

}  // namespace gridlane
