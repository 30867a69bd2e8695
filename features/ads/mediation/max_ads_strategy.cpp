/*
 * Drives adverts through m_sdk and translates its signals into those of CorvexAds. Initialize
 * stores the zones and units and subscribes to the library, and OnSdkInitialized then sets up the
 * types that have a unit. From there the signals drive a cycle: a load succeeds or is retried,
 * ShowAd uses the advert up, and OnHidden or OnDisplayFailed loads the next. The banner stays
 * outside this cycle and is only created, shown and hidden.
 */
#include "features/ads/mediation/max_ads_strategy.h"

#include <algorithm>

#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/scene/call_later.h"
#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(RetryHelper)

namespace {

using enum CorvexAds::AdType;

constexpr int kMostDoublings = 6;

// Whatever is not a rewarded video becomes Interstitial, so banners and offer walls must be sorted
// out before this is called.
IMediationSdk::Kind KindOf(CorvexAds::AdType type) {
    return type == k_rewardedVideo ? IMediationSdk::Kind::Rewarded : IMediationSdk::Kind::Interstitial;
}

}  // namespace

void MaxAdsStrategy::Initialize(const CorvexAds::Configuration& configuration) {
    m_adZones = configuration.AdZones;
    for (const CorvexAds::AdUnit& unit : configuration.AdUnits) {
        // If a type is listed twice, the last unit wins.
        m_adUnits[unit.AdType] = unit.UnitId;
    }
    if (m_adUnits.empty()) {
        CorvexCore::LogError(
            "There are no AdUnits set up. You'll need to set up Ad Units for CorvexAds to work correctly.");
    }
    // The handler and the consent are in place before the library starts, so that neither its
    // first signal nor its first request can miss them.
    m_sdk->Initialized.Add(this, &MaxAdsStrategy::OnSdkInitialized);
    OptOutOfPersonalizedAds(configuration.OptOutPersonalizedAds);
    m_sdk->Initialize(configuration.ApiKey);
}

void MaxAdsStrategy::OnSdkInitialized() {
    CorvexCore::Log("MAX SDK Initialized");
    // Must exist before the adverts are set up, because a failed first load leads to Retry, which
    // dereferences it.
    m_retryHelper = &SceneObject::Create("RetryHelper", m_host.Get()).AddComponent<RetryHelper>();
    for (AdType type : {k_interstitial, k_rewardedVideo}) {
        if (m_adUnits.contains(type)) {
            InitializeFullScreenAds(type);
        }
    }
    if (m_adUnits.contains(k_banner)) {
        InitializeBannerAds();
    }
}

void MaxAdsStrategy::InitializeFullScreenAds(AdType type) {
    IMediationSdk::Events& events = m_sdk->EventsOf(KindOf(type));
    events.Loaded.Add(this, [=, this] { OnLoaded(type); });
    events.LoadFailed.Add(this, [=, this](const ErrorInfo& error) { OnLoadFailed(type, error); });
    events.DisplayFailed.Add(this,
                             [=, this](const ErrorInfo& error, const AdInfo& ad) { OnDisplayFailed(type, error, ad); });
    events.Hidden.Add(this, [=, this] { OnHidden(type); });
    events.RewardReceived.Add(
        this, [](const AdInfo& ad, int amount) { CorvexAds::IncentivePerformed.Raise(ad.placement, amount); });
    events.RevenuePaid.Add(this, [=, this](const AdInfo& ad) { TrackRevenue(type, ad); });
    // Requested last, once the handlers for its outcome are attached.
    Load(type);
}

void MaxAdsStrategy::InitializeBannerAds() {
    m_sdk->BannerEvents.Loaded.Add(this, [] { CorvexAds::AdAvailabilityChanged.Raise(k_banner, true); });
    m_sdk->BannerEvents.RevenuePaid.Add(this, [this](const AdInfo& ad) {
        CorvexCore::Log("Banner ad revenue paid");
        TrackRevenue(k_banner, ad);
    });
    m_sdk->CreateBanner(m_adUnits.at(k_banner), IMediationSdk::BannerPosition::TopCentre, Color(0, 0, 0));
}

// ---- Loading

void MaxAdsStrategy::CacheAd(AdType adType) {
    // An interstitial is skipped without an error, since setup, Retry and each closing already
    // load it.
    if (adType == k_rewardedVideo) {
        Load(adType);
    } else if (adType != k_interstitial) {
        CorvexCore::LogError(Format("Unhandled ad type ${0}", adType));
    }
}

void MaxAdsStrategy::Load(AdType type) {
    if (auto unit = m_adUnits.find(type); unit != m_adUnits.end()) {
        m_sdk->Load(KindOf(type), unit->second);
    } else {
        CorvexCore::LogError(type == k_rewardedVideo
                                 ? "Failed to load an Rewarded Video ad. The Ad unit hasn't been set."
                                 : "Failed to load an interstitial. The Ad unit hasn't been set.");
    }
}

void MaxAdsStrategy::OnLoaded(AdType type) {
    m_retryAttempts[type] = 0;
    CorvexAds::AdAvailabilityChanged.Raise(type, true);
}

