/*
 * Plays through the news of the game as a player meets it: popups on the home screen, the
 * noticeboard with its messages, the links they carry, and links that come from outside. A test
 * first arranges the player's age, level and lessons, then starts the game and taps its way along,
 * while Disturb() makes the campaign server slow, failing or silent. What is checked is the
 * screen, the number on the noticeboard button, the reports and requests that were sent, and the
 * files with seen and read marks. Since those marks outlive a restart and the news depends on the
 * account's age, the order of gifts, starts and waits decides what each test sees.
 */
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/marketing/i_campaign_interstitial_service.h"
#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/scene/scene.h"
#include "features/accounts/new_player.h"
#include "features/analytics/fanout/local_attribution.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "features/marketing/inbox/ui_inbox_message_tile.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"
#include "features/marketing/timed_splash_screen.h"
#include "platform/data_folder.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"
#include "tools/play/features/progression.h"
#include "tools/play/features/stories.h"

namespace gridlane {

namespace {

// Names a production address and no other, to test that a service so set up can still send
// requests. The using declaration makes GetRequest() callable from the test, and the address is
// that of the campaign server.
class ProductionOnlyService : public CorvexCloudServices<ProductionOnlyService> {
    DESCRIBE(ProductionOnlyService, CorvexSingleton<ProductionOnlyService>)
public:
    using CorvexCloudServices::GetRequest;

private:
    std::string GetProductionServerBaseAddress() const override { return MakersServices::Address(); }
};
DESCRIBED(ProductionOnlyService)

class NewsTest : public JourneyTest {
protected:
    NewsTest() {
        SetLanguage("EN");  // the tests name the messages of the campaign server in English
        // Messages are released by the age of the account: at thirty days nine are unseen, at zero
        // days two. Tests about beginners call this again with their own number, and the later
        // gift counts.
        Give(gifts::RegisteredDaysAgo(30));
    }

