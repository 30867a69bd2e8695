#include "engine/core/file.h"
#include "engine/ui/image.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "features/analytics/fanout/local_attribution.h"
#include "features/consent/privacy.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"
#include "platform/data_folder.h"
#include "tests/lab/lab_test.h"
#include "tools/platform_test_app/cross_promo_extension.h"

namespace gridlane {
namespace {

using testing::HasSubstr;
using testing::Not;

class ServiceSceneTest : public LabTest {
protected:
    // The listener holds a pointer to this object, so it is removed before the log and its mutex
    // are destroyed.
    ~ServiceSceneTest() override { Log::StopListening(m_listener); }

    // Opens the scene only for the first panel. Later calls just switch panels, and a test that
    // has opened the scene itself keeps it.
    void OpenPanel(const std::string& name) {
        if (!IsRunning()) {
            OpenScene("Platform");
        }
        Tap("Menu/" + name);
    }
    void Choose(const std::string& dropDown, const std::string& option) {
        Tap(dropDown);
        Tap(option);
    }
    /// What was logged since the last call.
    std::string Logged() {
        // Takes the text and empties the log under one lock, so a message from another thread is
        // neither lost nor returned twice.
        std::lock_guard lock(m_mutex);
        return std::exchange(m_log, "");
    }
    // Has the services write out what they hold before the files are read, and joins all of them
    // into one text.
    static std::string HeardByServices() {
        The<LocalAnalyticsServices>().WriteNow();
        std::string all;
        // With an error code a folder that does not exist gives an empty loop instead of an
        // exception, so the result is an empty text when nothing was ever written.
        std::error_code none;
        for (const auto& file : std::filesystem::directory_iterator(LocalAnalyticsServices::Folder(), none)) {
            all += File::Read(file).value_or("");
        }
        return all;
    }

private:
    std::mutex m_mutex;
    std::string m_log;
    // Declared last so that the mutex and the text exist before the first message can arrive.
    int m_listener = Log::Listen([this](const LogEntry& entry) {
        std::lock_guard lock(m_mutex);
        m_log += entry.message + "\n";
    });
};

TEST_F(ServiceSceneTest, CampaignsAreListedAndALatePictureStaysWithItsOwn) {
    OpenScene("Campaigns");
    Tap("Load images");
    EXPECT_THAT(Logged(), HasSubstr("No campaigns to load images"));
    Tap("Start");
    See("In the inbox: *");
    const CorvexCampaigns::Campaigns campaigns = CorvexCampaigns::Get()->AllCampaigns();
    Tap("Stop");
    Tap("Start");  // shows again what is already known
    // Holds the pictures back. The second campaign is chosen a second after the first, and the 6 s
    // after that let both arrive.
    Disturb(R"({"times": 2, "late": 4})");
    QuickTap(campaigns[0]->Name());
    Wait(1s);
    QuickTap(campaigns[1]->Name());
    Wait(6s);
    // The first picture has to have loaded too; otherwise it had no chance to appear in the place
    // of the second.
    ASSERT_TRUE(campaigns[0]->CreativeTexture());
    EXPECT_EQ(Find("Pictures/Image").Find<RawImage>()->GetTexture(), campaigns[1]->CreativeTexture());
    EXPECT_TRUE(CorvexCampaigns::Get()->HasSeenCampaign(*campaigns[1]));
    TakePicture("campaign_selected");

    Tap("Unload images");
    // Throws away what was logged so far, so that the check below covers only the tap on the
    // campaign.
    Logged();
    Tap(campaigns[0]->Name());
    EXPECT_THAT(Logged(), Not(HasSubstr("Setting")));

    Tap("User properties");
    Type("UserId", std::string(40, 'x'));
    Tap("Submit");
    // The id of 40 letters is cut to 36. The line break, which the listener adds after each
    // message, makes sure that no more letters follow.
    EXPECT_THAT(Logged(), HasSubstr("SetUserProperty: CampaignsUserID, " + std::string(36, 'x') + "\n"));
    EXPECT_THAT(HeardByServices(), HasSubstr("CampaignsUserID"));
    Tap("To the campaigns");
    See(campaigns[0]->Name());
}

TEST_F(ServiceSceneTest, TheCorePanelGivesVerdicts) {
    OpenPanel("Core");
    EXPECT_THAT(Logged(), HasSubstr("TestDPSService consent Service Amplitude // COPPA // Allow False"));
    Privacy::SetGDPREnabled("Firebase", true);
    Privacy::SetGDPREnabled("Fyber", true);
    // The log was emptied by the check above, so only the two GDPR calls can have added lines, and
    // only the one for Firebase may show up.
    EXPECT_THAT(Logged(), testing::AllOf(HasSubstr("consent Service Firebase // GDPR // Allow True"),
                                         Not(HasSubstr("consent Service Fyber"))));
    Choose("Newer/Usage", "LimitedDataUse");
    See("Result: Pass*");
    // The usage was chosen on the newer side and is read on the older one, so both must work on
    // the same decision. The user id is checked the other way round below.
    EXPECT_EQ(Read("Older/Decision/Value"), "LimitedDataUse");
    TakePicture("platform_core");
    Choose("Newer/Usage", "None");
    See("Result: Fail*");
    Type("Newer/Id", "Tester");
    Tap("Newer/Set");
    See("Result: RequiresAction*");
    Tap("Older/Set");
    EXPECT_EQ(Read("Newer/UserId/Value"), "Invalid user id");
}

TEST_F(ServiceSceneTest, TheSocialPanelsSignInAndReport) {
    OpenPanel("Social");
    Choose("Provider", "k_eFacebook");
    Tap("Log in");
    Tap("SystemDialog/True");
    // Each try empties the log. That loses nothing here, because a message is added whole and so
    // is never split between two tries.
    WaitUntil("it is signed in",
              [&] { return Logged().find("Successfully logged into k_eFacebook") != std::string::npos; });
    EXPECT_EQ(Read("Token/Value").size(), 8u);
    TakePicture("platform_social");

    OpenPanel("Demo");
    Tap("Earn");
    // The first tap must not yet reach Earn_100K and the second must, so the panel has to add up
    // what was earned.
    EXPECT_THAT(Logged(), Not(HasSubstr("Earn_100K")));
    Tap("Earn");
    EXPECT_THAT(Logged(), HasSubstr("Earn_100K"));
    Type("Time", "61.5");
    Tap("Report");
    EXPECT_THAT(Read("State"), HasSubstr("My fastest time: 61.5"));
    TakePicture("platform_demo");
    for (const char* button : {"Native/Boards", "Native/Board", "Native/Achievements"}) {
        Tap(button);
        EXPECT_THAT(Logged(), HasSubstr("ShowNative"));
        // The system dialog is answered before the next button is tapped.
        Tap("SystemDialog/True");
    }
}

TEST_F(ServiceSceneTest, TheStorePanelTellsEachStepOnce) {
    OpenPanel("Store");
    EXPECT_THAT(Logged(), HasSubstr("Store ready"));
    // Leaving the panel and coming back must not make it listen twice, or each step of a purchase
    // would be logged twice.
    OpenPanel("Core");
    OpenPanel("Store");
    for (int purchase = 0; purchase < 2; ++purchase) {
        Tap("Purchase");
        Tap("BillingDialog/Buy");
        const std::string log = Logged();
        EXPECT_THAT(log, HasSubstr("Purchase Complete for product gold_1 is sale True"));
        // The first and last place of the text are the same only if it is not repeated. The second
        // round also catches what the first may have left behind.
        EXPECT_EQ(log.find("Purchase Start"), log.rfind("Purchase Start"));
    }
    TakePicture("platform_store");
}

TEST_F(ServiceSceneTest, TheSupportPanelsHearPushesAndOpenTheHelpDesk) {
    OpenPanel("Support");
    std::filesystem::create_directories(DataFolder::Path() / "push");
    // A push message is played by putting a file into this folder, which has to exist first.
    File::Write(DataFolder::Path() / "push/one.json", R"({"from": "the pit wall"})");
    SetPatience(10min);  // another thread looks for the messages
    See("the pit wall");
    TakePicture("platform_support");
    Tap("Show FAQ");
    See("HelpDeskPage");
}

TEST_F(ServiceSceneTest, TheAnalyticsPanelsReachTheirServices) {
    OpenPanel("Analytics");
    Tap("Send test event");
    Type("Parameter/Key", "EventSamplingRate");
    Type("Parameter/Default", "7");
    Tap("Get");
    // The answer is 1 and not the default of 7 typed above, so a value that is set wins over the
    // default.
    EXPECT_EQ(Read("Output/Value"), "1");
    TakePicture("platform_analytics");

    OpenPanel("Attribution");
    // The news is written while the panel is already open, so the panel must pick it up by itself
    // within the wait.
    File::Write(LocalAttribution::NewsFile(), R"({"conversionData": {"af_status": "Organic"}})");
    Wait(2s);
    EXPECT_THAT(Read("Install/Data"), HasSubstr("af_status: Organic"));
    TakePicture("platform_attribution");

    OpenPanel("Crash reports");
    // Announced before the tap, because an error in the log that nobody expects fails the journey.
    ExpectError("Test Exception");
    Tap("Non-fatal");
    TakePicture("platform_crash");
    // Read once at the end: the event from the first panel and the exception from the last must
    // both be in the files.
    EXPECT_THAT(HeardByServices(), testing::AllOf(HasSubstr("TestEvent"), HasSubstr("Test Exception")));
}

TEST_F(ServiceSceneTest, NothingIsSentForWhoHasRefused) {
    // The region and the expected dialog are set before the scene opens, since the dialog comes up
    // at the start. OpenPanel then finds the journey running and doesn't open the scene again.
    SetRegion("de_DE");
    Expect("ConsentDialog");
    OpenScene("Platform");
    Tap("CONSENT_DENY_ALL");
    OpenPanel("Analytics");
    Tap("Send test event");
    // The same tap does reach the services in the test above, so here only the refusal can hold
    // the event back.
    EXPECT_THAT(HeardByServices(), Not(HasSubstr("TestEvent")));
}

TEST_F(ServiceSceneTest, TheAdsPanelPlaysAVideo) {
    OpenPanel("Ads");
    Wait(3s);
    EXPECT_EQ(Read("Rewarded/Available/Value"), "True");
    TakePicture("platform_ads");
    Tap("Rewarded/Show");
    // The reward is awaited in the log, because it comes only after the video has played for a
    // while.
    WaitUntil("it rewards", [&] { return Logged().find("Ads: Incentive performed.") != std::string::npos; });
    for (const char* button : {"Rewarded/Any", "Interstitial/Show", "Interstitial/Any"}) {
        Wait(3s);
        // Each round asks for a new ad before it shows one, and waits for it to close so that the
        // next tap isn't covered.
        Tap("Cache");
        Tap(button);
        WaitUntil("it has closed", [&] { return Logged().find("closed.") != std::string::npos; });
    }
}

TEST_F(ServiceSceneTest, NotificationsAreShownOrTakenBack) {
    OpenScene("Notifications");
    Tap("Add the default");
    Type("Add/Name", "Pit stop");
    Type("Add/Title", "Box, box");
    // The name and the title alone are not enough; the button works only once the description is
    // filled in as well.
    EXPECT_FALSE(CanTap("Add this one"));
    Type("Add/Description", "The tyres are ready.");
    Tap("Add this one");
    EXPECT_THAT(Read("Known/List"), HasSubstr("Pit stop: Scheduled"));
    TakePicture("notifications_added");
    Tap("Scheduled, by its name");
    // Long enough for the default notification to be delivered, while the one taken back must be
    // gone from the list.
    Wait(6s);
    EXPECT_THAT(Read("Known/List"),
                testing::AllOf(HasSubstr("Default Notification: Delivered"), Not(HasSubstr("Pit"))));
    EXPECT_THAT(Logged(), HasSubstr(R"("key2":"value2")"));
    Tap("Remove/All");
    EXPECT_EQ(Read("Known/List"), "None");
}

TEST(CrossPromoExtension, KnowsPicturesByTheirEnding) {
    // The ending is compared without regard to capitals.
    EXPECT_TRUE(IsImageURL("https://example.com/a.PNG"));
    EXPECT_TRUE(IsYoutubeURL("https://example.com/a.png?v=3"));
}

}  // namespace
}  // namespace gridlane
