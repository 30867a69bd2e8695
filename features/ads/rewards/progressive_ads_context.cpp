/*
 * Creates the manager of the ladders, drives it each frame and supplies it with ladders from two
 * sources: a config event and a request of its own. Ladders from the event are taken at once,
 * while those from the request are held back during a claim or an open popup. The screen's
 * controller shares ownership of the same manager, so both work on the same state.
 */
#include "features/ads/rewards/progressive_ads_context.h"

#include "contracts/ads/i_ads_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/while_alive.h"
#include "features/ads/rewards/progressive_ads_manager.h"
#include "features/ads/screens/progressive_ads_screen_controller.h"
#include "network/requests/ad_requests.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ProgressiveAdsContext)

static const bool s_registered = ModuleTable::Register<ProgressiveAdsContext>();

void ProgressiveAdsContext::OnCreated() {
    m_routerSubscriptions.Listen(this, {GameEventCode::Network_RecievedProgressiveAdsConfig},
                                 &ProgressiveAdsContext::OnConfigReceived);
    m_routerSubscriptions.Listen(this, {GameEventCode::ProgressiveAds_RequestProgressiveAdsScreen},
                                 &ProgressiveAdsContext::OnScreenRequested);
}

void ProgressiveAdsContext::OnFrame() {
    if (m_progressiveAdsManager) {
        m_progressiveAdsManager->Update();
    }
}

bool ProgressiveAdsContext::IsClaimInProgress() const {
    return m_progressiveAdsManager && m_progressiveAdsManager->IsClaimInProgress();
}

// Before the first ladders arrive the answer is Engine, the same value that a new manager starts
// with.
CardUpgradeType ProgressiveAdsContext::ProgressiveAdsUpgradeType() const {
    return m_progressiveAdsManager ? m_progressiveAdsManager->ProgressiveAdsUpgrade() : CardUpgradeType::Engine;
}

void ProgressiveAdsContext::OnConfigReceived(const RewardedAdListDto& record) {
    // This record comes without AskAgain() having sent anything, so both halves of the exchange
    // are noted here.
    m_freshness.Asked();
    m_freshness.Answered();
    SetLadders(record);
}

void ProgressiveAdsContext::SetLadders(const RewardedAdListDto& record) {
    // The manager is created once and later records only replace its ladders. A new manager each
    // time would cut an open screen off from its registration and its claim.
    if (!m_progressiveAdsManager) {
        m_progressiveAdsManager = std::make_shared<ProgressiveAdsManager>();
        m_dependencyInjector->Inject(*m_progressiveAdsManager);
    }
    m_progressiveAdsManager->SetLadders(AdsLadders(record));
}

/// An offer or prize that the player is looking at stays as it is.
bool ProgressiveAdsContext::MayRewardsChange() const {
    return !IsClaimInProgress() && !m_screenManager->IsPopupOpen();
}

/// Adverts earn more on a new day.
void ProgressiveAdsContext::AskAgain() {
    // Leaving before Asked() means that no question is noted when none is sent.
    if (!MayRewardsChange()) {
        return;
    }
    m_freshness.Asked();
    // The check is repeated on arrival, because a claim or a popup may have begun while the
    // request was under way.
    auto received = [this](const std::shared_ptr<AdRewardsResponseDto>& answer) {
        if (!answer->rewardedAd || !answer->rewardedAdList || !MayRewardsChange()) {
            return;  // like a refusal: it is asked for again in a minute
        }
        // Noted only once both parts have arrived and may be used.
        m_freshness.Answered();
        Route(GameEventCode::Network_ReceivedRewardedAdConfig, answer->rewardedAd);
        SetLadders(*answer->rewardedAdList);
    };
    // No failure handler is passed, so a failed request leaves the question unanswered.
    m_requests->Send(AdRewardsRequest{}, WhileAlive(this, received), nullptr, {.quiet = true});
}

void ProgressiveAdsContext::OnScreenRequested() {
    // HasLadders() needs all three ladders, so a single missing one leads to the message instead
    // of the screen.
    if (m_progressiveAdsManager && m_progressiveAdsManager->HasLadders()) {
        m_screenManager->Show<UIProgressiveAdsScreen>(
            std::make_shared<ProgressiveAdsScreenController>(m_progressiveAdsManager));
    } else {
        m_screenManager->ShowMessage(Localisation::Localise(kPopupNoAdsAvailableLocalisationKey));
    }
}

}  // namespace gridlane