    void OpenNoticeboard() {
        Tap("NoticeboardButton");
        See("NoticeboardScreen");
    }
    void PassTheLessons() {
        Give(gifts::LessonsPassedBefore(""));
        for (const char* flag :
             {"ftue_holding_pool", "unlock_multiplayer", "FTUE_OnboardingAchievements", "FTUE_OnboardingCRC"}) {
            Give(gifts::LessonPassed(flag));
        }
    }
    /// Begins after the lessons, with everything that greets a player still to come, and claims the daily gift.
    void ComeInAndClaimTheGift() {
        // Everything up to the call of ClaimTheFirstGift() has to happen before the game runs,
        // because that method starts it.
        for (const char* popup : {"InterstitialPopup", "HomeScreenOfferPopup"}) {
            Expect(popup);
        }
        GetDevice().LetOffersCome();
        PassTheLessons();
        Give(gifts::Level(160));
        ClaimTheFirstGift();
    }
    void ClaimTheFirstGift() {
        for (const char* popup : {"DailyRewardClaimPopup", "CrossPromoPopup"}) {
            Expect(popup);
        }
        GetDevice().LetNewsCome();
        Give(gifts::DailyGift());
        Start();
        Tap("BootSplashScreen/Start");
        Tap("DailyRewardClaimPopup/Claim");
        // How many taps the gift needs is left open. The loop has no limit of its own and ends
        // only when the popup with the details is there.
        while (!Shows("DailyRewardInfoPopup")) {
            Tap("@0.5,0.5");
        }
        Tap("Continue");
    }
    // Names parts of the errors that a failing campaign server causes. Call it before the
    // disturbance, so that they are already expected when they occur.
    void ExpectCampaignErrors() {
        for (const char* words :
             {"Request failed", "corvex campaigns", "Unsuccessful Post", "thumbnail", "Tried to get"}) {
            ExpectError(words);
        }
    }
    static void SendFromOutside(const Json& link) {
        // The game picks the link up from this file while it runs, so tests wait a few seconds
        // after writing it.
        File::Write(LocalAttribution::NewsFile(), Json{{"appOpenAttribution", link}}.dump());
    }
    /// From home, follows the button of the message with that title.
    void Follow(const char* title) {
        ReachHome();
        OpenNoticeboard();
        // The row shows only some of the messages at first, and each "More" brings further ones.
        // The title must belong to a message that this player gets, in the language that is set,
        // as nothing else ends the loop.
        while (!Shows(title)) {
            Tap("More");
            Wait(1s);
        }
        Tap(title);
        Tap("Message/Go");
    }
};

TEST_F(NewsTest, NoMessageInterruptsTheDrivingSchool) {
    SetOpening(Opening::Lessons);
    // The player is left in the middle of the lessons, which is the state in which news has to
    // hold back.
    Give(gifts::StoriesToldBut(), gifts::LessonsPassedBefore("ftue_off_road"),
         gifts::LessonPassed("FTUE_OnboardingAchievements"));
    ClaimTheFirstGift();
    SeeNo("DailyRewardInfoPopup");
    Wait(3s);
    EXPECT_FALSE(Shows("CrossPromoPopup"));
    // The message was put off and not used up: it must still count as unseen.
    EXPECT_TRUE(CorvexCampaigns::Get()->HasUnseenCampaigns(CampaignIntent::InboxMessage)) << "it comes later";
}

TEST_F(NewsTest, NewsComesInItsOrderAndOnlyOnce) {
    SetOpening(Opening::Lessons);
    Give(gifts::StoriesToldBut());
    ComeInAndClaimTheGift();
    Tap("CrossPromoPopup/Close");
    See("The store has something for you");
    TakePictureInAllShapes("interstitial");
    // The popup can't be closed in its first second.
    Wait(1s);
    Tap("InterstitialPopup/Close");
    See("Events run around the clock");
    Tap("InterstitialPopup/Close");
    Tap("HomeScreenOfferPopup/Close");

    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 9);
    OpenNoticeboard();
    // Opening the noticeboard marks what its row shows, here three messages: 9 - 3 = 6. The others
    // stay unseen until "More" brings them in.
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 6);
    TakePictureInAllShapes("noticeboard");
    Tap("More");
    TakePicture("noticeboard_more");
    Tap("More");
    See("Welcome to the paddock");
    SeeNo("More");
    Tap("CommunityTab");
    TakePictureInAllShapes("community");
    Tap("Community/Team");
    EXPECT_THAT(GetDevice().OpenedAddresses(), testing::ElementsAre(testing::EndsWith("pages/credits.html")));
    Tap("InboxTab");
    ScrollTo("The right car for each track");
    Tap("The right car for each track");
    TakePictureInAllShapes("message");
    // A weak pointer, since a shared one would itself keep the picture alive and the wait at the
    // end of this visit could never succeed.
    std::weak_ptr<Texture> picture = Find("Message/Picture").Find<RawImage>()->GetTexture();
    Back();
    SeeNo("Message");
    Back();
    See("HomeScreen");
    WaitUntil("the pictures are freed", [&] { return picture.expired(); });

    // Both interstitials were reported once each, and the last report belongs to the second one,
    // which leads to the events.
    EXPECT_EQ(Reported("Interstitial.PopUp").size(), 2u);
    EXPECT_EQ(LastReported("Interstitial.PopUp")["DeepLink"], "gridlane://PickEventMatchScreen");
    EXPECT_EQ(LastReported("Interstitial.Closed")["Action"], "Dismissed");
    EXPECT_EQ(Reported("InboxMessage.Preview").size(), 9u);  // one of them was shown on the home screen
    EXPECT_EQ(LastReported("InboxMessage.Read")["NewMessage"], "True");
    EXPECT_EQ(Reported("CommunityTab.Viewed").size(), 1u);

    Restart();
    Wait(5s);
    EXPECT_FALSE(Shows("InterstitialPopup"));
    // The plain label means that no number is left on the button. Seen and read are separate
    // marks: the rows below still say "New", because passing by in the row is not the same as
    // being opened.
    EXPECT_EQ(Read("NoticeboardButton"), "News");
    OpenNoticeboard();
    EXPECT_EQ(ReadAll("Row/New").size(), 3u);
    Tap("Row/New");
    Restart();
    OpenNoticeboard();
    EXPECT_EQ(ReadAll("Row/New").size(), 2u) << "it was read, though the game ended before it was closed";
}

