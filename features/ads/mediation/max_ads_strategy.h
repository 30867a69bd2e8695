// Shows adverts through a mediation library, as a device does.
#pragma once

#include <map>

#include "features/ads/mediation/i_ad_provider_strategy.h"
#include "features/ads/mediation/mediation_sdk.h"

namespace gridlane {

/// Runs the strategy's routines, because the strategy itself is no component.
class RetryHelper : public Component {
    DESCRIBE(RetryHelper, Component)
};

/// Keeps one rewarded video and one interstitial loaded. When one has been shown, the next is requested. A load that
/// fails is repeated without end, after 2, 4, 8 and up to 64 seconds.
class MaxAdsStrategy : public IAdProviderStrategy {
public:
    /// An error is reported only when a rewarded video has failed to load this many times in a row.
    static constexpr int k_loadRetriesUntilError = 4;

    MaxAdsStrategy(SceneObject& host, std::shared_ptr<IMediationSdk> sdk) : m_host(&host), m_sdk(std::move(sdk)) {}

    void Initialize(const CorvexAds::Configuration& configuration) override;

    ShowAdResult ShowAd(const std::string& placement, AdType type) override;
    bool HideAd(AdType adType) override;
    bool IsAdTypeAvailable(AdType adType) const override;
    bool IsAdZoneAvailable(const std::string& placement) const override;
    void CacheAd(AdType adType) override;

    /// The library has one flag for this consent and for the opt-out, so the later call of the two counts.
    void SetGDPRConsent(GDPRConsent consent) override { m_sdk->privacy.hasUserConsent = consent == GDPRConsent::Given; }
    void OptOutOfPersonalizedAds(bool optOut) override { m_sdk->privacy.hasUserConsent = !optOut; }
    GDPRConsent GetGDPRConsent() const override;
    void SetDoNotSellData(bool doNotSellData) override;
    void SetAgeRestricted(bool isAgeRestricted) override { m_sdk->privacy.isAgeRestrictedUser = isAgeRestricted; }
    void SetUserId(const std::string& id) override { m_sdk->privacy.userId = id; }

private:
    using AdInfo = IMediationSdk::AdInfo;
    using ErrorInfo = IMediationSdk::ErrorInfo;

    void OnSdkInitialized();
    void InitializeFullScreenAds(AdType type);
    void InitializeBannerAds();
    void Load(AdType type);
    void OnLoaded(AdType type);
    void OnLoadFailed(AdType type, const ErrorInfo& error);
    void OnDisplayFailed(AdType type, const ErrorInfo& error, const AdInfo& ad);
    void OnHidden(AdType type);
    void Retry(int attempt, AdType type);
    static void HandleError(const ErrorInfo& error, const AdInfo& ad);
    void TrackRevenue(AdType type, const AdInfo& ad) const;

    Ref<SceneObject> m_host;
    std::shared_ptr<IMediationSdk> m_sdk;
    Ref<RetryHelper> m_retryHelper;
    std::vector<CorvexAds::AdZone> m_adZones;
    std::map<AdType, std::string> m_adUnits;
    std::map<AdType, int> m_retryAttempts;  // how many loads have failed in a row
    bool m_isBannerShowing = false;
};

}  // namespace gridlane
