// Where the game asks for an advert.
#pragma once

#include "contracts/ads/i_ads_manager.h"
#include "features/ads/mediation/corvex_ads.h"

namespace gridlane {

struct AdPlacements {
    static constexpr const char* HUD = "HUD";
};

/// Turns the signals of CorvexAds into the callbacks of the one who asked, and lets the music rest meanwhile. A
/// television shows no adverts, nor does a zone that is suppressed.
class AdsManager : public CorvexSingleton<AdsManager>, public IAdsManager {
    DESCRIBE(AdsManager, CorvexSingleton<AdsManager>, m_bForceShowAds)
public:
    static constexpr const char* k_sSuppressAdZoneKeyPrefix = "SuppressAdZone_";

    /// What AdZone::Current stands for.
    AdZone CurrentAdZone = AdZone::Default;

    bool ShowAd(AdZone adZone, std::function<void()> onAdClosedCallback,
                std::function<void(bool)> onIncentivePerformedCallback, AdErrorCallback adErrorCallback) override;
    bool IsAdCached(AdZone adZone) const override;
    bool CacheAd(AdZone adZone);
    bool IsAdShowing() const;

    /// Kept for the next start.
    void SetAdZoneSuppressed(AdZone adZone, bool bIsSuppressed);
    bool IsAdZoneSuppressed(AdZone adZone) const;
    /// Shows adverts also in zones that are suppressed.
    bool ForceShowAds() const { return m_bForceShowAds; }

    bool ShowBannerAdIfRequired(AdZone adZone);
    bool HideBannerAdIfRequired();

    /// These videos are interstitials. Their quantity isn't known beforehand, and stays -1.
    bool IsIncentivisedVideoAvailable(AdZone adZone) const;
    bool GetIncentivisedVideoReward(std::string& sRewardCurrency, int& nRewardQuantity, AdZone adZone) const;
    bool ShowIncentivisedVideo(AdZone adZone);

    bool IsOfferWallAvailable(AdZone adZone) const;
    bool ShowOfferWall(AdZone adZone);

    void StartAds();
    void StopAds();

protected:
    void OnCreated() override { StartAds(); }
    void OnDestroyed() override { StopAds(); }

private:
    std::string SuppressionKey(AdZone adZone) const;
    bool ShouldShowAds(AdZone adZone) const;
    /// Null when the zone has no valid one.
    static const CorvexAds::AdZone* EntryOf(AdZone adZone);
    /// Also null when the zone may show nothing.
    const CorvexAds::AdZone* AllowedEntryOf(AdZone adZone) const;

    void OnIncentivePerformed();
    void OnAdClosed();
    void OnAdError(CorvexAds::ShowAdResult result, CorvexAds::ErrorDescription error);
    void TellOutcome(bool isRewarded);
    void ResumeMusic();

    bool m_bForceShowAds = false;
    bool m_musicIsDisabled = false;
    int m_adsAskedFor = 0;
    // Of the last ShowAd. Each is dropped once it has been called, or can't be any more.
    std::function<void()> m_onAdClosedCallback;
    std::function<void(bool)> m_onIncentivePerformedCallback;
    AdErrorCallback m_onAdError;
};

}  // namespace gridlane