TEST_F(NewsTest, ANewcomerIsToldOneThingAfterTheOther) {
    Give(gifts::RegisteredDaysAgo(0));
    ReachHome();
    // Counts the messages released so far, seen or not, while the dot counts only the unseen.
    // After a day the two differ: 2 + 1 = 3 released, but 1 unseen.
    auto announced = [] { return CorvexCampaigns::Get()->CampaignCount(CampaignIntent::InboxMessage); };
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 2);
    EXPECT_EQ(announced(), 2) << "after the daily gift";
    OpenNoticeboard();
    TakePicture("noticeboard_of_a_newcomer");
    Back();
    Wait(24h);
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 1);
    EXPECT_EQ(announced(), 3);
}

TEST_F(NewsTest, WhatComesWhileTheNoticeboardIsOpenIsAddedToItsRow) {
    Give(gifts::RegisteredDaysAgo(0));
    ReachHome();
    OpenNoticeboard();
    Wait(24h);
    See("The right car for each track");
    Tap("The right car for each track");
    // The row also grows while one of its messages is open for reading, and the earlier messages
    // stay in it.
    Wait(24h);
    See("Why did I lose?");
    Back();
    See("A gift every day");
}

TEST_F(NewsTest, WhatComesWhileThePlayerReadsIsNewUntilItHasBeenInTheRow) {
    Give(gifts::RegisteredDaysAgo(0));
    ReachHome();
    OpenNoticeboard();
    // The pictures are slow, so the message that arrives after a day has not come into the row
    // when the player opens another one. It arrives there behind the open message, and as the
    // player goes home from the reader it must still count as new.
    Disturb(R"([{"path": "campaigns/files/*", "times": 0, "late": 30}])");
    Wait(24h);
    QuickTap("Welcome to the paddock");
    Wait(1min);
    Tap("TopBarScreen/Home");
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 1);
}

TEST_F(NewsTest, WithoutACampaignServerTheOfferStillComes) {
    SetOpening(Opening::Lessons);
    Give(gifts::StoriesToldBut());
    ExpectCampaignErrors();
    // With the campaign server failing, the cross promotion and both interstitials drop out, and
    // the offer must not wait for them.
    Disturb(R"([{"path": "campaigns/*", "times": 0, "status": 500}])");
    ComeInAndClaimTheGift();
    Tap("HomeScreenOfferPopup/Close");
    EXPECT_EQ(Read("NoticeboardButton"), "News");
    OpenNoticeboard();
    See("NOTICEBOARD_FAILED");
}

TEST_F(NewsTest, NewsThatLeadsAwayLeavesTheRestForLater) {
    Expect("InterstitialPopup");
    GetDevice().LetNewsCome();
    Start();
    Tap("BootSplashScreen/Start");
    See("The store has something for you");
    Back();
    EXPECT_TRUE(Shows("The store has something for you")) << "not in its first second";
    QuickTap("InterstitialPopup/Go");
    // A second tap on the same spot, as a hasty finger would do, must neither stop the way to the
    // store nor lead elsewhere.
    QuickTap(FingerPlace());
    See("StoreScreen");
    Back();
    Wait(10s);
    EXPECT_EQ(Place(), "HomeScreen") << "events are still locked";
    // The second interstitial leads to the events, so it appears only once the level unlocks them.
    Give(gifts::Level(150));
    Quit();
    Start();
    Tap("BootSplashScreen/Start");
    See("Events run around the clock");
    // The game ends while the message is on the screen and unanswered. Being shown is not enough
    // to use it up, so it comes again at the next start.
    Kill();
    Start();
    Tap("BootSplashScreen/Start");
    See("Events run around the clock");
    Tap("InterstitialPopup/Go");
    See("PickEventMatchScreen");
}

TEST_F(NewsTest, NothingComesBetweenAMessageAndWhereItLeads) {
    GetDevice().LetOffersCome();
    ClaimTheFirstGift();
    Tap("CrossPromoPopup/Go");
    See("StoreScreenPackPurchaseConfirmationPopup");
    // This closes only the purchase popup. The player is still in the store, where no further
    // popup may come.
    Back();
    Wait(1s);
    EXPECT_EQ(Place(), "StoreScreen") << "the welcome box waits until the player is home again";
}

TEST_F(NewsTest, MessagesMayArriveWhileThePlayerLooksElsewhere) {
    ReachHome();
    OpenNoticeboard();
    Disturb(R"([{"path": "campaigns/files/*", "times": 0, "late": 3}])");
    // The player leaves the tab before the slow pictures have arrived. The row must cope with that
    // and be complete on the return.
    QuickTap("More");
    QuickTap("CommunityTab");
    Wait(5s);
    Tap("GiftTab");
    See("DailyRewardInfoPopup");
    Back();
    ScrollTo("Cars that you have never seen");
    // This time the player leaves the noticeboard itself before the messages arrive. The wait
    // below is longer than the delay of 3, so late arrivals would have had time to be marked as
    // seen by mistake.
    QuickTap("More");
    Back();
    See("HomeScreen");
    Wait(5s);
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 2) << "the last two never came into the row";
}

TEST_F(NewsTest, ALinkFromOutsideWaitsForThePlayerAndSparesALesson) {
    const Json pack{{"Pack", "f91a75cd-7387-5892-a735-b2a8a89f26e9"}};
    // Sends the link while the game stands at its start button, and taps only after the game has
    // had time to notice it. The link must be remembered until then.
    auto startBy = [this](const Json& link) {
        Start();
        See("BootSplashScreen/Start");
        SendFromOutside(link);
        Wait(3s);
        Tap("BootSplashScreen/Start");
    };
    SetOpening(Opening::Lessons);
    Give(gifts::StoriesToldBut());
    startBy(pack);
    Wait(5s);
    // During the lessons the link is not followed. The same link leads to the pack once they are
    // passed.
    EXPECT_FALSE(Shows("StoreScreen"));

    PassTheLessons();
    Quit();
    startBy(pack);
    See("StoreScreenPackPurchaseConfirmationPopup/Trackside");
    Quit();
    startBy({{"TargetScreen", "PickPlayerDeckScreen"}});
    See("PickPlayerDeckScreen");
    Back();
    See("HomeScreen");
}

TEST_F(NewsTest, ALinkFromOutsideSparesAMatch) {
    ReachHome();
    ReachMatch(*this, 1);
    FillHand(*this);
    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    // The link asks for the home screen, which would end the match if it were followed now.
    SendFromOutside({{"TargetScreen", "HomeScreen"}});
    Wait(3s);
    See("QuickChallengeCardPickScreenWithOpponentHand");
}

TEST_F(NewsTest, ADeletedGameLeavesNoMarks) {
    ReachHome();
    // Following a message leaves both a seen and a read mark, so there is something to delete.
    Follow("A gift every day");
    See("DailyRewardInfoPopup");
    Route(GameEventCode::SaveGameDeleted);
    // Saving after the deletion writes what the service still holds in memory. Two empty lists
    // show that the marks are gone from there as well and can't return to the files.
    Game::Find<ICorvexCampaignsService>()->SaveCampaignsState();
    for (const char* file : {"SeenCampaigns", "ReadCampaigns"}) {
        EXPECT_EQ(File::Read(DataFolder::Path() / file), "[]") << file;
    }
}

TEST_F(NewsTest, WhoseAccountEndsWhileTheyLoadLeavesNoLoadingScreenBehind) {
    ReachHome();
    // The answer takes longer than the account lasts. The wait of 20 s further down lets it arrive
    // when another player is already at home, where it must not bring up a screen or leave one
    // blocked.
    Disturb(R"({"path": "campaigns/v1/*", "late": 15})");
    QuickTap("NoticeboardButton");
    Wait(1s);
    Game::Find<NewPlayer>()->Begin();
    Game::Find<IScreenManager>()->ShowScreen("BootSplashScreen");
    ReachHome();
    Wait(20s);
    See("HomeScreen");
    OpenNoticeboard();
}

TEST_F(NewsTest, TheNextPlayerOnTheDeviceGetsTheNewsToo) {
    Expect("InterstitialPopup");
    // At this level the events are unlocked, so both interstitials come and the loop below closes
    // two.
    Give(gifts::Level(150));
    GetDevice().LetNewsCome();
    Start();
    Tap("BootSplashScreen/Start");
    for (int message = 0; message < 2; ++message) {
        See("InterstitialPopup");
        Wait(1s);
        Tap("InterstitialPopup/Close");
    }
    Tap("Options");
    Game::Find<NewPlayer>()->Begin();
    Tap("TargetedAdsPopup/No");
    Wait(10s);
    Give(gifts::RegisteredDaysAgo(7));  // beginners get no news
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(5s);
    // That the news was shown is remembered for the running game. It has to be forgotten with the
    // account, or the next player would get none.
    EXPECT_FALSE(Game::Find<ICampaignInterstitialService>()->HaveInterstitialsBeenDisplayed());
    Tap("BootSplashScreen/Start");
    See("The store has something for you");
}

TEST_F(NewsTest, ALateAnswerDoesNotKeepTheNewsFromTheNextPlayer) {
    Expect("InterstitialPopup");
    GetDevice().LetNewsCome();
    Give(gifts::RegisteredDaysAgo(0));  // beginners get no news
    Start();
    See("BootSplashScreen/Start");
    // The beginner's request is answered after 9 s, while the next player begins about 2 s after
    // the start and then waits more than 10 s. So the answer arrives under the wrong account, and
    // it must not count as that player's news having been shown.
    Disturb(R"([{"path": "campaigns/v1/*", "times": 1, "late": 9}])");
    QuickTap("BootSplashScreen/Start");
    Wait(2s);
    Game::Find<NewPlayer>()->Begin();
    Wait(1s);
    QuickTap("TargetedAdsPopup/No");
    Wait(10s);
    Give(gifts::RegisteredDaysAgo(7));
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(5s);
    Tap("BootSplashScreen/Start");
    See("The store has something for you");
}

TEST_F(NewsTest, TheNextPlayerIsToldOnlyOfTheirOwnNews) {
    Start();
    See("BootSplashScreen/Start");
    // Only the first request is late, which is the one made for the player of thirty days. Its
    // answer arrives when the next player is there and has to be dropped: nine messages would be
    // theirs, but a beginner has two.
    Disturb(R"([{"path": "campaigns/v1/*", "times": 1, "late": 9}])");
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(2s);
    Game::Find<NewPlayer>()->Begin();
    Wait(1s);
    QuickTap("TargetedAdsPopup/No");
    Wait(20s);
    Tap("BootSplashScreen/Start");
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 2) << "they are a beginner";
}

TEST_F(NewsTest, TheCrossPromotionClosesWhenARefreshTakesItsMessageAway) {
    ComeInAndClaimTheGift();
    See("CrossPromoPopup");
    ExpectError("Request failed");
    Disturb(R"([{"path": "campaigns/v1/*", "times": 1, "status": 500}])");
    // The refresh fails, and with it the older client loses the campaigns it had. The popup is on
    // the screen at that moment and has to go, as its message no longer exists.
    CorvexCampaigns::Get()->ForceRefresh();
    SeeNo("CrossPromoPopup");
}

TEST_F(NewsTest, TheAdvertisingIdStaysAtHomeOnceConsentIsWithdrawn) {
    // Opening the noticeboard makes the game ask for campaigns, so there is a request to find. The
    // search runs from the end because earlier ones, sent under another consent, are still in the
    // list. A missing id and an empty one both come out as "".
    auto sentId = [this] {
        OpenNoticeboard();
        Back();
        const auto& sent = GetDevice().Connection().sent;
        auto last = std::find_if(sent.rbegin(), sent.rend(),
                                 [](const auto& request) { return request.path.ends_with(CampaignRequest::kPath); });
        return Json::parse(last->body).value("userAdId", "");
    };
    ReachHome();
    Game::Find<ITargetedAdsHelper>()->DontLimitDateUse();
    Restart();
    EXPECT_NE(sentId(), "");
    // There is no restart after this: the withdrawal has to take effect with the very next
    // request.
    Game::Find<ITargetedAdsHelper>()->LimitDataUse();
    EXPECT_EQ(sentId(), "");
}

TEST_F(NewsTest, AServiceOfProductionOnlyIsAskedWithItsParameters) {
    ReachHome();
    // Empty until the answer comes, which tells "not yet" from "failed". The callback writes to it
    // by reference, so the test must not end before the wait is over.
    std::optional<bool> succeeded;
    SceneObject::Create("Service").AddComponent<ProductionOnlyService>().GetRequest(
        {{"a", "1"}, {"b", ""}}, "campaigns/files/Gift.jpg", [&](bool success, const Json&) { succeeded = success; });
    WaitUntil("it has answered", [&] { return succeeded.has_value(); });
    EXPECT_TRUE(*succeeded);
    // The parameters keep their order, and one without a value is still sent, as "b=".
    EXPECT_THAT(GetDevice().Connection().sent,
                testing::Contains(testing::Field(&DirectHttp::Sent::path, testing::EndsWith("Gift.jpg?a=1&b="))));
}

TEST_F(NewsTest, ButtonsLeadWhereTheySay) {
    ReachHome();
    Follow("Five cars, paid in cash");
    See("StoreScreenPackPurchaseConfirmationPopup/Trackside");
    Back();
    Follow("A new collection every week");
    See("StoreScreen/Golden age");
    Back();
    See("HomeScreen");
    Follow("Stronger within the limit");
    See("PickPlayerDeckScreen");
    Back();
    See("HomeScreen");
    // An address with the game's own scheme is followed inside the game, even if the campaign
    // calls it external.
    CorvexCampaignCTAHandler::OpenCTATarget(CampaignCta::External, "gridlane://StoreScreen");
    See("StoreScreen");
    Follow("Cars that you have never seen");
    // Neither of these may open anything: a file address is no external page, and a web address is
    // no deep link. The list checked below must therefore hold just the one page that the message
    // before them opened.
    CorvexCampaignCTAHandler::OpenCTATarget(CampaignCta::External, "file:///etc/passwd");
    CorvexCampaignCTAHandler::OpenCTATarget(CampaignCta::Deeplink, "https://elsewhere.example");
    EXPECT_THAT(GetDevice().OpenedAddresses(), testing::ElementsAre(testing::EndsWith("campaigns/files/makers.html")));
    Follow("The right car for each track");
    See("Why did my faster car lose?");
}

TEST_F(NewsTest, LinksToTheModesRespectTheirLocks) {
    for (const char* title : {"Round by round", "Three clubs, one map"}) {
        Follow(title);
        // The notice appears over the message, so going back returns to the message and not to the
        // home screen.
        See("OBJECTIVES_FEATURE_LOCKED");
        Back();
        See("Message");
    }
    Give(gifts::Level(150));
    Restart();
    Follow("Round by round");
    See("LadderCategorySelectScreen");
    Back();
    See("HomeScreen");
    Follow("Three clubs, one map");
    // The club is chosen and joined only this first time. Later the same link leads straight to
    // the map.
    Tap("ClubEventFactionSelectScreen/Red");
    Tap("About/Join");
    See("ClubsMapScreen");
    ReachHome();
    // Four failures are enough for the first attempt to give up with a notice. When the player
    // taps again, the map answers.
    Disturb(R"({"path": "api/clubevents/map", "status": 503, "times": 4})");
    Follow("Three clubs, one map");
    See("CLUB_EVENTS_SOCKET_TIMEOUT");
    Back();
    Tap("Message/Go");
    See("ClubsMapScreen");
}

TEST_F(NewsTest, ALinkToClubsThatDoNotAnswerHoldsUpNoOther) {
    Disturb(R"([{"path": "api/game/factions/sync*", "times": 0, "status": 400}])");
    Follow("Three clubs, one map");
    See("CLUB_EVENTS_SOCKET_GENERAL_ERROR");
    Back();

    KillServer();
    StartServer();
    Disturb(R"([{"path": "api/game/factions/sync*", "times": 0, "status": 500}])");  // this is tried again and again
    Tap("Message/Go");
    See("CLUB_EVENTS_SOCKET_GENERAL_ERROR");
    Back();
    // The clubs are still failing, and the game would go on asking them. Another link must be
    // followed at once and not queue behind that.
    Follow("Stronger within the limit");
    See("PickPlayerDeckScreen");
}

TEST_F(NewsTest, TheSplashChangesOnItsDate) {
    // Looks only at active objects, so that the name belongs to the picture the player sees and
    // not to one that is kept hidden.
    auto splash = [this] {
        Start();
        See("BootSplashScreen/Start");
        return Scene::Find<TimedSplashScreenController>(Inactive::Skip)
            ->Owner()
            .FindBelow<RawImage>(Inactive::Skip)
            ->GetTexture()
            ->name;
    };
    EXPECT_THAT(splash(), testing::HasSubstr("BootSplash"));
    Quit();
    // The wait is worked out from the current clock, so the test does not depend on the day it
    // starts, as long as that lies before the date. The game is closed meanwhile and chooses its
    // picture at the next start.
    Wait(Duration((DateTime::Parse("2027-07-01T00:00:00Z").value() - Clock::UtcNow()).TotalSeconds()));
    EXPECT_THAT(splash(), testing::HasSubstr("SplashSummer"));
    TakePicture("splash_summer");
}

TEST_F(NewsTest, TheOlderStoreShowsALinkedPackAndBrokenLinksLeadNowhere) {
    SetFeature("UpdatedStore", false);
    ReachHome();
    // A pack that is no id, a pack without a value, a screen that links may not open, and nothing
    // at all: after each the player is still at home.
    for (const char* link :
         {"gridlane://pack=nonsense", "gridlane://pack=", "gridlane://OptionsScreen", "gridlane://"}) {
        CorvexCampaignCTAHandler::OpenUrl(link);
        Wait(1s);
        See("HomeScreen");
    }
    // Members the game does not know, such as "from", must not keep it from finding the pack.
    SendFromOutside({{"from", "mail"}, {"Pack", "2f8aee66-4c9d-5878-a55e-b69961f76194"}});
    See("CardPackStoreScreen");
    Wait(1s);
    EXPECT_TRUE(Shows("Golden age"));
}

TEST_F(NewsTest, ABadCampaignServerIsToldInTheInboxAndGivesTheFallbackPicture) {
    ReachHome();
    ExpectCampaignErrors();
    for (const char* mishap : {R"("status": 500)", R"("never": true)", R"("broken": true)"}) {
        // Doubled braces come out as single ones, and {0} is replaced by the mishap. Each
        // disturbance is good for one request, so every opening of the noticeboard has to ask the
        // server again to meet the next one.
        Disturb(Format(R"([{{"path": "campaigns/v1/*", "times": 1, {0}}}])", mishap));
        OpenNoticeboard();
        See("NOTICEBOARD_FAILED");
        TakePicture("noticeboard_failed");
        Back();
        See("HomeScreen");
    }
    Disturb(R"([{"path": "campaigns/files/*", "times": 99, "status": 404}])");
    OpenNoticeboard();
    EXPECT_THAT(Find("Row/Picture#1").Find<RawImage>()->GetTexture()->name, testing::HasSubstr("NewsFallback"));

    Quit();
    // Written while the game is closed, so that it reads this broken list at its start. It has to
    // report the error and carry on without the marks.
    File::Write(DataFolder::Path() / "SeenCampaigns", "[{");
    ExpectError("LoadSeenCampaignsFile");
    Disturb(R"([{"path": "campaigns/*", "times": 99, "status": 500}])");
    Restart();
    OpenNoticeboard();
    See("NOTICEBOARD_FAILED");
}

TEST_F(NewsTest, BothClientsKeepEachOthersMarks) {
    SetLanguage("DE");
    ReachHome();
    Route(UIEventCode::CrossPromo_RequestShowIfAvailable);
    See("Zum Pack");
    TakePictureInAllShapes("cross_promotion");
    Tap("CrossPromoPopup/Go");
    ReachHome();
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 9);
    OpenNoticeboard();
    TakePictureInAllShapes("noticeboard_german");
    Tap("Das richtige Auto für jede Strecke");
    TakePictureInAllShapes("message_german");
    // Two characters, two characters and four, parted by dots, as German dates are written.
    EXPECT_THAT(Read("Reader/Date"), testing::MatchesRegex("..[.]..[.]...."));
    Back();
    Tap("CommunityTab");
    TakePictureInAllShapes("community_german");
    Follow("Stärker im selben Limit");
    ReachHome();

    ExpectError("Request failed");
    Disturb(R"([{"path": "campaigns/v1/*", "times": 1, "status": 500}])");
    CorvexCampaigns& older = *CorvexCampaigns::Get();
    older.CampaignsUpdated.Add(&older, [] {});
    older.ForceRefresh();
    // The failed refresh leaves the older client without campaigns. The mark is set only after
    // that, so it has to be stored for a message the client does not hold at that moment.
    WaitUntil("the answer has failed", [&] { return !older.HasAnyCampaigns(); });
    older.AddSeenCampaign("welcome", 0);
    Restart();
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 1);
    // The mark was given version 0. The number on the button accepts it and shows 1, while the
    // older client also compares versions and so counts one more.
    EXPECT_EQ(CorvexCampaigns::Get()->UnseenCampaigns(CampaignIntent::InboxMessage).size(), 2u) << "by their versions";
}

}  // namespace

}  // namespace gridlane
