// The video bonus: three videos fill three pips, and some hours later there is gold to collect.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/signal.h"
#include "foundation/events/router_subscription.h"
#include "player/player_component.h"

namespace gridlane {

class IAdsManager;
class ICardAwardPopups;
class IGenericNetworkRequestHandler;
struct AdsDto;

/// The server counts the pips and names the time; this follows what it says.
class PlayerAds : public PlayerComponent {
    DESCRIBE(PlayerAds, PlayerComponent, m_networkRequestHandler, m_adsManager, m_awardPopups, ActionButtonPressEvent)
public:
    static constexpr int kNumPipsBeforeBonus = 3;

    /// With AdState, whenever the server has named it.
    Signal<int> OnAdStateChange;

    /// The pips that are filled.
    int AdState() const { return m_adState; }
    int TotalAdsWatched() const { return m_totalAdsWatched; }
    /// Counts only while all pips are filled.
    DateTime BonusAvailable() const { return m_bonusAvailable; }
    bool AreAllPipsFilled() const { return m_adState >= kNumPipsBeforeBonus; }
    bool IsBonusReady() const;

    /// Shows the next video, or collects the bonus. While that is awaited it does nothing.
    void ActionButtonPressEvent();

protected:
    void OnCreated() override;

private:
    void OnNetworkReceivedAds(const Param& parameter);
    void ParseAdDataResponse(const AdsDto& ads);
    void NetworkClaimReward();
    void OnClaimed(const std::shared_ptr<AdsDto>& answer);

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IAdsManager> m_adsManager;
    Use<ICardAwardPopups> m_awardPopups;
    RouterSubscription m_subscription;

    int m_adState = 0;
    int m_totalAdsWatched = 0;
    DateTime m_bonusAvailable;
    bool m_isClaiming = false;  // a second request for the bonus would fill a pip without a video
};

}  // namespace gridlane