void MaxAdsStrategy::OnLoadFailed(AdType type, const ErrorInfo& error) {
    // A missing entry starts at 0, so the first failure gives 1. OnLoaded sets it back to 0.
    int attempt = ++m_retryAttempts[type];
    Retry(attempt, type);
    if (type != k_rewardedVideo) {
        return;
    }
    CorvexCore::Log("Rewarded ad failed to load with error code: " + ToText(error.code));
    // Tests for equality so that a run of failures is reported once: the fourth failure, after
    // waits of 2, 4 and 8 seconds, raises the error, and the fifth does not. A load failure has no
    // advert to describe, hence the empty AdInfo.
    if (attempt == k_loadRetriesUntilError) {
        HandleError(error, {});
    }
    CorvexAds::AdAvailabilityChanged.Raise(type, false);
}

void MaxAdsStrategy::Retry(int attempt, AdType type) {
    // The attempt counts from 1, so the waits go from 1 << 1 = 2 to 1 << 6 = 64 seconds. The cap
    // also keeps the shift from overflowing while the failures add up.
    CallLater(*m_retryHelper, 1 << std::min(kMostDoublings, attempt), WhileAlive(this, [this, type] { Load(type); }));
}

bool MaxAdsStrategy::IsAdTypeAvailable(AdType adType) const {
    auto unit = m_adUnits.find(adType);
    if (unit == m_adUnits.end()) {
        CorvexCore::LogError(Format("Unable to get AdUnit for ad type {0}", adType));
        return false;
    }
    if (adType == k_rewardedVideo || adType == k_interstitial) {
        return m_sdk->IsReady(unit->second);
    }
    // A banner counts as available as soon as it has a unit, whether or not it has loaded. An
    // offer wall is refused even with one.
    if (adType != k_banner) {
        CorvexCore::LogError(Format("Unhandled ad type {0}", adType));
    }
    return adType == k_banner;
}

bool MaxAdsStrategy::IsAdZoneAvailable(const std::string& placement) const {
    const CorvexAds::AdZone* zone = CorvexAds::FindZone(m_adZones, placement);
    return zone && zone->IsValid() && IsAdTypeAvailable(zone->m_adType);
}

// ---- Showing

CorvexAds::ShowAdResult MaxAdsStrategy::ShowAd(const std::string& placement, AdType type) {
    auto unit = m_adUnits.find(type);
    if (unit == m_adUnits.end()) {
        return ShowAdResult::UnknownAdUnit;
    }
    if (type == k_rewardedVideo || type == k_interstitial) {
        m_sdk->Show(KindOf(type), unit->second, placement);
    } else if (type != k_banner) {
        return ShowAdResult::UnHandledAdType;
    } else if (!std::exchange(m_isBannerShowing, true)) {
        // exchange returns the former value, so a banner that is already up is not shown twice,
        // though the call still succeeds.
        m_sdk->ShowBanner(unit->second);
    }
    IsShowingAd = true;
    return ShowAdResult::Success;
}

bool MaxAdsStrategy::HideAd(AdType adType) {
    if (adType != k_banner || !m_adUnits.contains(k_banner)) {
        return false;
    }
    m_sdk->HideBanner(m_adUnits.at(k_banner));
    m_isBannerShowing = IsShowingAd = false;
    return true;
}

void MaxAdsStrategy::OnDisplayFailed(AdType type, const ErrorInfo& error, const AdInfo& ad) {
    IsShowingAd = false;
    HandleError(error, ad);
    Load(type);
}

void MaxAdsStrategy::OnHidden(AdType type) {
    // Cleared before the signals, so that a listener of AdClosed already finds the flag false.
    IsShowingAd = false;
    CorvexAds::AdClosed.Raise();
    if (type == k_interstitial) {
        CorvexAds::InterstitialClosed.Raise();
    }
    Load(type);
}

void MaxAdsStrategy::HandleError(const ErrorInfo& error, const AdInfo& ad) {
    CorvexCore::LogError("CorvexAds :: Failed to show an Ad. Error " + error.ToString());
    CorvexAds::ErrorOccured.Raise(ShowAdResult::AdProviderError,
                                  {static_cast<int>(error.code), ToText(error.code), error.message, ad.networkName,
                                   ad.networkPlacement, ad.placement, ad.creativeIdentifier});
}

void MaxAdsStrategy::TrackRevenue(AdType type, const AdInfo& ad) const {
    CorvexAds::RevenuePaid.Raise(
        {type, ad.revenue, m_sdk->CountryCode(), ad.networkName, ad.adUnitIdentifier, ad.placement});
}

// ---- The player's data

CorvexAds::GDPRConsent MaxAdsStrategy::GetGDPRConsent() const {
    // A refusal also reads back as Unknown, because the library keeps a single bool.
    return m_sdk->privacy.hasUserConsent ? GDPRConsent::Given : GDPRConsent::Unknown;
}

void MaxAdsStrategy::SetDoNotSellData(bool doNotSellData) {
    m_sdk->privacy.doNotSell = doNotSellData;
    // Replaces the whole list, so that turning the choice off also removes the option.
    m_sdk->privacy.audienceNetworkOptions =
        doNotSellData ? std::vector<std::string>{"LDU"} : std::vector<std::string>{};
}

}  // namespace gridlane
