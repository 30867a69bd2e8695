// After some matches the player is offered one step of an upgrade for watching an advert.
#pragma once

#include <optional>

#include "contracts/ads/i_rewarded_ads_service.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/game/i_game_part.h"
#include "engine/scene/component.h"
#include "features/ads/rewards/rewarded_ad_config.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPlayerDeckService;
class IScreenManager;
class IServerDateTimeService;
class ITutorialManager;
struct CardRecordDto;
struct RewardedAdResponseDto;

/// Decides when the offer is made and for which card, shows the advert and claims the upgrade. The deck gets the
/// upgraded card when the popup that presents it has closed. RewardedAd_FlowCompleted ends it all, also when the player
/// declines or the server refuses, and the matches until the next offer are counted anew. If the advert couldn't be
/// shown, the count stays, and the offer comes again after the next match.
class RewardedAdManager : public Component, public IRewardedAdsService, public IGamePart {
    DESCRIBE(RewardedAdManager, Component, m_adsManager, m_playerDeckService, m_tutorialManager,
             m_serverDateTimeService, m_networkHandler, m_screenManager)
public:
    /// Returns false until the server has sent its rules.
    bool CanViewRewardedAd();
    /// The car of the offer. It is chosen once and remembered, unless `overwriteCachedCard` asks for another choice.
    /// Null when no car can be upgraded.
    std::shared_ptr<CardRecord> AvailableCarForRewardedAdUpgrade(bool overwriteCachedCard);
    CardUpgradeType AvailableUpgradeTypeForRewardedAdUpgrade(const CardRecord& card) const;
    int MaxRewardedAdUpgradeCost() const override { return m_config ? m_config->MaxUpgradeCost : 0; }

    void ShowAd(std::function<void()> incentivePerformedCallback, std::function<void()> adClosedCallback,
                AdErrorCallback adErrorCallback) override;
    void NetworkClaimReward();

    void ForgetPlayer() override { CountAnew(); }

protected:
    void OnCreated() override;

private:
    struct Callbacks {
        std::function<void()> incentivePerformed{};
        std::function<void()> adClosed{};
        AdErrorCallback adError{};
    };

    void OnConfigReceived(const RewardedAdDto& record);
    void OnRaceFinished();
    bool KnowsUpgrades() const;
    void TakeNewSeed();

    void ShowAdInternal();
    void OnAdEnded(bool isRewarded);
    void OnAdError(int code, const std::string& message);
    void OnClaimAnswered(const std::shared_ptr<RewardedAdResponseDto>& answer);
    void OnClaimFailed(int statusCode, const std::string& message);
    void RewardClaimed(const std::shared_ptr<CardRecordDto>& upgradedCard);
    Routine PresentReward(std::shared_ptr<CardRecord> card);
    void RewardClaimUIClosed();
    void ApplyCardUpgrade();
    void OnRewardedAdPopupDismissed();
    void AdFlowEnded();
    void CountAnew();

    Use<IAdsManager> m_adsManager;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<ITutorialManager> m_tutorialManager;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IGenericNetworkRequestHandler> m_networkHandler;
    Use<IScreenManager> m_screenManager;
    Subscriptions m_subscriptions;

    std::optional<RewardedAdConfig> m_config;
    int m_races_since_last_ad_watched = 0;
    DateTime m_time_last_dismissed_rewarded_ad;
    int m_random_seed = 0;  // stays the same during one offer, so that its car does too

    bool m_watching_ad = false;  // from the advert to the end of the flow
    Callbacks m_callbacks;
    std::shared_ptr<CardRecord> m_cachedCardToUpgrade;
    std::shared_ptr<CardRecordDto> m_cached_card_upgrade_payload;
};

}  // namespace gridlane
