// What does the work behind CorvexAds. It tells of every outcome by that class's signals.
#pragma once

#include "features/ads/mediation/corvex_ads.h"

namespace gridlane {

class IAdProviderStrategy : public Object {
public:
    using AdType = CorvexAds::AdType;
    using GDPRConsent = CorvexAds::GDPRConsent;
    using ShowAdResult = CorvexAds::ShowAdResult;

    /// A whole-screen advert or a banner.
    bool IsShowingAd = false;

    virtual void Initialize(const CorvexAds::Configuration& configuration) = 0;
    virtual void Shutdown() {}
    virtual void OnPauseChanged(bool /*isPaused*/) {}

    /// An empty placement is none. Whether an advert is loaded is for the caller to ask first.
    virtual ShowAdResult ShowAd(const std::string& placement, AdType type) = 0;
    virtual bool HideAd(AdType adType) = 0;
    virtual bool IsAdTypeAvailable(AdType adType) const = 0;
    virtual bool IsAdZoneAvailable(const std::string& placement) const = 0;
    virtual void CacheAd(AdType adType) = 0;

    // These may be used before Initialize.
    virtual void SetGDPRConsent(GDPRConsent consent) = 0;
    virtual GDPRConsent GetGDPRConsent() const = 0;
    virtual void SetDoNotSellData(bool doNotSellData) = 0;
    virtual void SetAgeRestricted(bool isAgeRestricted) = 0;
    virtual void OptOutOfPersonalizedAds(bool optOut) = 0;
    virtual void SetUserId(const std::string& id) = 0;
};

}  // namespace gridlane
