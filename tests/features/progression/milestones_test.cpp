/*
 * Plays through the milestones, a season pass with daily goals, points and prizes, in a running
 * game against a server that the tests can change and disturb. Progress is given on the server or
 * earned in matches, reaches the game's own pass with a sync, and shows as banners, as a dot on
 * the home button and on the milestone screen. Claims go back the other way, and AgreeWithServer
 * compares both sides afterwards. Requests to the pass return before their answer, so tests wait
 * before they read its figures. Days and seasons end when the clock is moved on.
 */
#include "contracts/game/game.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/home/i_banner_notification_service.h"
#include "contracts/player/currency_type.h"
#include "contracts/progression/battle_pass_event_code.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/progression/achievements/tracks/achievements_player_datum.h"
#include "features/progression/milestones/milestone_context.h"
#include "features/progression/objectives/progress_banner.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "server/game_server.h"
#include "server/progression/achievement_track.h"
#include "server/progression/season_pass.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/achievements.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/events.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/match.h"
#include "tools/play/features/progression.h"

namespace gridlane {
namespace {

using testing::IsEmpty;

// Reads like 60/1,250. Figure takes the number in front, Read the whole text.
constexpr const char* kPoints = "MilestoneScreen/Season/Points/Figure";

class MilestonesTest : public JourneyTest {
protected:
    static GridlaneBattlePassManager& Pass() { return Game::Find<MilestoneContext>()->Manager()->BattlePass(); }
    // Made anew for each call, so it sees the player and the time as they are on the server now.
    // Pass() is the game's own copy, which lags behind until the next sync.
    SeasonPass PassOnServer() { return {PlayerOnServer(), Server().Now()}; }
    void AwaitAnswer() {
        WaitUntil("the pass has its answer", [] { return !Pass().WaitingForNetworkResponse(); });
    }
    void OpenMilestones() {
        Tap("MilestonesButton");
        See("MilestoneScreen");
    }
    /// As the button beside such a goal does.
    void GoTo(ObjectiveType type) {
        ReachHome();
        OpenMilestones();
        // Isn't one of the services that the game keeps, so it has to be injected by hand before
        // it can navigate.
        ObjectiveNavigationHelper navigation;
        Game::Get()->DependencyInjector().Inject(navigation);
        navigation.TryNavigateTo(static_cast<int>(type));
    }
    void TapThroughAwards() {
        // Before the first award opens, the place is still the milestone screen, and the loop
        // below would end at once without this.
        See("CardAwardPopup");
        while (Place() != "MilestoneScreen") {
            Tap(CanTap("Continue") ? "Continue" : "@0.5,0.5");
        }
    }
};

TEST_F(MilestonesTest, AGoalLeadsToAMatchWhoseWinBringsBannerPointsAndDot) {
    // The second goal has 1 of 2 wins, so a single won match finishes it and completes a match for
    // the first goal as well.
    Give(gifts::StarterCards(), gifts::MilestonePoints(60), gifts::MilestoneGoal(ObjectiveType::CompleteMatchCampaign),
         gifts::MilestoneGoal(ObjectiveType::WinMatchCampaign, 1));
    ReachHome();
    SeeNo("MilestonesButton/Dot/Value");
    OpenMilestones();
    EXPECT_EQ(Read(kPoints), "60/1,250");
    EXPECT_FALSE(CanTap("Claim prizes"));
    TakePicture("milestones_begun");

    Tap("Objectives/Go#2");
    Tap("LOCATION_UK_REGION");
    See("PickMatchScreen");
    // From the list of matches the same button leads back to the choice of location, not to where
    // the player left off.
    OpenMilestones();
    Tap("Objectives/Go#2");
    See("PickLocationScreen");
    ReachHome();
    ReachMatch(*this, 1);
    PlayBestHand(*this);
    // The banner holds back as long as the match and its prizes are on the screen.
    EXPECT_FALSE(Shows("Banner"));
    Tap("@0.5,0.1");
    PickPrizes(*this);
    WaitUntil("the banner shows the finished goal", [this] { return Shows("Banner/Complete"); });
    EXPECT_TRUE(Shows("Banner/Win 2 campaign matches"));
    TakePicture("banner_complete");

    ReachHome();
    EXPECT_EQ(Read("MilestonesButton/Dot/Value"), "1");
    OpenMilestones();
    EXPECT_EQ(Figure(kPoints), PassOnServer().State()->currentPoints);
    // The match has to bring at least 30 points on top of the 60. The line before checks that the
    // game and the server agree on the exact number.
    EXPECT_GE(Figure(kPoints), 90);
    See("Objectives/2/2");
}

TEST_F(MilestonesTest, BannersThatHaveWaitedTellTheLatestFigures) {
    Give(gifts::MilestonePoints(100), gifts::MilestoneGoal(ObjectiveType::EarnCashAnywhere));
    ReachHome();
    // Keeps the screen busy while the two syncs below queue their own banners behind it.
    Game::Find<IBannerNotificationService>()->EnqueueBannerNotification({.Message = "A banner before them"});
    // Changes progress and points on the server and then syncs, which is how the game would learn
    // of them after a match.
    auto reach = [this](int cash, int points) {
        SeasonPass pass = PassOnServer();
        pass.SetProgress(3, cash);
        pass.State()->currentPoints = points;
        Pass().ServerSyncBattlePass();
        AwaitAnswer();
    };
    // 260 of 1,000 passes the first quarter and so earns a banner; 320 lies in the same quarter
    // and earns none. Still the waiting banner has to end at 320. The prizes are told likewise,
    // with the 3 that 260 points bring and not the 2 for 170.
    reach(260, 170);
    reach(320, 260);
    See("Banner/A banner before them");
    See("Banner/Earn 1,000 cash");
    WaitUntil("it has counted", [this] { return Shows("Banner/320/1,000"); });
    // The goal's banner has to leave first, or the next line would find that one instead of the
    // banner for the prizes.
    SeeNo("Banner");
    See("Banner");
    EXPECT_TRUE(Shows("Banner/3 prizes are waiting for you"));
}

TEST_F(MilestonesTest, EachSyncMaySwitchThemAndTheAchievementsOffAndOn) {
    SetFeature("Milestones", true);
    SetFeature("Achievements", true);
    for (bool isOn : {false, true, false}) {
        // Braces that belong to the JSON are doubled for the formatter, and {0} puts the same
        // switch into both features.
        Disturb(fmt::format(R"({{"path": "api/game/v3/sync/*", "with": {{"killswitch": [
                                {{"name": "Milestones", "enabled": {0}}}, {{"name": "Achievements", "enabled": {0}}}]}}}})",
                            isOn));
        // In the first round nothing runs yet and ReachHome starts the game with the switches in
        // place. Later rounds sync the running game, and the visit to the options makes it come
        // home again.
        if (IsRunning()) {
            Game::Find<INetworkSyncService>()->StartBootSync();
            Wait(5s);
            Tap("Options");
        }
        ReachHome();
        EXPECT_EQ(Shows("MilestonesButton"), isOn);
        EXPECT_EQ(Shows("EnterAchievementsButton"), isOn);
    }
}

TEST_F(MilestonesTest, TheNextDaysGoalsComeAlsoWhenTheServerRefusesThemAtFirst) {
    ReachHome();
    Disturb(R"({"path": "api/game/qelmpassdata/*", "times": 1, "status": 400})");
    // One hour more than a day, so the old goals have surely ended and the one refusal is used up.
    Wait(25h);
    Route(BattlePassEventCode::PlayerDataChanged);  // as after a match
    Wait(3min);
    for (const auto& [index, goal] : Pass().DailyGoalDictionary()) {
        // A goal's end is its start and its duration. One that ended before now would be left over
        // from the day before.
        EXPECT_GT(goal->startDate + TimeSpan::FromSeconds(goal->duration), Server().Now()) << index;
    }
}

TEST_F(MilestonesTest, OneClaimGrantsTwoTiersAlsoAfterAFailure) {
    // Both goals are already complete, and 170 points are enough for the first two prizes.
    Give(gifts::MilestonePoints(170), gifts::MilestoneGoal(ObjectiveType::WinMatchAny, 2),
         gifts::MilestoneGoal(ObjectiveType::CompleteMatchAny, 2));
    ReachHome();
    WaitUntil("the banner is open", [this] { return CanTap("Banner/Go"); });
    TakePicture("banner_prizes");
    Tap("Banner/Go");
    See("MilestoneScreen");
    SeeNo("Banner");
    TakePictureInAllShapes("milestones");

    // Only the first claim fails. The second has to bring both prizes exactly once: 5000 and 1500
    // make the 6500 below.
    Disturb(R"({"path": "api/game/battlepass/claimprizes", "times": 1, "status": 400})");
    Tap("Claim prizes");
    Tap("NetworkRequestScreen/Touch");
    ReachHome();
    OpenMilestones();
    Tap("Claim prizes");
    See("CardAwardPopup");
    EXPECT_EQ(Figure("TopBarScreen/Cash"), 5000) << "until the prize has flown there";
    TapThroughAwards();
    EXPECT_FALSE(CanTap("Claim prizes"));
    EXPECT_EQ(Figure("TopBarScreen/Cash"), 6500);
    TakePicture("milestones_claimed");
    ReachHome();
    SeeNo("MilestonesButton/Dot/Value");
    AgreeWithServer();
}

TEST_F(MilestonesTest, CarsThatArePaidWithMoneyCountAtOnce) {
    GetDevice().LetOffersCome();
    Expect("StarterOfferPopup");
    // One more car finishes the goal, and its points lift the 60 over the first prize. Until the
    // payment is confirmed there is nothing to claim.
    Give(gifts::MilestonePoints(60), gifts::MilestoneGoal(ObjectiveType::CollectCarAnywhere, 1));
    Start();
    Tap("BootSplashScreen/Start");
    Tap("StarterOfferPopup/Buy");
    EXPECT_THAT(Pass().GetPrizeIndexesLeftToClaim(), IsEmpty());
    Tap("BillingDialog/Buy");
    WaitUntil("the prize is there", [] { return Pass().GetPrizeIndexesLeftToClaim().size() == 1; });
}

TEST_F(MilestonesTest, NoBannerLeadsPastTheFirstScreen) {
    Give(gifts::MilestonePoints(170));
    Start();
    See("BootSplashScreen/Start");
    // Gives a banner time to appear, since the two prizes are already waiting at this point.
    Wait(1s);
    EXPECT_FALSE(Shows("Banner"));
    ReachHome();
    See("Banner/2 prizes are waiting for you");
    // Opening the milestones takes down a banner that would only lead there.
    OpenMilestones();
    Wait(0.5s);
    EXPECT_FALSE(Shows("Banner")) << "the player is already there";
}

TEST_F(MilestonesTest, AProPlayerClaimsAWholeSeason) {
    // 1,250 points are a full season. Pro is set on the server too, so that its additional prizes
    // are part of the claim.
    Give(gifts::MilestonePoints(1250),
         [](ServerPlayer& player, GameServer& server) { SeasonPass(player, server.Now()).State()->isPro = true; });
    ReachHome();
    OpenMilestones();
    Tap("GrandPrize/More");
    See("CardInfoPopup");
    Back();
    Tap("Claim prizes");
    TapThroughAwards();
    EXPECT_THAT(Pass().GetPrizeIndexesLeftToClaim(), IsEmpty());
    TakePicture("milestones_all");
    AgreeWithServer();
}

TEST_F(MilestonesTest, WhoIsCalledAwayFromThePrizesHasThemAll) {
    Give(gifts::MilestonePoints(1250));
    ReachHome();
    OpenMilestones();
    Tap("Claim prizes");
    See("CardAwardPopup");
    Tap("TopBarScreen/Home");
    See("CardAwardPopup");                                   // which has only taken the first prize
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");  // as a link from outside does
    // Only some awards were shown, yet the game must own everything that the server granted with
    // the claim.
    AgreeWithServer();
}

TEST_F(MilestonesTest, DaysAndSeasonsEndOnTheOpenScreen) {
    Give(gifts::MilestonePoints(100), gifts::MilestoneGoal(ObjectiveType::WinMatchAny, 1));
    ReachHome();
    OpenMilestones();
    See("Objectives/1/2");
    // The day ends while the screen is open. The player is told and sent home, the goals are
    // replaced, and the 100 points stay because the season goes on.
    Wait(24h);
    See("MILESTONES_GOALS_ENDED");
    Back();
    See("HomeScreen");
    OpenMilestones();
    SeeNo("Objectives/1/2");
    EXPECT_EQ(Read(kPoints), "100/1,250");

    std::string season = *Pass().GetCurrentPass()->name;
    Wait(27 * 24h);  // a newcomer's first season may last so long
    See("MILESTONES_GOALS_ENDED");
    Back();
    See("HomeScreen");
    OpenMilestones();
    // With the season the points start over, and the new pass has another name.
    EXPECT_EQ(Read(kPoints), "0/1,250");
    EXPECT_NE(*Pass().GetCurrentPass()->name, season);
}

TEST_F(MilestonesTest, PrizesThatASeasonEndsWithComeWithTheNextClaim) {
    Give(gifts::MilestonePoints(1250));
    ReachHome();
    Quit();
    // The season ends while the game is closed, so its prizes are still unclaimed at the next
    // start.
    Wait(30 * 24h);
    ReachHome();
    OpenMilestones();
    See("MILESTONES_CLAIM_LEFT_OVER");
    TakePicture("left_over_prizes");
    Quit();
    Give(gifts::MilestonePoints(390));
    ReachHome();
    // Counts the prizes left over from the last season together with those that 390 points bring
    // in the new one. One claim takes them all.
    EXPECT_EQ(Read("MilestonesButton/Dot/Value"), "16");
    OpenMilestones();
    Tap("Claim prizes");
    See("CardAwardPopup");
    Wait(24h);  // the day ends beneath the award, which goes on
    See("CardAwardPopup");
    TapThroughAwards();
    EXPECT_FALSE(CanTap("Claim prizes"));
    AgreeWithServer();
    EXPECT_GE(Figure("TopBarScreen/Cash"), 5000 + 6500 + 1500);
    Restart();
    SeeNo("MilestonesButton/Dot/Value");
}

TEST_F(MilestonesTest, GoButtonsLeadWhereTheGoalCanBeWorkedOn) {
    using enum ObjectiveType;
    ReachHome();
    // At the starting level these places are locked. The message comes up over the milestones, so
    // going back leads there and not home.
    for (ObjectiveType type : {WinMatchEvents, WinMatchLadder, WinMatchFestival, WinMatchClubs}) {
        GoTo(type);
        See("MessagePopup/OBJECTIVES_FEATURE_LOCKED");
        Back();
        See("MilestoneScreen");
    }
    // Without events a goal for any match leads to the campaign; after the level is raised the
    // same goal leads to the events.
    GoTo(WinMatchAny);
    See("PickLocationScreen");

    Give(gifts::Level(150));
    // The level is given on the server, and the game takes it in when it starts.
    Restart();
    for (auto [type, place] : {std::pair(WinMatchAny, "PickEventMatchScreen"),
                               {CompleteMatchEvents, "PickEventMatchScreen"},
                               {WinMatchLadder, "Career"},
                               {WinMatchFestival, "Festival*"},
                               {UpgradeCarAny, "PickPlayerDeckScreen"},
                               {BuyPack, "StoreScreen"},
                               {WatchAd, "ProgressiveAdsScreen"},
                               {WinMatchCampaign, "PickLocationScreen"}}) {
        SCOPED_TRACE(ToText(type));
        GoTo(type);
        See(place);
        SeeNo("MilestoneScreen");
        // The places lie at different depths, so it may take up to three steps back to reach the
        // milestones or home. More than that would mean that the player is stuck.
        for (int steps = 0; steps < 3 && Place() != "MilestoneScreen" && Place() != "HomeScreen"; ++steps) {
            Back();
        }
        EXPECT_THAT(Place(), testing::AnyOf("MilestoneScreen", "HomeScreen"));
    }
}

TEST_F(MilestonesTest, TheGoButtonToTheClubsWaitsForTheirRules) {
    Give(gifts::Level(150));
    Disturb(R"({"path": "api/game/factions/sync", "times": 0, "late": 8})");
    // The rules arrive late, so the button has to remember where it was going and open the clubs
    // when they are there.
    GoTo(ObjectiveType::WinMatchClubs);
    See("Club*");
}

TEST_F(MilestonesTest, MatchesInEventsAndChallengesCount) {
    Give(gifts::ReadyForLadders(), gifts::AchievementProgress("HallOfFame-WinSpecificLadder-10", 0),
         gifts::MilestoneGoal(ObjectiveType::CompleteMatchEvents), gifts::MilestoneGoal(ObjectiveType::WinMatchLadder));
    // Reads the game's own figures at the moment of the call. Goal 0 is the one for events and
    // goal 1 the one for ladders.
    auto progress = [](size_t goal) { return Pass().GetMilestoneData()->ObjectivesData()[goal]->Progress(); };
    ReachHome();
    ReachLadder(*this, "FirstGear");
    Tap("@0.5,0.9");
    Tap("PlayRound");
    PlayBestLadderHand(*this);
    CollectLadderPrizes(*this);
    // Each match counts only for its own kind: the ladder gives 0 and 1, and the event afterwards
    // makes it 1 and 1.
    EXPECT_EQ(std::pair(progress(0), progress(1)), std::pair(0, 1));
    AchievementsPlayerDatum fame(*AchievementTrack::WithId("HallOfFame", PlayerOnServer(), Server().Now()).Progress());
    EXPECT_EQ(fame.GetGoalProgress("HallOfFame-WinSpecificLadder-10")->Progression, 1)
        << "so does the goal of that ladder";

    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    RaceOpponent(*this);
    EXPECT_EQ(std::pair(progress(0), progress(1)), std::pair(1, 1));
}

TEST_F(MilestonesTest, WhatTheNextPlayerHasReachedIsNoNews) {
    Give(gifts::MilestoneGoal(ObjectiveType::WinMatchCampaign));
    ReachHome();
    // The running game doesn't hear of this yet. Going from 0 to 1 of 2 crosses a quarter and
    // would earn a banner, but here it comes in with a change of user, so it must be taken as the
    // starting point.
    Give(gifts::MilestoneGoal(ObjectiveType::WinMatchCampaign, 1));
    OpenMilestones();
    CorvexBackend::Get()->UserChanged.Raise("somebody else");
    Tap("BootSplashScreen/Start");
    See("HomeScreen");
    Wait(1s);
    EXPECT_FALSE(Shows("Banner"));
    OpenMilestones();
    See("Objectives/1/2");
}

TEST_F(MilestonesTest, AFailedSyncAtTheEndOfTheDayHoldsUpNobody) {
    ReachHome();
    // Two refusals: the failure is noticed when the player opens the milestones, and after that
    // the pass works again.
    Disturb(R"({"path": "api/game/qelmpassdata/*", "times": 2, "status": 400})");
    Wait(24h);
    ReachHome();
    Tap("MilestonesButton");
    Tap("NetworkRequestScreen/Touch");
    ReachHome();
    OpenMilestones();
    Wait(2s);
    See("MilestoneScreen");
}

TEST_F(MilestonesTest, ATapWhileTheGoalsOfTheNewDayAreOnTheirWayOpensThem) {
    ReachHome();
    Disturb(R"({"path": "api/game/qelmpassdata/*", "late": 15})");
    Wait(24h);
    // If the answer were already there, the tap below would prove nothing.
    ASSERT_TRUE(Pass().WaitingForNetworkResponse());
    // Taps without waiting for the game to settle, which would let the answer arrive first.
    QuickTap("MilestonesButton");
    See("MilestoneScreen");
}

TEST_F(MilestonesTest, LevelsAndOtherGoalsAreSoldAtTheServersPrices) {
    SetDebugging();
    Give(gifts::Gold(200), gifts::MilestonePoints(41));
    ReachHome();
    auto gold = [this] { return PlayerOnServer().Get<UserDto>().hardCurrency1; };
    // Two levels lead from 41 points to 170 and cost 20 and 45 gold, which leaves 135.
    Pass().NetworkBuyBattlePassLevels(2, false);
    AwaitAnswer();
    EXPECT_EQ(Pass().GetCurrentPoints(), 170);
    EXPECT_EQ(gold(), 200 - 20 - 45);

    GUID id = Pass().GetCurrentPass()->id;
    // As a pro the player has four prizes for two levels. Claiming 0 and 13 leaves 12 and 1, in
    // this order.
    Pass().NetworkDebugSetIsPro(id, false);
    Pass().NetworkClaimPrizes(id, {0, 13}, false);
    WaitUntil("two prizes are left", [] { return Pass().GetPrizeIndexesLeftToClaim() == std::vector{12, 1}; });

    int old = Pass().DailyGoalDictionary().begin()->first;
    // The swap replaces the goal under another index, so the old one is gone from the dictionary.
    // Its price is what separates the 135 gold from the 125 at the end.
    Pass().NetworkSwapGoals(old, GetCurrencyServerName(CurrencyType::Gold), SeasonPass::kGoldToSwapAGoal, false, false);
    AwaitAnswer();
    EXPECT_FALSE(Pass().DailyGoalDictionary().contains(old));
    auto [index, goal] = *Pass().DailyGoalDictionary().begin();
    // Finishes the goal at one stroke. The pass gains what the goal is worth, not the 1000.
    Pass().NetworkDebugSetGoalPoints(id, index, 1000, false);
    AwaitAnswer();
    EXPECT_EQ(Pass().GetCurrentPoints(), 170 + goal->pointsWorth);
    // Taking the finished goal also removes it from those to show, so the next line finds none.
    EXPECT_EQ(Pass().TakeFirstGoalCompletedToShow(), goal);
    EXPECT_FALSE(Pass().HasGoalsCompletedToShow());
    EXPECT_EQ(gold(), 125);
}

TEST_F(MilestonesTest, APlainPassSyncsEveryQuarterOfAnHourAndSoonerWhenTheServerAsks) {
    // A pass without the game's additions. The flag is set before Init, so that it may update from
    // the beginning.
    struct PlainPass : BattlePassManager {
        explicit PlainPass(Component& host) : BattlePassManager(Game::Find<INetworkRequestHandler>(), host) {
            m_canUpdatePass = true;
            Init();
        }
    };
    ReachHome();
    PlainPass pass(*Game::Find<MilestoneContext>());
    Wait(15min);
    WaitUntil("it has synced by itself", [&] { return pass.IsPassActive(); });

    std::shared_ptr<BattlePassDTO> first = pass.GetCurrentPass();
    auto hint = std::make_shared<BattlePassData>();
    hint->needToRefresh = true;
    // The server's hint asks for a sync, but the last one was only moments ago. At 25s the old
    // record is still there and at 33s it has been replaced.
    Route(BattlePassEventCode::Network_ReceivedBattlePassData, hint);
    Wait(25s);
    EXPECT_EQ(pass.GetCurrentPass(), first) << "never within half a minute of the last";
    Wait(7s);
    Wait(1s);
    // Compares pointers: a sync brings a new record even when nothing in it has changed.
    EXPECT_NE(pass.GetCurrentPass(), first);
    // The host lives longer than this local pass, so the pass has to be ended before it goes out
    // of scope.
    pass.Dispose();
}

TEST(ProgressBanner, AnnouncesEachQuarterOfTheWay) {
    struct Case {
        int before, after, target;
        bool hasBanner;
    };
    // From 20 to 26 passes 25 and from 49 to 50 reaches the half, while 26 to 49 stays within one
    // quarter. 1 of 3 is a third and so past the first quarter. No banner comes for a step back,
    // for no change, for an unknown start of -1 or for a target of 0.
    for (auto [before, after, target, hasBanner] :
         {Case{20, 26, 100, true}, Case{26, 49, 100, false}, Case{49, 50, 100, true}, Case{80, 100, 100, true},
          Case{100, 100, 100, false}, Case{30, 20, 100, false}, Case{-1, 50, 100, false}, Case{0, 1, 3, true},
          Case{0, 1, 0, false}}) {
        EXPECT_EQ(CanSendBanner(before, after, target), hasBanner) << before << " to " << after;
    }
}

}  // namespace
}  // namespace gridlane
