// The game's access to the advertising networks.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "features/consent/privacy_consent.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

class IAdProviderStrategy;

/// Its template lists the places of the game where adverts are shown (zones), and what the networks deliver for each
/// kind of advert (units). A strategy does the work, and every outcome is announced by the static signals. What the
/// player decides about their data is passed on to the networks at once.
class CorvexAds : public CorvexSingleton<CorvexAds> {
    DESCRIBE(CorvexAds, CorvexSingleton<CorvexAds>, m_adZones, m_adUnits, m_appKey, m_verboseLogging,
             m_manageInterstitialCaching)
public:
    NAMED_ENUM_IN_CLASS(AdType, int, k_none, k_rewardedVideo, k_interstitial, k_banner, k_offerWall)
    NAMED_ENUM_IN_CLASS(GDPRConsent, int, Unknown, NotNeeded, Pending, Given, NotGiven)
    NAMED_ENUM_IN_CLASS(ShowAdResult, int, Success = 0, ZoneNotSpecified = 10001, NoCachedAd, ZoneNotCorrect,
                        ZoneNotHandled, UnHandledAdType, AdProviderError, UnknownAdUnit, AdPlaybackInProgress)

    /// As an index into the zones, both of these mean the first one.
    static constexpr int k_nDefaultAdZone = -1;
    static constexpr int k_nCurrentAdZone = -2;

    struct AdZone {
        std::string m_name{};
        AdType m_adType = AdType::k_none;
        std::string m_placementName{};  // the name by which the game finds the zone, and the networks know it
        std::string m_rewardMessage{};
        std::string m_rewardCurrency{};
        std::string m_rewardConfirm{};
        std::string m_unitId{};

        bool IsValid() const { return !m_name.empty() && !m_placementName.empty() && m_adType != AdType::k_none; }
        MEMBERS(AdZone, m_name, m_adType, m_placementName, m_rewardMessage, m_rewardCurrency, m_rewardConfirm, m_unitId)
    };

    struct AdUnit {
        std::string UnitId{};
        CorvexAds::AdType AdType{};
        MEMBERS(AdUnit, UnitId, AdType)
    };

    struct Configuration {
        std::string ApiKey{};
        std::vector<AdZone> AdZones{};
        std::vector<AdUnit> AdUnits{};
        bool PreloadInterstitial = false;
        bool VerboseLogging = false;
        bool OptOutPersonalizedAds = false;
    };

    struct ErrorDescription {
        int ErrorCode = 0;  // a ShowAdResult, or an error code of the network
        std::string ErrorName{}, Description{}, NetworkName{}, NetworkPlacement{}, Placement{}, CreativeId{};

        std::string ToString() const;
    };

    struct RevenueInfo {
        CorvexAds::AdType AdType{};
        double Revenue = 0;
        std::string CountryCode{}, NetworkName{}, AdUnitIdentifier{}, Placement{};
    };

    /// An advert has earned its reward. Carries its placement (with EditorStrategy, the reward's currency) and the
    /// amount.
    static inline Signal<std::string, int> IncentivePerformed;
    static inline Signal<> InterstitialClosed;
    static inline Signal<> AdClosed;
    static inline Signal<AdType, bool> AdAvailabilityChanged;
    static inline Signal<ShowAdResult, ErrorDescription> ErrorOccured;
    static inline Signal<RevenueInfo> RevenuePaid;

    /// Call it once, when the player has decided whether adverts may be personalised. Nothing is loaded before.
    void Initialize(bool optOutOfPersonalizedAds);
    void SetGDPRConsent(GDPRConsent consent);
    GDPRConsent GetGDPRConsent() const;
    void OptOutOfPersonalizedAds(bool optOut);

    // ---- Zones

    /// The first zone with that placement, or null.
    static const AdZone* FindZone(const std::vector<AdZone>& zones, const std::string& placement);
    /// The same among the zones of the game. Logs a warning if the zone is missing or invalid.
    const AdZone* GetAdInfo(const std::string& placementName) const;
    const std::vector<AdZone>& AdZones() const { return m_adZones; }

