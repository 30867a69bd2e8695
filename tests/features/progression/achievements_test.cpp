// The achievements as a player meets them.
#include "tools/play/features/achievements.h"

#include "contracts/game/game.h"
#include "contracts/home/i_banner_notification_service.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/scene/scene.h"
#include "features/accounts/new_player.h"
#include "features/progression/achievements/achievements_context.h"
#include "features/progression/achievements/achievements_local_server_network_handler.h"
#include "server/game_server.h"
#include "server/progression/achievement_track.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"

namespace gridlane {
namespace {

// A path without its last part: SeePoints appends the number, as in "Counter/Figures/Earned/80".
constexpr const char* kPoints = "Counter/Figures/Earned";
// The dot shows how many things wait to be claimed; with none it isn't there at all.
constexpr const char* kDot = "EnterAchievementsButton/Dot/Value";

class AchievementsTest : public JourneyTest {
protected:
    // Given before the body of the test runs, so each test's own gifts are laid on top of it.
    AchievementsTest() { Give(gifts::FreshAchievements()); }

    void Open() {
        Tap("EnterAchievementsButton");
        See("AchievementsScreen");
    }
    // Once the first week is over, the button brings a message before the screen, so that has to
    // be answered first.
    void OpenAfterFirstWeek() {
        Tap("EnterAchievementsButton");
        Tap("MessagePopup/OK");
    }
    // Taps until a known place is on top. A message counts as an end as well, because the last
    // prize or the end of the week can bring one, and a further tap here could close it before the
    // test has seen it. Where there is no Continue, a tap in the middle moves the awards on.
    void TapThroughAwards() {
        See("CardAwardPopup");
        while (Place() != "AchievementsScreen" && Place() != "MessagePopup") {
            Tap(CanTap("Continue") ? "Continue" : "@0.5,0.5");
        }
    }
    void ClaimGoal() {
        Tap("Goals/BUTTON_CLAIM");
        TapThroughAwards();
    }
    void SeePoints(int points) { See(std::string(kPoints) + "/" + std::to_string(points)); }
    // Reads the track from the server's own records at the server's time, past all that the game
    // remembers.
    AchievementTrack OnServer(const std::string& track) {
        return AchievementTrack::WithId(track, PlayerOnServer(), Server().Now());
    }
};

TEST_F(AchievementsTest, AGoalLeadsToAMatchWhoseBannerLeadsToThePrize) {
    // The goal claimed below brings 10 points, and 70 + 10 reaches the prize at 80.
    Give(gifts::StarterCards(), gifts::AchievementPoints("FirstWeek", 70));
    ReachHome();
    SeeNo(kDot);
    TakePicture("home");
    Open();
    See("Goals/Win a campaign match");
    EXPECT_FALSE(CanTap("Day 2"));
    TakePicture("week_begun");

    Tap("Goals/Go#1");
    Tap("LOCATION_UK_REGION");
    Tap(MatchTile(*this, 1));
    PlayBestHand(*this);
    Tap("@0.5,0.1");
    PickPrizes(*this);
    // The banner may show its text before its button works, so both are waited for.
    WaitUntil("the goal's banner is open",
              [this] { return Shows("Banner/Win a campaign match") && CanTap("Banner/Go"); });
    TakePicture("banner");
    Tap("Banner/Go");
    See("AchievementsScreen");

    // ClaimGoal isn't used here, because the points start to fly when the awards close. The loop
    // ends as soon as the popup is gone, in time to catch them.
    Tap("Goals/BUTTON_CLAIM");
    See("CardAwardPopup");
    while (Shows("CardAwardPopup")) {
        QuickTap(CanTap("Continue") ? "Continue" : "@0.5,0.5");
        Wait(0.3s);
    }
    // An inactive object doesn't count, so the effect has to be running and not merely exist.
    WaitUntil("points fly", [] { return static_cast<bool>(Scene::FindObject("LicensePointsFX", Inactive::Skip)); });
    TakeStrip("points_fly", 9, 2s);
    SeePoints(80);
    See("Goals/Win 3 campaign matches");
    // The match that completed the first goal counts towards the next as well, so this one begins
    // at 1 of 3.
    See("Goals/1/3");

    // Read before the prize is claimed, to be compared with what the server holds afterwards.
    int gold = Figure("TopBarScreen/Gold");
    Tap("Timeline/BUTTON_CLAIM");
    TapThroughAwards();
    SeeNo("Timeline/BUTTON_CLAIM");
    AgreeWithServer();
    EXPECT_EQ(PlayerOnServer().Get<UserDto>().hardCurrency1, gold + 10);

    // After the restart nothing is left of the screen's own state, so points, prize and progress
    // must come from what was kept.
    Restart();
    Open();
    SeePoints(80);
    See("Timeline/Claimed");
    See("Goals/1/3");

    using testing::ElementsAre;
    // Opened once before and once after the restart, but the completion below is still reported a
    // single time.
    EXPECT_THAT(Reported("Onboarding.Opened"), testing::SizeIs(2));
    EXPECT_THAT(Reported("Onboarding.Complete"),
                testing::Contains(Says({{"Objective_Type", "WinMatchCampaign"}, {"Amount", "1"}})).Times(1));
    EXPECT_THAT(Reported("Onboarding.Claimed"), ElementsAre(Says({{"Reward_Points", "10"}})));
    // One claim on the timeline gives two rewards, each reported by itself, the gold first.
    EXPECT_THAT(Reported("Onboarding.ClaimPrize"),
                ElementsAre(Says({{"RewardType", "Gold"}, {"RewardAmount", "10"}, {"PointsRequired", "80"}}),
                            Says({{"RewardType", "Cash"}})));
}

TEST_F(AchievementsTest, ANewLevelIsAnnouncedThoughItComesBeforeTheProgress) {
    ReachHome();
    // Passes 105 without stopping at it. The goal counts as complete, and its bar ends at its
    // target: 105/105, not 107/105.
    Give(gifts::Level(107));  // a match can bring several levels at once
    Open();
    See("Banner/Reach level 105");
    See("Banner/Complete");
    // Leaves the goal's tab, so that the banner has somewhere to lead.
    Tap("AchievementsScreen/Garage");
    Tap("Banner/Go");  // leads to the goal's tab, though the screen is open already
    See("Goals/105/105");
}

TEST_F(AchievementsTest, ABannerThatHasWaitedTellsTheLatestProgress) {
    Give(gifts::AchievementProgress("FirstWeek-Cars-12", 0));
    ReachHome();
    // Keeps the place occupied while the progress goes to 3 and then to 5. The goal's banner has
    // to wait behind it and may take its numbers only when it appears.
    Game::Find<IBannerNotificationService>()->EnqueueBannerNotification({.Message = "A banner before it"});
    for (int cars : {3, 5}) {
        Give(gifts::AchievementProgress("FirstWeek-Cars-12", cars));
        Game::Find<AchievementsContext>()->Manager().RefreshQuietly([] {});
        Wait(0.5s);
    }
    See("Banner/A banner before it");
    See("Banner/Collect 12 cars");
    See("Banner/5/12");
}

TEST_F(AchievementsTest, ABannerLeadsFromOneTrackToAnotherUnlessItsPrizeIsClaimed) {
    Give(gifts::Level(250), gifts::NoAchievementBanners());
    ReachHome();
    // Past the first week, so that the other tracks are open.
    Wait(8 * 24h);
    OpenAfterFirstWeek();
    Tap("This week");
    Tap("Timeline/Pack");
    See("StoreScreenPackPurchaseConfirmationPopup");
    TakePictureInAllShapes("pack_preview");
    Back();
    Tap("Timeline/Item");
    See("NeededItemsPopup");
    // Two goals of a track other than the one on the screen are completed together, so two banners
    // are due.
    Give(gifts::AchievementProgress("HallOfFame-WinMatchAny-50", 50),
         gifts::AchievementProgress("HallOfFame-WinMatchLadder-20", 20));
    Wait(61min);  // the server is asked again
    Tap("Banner/Go");
    See("Goals/50/50");
    EXPECT_EQ(Place(), "AchievementsScreen");
    // The banner has led to the goal but claimed nothing. The two claims then bring 10 points
    // each.
    SeePoints(0);
    ClaimGoal();
    ClaimGoal();
    SeePoints(20);
    // Gives the second banner time to appear, if it were still waiting.
    Wait(4s);
    EXPECT_FALSE(Shows("Banner")) << "The second goal's prize has been claimed, too";
}

TEST_F(AchievementsTest, TheEndOfTheWeekIsToldWhenThePrizeHasBeenSeen) {
    Give(gifts::AchievementProgress("FirstWeek-WinMatchCampaign-1", 1));
    ReachHome();
    Open();
    AchievementsManager& manager = Game::Find<AchievementsContext>()->Manager();
    // Stops three seconds before the week's end, so the prize is claimed in time and the five
    // seconds after that carry the clock past the end with the awards still open.
    Wait(Duration((manager.CurrentlyActiveTrackData()->EndDate() - manager.Now()).TotalSeconds()) - 3s);
    Tap("Goals/BUTTON_CLAIM");
    See("CardAwardPopup");
    Wait(5s);
    // The message of the end has to wait behind the awards; it is there only once they have been
    // tapped away.
    EXPECT_EQ(Place(), "CardAwardPopup");
    TapThroughAwards();
    Tap("MessagePopup/OK");
    See("Today");
}

TEST_F(AchievementsTest, TheClockOpensDaysEndsTheWeekAndResetsTheDailyGoals) {
    Give(gifts::AchievementProgress("FirstWeek-BuyPack-1", 1));
    ReachHome();
    SeeNo(kDot);  // the goal belongs to a later day
    Open();
    // One second past the day's edge, with the screen open all the while: the second day must
    // unlock without the screen being opened again, and the third must not.
    Wait(24h + 1s);
    Tap("Day 2");
    Tap("AchievementsScreen/Garage");
    See("Goals/BUTTON_CLAIM");
    EXPECT_FALSE(CanTap("Day 3"));

    // Together with the first wait this makes seven days and a second, just past the week.
    Wait(6 * 24h);
    See("ONBOARDING_ACHIEVEMENTS_TRACK_ENDED");
    Tap("MessagePopup/OK");
    See("Today");
    SeeNo("Day 1");
    // The campaign goal was never completed, so the end of its week is reported, and once.
    EXPECT_THAT(Reported("Onboarding.Expired"),
                testing::Contains(Says({{"ObjectiveType", "WinMatchCampaign"}, {"Amount", "1"}})).Times(1));

    ReachHome();
    Open();
    ClaimGoal();  // the goal for visiting the game
    SeePoints(10);
    Wait(24h);
    SeePoints(0);
    See("Goals/BUTTON_CLAIM");  // the visit counts for the new day too, although the screen has stayed open
    // Asks the server too, so that a screen which merely showed 0 wouldn't pass.
    EXPECT_EQ(OnServer("Daily").Progress()->currentPoints, 0);

    Tap("Rally fortnight");
    // The fortnight ends while its tab is open. The screen moves to another track, and the tab of
    // the same name then starts from nothing.
    Wait(14 * 24h);
    See("Goals/Race 5 matches");
    Tap("Rally fortnight");  // the next one has begun
    See("Goals/0/3");

    Tap("Hall of fame");
    Tap("Goals/Bar");
    // What can be read depends on how far the list is scrolled, so an equal text after the refresh
    // means that it has stayed in place.
    std::string goals = Read("AchievementsScreen/Goals");
    Wait(61min);  // the server is asked again
    EXPECT_EQ(Read("AchievementsScreen/Goals"), goals) << "the list has scrolled by itself";
}

TEST_F(AchievementsTest, TheDotFollowsANewDayAlsoWhenThePlayerHasBeenElsewhere) {
    Give(gifts::AchievementProgress("FirstWeek-BuyPack-1", 1));
    ReachHome();
    Open();
    // Unlike in the test before, the screen is closed when the day changes, so the dot has to
    // notice the new day without its help.
    ReachHome();
    SeeNo(kDot);
    Wait(24h + 1s);
    EXPECT_EQ(Read(kDot), "1");
}

TEST_F(AchievementsTest, AServerThatHasNoTracksIsAskedOnceAnHour) {
    ReachHome();
    Disturb(R"({"path": "api/game/achievements/sync", "times": 0, "with": {"achievementTracks": []}})");
    // Ninety minutes hold one full hour but not two, so one request is right. An empty list of
    // tracks mustn't be taken for one that still has to be fetched, or the count would rise with
    // every look.
    for (int minutes = 0; minutes < 90; minutes += 5) {
        Wait(5min);
    }
    EXPECT_EQ(std::ranges::count(GetDevice().Connection().sent, "api/game/achievements/sync", &DirectHttp::Sent::path),
              1);
}

TEST_F(AchievementsTest, AFailedClaimCanBeMadeAgainAndALostAnswerPaysOnce) {
    Give(gifts::AchievementProgress("FirstWeek-WinMatchCampaign-1", 1),
         gifts::AchievementProgress("FirstWeek-WinMatchCampaign-3", 3));
    ReachHome();
    EXPECT_EQ(Read(kDot), "2");
    Open();
    // Refuses a single claim. The player closes the error with a touch, and the goal must still be
    // there to claim.
    Disturb(R"({"path": "api/game/achievements/claimgoalrewards", "times": 1, "status": 400})");
    Tap("Goals/BUTTON_CLAIM");
    Tap("NetworkRequestScreen/Touch");
    ReachHome();
    Open();
    ClaimGoal();
    // Ten and not twenty: the refused claim has paid nothing.
    SeePoints(10);

    // The game ends once the claim has been sent, so the server has paid but the game never hears
    // of it.
    KillAfter("api/game/achievements/claim*");
    Tap("Goals/BUTTON_CLAIM");
    Restart();
    // The start afterwards learns from the server that the goal is claimed, so no dot is left. The
    // exact cash shows that neither of the two prizes was paid twice.
    SeeNo(kDot);
    EXPECT_EQ(Figure("TopBarScreen/Cash"), 5800);
}

TEST_F(AchievementsTest, TheLastPrizeOfTheWeekLeadsOverToTheOtherTracks) {
    // Enough points for all five prizes of the timeline, so that claiming the last one finishes
    // the week.
    Give(gifts::Level(250), gifts::NoAchievementBanners(), gifts::AchievementPoints("FirstWeek", 490));
    ReachHome();
    Open();
    for (int level = 0; level < 5; ++level) {
        Tap("Timeline/BUTTON_CLAIM");
        TapThroughAwards();
    }
    See("ONBOARDING_ACHIEVEMENTS_COMPLETED_ALL");
    Tap("MessagePopup/OK");
    See("Today");
    AgreeWithServer();
    // The message has been answered, so the button now leads straight to the other tracks, even in
    // a new run.
    Restart();
    Open();
    See("Today");
    SeeNo("MessagePopup");
}

TEST_F(AchievementsTest, TheLastGoalOfTheWeekIsFollowedByOneMessage) {
    Give(gifts::Level(250), gifts::NoAchievementBanners(), gifts::AchievementPoints("FirstWeek", 480),
         gifts::AchievementProgress("FirstWeek-WinMatchCampaign-3", 3));
    ReachHome();
    Open();
    // The other order than in the test before: the timeline is emptied first, and the message has
    // to wait for the last goal.
    for (int level = 0; level < 5; ++level) {
        Tap("Timeline/BUTTON_CLAIM");
        TapThroughAwards();
    }
    ClaimGoal();
    See("ONBOARDING_ACHIEVEMENTS_COMPLETED_ALL");
    Tap("MessagePopup/OK");
    See("Today");
    // A second message would come on top within this time, and the place would no longer be the
    // screen.
    Wait(2s);
    EXPECT_EQ(Place(), "AchievementsScreen");
}

TEST_F(AchievementsTest, TheBackKeyOnTheLastMessageOfTheWeekLeadsOverToo) {
    ReachHome();
    Open();
    Wait(8 * 24h);
    See("ONBOARDING_ACHIEVEMENTS_TRACK_ENDED");
    // The back key must do what OK does and not merely close the message over a track that has
    // ended.
    Back();
    See("Goals/Race 5 matches");
}

TEST_F(AchievementsTest, TheNextPlayerOnTheDeviceHasAFirstWeekOfTheirOwn) {
    ReachHome();
    Wait(8 * 24h);
    OpenAfterFirstWeek();
    ReachHome();
    Ref<AchievementsContext> achievements = Game::Find<AchievementsContext>();
    // Without a finished week the wait below could be met at once and would prove nothing.
    ASSERT_TRUE(achievements->HasOnboardingTrackFinished());

    // The context is the same object before and after, so it has to drop the former player's
    // finished week by itself.
    Game::Find<NewPlayer>()->Begin();
    WaitUntil("their week runs",
              [&] { return achievements->Manager().CurrentTrackType() == AchievementsTrackType::Onboarding; });
}

TEST_F(AchievementsTest, EachCompletionAndEachEndIsReportedOnce) {
    // Counts the reports of one event for one goal. A report without a goal's name yields an empty
    // text and so matches none.
    auto reportsOf = [](const char* event, const char* goal) {
        return std::ranges::count(Reported(event), goal,
                                  [](const Json& each) { return each.value("Objective_Name", ""); });
    };
    const char* const won = "FirstWeek-WinMatchCampaign-1";
    Give(gifts::AchievementProgress(won, 1));
    ReachHome();
    Open();
    ClaimGoal();
    EXPECT_EQ(LastReported("Onboarding.Claimed").value("Sub_Group", ""), "Campaign");
    // The completion is still known to the server after the restart, but it has been reported
    // already and mustn't be again.
    Restart();
    Open();
    EXPECT_EQ(reportsOf("Onboarding.Complete", won), 1);

    // Long enough for both the week and the fortnight to end.
    Wait(15 * 24h);
    Tap("MessagePopup/OK");
    ReachHome();
    Open();  // its sync brings the ended fortnight back for a frame
    // A claimed goal doesn't expire; the unfinished ones do, once each. The daily goal too has a
    // single report although many days have gone by, and the next day adds exactly one.
    EXPECT_EQ(reportsOf("Onboarding.Expired", won), 0);
    EXPECT_EQ(reportsOf("Onboarding.Expired", "FirstWeek-BuyPack-1"), 1);
    EXPECT_EQ(reportsOf("Onboarding.Expired", "RallyFortnight-OffRoad-3"), 1);
    EXPECT_EQ(reportsOf("Onboarding.Expired", "Daily-WinMatchAny-3"), 1);
    Wait(24h);
    EXPECT_EQ(reportsOf("Onboarding.Expired", "Daily-WinMatchAny-3"), 2);
}

TEST_F(AchievementsTest, TheWayBackFromAGoalLeadsToALivingScreen) {
    ReachHome();
    Open();
    Tap("AchievementsScreen/Garage");
    Tap("Goals/Go#1");
    See("PickPlayerDeckScreen");
    // The way back ends on the tab from which the goal was followed, not on the first one.
    Back();
    See("Goals/Buy an upgrade");
    // The screen that was come back to must still follow the clock: the week's message has to
    // appear on it, and back from there leads home and not to the garage.
    Wait(8 * 24h);
    Tap("MessagePopup/OK");
    See("Today");
    Back();
    See("HomeScreen");
}

TEST_F(AchievementsTest, AGoalLeadsToItsLocationOrItsLadder) {
    Give(gifts::Level(150));
    ReachHome();
    // Five days and an hour, so that Day 6 is open.
    Wait(5 * 24h + 1h);
    Open();
    Tap("Goals/Go#2");
    See("PickMatchScreen");
    auto goHomeByTheNews = [this] {  // which doesn't leave the campaign
        Tap("NoticeboardButton");
        See("NoticeboardScreen");
        Back();
    };
    goHomeByTheNews();
    Tap("HomeScreen/Race");
    Tap("SinglePlayerModeSelectScreen/Campaign");  // the goal has led to its location only once
    See("PickLocationScreen");
    goHomeByTheNews();
    // The campaign is still open and has just shown its list of locations, yet following the goal
    // again leads to the location's matches.
    Open();
    Tap("Goals/Go#2");
    See("PickMatchScreen");
    ReachHome();
    Open();
    Tap("Day 6");
    Tap("Goals/Go#2");
    // The goal leads to one ladder and not to the choice among them, so the other's name mustn't
    // be seen.
    See("First Gear");
    SeeNo("Country Miles");
}

TEST_F(AchievementsTest, AGoalLeadsToTheEventsOrTheStore) {
    Give(gifts::Level(150));
    ReachHome();
    // Opens the fourth day. The earlier days stay open, so Day 3 can be picked further down.
    Wait(3 * 24h + 1h);
    Open();
    Tap("Day 4");
    Tap("Goals/Go#1");
    See("PickEventMatchScreen");
    ReachHome();
    Open();
    Tap("Day 3");
    Tap("AchievementsScreen/Collection");
    Tap("Goals/Go#1");
    See("StoreScreen");
}

TEST_F(AchievementsTest, AGoalLeadsToItsLesson) {
    SetOpening(Opening::Lessons);
    // All lessons before the upgrade are passed, which leaves that one for the goal to lead to.
    // The lesson on the achievements isn't among them and is marked separately.
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_1"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    ReachHome();
    Open();
    Tap("Goals/Go#2");
    FollowLessonsTo(*this, "RaceScenarioScreen");
}

TEST_F(AchievementsTest, WithoutDailyGoalsTheEndOfTheWeekClosesScreenAndButton) {
    SetFeature("DailyObjectivesAchievements", false);
    ReachHome();
    Open();
    Wait(8 * 24h);
    // No message is tapped away here: with no other track to lead over to, the screen closes by
    // itself and the button goes with it.
    See("HomeScreen");
    SeeNo("EnterAchievementsButton");
}

TEST_F(AchievementsTest, BothModesFitEveryWindow) {
    using namespace gifts;
    // The 190 points and the 10 of one goal make the 200 seen below. The gifts leave goals in all
    // stages: complete, part of the way (14 of 25) and untouched.
    Give(AchievementPoints("FirstWeek", 190), AchievementPoints("HallOfFame", 70),
         AchievementProgress("FirstWeek-WinMatchCampaign-1", 1), AchievementProgress("FirstWeek-UpgradeCarAny-8", 8),
         AchievementProgress("FirstWeek-FuseCarAny-1", 1), AchievementProgress("HallOfFame-WinMatchAny-50", 50),
         AchievementProgress("HallOfFame-WinMatchEvents-25", 14));
    ReachHome();
    Wait(49h);
    Open();
    Tap("Timeline/BUTTON_CLAIM");
    TapThroughAwards();
    Tap("Day 2");
    Tap("AchievementsScreen/Garage");
    ClaimGoal();
    SeePoints(200);
    TakePictureInAllShapes("week");

    ReachHome();
    Wait(7 * 24h);
    OpenAfterFirstWeek();
    TakePictureInAllShapes("daily");
    Tap("Hall of fame");
    SeePoints(70);
    // This track has no end, so the line that counts down to one must be absent.
    SeeNo("ACHIEVEMENTS_ENDS_IN");
    TakePictureInAllShapes("permanent");
}

TEST_F(AchievementsTest, EveryGermanTextFits) {
    SetLanguage("DE");
    ReachHome();
    auto lookAtEach = [this](std::initializer_list<const char*> groups) {
        for (const char* group : groups) {
            Tap(std::string("AchievementsScreen/") + group);
            // The first tab is open from the start. Some groups have fewer than three, so a tab is
            // tapped only where it shows.
            for (size_t tab = 1; tab < 3; ++tab) {
                if (std::string next = Format("[TabMenu] SubGroupButtons/Deselected#{0}", tab); Shows(next)) {
                    Tap(next);
                }
            }
            TakePicture(std::string("german_") + group);
        }
    };
    // Opens all seven days. The further day after the first round ends the week and brings the
    // other tracks.
    Wait(6 * 24h + 1h);
    Open();
    lookAtEach({"Tag 1", "Tag 2", "Tag 3", "Tag 4", "Tag 5", "Tag 6", "Tag 7"});
    ReachHome();
    Wait(24h);
    OpenAfterFirstWeek();
    lookAtEach({"Heute", "Diese Woche", "Rallye-Wochen", "Ruhmeshalle"});
}

TEST_F(AchievementsTest, TheDevelopersWeekIsAnsweredInsideTheGameAndKept) {
    using LocalServer = AchievementsLocalServerNetworkHandler;
    // The flag alone doesn't change the running game. One sync is made to fail, and the touch on
    // the error starts the game again, which then loads its tracks from the local handler.
    auto switchItOn = [this] {
        Game::Find<AchievementsContext>()->m_useLocalServer = true;
        Disturb(R"({"path": "api/game/achievements/sync", "times": 1, "status": 400})");
        Tap("EnterAchievementsButton");
        Tap("NetworkRequestScreen/Touch");  // the game starts again with a boot sync
        ReachHome();
        Wait(1s);
    };
    ReachHome();
    // A handler of the test's own, not the one in the game. It completes the goals beforehand, and
    // the game finds them complete after the switch, so they have to pass through what the handler
    // stores.
    auto tools = std::make_shared<LocalServer>();
    tools->NetworkRequest<AchievementsSyncResponseDto>(LocalServer::kCompleteAllPath, Json::object(), nullptr, nullptr);
    Wait(1s);
    switchItOn();
    Open();
    See("Goals/Win 10 Event Matches");
    ClaimGoal();
    SeePoints(5);
    See("Goals/Win 12 Event Matches");
    Tap("Timeline/BUTTON_CLAIM");
    TapThroughAwards();
    // The points must be in the file and not just on the screen. A file that can't be read gives
    // an empty text, which fails the check instead of ending the test.
    EXPECT_THAT(File::Read(LocalServer::GetServerDataPath()).value_or(""), testing::HasSubstr(R"("PointsAwarded":5)"));
}

}  // namespace
}  // namespace gridlane
