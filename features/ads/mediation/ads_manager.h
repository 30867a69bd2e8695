// Where the game asks for an advert.
#pragma once

#include "contracts/ads/i_ads_manager.h"
#include "features/ads/mediation/corvex_ads.h"

namespace gridlane {

struct AdPlacements {
    static constexpr const char* HUD = "HUD";
};

/// Turns the signals of CorvexAds into calls of the caller's callbacks, and stops the music while an advert plays. No
/// adverts are shown on a television, nor in a zone that is suppressed.
class AdsManager : public CorvexSingleton<AdsManager>, public IAdsManager {
    DESCRIBE(AdsManager, CorvexSingleton<AdsManager>, m_bForceShowAds)
public:
    static constexpr const char* k_sSuppressAdZoneKeyPrefix = "SuppressAdZone_";

    /// The zone that is used when a caller names AdZone::Current.
    AdZone CurrentAdZone = AdZone::Default;

    bool ShowAd(AdZone adZone, std::function<void()> onAdClosedCallback,
                std::function<void(bool)> onIncentivePerformedCallback, AdErrorCallback adErrorCallback) override;
    bool IsAdCached(AdZone adZone) const override;
    bool CacheAd(AdZone adZone);
    bool IsAdShowing() const;

    /// The choice is stored for later runs.
    void SetAdZoneSuppressed(AdZone adZone, bool bIsSuppressed);
    bool IsAdZoneSuppressed(AdZone adZone) const;
    /// Shows adverts also in zones that are suppressed.
    bool ForceShowAds() const { return m_bForceShowAds; }

    bool ShowBannerAdIfRequired(AdZone adZone);
    bool HideBannerAdIfRequired();

    /// These videos are interstitials. How much they reward isn't known beforehand: the quantity stays -1.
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
    /// The zone's entry in the table of CorvexAds; null if it has no valid one.
    static const CorvexAds::AdZone* EntryOf(AdZone adZone);
    /// The same, but also null when no adverts may be shown in the zone.
    const CorvexAds::AdZone* AllowedEntryOf(AdZone adZone) const;

    void OnIncentivePerformed();
    void OnAdClosed();
    void OnAdError(CorvexAds::ShowAdResult result, CorvexAds::ErrorDescription error);
    void TellOutcome(bool isRewarded);
    void TellFailure(int code, const std::string& message);
    void ResumeMusic();

    bool m_bForceShowAds = false;
    bool m_musicIsDisabled = false;
    int m_adsAskedFor = 0;
    // The callbacks of the last ShowAd. Each is dropped when it has been called, or when it can no longer be called.
    std::function<void()> m_onAdClosedCallback;
    std::function<void(bool)> m_onIncentivePerformedCallback;
    AdErrorCallback m_onAdError;
};

}  // namespace gridlane