    // ---- Showing. If an advert can't be shown, these return false and raise ErrorOccured.

    static bool IsShowingAd();
    bool ShowAd(AdType type, const std::optional<std::string>& placement);
    /// If there is no valid zone at that index, it returns false and raises no signal.
    bool ShowAd(int adZoneIndex);
    /// Waits until a rewarded video is loaded, shows it, and waits for its end. Any of the callbacks may be empty.
    void ShowAd(const std::string& placement, double timeoutSeconds, std::function<void()> adDisplayed,
                std::function<void()> complete, std::function<void()> error);
    bool ShowRewardedVideo(const std::string& placement) { return ShowAd(AdType::k_rewardedVideo, placement); }
    bool ShowInterstitial(const std::string& placement) { return ShowAd(AdType::k_interstitial, placement); }
    bool ShowBanner(const std::string& placement) { return ShowAd(AdType::k_banner, placement); }
    bool ShowOfferWall(const std::string& placement) { return ShowAd(AdType::k_offerWall, placement); }
    bool HideBanner();

    // ---- Loading

    void TryCacheAd(AdType adType);
    void CacheAd(int adZoneIndex);
    void CachePlacement(const std::string& placement);
    void CacheRewardedVideo() { TryCacheAd(AdType::k_rewardedVideo); }
    void CacheInterstitial() { TryCacheAd(AdType::k_interstitial); }
    void CacheBanner() { TryCacheAd(AdType::k_banner); }
    void CacheOfferWall() { TryCacheAd(AdType::k_offerWall); }

    // ---- What is loaded

    bool IsAdTypeAvailable(AdType adType) const;
    bool IsAdZoneAvailable(const std::string& placementName) const;
    bool IsAdZoneAvailable(const AdZone& zone) const { return IsAdZoneAvailable(zone.m_placementName); }
    /// For the debug pages: a line for each zone.
    std::vector<std::string> DebugLines() const;
    bool IsAdCached(int adZoneIndex) const;
    bool IsRewardedVideoAvailable() const { return IsAdTypeAvailable(AdType::k_rewardedVideo); }
    bool IsInterstitialAvailable() const { return IsAdTypeAvailable(AdType::k_interstitial); }
    bool IsBannerAvailable() const { return IsAdTypeAvailable(AdType::k_banner); }
    bool IsOfferWallAvailable() const { return IsAdTypeAvailable(AdType::k_offerWall); }
    bool IsVideoIncentiveAvailable(int /*adZoneIndex*/) const { return IsRewardedVideoAvailable(); }
    bool IsBannerCached(int /*adZoneIndex*/) const { return IsBannerAvailable(); }
    bool OfferWallAvailable(int /*adZoneIndex*/) const { return IsOfferWallAvailable(); }

protected:
    void OnCreated() override;
    void OnPause(bool paused) override;
    void OnDestroyed() override;

private:
    void FollowConsent();
    void FollowUserId();
    void OnProcessConsent(std::string dpsName, PrivacyConsent::ConsentTypes consentType, bool enable);
    /// Null for an index outside the table.
    const AdZone* ValidZoneAt(int index) const;
    ShowAdResult TryShowAd(AdType type, const std::optional<std::string>& placement);
    Routine ShowAdAsync(std::string placement, double timeoutSeconds, std::function<void()> adDisplayed,
                        std::function<void()> complete, std::function<void()> error);

    std::vector<AdZone> m_adZones;  // in the order of the game's AdZone
    std::vector<AdUnit> m_adUnits;  // at most one for each type
    std::string m_appKey;
    bool m_verboseLogging = false;
    bool m_manageInterstitialCaching = true;

    std::shared_ptr<IAdProviderStrategy> m_adProvider;
    bool m_isInitialized = false;
};

}  // namespace gridlane
