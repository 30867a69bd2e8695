// Adverts for developers who don't want to watch any.
#pragma once

#include "features/ads/mediation/i_ad_provider_strategy.h"

namespace gridlane {

class MockAd;

/// Every kind of advert is always available. It ends within the call that shows it: first it closes, then it rewards. A
/// panel that names the advert stays until it is hidden.
class EditorStrategy : public IAdProviderStrategy {
public:
    void Initialize(const CorvexAds::Configuration& configuration) override;
    void Shutdown() override;

    ShowAdResult ShowAd(const std::string& placement, AdType type) override;
    bool HideAd(AdType adType) override;
    bool IsAdTypeAvailable(AdType) const override { return true; }
    bool IsAdZoneAvailable(const std::string&) const override { return true; }
    void CacheAd(AdType) override {}

    void SetGDPRConsent(GDPRConsent consent) override { m_gdrpDecision = consent; }
    GDPRConsent GetGDPRConsent() const override { return m_gdrpDecision; }
    void SetDoNotSellData(bool doNotSellData) override;
    void SetAgeRestricted(bool isAgeRestricted) override;
    void OptOutOfPersonalizedAds(bool optOut) override;
    void SetUserId(const std::string&) override {}

private:
    static constexpr int kRewardAmount = 100;

    void OnClosed(AdType type, const std::string& rewardCurrency);

    Ref<MockAd> m_adDialog;
    std::vector<CorvexAds::AdZone> m_adZones;
    GDPRConsent m_gdrpDecision = GDPRConsent::Unknown;
};

}  // namespace gridlane
