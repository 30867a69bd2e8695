/*
 * Checks how RegionRestrictedStrategy finds out whether the player must be asked for consent. A
 * fake HTTP client gives the prepared answer and records the addresses asked, while the region
 * comes from ICU's default locale. The tests watch three things together: the answer, the requests
 * made and what is stored in the preferences.
 */
#include "features/consent/region_restrictions.h"

#include <unicode/locid.h>

#include "engine/program/test_frame.h"
#include "engine/scene/component.h"
#include "platform/corvex_player_prefs.h"
#include "tests/support/one_answer.h"

namespace gridlane {
namespace {

class RegionRestrictionsTest : public testing::Test, protected TestFrame {
protected:
    RegionRestrictionsTest() {
        CorvexPlayerPrefs::DeleteAll();
        PlayIn("en_US");
    }
    // The default locale belongs to the whole process, so a test that changes it must not leave it
    // to the next one.
    ~RegionRestrictionsTest() override { PlayIn("en_US"); }

    static void PlayIn(const char* region) {
        // ICU functions return without doing anything if the code already holds an error, so it
        // has to start at zero.
        UErrorCode error = U_ZERO_ERROR;
        icu::Locale::setDefault(icu::Locale(region), error);
    }
    bool MustHaveCmp() {
        bool must = false;
        host.StartRoutine(restrictions->FetchMustHaveCmp([&](bool answer) { must = answer; }));
        // The answer comes from a routine, which needs time to run before must is read.
        RunSeconds(6);
        return must;
    }

    Component& host = SceneObject::Create("Host").AddComponent<Component>();
    std::shared_ptr<OneAnswer> http = std::make_shared<OneAnswer>();
    std::shared_ptr<RegionRestrictedStrategy> restrictions =
        std::make_shared<RegionRestrictedStrategy>("https://ads.example/", http);
};

TEST_F(RegionRestrictionsTest, AnyDoubtAsksThePlayer) {
    struct Case {
        int status;
        const char* body;
        bool mustHaveCmp;
        bool isStored;
    };
    // An object without the field means no, while text that isn't an object, or a failed request,
    // means yes. An empty body with status 200 also means no, but isn't stored, so it doesn't
    // settle the matter for later.
    for (const Case& c : {Case{200, R"({"is_request_in_eea_or_unknown": true})", true, true},
                          {200, R"({"is_request_in_eea_or_unknown": false})", false, true},
                          {200, "{}", false, true},
                          {200, "", false, false},
                          {200, "<html>", true, true},
                          {200, "[]", true, true},
                          {500, "", true, true},
                          {0, "", true, true}}) {
        // A stored answer would be reused for a day and hide the next case.
        CorvexPlayerPrefs::DeleteAll();
        http->answer = {.status = c.status, .body = c.body};
        EXPECT_EQ(MustHaveCmp(), c.mustHaveCmp) << c.status << c.body;
        EXPECT_EQ(CorvexPlayerPrefs::HasKey("InCMPTerritory"), c.isStored) << c.status << c.body;
    }
}

TEST_F(RegionRestrictionsTest, AsksOnceADayAndNeverInTheUnitedKingdom) {
    http->answer = {.status = 200, .body = R"({"is_request_in_eea_or_unknown": true})"};
    EXPECT_FALSE(restrictions->MustHaveAgeGate());
    // The second call is answered from the preferences, so only one request is recorded.
    EXPECT_TRUE(MustHaveCmp() && MustHaveCmp());
    EXPECT_THAT(http->asked, testing::ElementsAre("https://ads.example/getconfig/pubvendors"));
    // 86400 seconds are one day, after which the stored answer has expired.
    Clock::Advance(86400);
    EXPECT_TRUE(MustHaveCmp());
    EXPECT_EQ(http->asked.size(), 2);
    // A last check that lies in the future doesn't count as recent; otherwise no new request would
    // be made until that day.
    CorvexPlayerPrefs::SetString("LastCMPTerritoryCheckTime", "12/31/2099 00:00:00");  // the device's clock was wrong
    EXPECT_TRUE(MustHaveCmp());
    EXPECT_EQ(http->asked.size(), 3);

    PlayIn("en_GB");
    // With nothing stored and no further request, the yes can only come from the region.
    CorvexPlayerPrefs::DeleteAll();
    EXPECT_TRUE(restrictions->MustHaveAgeGate() && MustHaveCmp());
    EXPECT_EQ(http->asked.size(), 3);
    EXPECT_FALSE(CorvexPlayerPrefs::HasKey("InCMPTerritory"));
}

}  // namespace
}  // namespace gridlane
