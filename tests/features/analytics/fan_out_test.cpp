/*
 * Sends events, screens, sales and currency changes through CorvexAnalytics and compares what each
 * service was given, read back as JSON lines under a service name such as "web" or "attribution".
 * Conditions that the start must meet, such as a phone without the app platform or a disturbed
 * remote config, are set before ReachHome. Sending takes frames, so tests wait or run frames by
 * hand before they read a service that sends late. The last two tests leave the services aside and
 * drive the file writer and the payload configuration directly.
 */
#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "platform/data_folder.h"
#include "platform/phone.h"
#include "platform/services/corvex_currency.h"
#include "platform/services/corvex_store.h"
#include "tests/features/analytics/analytics_test.h"

namespace gridlane {
namespace {

using namespace testing;
using enum EAnalyticsProvider;

class FanOutTest : public AnalyticsTest {
protected:
    // Takes the newest web line. back() needs at least one line, so a test calls SendWebHits and
    // logs something before it asks.
    static Json LastHit() { return LinesOf("web").back()["parameters"]; }
    static std::vector<Json> CallsOf(const std::string& service, const std::string& call) {
        std::vector<Json> lines = LinesOf(service);
        // Indexing a mutable Json with an absent key adds a null, so a line without "call" is
        // dropped like one with another name, and nothing throws.
        std::erase_if(lines, [&](Json& line) { return line["call"] != call; });
        return lines;
    }
};

TEST_F(FanOutTest, EachServiceGetsAnEventInItsOwnShape) {
    SendWebHits();
    ReachHome();
    // The long text has 101 characters, and its last two take two bytes each in UTF-8. With the 27
    // parameters added below, the event carries 30.
    AnalyticsPayload parameters{{"Level", 5}, {"Next", 7}, {"Long text", std::string(99, 'a') + "äö"}};
    for (int i = 0; i < 27; ++i) {
        parameters.Add(fmt::format("P{}", i), "x");
    }
    CorvexAnalytics::Log("Race & Win.Done.Twice", parameters);
    Wait(1s);
    EXPECT_EQ(LastReported("Race & Win.Done.Twice").size(), 30u);
    EXPECT_EQ(LastReported("Race & Win.Done.Twice", "attribution").size(), 30u);
    // The social service gets every dot of the name as an underscore, and Level under a name of
    // its own.
    EXPECT_THAT(LastReported("Race & Win_Done_Twice", "social"), Says({{"fb_level", "5"}}));
    // The app platform's names lose spaces, dots and the ampersand, and it takes 25 of the 30
    // parameters. The text is cut after 100 characters, not bytes: 99 times "a" and a whole "ä"
    // remain.
    EXPECT_THAT(LastReported("RaceWinDoneTwice", "app_platform"),
                AllOf(SizeIs(25), Says({{"Longtext", std::string(99, 'a') + "ä"}})));
    // The web hit splits the name at its dots: the first part becomes ec and the second ea, while
    // "Twice" is not in ea. Level and Next supply ev and el.
    EXPECT_THAT(LastHit(), Says({{"t", "event"}, {"ec", "Race & Win"}, {"ea", "Done"}, {"ev", "5"}, {"el", "7"}}));

    CorvexAnalytics::Log("Typed", Json{{"Count", 3}, {"Share", 0.5}, {"Is", true}, {"Not", nullptr}});
    CorvexAnalytics::Log("Few", k_eAmplitude | k_eAppsFlyer);
    CorvexAnalytics::LogScreen("Home screen");
    CorvexAnalytics::LogCurrencySpent("Gold", 5, "Pack", "Paddock", 0, k_eFlurry);
    Wait(1s);
    // Numbers keep their type here, while the bool and the null become words. The attribution
    // service gets text throughout, with a null as an empty text.
    EXPECT_THAT(LastReported("Typed", "app_platform"),
                Says({{"Count", 3}, {"Share", 0.5}, {"Is", "True"}, {"Not", "Null"}}));
    EXPECT_THAT(LastReported("Typed", "attribution"), Says({{"Count", "3"}, {"Not", ""}}));
    EXPECT_THAT(StoryOf("social"), Not(Contains(AnyOf("Typed", "Few"))));
    // The provider mask decides: Few names k_eAmplitude and reaches the product service, while the
    // spending was logged for k_eFlurry alone and does not.
    EXPECT_THAT(StoryOf("product"), AllOf(Contains("Few"), Not(Contains("CurrencySpent"))));
    EXPECT_THAT(CallsOf("crash_reports", "log"), Contains(Says({{"text", "Analytics Event Push: Few -> null"}})));
    // The screen is still the newest web hit although a spending was logged after it, because that
    // call was limited to another provider.
    EXPECT_THAT(LastHit(), Says({{"t", "appview"}, {"cd", "Home screen"}}));
}

TEST_F(FanOutTest, TypedLogsReachTheServicesThatHaveAFormForThem) {
    SendWebHits();
    ReachHome();
    Wait(1s);
    // The start leaves breadcrumbs too. They are counted after a wait, so that the comparison
    // below can skip them and see just those of this test.
    size_t crumbsBefore = CallsOf("support", "breadcrumb").size();
    CorvexAnalytics::LogPurchaseItem("Tyres", "Cash", 40, 2);
    CorvexAnalytics::LogCurrencyBalance("Gold", 7);
    CorvexAnalytics::LogLevelComplete(3);
    CorvexAnalytics::LogGender(EAnalyticsGender::k_eFemale);
    CorvexAnalytics::LogTutorialComplete();
    CorvexAnalytics::LogBuyIn("Shop", "Gold", 100, 0.99, "EUR");
    Wait(1s);
    std::vector<std::string> crumbs;
    for (Json& line : CallsOf("support", "breadcrumb")) {
        crumbs.push_back(line["text"]);
    }
    // Six calls leave five breadcrumbs, in the order of the calls: LogTutorialComplete adds none.
    EXPECT_THAT(std::span(crumbs).subspan(crumbsBefore),
                ElementsAre("PurchaseItem.Tyres", "CurrencyBalance.Gold7", "LevelComplete.3", "UserGender.k_eFemale",
                            "BuyIn.PaidEUR0.99ForGold100"));
    EXPECT_THAT(LastReported("PurchaseItem"), Says({{"Cost", "40"}, {"Quantity", "2"}}));
    EXPECT_THAT(LastReported("level_end", "app_platform"), Says({{"level_name", "3"}}));
    EXPECT_THAT(Reported("af_tutorial_completion", "attribution"), SizeIs(1));
    // A buy-in fills the same web fields from other sources: el is the currency bought and ev the
    // amount of it, not the price paid.
    EXPECT_THAT(LastHit(), Says({{"ea", "BuyIn"}, {"el", "Gold"}, {"ev", "100"}}));
}

TEST_F(FanOutTest, ACurrencySaysOnceWhatAGainWasFor) {
    ReachHome();
    auto currency = CorvexCurrency::Create();
    // Gems start at 5, and the product gems_100 is worth 100 of them.
    ASSERT_TRUE(currency->AddCurrency({"Gems", {{.m_sProductIdentifier = "gems_100", .m_nQuantity = 100}}, 5}));
    currency->CurrencyPurchaseComplete("gems_100", true);
    // No currency has a product "car", so this purchase must change no balance and report no gain.
    currency->CurrencyPurchaseComplete("car", true);
    currency->CurrencyAddToBalance("Gems", 1, true);
    Wait(1s);
    std::vector<Json> gains = Reported("CurrencyGiven");
    std::erase_if(gains, [](Json& gain) { return gain["GivenCurrency"] != "Gems"; });
    // The reason IAP_Gems_100 belongs to the purchase alone. The next gain has an empty
    // RewardType, so the reason must be cleared once it has been reported.
    EXPECT_THAT(gains, ElementsAre(Says({{"Amount", "100"}, {"RewardType", "IAP_Gems_100"}}),
                                   Says({{"Amount", "1"}, {"RewardType", ""}})));
    // 5 at the start, 100 bought and 1 added make 106.
    EXPECT_EQ(currency->GetBalance("Gems"), 106);
}

TEST_F(FanOutTest, WithoutTheAppPlatformTheGameAndTheOtherServicesGoOn) {
    // Must be set before ReachHome, since the services are started on the way there.
    Phone::Current().hasAppPlatform = false;
    ExpectError("Could not resolve all Firebase dependencies");
    ReachHome();
    CorvexAnalytics::Log("Plain");
    EXPECT_THAT(Reported("Plain"), SizeIs(1));
    EXPECT_THAT(LinesOf("app_platform"), IsEmpty());
    // Crash reports depend on the app platform and fall silent with it, while Plain still arrives
    // elsewhere.
    EXPECT_THAT(LinesOf("crash_reports"), IsEmpty());
    // Without a remote config the caller gets its own default back.
    EXPECT_EQ(CorvexAnalytics::GetABTestAttributeString("RefCurrencyCode", "none"), "none");
}

TEST_F(FanOutTest, ADeviceOutsideTheSampleSendsOnlyWhatAllSend) {
    std::string before = std::exchange(Phone::Current().advertisingId, "00000000-0000-0000-0000-00000000000b");
    Disturb(R"({"path": "remoteconfig/*", "with": {"entries": {"EventSamplingRate": "10"}}})");
    ReachHome();
    // The sampling is settled by now, so the former id can return without bringing the device into
    // the sample.
    Phone::Current().advertisingId = before;
    CorvexAnalytics::Log("Plain");
    CorvexAnalytics::Log("Typed", Json::object());
    CorvexAnalytics::LogCurrencyGiven("Gold", 5, "Gift", 1);
    // Sampling holds back the plain event only. An event with a Json body, even an empty one, and
    // the typed currency log are still sent.
    EXPECT_THAT(StoryOf(), AllOf(Not(Contains("Plain")), IsSupersetOf({"Typed", "CurrencyGiven", "UserUpdate"})));

    // The first eight hex digits are 0x65, which is 101, and 101 % 100 leaves 1.
    EXPECT_EQ(WebAnalytics::SampleId("00000065" + std::string(24, '0'), 100), 1u);
    // The first group of eight digits gives the low 32 bits, and the next two groups of four go
    // above it in turn, so 0003 ends up highest. The remainder is 561, and the trailing f digits
    // have no part in it.
    EXPECT_EQ(WebAnalytics::SampleId("0000000100020003" + std::string(16, 'f'), 1000), 0x0003000200000001u % 1000);
    EXPECT_EQ(WebAnalytics::SampleId("none", 100), std::nullopt);
}

TEST_F(FanOutTest, AttributionIsToldSlowlyAndNothingOfARefusedTime) {
    ReachHome();
    Wait(2s);
    Privacy::SetLimitTrackingEnabled("Appsflyer", true);
    for (int i = 0; i < 9; ++i) {
        CorvexAnalytics::Log("Refused");
    }
    // The frame has to run while tracking is still refused, so that the waiting events meet the
    // refusal. Lifting it afterwards must not bring them back.
    GetDevice().RunFrame();
    Privacy::SetLimitTrackingEnabled("Appsflyer", false);
    Wait(1s);
    EXPECT_THAT(Reported("Refused", "attribution"), IsEmpty());
    EXPECT_THAT(Reported("Refused", "product"), SizeIs(9));

    for (int i = 0; i < 3; ++i) {
        CorvexAnalytics::Log("Queued");
    }
    // One event leaves in every second frame: the first in frame 1, the second in frame 3 and the
    // third in frame 5. This holds only if nothing older is waiting, which the wait above sees to.
    for (size_t sent : {1, 1, 2, 2, 3}) {
        GetDevice().RunFrame();
        EXPECT_THAT(Reported("Queued", "attribution"), SizeIs(sent));
    }
}

TEST_F(FanOutTest, LinksAndFailuresComeFromTheFileOnce) {
    std::vector<std::string> heard;
    Object listener;
    auto hear = [&](bool isSuccess, Json data) { heard.push_back(fmt::format("{} {}", isSuccess, data.dump())); };
    CorvexAnalytics::OnConversionDataReceived.Add(&listener, hear);
    // The deep link callback has a flag more than the conversion callback. It is dropped here so
    // that both write to the same list in the order they are heard.
    CorvexAnalytics::OnDeepLinkReceived.Add(&listener, [&](bool isThere, bool, Json data) { hear(isThere, data); });
    ReachHome();
    ExpectError("FOUND status but null deepLink data");
    ExpectError("[DeepLinksManager]");  // it finds no destination in these links
    // Five contents of the news file in turn: JSON that breaks off, an error, conversion data with
    // an attribution, a link, and a link without data. The wait after each lets it be read before
    // the next one replaces it.
    for (const char* news :
         {R"({"conversionDa)", R"({"conversionDataError": "offline"})",
          R"({"conversionData": {"af_status": "Organic"}, "appOpenAttribution": {"c": "Spring", "af_sub2": 4}})",
          R"({"deepLink": {"status": "FOUND", "deepLink": {"a": "b"}}})", R"({"deepLink": {"status": "FOUND"}})"}) {
        File::Write(LocalAttribution::NewsFile(), news);
        Wait(2s);
    }
    // Four calls come from five files, since broken JSON calls nobody. A link that is FOUND but
    // has no data is passed on as a failure with null.
    EXPECT_THAT(heard, ElementsAre(R"(false {"error":"offline"})", R"(true {"af_status":"Organic"})",
                                   R"(true {"a":"b"})", "false null"));
    // The appOpenAttribution becomes an event instead of a callback. Its short keys get readable
    // names, and the number 4 stays a number.
    EXPECT_THAT(Reported("DeepLink.Received"), ElementsAre(Json{{"Campaign", "Spring"}, {"SubscriberParameter 2", 4}}));
}

TEST_F(FanOutTest, ASaleThatIsDeliveredTwiceIsRevenueOnce) {
    Disturb(R"({"path": "remoteconfig/*", "with": {"entries": {"gold_1_RefPrice": "4.5", "RefCurrencyCode": "EUR",
                                                              "EnableFBRevenueReporting": "false"}}})");
    ReachHome();
    for (const char* product : {"gold_1", "gold_1", "unknown"}) {
        CorvexAnalytics::LogPurchaseAttempt({product, "T1", "proof", {}, "signature", true, true});
    }
    // The price comes from the remote entry gold_1_RefPrice. The repeated T1 is still reported but
    // marked as a duplicate, and "unknown", which has no price entry, gives no IAP event at all.
    EXPECT_THAT(Reported("IAP"), ElementsAre(Says({{"Price", 4.5}, {"CurrencyCode", "EUR"}, {"Duplicate", "no"}}),
                                             Says({{"Duplicate", "yes"}})));
    // Revenue is counted for the first delivery only, in both services that take it. The social
    // service gets none because the remote config switches it off.
    EXPECT_THAT(CallsOf("product", "revenue"), SizeIs(1));
    EXPECT_THAT(Reported("af_purchase", "attribution"), SizeIs(1));
    EXPECT_THAT(CallsOf("social", "purchase"), IsEmpty());
}

TEST_F(FanOutTest, AnErrorThatEndsTheGameIsInTheCrashReport) {
    ReachHome();
    Workers::Finish();  // no worker may hold a lock when the process is forked
    // terminate is called inside the catch block, where the exception is still current, so that a
    // terminate handler can read its text.
    auto crash = [] {
        try {
            throw std::runtime_error("Out of petrol");
        } catch (...) {
            std::terminate();
        }
    };
    // The crash happens in a forked child, whose memory is lost. The parent can find the report
    // below only if the child stored it outside its memory before it ended.
    EXPECT_DEATH(crash(), "Out of petrol");
    EXPECT_THAT(
        CallsOf("crash_reports", "exception"),
        ElementsAre(ResultOf([](Json line) { return line["text"].get<std::string>(); }, HasSubstr("Out of petrol"))));
}

TEST_F(FanOutTest, AFullFileMakesRoomAndAFullDiskCostsOneLine) {
    std::filesystem::path folder = DataFolder::Path() / "files";
    auto files = std::make_shared<AnalyticsFiles>(folder);
    for (int i = 0; i < 9; ++i) {
        // Each text fills a quarter of the limit, so nine of them exceed two full files. The
        // oldest lines must have been dropped for the sum below to hold.
        files->Add("big", Clock::UtcNow(), "log", {{"text", std::string(AnalyticsFiles::kMaxFileSize / 4, 'x')}});
        files->WriteNow();
    }
    EXPECT_LE(file_size(folder / "big.jsonl") + file_size(folder / "big.old.jsonl"), 2 * AnalyticsFiles::kMaxFileSize);

    int complaints = 0;
    // The listener adds a line to the same writer while that writer is complaining. This must
    // neither block nor start a chain of further complaints.
    int listener = Log::Listen([&](const LogEntry& entry) {
        ++complaints;
        files->Add("copy", Clock::UtcNow(), "log", {{"text", entry.message}});
    });
    // On Linux each write to /dev/full fails as if the disk had no space left.
    std::filesystem::create_symlink("/dev/full", folder / "full.jsonl");
    for (int i = 0; i < 3; ++i) {
        files->Add("full", Clock::UtcNow(), "log", {});
        files->WriteNow();
    }
    Log::StopListening(listener);
    EXPECT_EQ(complaints, 1);
    // The line added during the complaint is never written, not even by the later calls of
    // WriteNow.
    EXPECT_FALSE(exists(folder / "copy.jsonl"));
    remove_all(folder);
}

class PayloadSource : public Component, public IAttributeSource {
    DESCRIBE(PayloadSource, Component, m_track, m_laps)
public:
    // Answers any name with the name and "!", except for Broken, which throws to show that one bad
    // parameter does not stop the others.
    std::optional<std::string> GetAttribute(const std::string& name) const override {
        return name == "Broken" ? throw std::runtime_error("broken") : name + "!";
    }

    std::string m_track = "Moor";
    int m_laps = 3;
};
DESCRIBED(PayloadSource)

TEST_F(FanOutTest, PayloadsAddTextsOfTheSceneAndSurviveIncludingThemselves) {
    std::filesystem::path file = DataFolder::Path() / "payloads.json";
    // Race and Common include each other, which would never end if it were not noticed. The other
    // entries name a text field, a number field, an object that does not exist, an attribute that
    // throws and a full path inside a list.
    File::Write(file, R"({
        "Race": {
            "Level": "m_track",
            "Common": "#",

            "Laps": "m_laps",
            "Lost": "Nobody.m_track",
            "Broken": "Broken",
            "Track": ["Stats.PayloadSource.m_track"]
        },
        "Common": {
            "Race": "#",
            "Mood": "Mood"
        }
    })");
    PayloadConfiguration payloads({true, true, file, "Stats", "PayloadSource"});
    SceneObject::Create("Stats").AddComponent<PayloadSource>();
    ExpectError("includes itself");
    ExpectError("payload parameter Broken threw");
    AnalyticsPayload parameters{{"Level", 1}};
    payloads.AddPayloadParameters("Race", parameters);
    payloads.AddPayloadParameters("Unknown", parameters);
    // Level keeps the event's own 1 instead of becoming "Moor". Mood arrives through the include,
    // while Laps, Lost and Broken add nothing, and neither does the unknown event.
    EXPECT_THAT(std::vector(parameters.begin(), parameters.end()),
                ElementsAre(Pair("Level", "1"), Pair("Mood", "Mood!"), Pair("Track", "Moor")));
}

}  // namespace
}  // namespace gridlane
