// The video bonus: each of three videos fills a pip, and some hours later the player can collect gold.
#pragma once

#include "contracts/network/reply.h"
#include "engine/core/date_time.h"
#include "engine/core/signal.h"
#include "foundation/events/router_subscription.h"
#include "player/player_component.h"

namespace gridlane {

class IAdsManager;
class ICardAwardPopups;
class IGenericNetworkRequestHandler;
class IScreenManager;
struct AdsDto;

/// The server counts the videos and sets the time of the bonus. This class only keeps what it has sent.
class PlayerAds : public PlayerComponent {
    DESCRIBE(PlayerAds, PlayerComponent, m_networkRequestHandler, m_adsManager, m_awardPopups, m_screenManager,
             ActionButtonPressEvent)
public:
    static constexpr int kNumPipsBeforeBonus = 3;

    /// Raised with AdState whenever the server has sent it.
    Signal<int> OnAdStateChange;

    /// The number of filled pips.
    int AdState() const { return m_adState; }
    int TotalAdsWatched() const { return m_totalAdsWatched; }
    /// Has a meaning only when all pips are filled.
    DateTime BonusAvailable() const { return m_bonusAvailable; }
    bool AreAllPipsFilled() const { return m_adState >= kNumPipsBeforeBonus; }
    bool IsBonusReady() const;

    /// Shows the next video, or says that there is none, or collects the bonus. Does nothing while the player must wait
    /// for the bonus.
    void ActionButtonPressEvent();

protected:
    void OnCreated() override;

private:
    void OnNetworkReceivedAds(const AdsDto& ads);
    void ParseAdDataResponse(const AdsDto& ads);
    void NetworkClaimReward();
    void OnClaimed(const AdsDto& answer);

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IAdsManager> m_adsManager;
    Use<ICardAwardPopups> m_awardPopups;
    Use<IScreenManager> m_screenManager;
    RouterSubscription m_subscription;

    int m_adState = 0;
    int m_totalAdsWatched = 0;
    DateTime m_bonusAvailable;
    Reply<AdsDto> m_claim;  // while it is pending, a second one would fill a pip without a video
};

}  // namespace gridlane
