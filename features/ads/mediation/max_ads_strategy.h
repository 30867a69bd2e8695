// Adverts as a device shows them: through a mediation library.
#pragma once

#include <map>

#include "features/ads/mediation/i_ad_provider_strategy.h"
#include "features/ads/mediation/mediation_sdk.h"

namespace gridlane {

/// Runs the waits of a strategy, which is no component itself.
class RetryHelper : public Component {
    DESCRIBE(RetryHelper, Component)
};

/// Keeps one rewarded video and one interstitial loaded: the next is asked for when one has been shown, and a load that
/// fails is tried again without end, after 2, 4, 8... up to 64 seconds.
class MaxAdsStrategy : public IAdProviderStrategy {
public:
    /// Only this failure in a row of a rewarded video is reported as an error.
    static constexpr int k_loadRetriesUntilError = 4;

    MaxAdsStrategy(SceneObject& host, std::shared_ptr<IMediationSdk> sdk) : m_host(&host), m_sdk(std::move(sdk)) {}

    void Initialize(const CorvexAds::Configuration& configuration) override;

    ShowAdResult ShowAd(const std::string& placement, AdType type) override;
    bool HideAd(AdType adType) override;
    bool IsAdTypeAvailable(AdType adType) const override;
    bool IsAdZoneAvailable(const std::string& placement) const override;
    void CacheAd(AdType adType) override;

    /// The library has one flag for this consent and the opt-out: the later call counts.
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
    std::map<AdType, int> m_retryAttempts;  // loads that have failed in a row
    bool m_isBannerShowing = false;
};

}  // namespace gridlane
