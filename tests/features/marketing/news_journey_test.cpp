#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "features/marketing/inbox/ui_inbox_message_tile.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"
#include "platform/data_folder.h"
#include "platform/services/corvex_analytics.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/progression.h"

namespace gridlane {

namespace {

class NewsTest : public JourneyTest {
protected:
    void OpenNoticeboard() {
        Tap("NoticeboardButton");
        See("NoticeboardScreen");
    }
    /// From home, by the button of a message.
    void Follow(const char* title) {
        ReachHome();
        OpenNoticeboard();
        while (!Shows(title)) {
            Tap("More");
            Wait(1s);
        }
        Tap(title);
        Tap("Message/Go");
    }
};

TEST_F(NewsTest, NewsComesInItsOrderAndOnlyOnce) {
    for (const char* popup :
         {"DailyRewardClaimPopup", "CrossPromoPopup", "InterstitialPopup", "HomeScreenOfferPopup"}) {
        Expect(popup);
    }
    GetDevice().LetNewsCome();
    GetDevice().LetOffersCome();
    Give(gifts::Level(110), gifts::DailyGift());
    Start();
    Tap("BootSplashScreen/Start");
    Tap("DailyRewardClaimPopup/Claim");
    while (!Shows("DailyRewardInfoPopup")) {
        Tap("@0.5,0.5");
    }
    Tap("Continue");
    Tap("CrossPromoPopup/Close");
    See("The store has something for you");
    TakePictureInAllShapes("interstitial");
    Wait(1s);
    Tap("InterstitialPopup/Close");
    See("Events run around the clock");
    Tap("InterstitialPopup/Close");
    Tap("HomeScreenOfferPopup/Close");

    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 10);
    OpenNoticeboard();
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
    std::weak_ptr<Texture> picture = Find("Message/Picture").Find<RawImage>()->GetTexture();
    Back();
    SeeNo("Message");
    Back();
    See("HomeScreen");
    WaitUntil("the pictures are freed", [&] { return picture.expired(); });

    Restart();
    Wait(5s);
    EXPECT_FALSE(Shows("InterstitialPopup"));
    EXPECT_EQ(Read("NoticeboardButton"), "News");
    OpenNoticeboard();
    EXPECT_EQ(ReadAll("Row/New").size(), 3u);
}

TEST_F(NewsTest, ButtonsLeadWhereTheySay) {
    ReachHome();
    Follow("Five cars, paid in cash");
    See("StoreScreenPackPurchaseConfirmationPopup/Trackside");
    Back();
    Follow("A new collection every week");
    See("StoreScreen");
    Back();
    See("HomeScreen");
    Follow("Tuning");
    See("PickPlayerDeckScreen");
    Back();
    See("HomeScreen");
    Follow("Cars that you have never seen");
    CorvexCampaignCTAHandler::OpenCTATarget(CampaignCta::External, "file:///etc/passwd");
    CorvexCampaignCTAHandler::OpenCTATarget(CampaignCta::Deeplink, "https://elsewhere.example");
    EXPECT_THAT(GetDevice().OpenedAddresses(), testing::ElementsAre(testing::EndsWith("campaigns/files/makers.html")));
    Follow("The right car for each track");
    See("Why did my faster car lose?");
}

TEST_F(NewsTest, LinksToTheModesRespectTheirLocks) {
    for (const char* title : {"Climb a ladder", "Three factions, one map"}) {
        Follow(title);
        See("OBJECTIVES_FEATURE_LOCKED");
        Back();
        See("Message");
    }
    Give(gifts::Level(150));
    Restart();
    Follow("Climb a ladder");
    See("LadderCategorySelectScreen");
    Back();
    See("HomeScreen");
    Follow("Three factions, one map");
    Tap("ClubEventFactionSelectScreen/Red");
    Tap("About/Join");
    See("ClubsMapScreen");
    ReachHome();
    Follow("Three factions, one map");
    See("ClubsMapScreen");
}

TEST_F(NewsTest, TheOlderStoreShowsALinkedPackAndBrokenLinksLeadNowhere) {
    SetFeature("UpdatedStore", false);
    ReachHome();
    for (const char* link :
         {"gridlane://pack=nonsense", "gridlane://pack=", "gridlane://OptionsScreen", "gridlane://"}) {
        CorvexCampaignCTAHandler::OpenUrl(link);
        Wait(1s);
        See("HomeScreen");
    }
    CorvexAnalytics::OnAppOpenAttribution.Raise(
        true, Json{{"from", "mail"}, {"Pack", "2f8aee66-4c9d-5878-a55e-b69961f76194"}});
    See("CardPackStoreScreen");
    Wait(1s);
    EXPECT_TRUE(Shows("Golden age"));
}

TEST_F(NewsTest, ABadCampaignServerGivesAnEmptyInboxOrTheFallbackPicture) {
    ReachHome();
    for (const char* words : {"Request failed", "corvex campaigns", "Unsuccessful Post", "thumbnail", "Tried to get"}) {
        ExpectError(words);
    }
    for (const char* mishap : {R"("status": 500)", R"("never": true)", R"("broken": true)"}) {
        Disturb(Format(R"([{{"path": "campaigns/v1/*", "times": 1, {0}}}])", mishap));
        OpenNoticeboard();
        See("NOTICEBOARD_EMPTY");
        TakePicture("noticeboard_empty");
        Back();
        See("HomeScreen");
    }
    Disturb(R"([{"path": "campaigns/files/*", "times": 99, "status": 404}])");
    OpenNoticeboard();
    EXPECT_THAT(Find("Row/Picture#1").Find<RawImage>()->GetTexture()->name, testing::HasSubstr("NewsFallback"));

    Quit();
    File::Write(DataFolder::Path() / "SeenCampaigns", "[{");
    ExpectError("LoadSeenCampaignsFile");
    Disturb(R"([{"path": "campaigns/*", "times": 99, "status": 500}])");
    Restart();
    OpenNoticeboard();
    See("NOTICEBOARD_EMPTY");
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
    Follow("Tuning");  // it has no German title
    ReachHome();

    ExpectError("Request failed");
    Disturb(R"([{"path": "campaigns/v1/*", "times": 1, "status": 500}])");
    CorvexCampaigns& older = *CorvexCampaigns::Get();
    older.CampaignsUpdated.Add(&older, [] {});
    older.ForceRefresh();
    WaitUntil("the answer has failed", [&] { return !older.HasAnyCampaigns(); });
    older.AddSeenCampaign("welcome", 0);
    Restart();
    EXPECT_EQ(Figure("NoticeboardButton/Dot"), 1);
    EXPECT_EQ(CorvexCampaigns::Get()->UnseenCampaigns(CampaignIntent::InboxMessage).size(), 2u) << "by their versions";
}

}  // namespace

}  // namespace gridlane
