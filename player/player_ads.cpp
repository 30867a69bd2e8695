/*
 * Keeps the pip count, the video total and the bonus time as the server reports them, and turns a
 * button press into a video or a claim. Routed events and replies to a claim both go through
 * ParseAdDataResponse, which stores the figures and signals the pips. A rewarded video and a ready
 * bonus send the same request, and the answer tells whether gold came with it.
 */
#include "player/player_ads.h"

#include "contracts/ads/i_ads_manager.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "match/prizes/event_prize_data.h"
#include "network/requests/ad_requests.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(PlayerAds)

void PlayerAds::OnCreated() {
    // A start value until the server sends a time. The pips hold the bonus back meanwhile, as
    // m_adState begins at 0.
    m_bonusAvailable = Clock::UtcNow();
    m_subscription =
        EventRouter::Global().Subscribe(this, {GameEventCode::Network_ReceivedAds}, &PlayerAds::OnNetworkReceivedAds);
}

void PlayerAds::OnNetworkReceivedAds(const AdsDto& ads) {
    ParseAdDataResponse(ads);
}

void PlayerAds::ParseAdDataResponse(const AdsDto& ads) {
    m_totalAdsWatched = ads.totalAdsWatched.value_or(m_totalAdsWatched);
    if (!ads.dateBonusAvailable->empty()) {
        m_bonusAvailable = TimeUtils::ParseJavaScriptISODateTimeString(*ads.dateBonusAvailable);
    }
    if (ads.adState) {
        m_adState = *ads.adState;
        OnAdStateChange.Raise(m_adState);
    }
}

bool PlayerAds::IsBonusReady() const {
    // Strictly later: at the very moment of m_bonusAvailable the bonus is not ready yet.
    return AreAllPipsFilled() && Game::ServerTime() > m_bonusAvailable;
}

void PlayerAds::ActionButtonPressEvent() {
    if (m_claim.IsPending()) {
        return;
    }
    // With 2 pips a press shows a video. With 3 and the bonus time still ahead, neither branch
    // runs.
    if (IsBonusReady()) {
        NetworkClaimReward();
    } else if (!AreAllPipsFilled()) {
        auto ended = WhileAlive(this, [this](bool isRewarded) {
            if (isRewarded) {
                NetworkClaimReward();
            }
        });
        // Holds the screen manager instead of this, so the message does not need the component.
        auto failed = [screens = m_screenManager](int /*code*/, const std::string& /*message*/) {
            screens->ShowMessage(Localisation::Localise(kPopupNoAdsAvailableLocalisationKey));
        };
        m_adsManager->ShowAd(AdZone::Default, nullptr, ended, failed);
    }
}

void PlayerAds::NetworkClaimReward() {
    auto received = [this](const Reply<AdsDto>& claim) {
        if (claim) {
            OnClaimed(*claim.Answer());
        }
    };
    Game::SetRequestContext(RequestAnalyticsContext::AdReward, "", "");
    m_claim = m_networkRequestHandler->Ask(VideoBonusRequest{}, WhileAlive(this, received));
}

void PlayerAds::OnClaimed(const AdsDto& answer) {
    ParseAdDataResponse(answer);
    // A missing amount counts as 0: the video is still reported to analytics, but no award popup
    // opens.
    int gold = answer.goldAwarded.value_or(0);
    Route(AnalyticsEventCode::WatchedAd, WatchedAdData{m_totalAdsWatched, gold, "Gold"});
    if (gold > 0) {
        m_awardPopups->ShowCardAward({std::make_shared<EventPrizeData>(PrizeType::Gold, gold, GUID())}, {}, nullptr);
    }
}

}  // namespace gridlane
