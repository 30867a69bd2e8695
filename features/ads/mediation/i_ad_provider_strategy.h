// The part of CorvexAds that does the work. It announces every outcome by the signals of CorvexAds.
#pragma once

#include "features/ads/mediation/corvex_ads.h"

namespace gridlane {

class IAdProviderStrategy : public Object {
public:
    using AdType = CorvexAds::AdType;
    using GDPRConsent = CorvexAds::GDPRConsent;
    using ShowAdResult = CorvexAds::ShowAdResult;

    /// True while an advert that fills the screen or a banner is shown.
    bool IsShowingAd = false;

    virtual void Initialize(const CorvexAds::Configuration& configuration) = 0;
    virtual void Shutdown() {}
    virtual void OnPauseChanged(bool /*isPaused*/) {}

    /// The placement may be empty. The caller must have checked that an advert is loaded.
    virtual ShowAdResult ShowAd(const std::string& placement, AdType type) = 0;
    virtual bool HideAd(AdType adType) = 0;
    virtual bool IsAdTypeAvailable(AdType adType) const = 0;
    virtual bool IsAdZoneAvailable(const std::string& placement) const = 0;
    virtual void CacheAd(AdType adType) = 0;

    // These may be called before Initialize.
    virtual void SetGDPRConsent(GDPRConsent consent) = 0;
    virtual GDPRConsent GetGDPRConsent() const = 0;
    virtual void SetDoNotSellData(bool doNotSellData) = 0;
    virtual void SetAgeRestricted(bool isAgeRestricted) = 0;
    virtual void OptOutOfPersonalizedAds(bool optOut) = 0;
    virtual void SetUserId(const std::string& id) = 0;
};

}  // namespace gridlane
