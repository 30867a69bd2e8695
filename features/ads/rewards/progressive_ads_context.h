// Keeps the ladders of rewards for the whole run, and shows their screen when the player asks for it.
#pragma once

#include "contracts/ads/i_progressive_ads_service.h"
#include "contracts/game/freshness.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IScreenManager;
class ProgressiveAdsManager;
struct RewardedAdListDto;

class ProgressiveAdsContext : public Component, public IProgressiveAdsService {
    DESCRIBE(ProgressiveAdsContext, Component, m_screenManager, m_dependencyInjector, m_requests)
public:
    bool IsClaimInProgress() const override;
    CardUpgradeType ProgressiveAdsUpgradeType() const override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnConfigReceived(const RewardedAdListDto& record);
    void SetLadders(const RewardedAdListDto& record);
    bool MayRewardsChange() const;
    void AskAgain();
    void OnScreenRequested();

    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IGenericNetworkRequestHandler> m_requests;
    Subscriptions m_routerSubscriptions;
    Freshness m_freshness{this, &ProgressiveAdsContext::AskAgain};
    std::shared_ptr<ProgressiveAdsManager> m_progressiveAdsManager;  // null until a boot sync brings the ladders
};

}  // namespace gridlane
