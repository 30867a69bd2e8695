// The game's layer between itself and the advertising networks.
#include "contracts/game/game.h"
#include "engine/program/clock.h"
#include "engine/program/test_frame.h"
#include "features/ads/mediation/ad_settings.h"
#include "features/ads/mediation/ads_manager.h"
#include "features/ads/mediation/local_mediation.h"
#include "features/ads/mediation/max_ads_strategy.h"
#include "platform/phone.h"
#include "spare/features/privacy_consent_component.h"
#include "tests/support/journey_test.h"

namespace gridlane {

namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using enum CorvexAds::AdType;

// Checks how adverts are loaded, refused and shown, first on the advertising layer alone and then
// through the game's zones in whole journeys. The fixture collects reported errors from its
// construction on, so a test can compare the full list, and one error too many fails it just as a
// missing one does. Tests of the layer create and initialize it themselves and run the clock where
// loads have to happen. The journeys need the home screen first and then ask the game's
// AdsManager.
class MediationTest : public testing::Test, protected TestFrame, public Object {
protected:
    MediationTest() {
        CorvexAds::ErrorOccured.Add(
            this, [this](auto, const CorvexAds::ErrorDescription& error) { errors.push_back(error.ToString()); });
    }
    std::vector<std::string> errors;
};

TEST_F(MediationTest, FailedLoadsAreTriedEverMoreSeldomAndOnlyTheFourthIsAnError) {
    // Must come before Initialize, so that the very first load fails too.
    AdSettings::Current().loadsFail = true;
    std::vector<double> failures;
    CorvexAds::AdAvailabilityChanged.Add(this, [&](CorvexAds::AdType, bool isThere) {
        if (!isThere) {
            failures.push_back(Clock::GameTime());
        }
    });
    CorvexAds::Create()->Initialize(true);
    RunSeconds(200);
    std::vector<int> waits;
    for (size_t next = 1; next < failures.size(); ++next) {
        waits.push_back(static_cast<int>(failures[next] - failures[next - 1]));
    }
    // Eight failures give seven waits, doubling from 2 s to a ceiling of 64 s. They add up to 190
    // s and so fit into the run of 200 s. The casts cut off fractions of a second.
    EXPECT_THAT(waits, ElementsAre(2, 4, 8, 16, 32, 64, 64));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Error Name NothingToShow\n")));

    AdSettings::Current().loadsFail = false;
    // The waits have settled at 64 s, so a run of this length reaches the next try.
    RunSeconds(64);
    EXPECT_TRUE(CorvexAds::Get()->IsRewardedVideoAvailable());
}

TEST_F(MediationTest, WhatCannotBeShownIsRefusedAndLeavesNothingShowing) {
    CorvexAds& ads = *CorvexAds::Create();
    ads.Initialize(true);
    RunSeconds(1);
    EXPECT_FALSE(ads.ShowInterstitial("Default"));
    EXPECT_FALSE(ads.ShowAd(k_offerWall, std::nullopt));
    EXPECT_FALSE(ads.ShowAd(6) || ads.ShowAd(-3));
    // Four calls were refused but exactly two errors are expected: some refusals show only in the
    // returned value.
    EXPECT_THAT(errors, ElementsAre(HasSubstr("placement (Default) and type (k_interstitial)"), HasSubstr("10007")));
    // Refused calls must leave the loaded adverts in place.
    EXPECT_TRUE(ads.IsBannerCached(0) && ads.IsAdCached(CorvexAds::k_nCurrentAdZone));

    MaxAdsStrategy strategy(ads.Owner(), std::make_shared<LocalMediation>());
    strategy.Initialize({.AdUnits = {{"wall", k_offerWall}}});
    EXPECT_EQ(strategy.ShowAd("", k_offerWall), CorvexAds::ShowAdResult::UnHandledAdType);
    EXPECT_FALSE(strategy.IsShowingAd || CorvexAds::IsShowingAd());
}

TEST_F(MediationTest, TheLastWordOnConsentOfAnyAdvertisingNetworkCounts) {
    using enum PrivacyConsent::ConsentTypes;
    PrivacyConsent::SetConsentStateFor("PartnerAds", GDPR, false);
    CorvexAds& ads = *CorvexAds::Create();
    ads.Initialize(true);
    EXPECT_EQ(ads.GetGDPRConsent(), CorvexAds::GDPRConsent::Given);
    PrivacyConsent::SetConsentStateFor("Statistics", FullPrivacy, true);
    // A later entry under Statistics changes nothing, while the next one under PartnerAds does.
    EXPECT_EQ(ads.GetGDPRConsent(), CorvexAds::GDPRConsent::Given);
    PrivacyConsent::SetConsentStateFor("PartnerAds", NoTracking, true);
    EXPECT_EQ(ads.GetGDPRConsent(), CorvexAds::GDPRConsent::Unknown);
}

TEST_F(MediationTest, ConsentIsAskedFromTheSecondStartOn) {
    // Each round makes a new component, so the changed answer has to come from something
    // remembered outside it.
    for (bool mayAsk : {false, true, true}) {
        EXPECT_EQ(SceneObject::Create("Start").AddComponent<PrivacyConsentComponent>().CanAskForConsent(), mayAsk);
    }
}

TEST_F(JourneyTest, ATelevisionShowsNoAdverts) {
    ReachHome();
    Phone::Current().isTelevision = true;
    AdsManager& ads = *Game::AdsManager();
    // Without a loaded advert, the refusals below would say nothing about the television.
    ASSERT_TRUE(ads.IsAdCached(AdZone::Default));
    EXPECT_FALSE(ads.ShowAd(AdZone::Default, nullptr, nullptr, nullptr) ||
                 ads.ShowBannerAdIfRequired(AdZone::HomeScreen));
}

TEST_F(JourneyTest, ZonesShowBannersAndAwaitedVideosUnlessTheyAreSuppressed) {
    ReachHome();
    AdsManager& ads = *Game::AdsManager();
    EXPECT_TRUE(ads.ShowBannerAdIfRequired(AdZone::HomeScreen) && ads.IsAdShowing());
    See("ADVERT_IS_A_TEST");
    ads.HideBannerAdIfRequired();
    SeeNo("ADVERT_IS_A_TEST");

    // Suppressing None reaches further than that one zone: Default no longer shows and Current
    // reports nothing cached.
    ads.SetAdZoneSuppressed(AdZone::None, true);
    EXPECT_FALSE(ads.ShowAd(AdZone::Default, nullptr, nullptr, nullptr) || ads.IsAdCached(AdZone::Current));
    Tap("AdsButton");
    ExpectError("Code: 10002");
    Tap("CashLadder/Rung1");
    See("POP_UP_NO_REWARDED_ADS_AVAILABLE");

    std::string heard;
    for (const char* placement : {"Default", "Nowhere"}) {
        // Asks CorvexAds directly, past the AdsManager whose zones are suppressed.
        CorvexAds::Get()->ShowAd(
            placement, 10, [&] { heard += "shown "; }, [&] { heard += "over "; }, [&] { heard += "late"; });
    }
    // Outlasts the 10 given to both calls, so the late callback is heard before the comparison.
    // Across the two requests each callback may come just once.
    Wait(11s);
    EXPECT_EQ(heard, "shown over late");
}

}  // namespace

}  // namespace gridlane
