/*
 * Counts matches, decides when an offer can be made, and runs it from the advert to the upgraded
 * card. An advert watched to its reward leads to a claim at the server, the answer to a popup, and
 * the closing of the popup to the update of the deck; an advert without a reward counts as
 * declined. The steps share the cached car, the seed and `m_watching_ad`, which tells late events
 * whether a flow is still running. The car must stay cached from the offer to the end, so that the
 * player gets the upgrade that was offered.
 */
#include "features/ads/rewards/rewarded_ad_manager.h"

#include <bit>
#include <utility>

#include "cards/card_record.h"
#include "cards/card_record_upgrade_utils.h"
#include "cards/card_rules.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "features/ads/screens/ui_rewarded_ad_popups.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/ad_requests.h"

namespace gridlane {

DESCRIBED(RewardedAdManager)

static const bool s_registered = ModuleTable::Register<RewardedAdManager>();

void RewardedAdManager::OnCreated() {
    m_subscriptions.Listen(this, {GameEventCode::Network_ReceivedRewardedAdConfig},
                           &RewardedAdManager::OnConfigReceived);
    m_subscriptions.Listen(this, {GameEventCode::Match_Result}, &RewardedAdManager::OnRaceFinished);
    m_subscriptions.Listen(this, {UIEventCode::RewardedAd_WatchAd}, &RewardedAdManager::ShowAdInternal);
    m_subscriptions.Listen(this, {UIEventCode::RewardedAd_Dismiss}, &RewardedAdManager::OnRewardedAdPopupDismissed);
    // PresentReward passes the same handler to its popup. Whichever signal comes first ends the
    // flow, and a second one finds `m_watching_ad` false and does nothing.
    m_subscriptions.Listen(this, {UIEventCode::RewardedAd_ClaimUIClosed}, &RewardedAdManager::RewardClaimUIClosed);
    TakeNewSeed();
}

// ---- The offer

void RewardedAdManager::OnConfigReceived(const RewardedAdDto& record) {
    m_config = RewardedAdConfig(record);
}

// Matches that end while the story is still open don't count towards NumRacesBetweenAds.
void RewardedAdManager::OnRaceFinished() {
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        ++m_races_since_last_ad_watched;
    }
}

bool RewardedAdManager::KnowsUpgrades() const {
    return m_tutorialManager->IsStoryCompleted(TutorialStory::FirstUpgradeCard);
}

// Takes the bits of the float rather than its value, so that moments within one second give
// different seeds: 12.25 and 12.75 would both be cut to 12. The bit_cast needs two types of equal
// size, hence the cast to float first.
void RewardedAdManager::TakeNewSeed() {
    m_random_seed = std::bit_cast<int32_t>(static_cast<float>(Clock::RealTime()));
}

// The order matters. `m_config` is tested before it is dereferenced, and the choice of a car comes
// last because it overwrites the cached one: it happens only when all the other conditions hold.
// Repeated calls search with the same seed until the flow ends.
bool RewardedAdManager::CanViewRewardedAd() {
    DateTime now = m_serverDateTimeService->GetServerDateTime();
    return m_config && m_adsManager->IsAdCached(AdZone::Default) &&
           m_races_since_last_ad_watched >= m_config->NumRacesBetweenAds &&
           m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) && m_config->AllowsAdAt(now) &&
           m_config->HasCooledDown(m_time_last_dismissed_rewarded_ad, now) && AvailableCarForRewardedAdUpgrade(true);
}

// Only a car that was found is remembered. After a null result the next call searches again, even
// without `overwriteCachedCard`.
std::shared_ptr<CardRecord> RewardedAdManager::AvailableCarForRewardedAdUpgrade(bool overwriteCachedCard) {
    if (overwriteCachedCard || !m_cachedCardToUpgrade) {
        m_cachedCardToUpgrade = CardRecordUpgradeUtils::FindSuitableCarForRewardedAd(
            *m_playerDeckService, MaxRewardedAdUpgradeCost(), KnowsUpgrades(), m_random_seed);
    }
    return m_cachedCardToUpgrade;
}

// Uses the same cost limit and the same tutorial condition as the choice of the car. If the two
// calls differed, a car could be chosen for a part that isn't found here.
CardUpgradeType RewardedAdManager::AvailableUpgradeTypeForRewardedAdUpgrade(const CardRecord& card) const {
    return CardRecordUpgradeUtils::AvailableUpgradeTypeForRewardedAdUpgrade(card, MaxRewardedAdUpgradeCost(),
                                                                            KnowsUpgrades());
}

// ---- The advert

void RewardedAdManager::ShowAd(std::function<void()> incentivePerformedCallback, std::function<void()> adClosedCallback,
                               AdErrorCallback adErrorCallback) {
    // Stored before the advert is requested, so that an answer that arrives during the request
    // already finds them.
    m_callbacks = {std::move(incentivePerformedCallback), std::move(adClosedCallback), std::move(adErrorCallback)};
    ShowAdInternal();
}

void RewardedAdManager::ShowAdInternal() {
    m_watching_ad = true;
    m_adsManager->ShowAd(AdZone::Default, nullptr, WhileAlive(this, &RewardedAdManager::OnAdEnded),
                         WhileAlive(this, &RewardedAdManager::OnAdError));
}

void RewardedAdManager::OnAdEnded(bool isRewarded) {
    // The callbacks are taken out before one of them runs. Each can thus run only once, and a
    // callback that calls ShowAd again can store new ones without losing them here.
    Callbacks callbacks = std::exchange(m_callbacks, {});
    if (const auto& callback = isRewarded ? callbacks.incentivePerformed : callbacks.adClosed) {
        callback();
    }
    // The caller's callback has already run at this point, before the claim is sent or the flow
    // ends.
    if (isRewarded) {
        NetworkClaimReward();
    } else {
        // An advert that ended without a reward is treated like a declined offer, so the pause
        // after a dismissal applies to it too.
        OnRewardedAdPopupDismissed();
    }
}

void RewardedAdManager::OnAdError(int code, const std::string& message) {
    if (AdErrorCallback callback = std::exchange(m_callbacks, {}).adError) {
        callback(code, message);
    }
}

// ---- The reward

void RewardedAdManager::NetworkClaimReward() {
    // Asks for the remembered car. A new choice might differ from the one the player was shown,
    // for instance if the deck has changed since.
    std::shared_ptr<CardRecord> card = AvailableCarForRewardedAdUpgrade(false);
    if (!card) {
        return;
    }
    Game::SetRequestContext(RequestAnalyticsContext::RewardedAd, "", "");
    m_networkHandler->Send(RewardedAdRequest{card->Guid(), PartName(AvailableUpgradeTypeForRewardedAdUpgrade(*card))},
                           WhileAlive(this, &RewardedAdManager::OnClaimAnswered),
                           WhileAlive(this, &RewardedAdManager::OnClaimFailed));
}

// New rules are taken over even if the flow has ended in the meantime, as ForgetPlayer can do
// while the request is under way. The reward is presented only while the flow still runs. An
// answer without a card ends the flow with no popup.
void RewardedAdManager::OnClaimAnswered(const std::shared_ptr<RewardedAdResponseDto>& answer) {
    if (answer->rewardedAd) {
        m_config = RewardedAdConfig(*answer->rewardedAd);
    }
    if (m_watching_ad && answer->upgradedCard) {
        RewardClaimed(answer->upgradedCard);
    } else if (m_watching_ad) {
        AdFlowEnded();
    }
}

void RewardedAdManager::OnClaimFailed(int statusCode, const std::string& message) {
    DebugUtils::LogError(
        this,
        Format("RewardedAd.NetworkClaimReward, server call failed, status {0}, message: {1}", statusCode, message),
        "NetworkClaimReward");
    // A refused claim uses up the offer: the count of matches starts again from 0.
    if (m_watching_ad) {
        AdFlowEnded();
    }
}

// The deck hasn't been updated yet, so the next cost and the next level of the local card describe
// the very step that the server has just granted.
void RewardedAdManager::RewardClaimed(const std::shared_ptr<CardRecordDto>& upgradedCard) {
    std::shared_ptr<CardRecord> card = AvailableCarForRewardedAdUpgrade(false);
    CardUpgradeType part = AvailableUpgradeTypeForRewardedAdUpgrade(*card);
    Route(AnalyticsEventCode::WatchedAd,
          WatchedAdData{.amountAwarded = card->GetNextUpgradeCost(part),
                        .currency = "Upgrade",
                        .upgrade = {{card->CardData().Model(), std::to_string(card->CardData().Tier()), ToText(part),
                                     NextLevelText(*card, part)}}});
    // Held back until the popup has closed; ApplyCardUpgrade hands it to the deck then.
    m_cached_card_upgrade_payload = upgradedCard;
    // The routine owns a reference to the card, which therefore outlives a reset of the cache
    // during the wait.
    StartRoutine(PresentReward(card));
}

/// Waits until the offer is gone. The player leaves the prize board with it, and a popup that opened earlier would be
/// closed as well.
Routine RewardedAdManager::PresentReward(std::shared_ptr<CardRecord> card) {
    AWAIT(
        Until([this] { return !m_screenManager->IsScreenOrPopupTransitioning() && !m_screenManager->IsPopupOpen(); }));
    OpenPopupUntilGone(TemplateNameOf<UIRewardedAdClaimedPopup>(), card,
                       WhileAlive(this, &RewardedAdManager::RewardClaimUIClosed));
}

void RewardedAdManager::RewardClaimUIClosed() {
    if (m_watching_ad) {
        // Must come before AdFlowEnded, which drops the payload that is applied here.
        ApplyCardUpgrade();
        AdFlowEnded();
    }
}

void RewardedAdManager::ApplyCardUpgrade() {
    if (m_cached_card_upgrade_payload) {
        m_playerDeckService->NetworkUpdateKeptCardWithEvent(*m_cached_card_upgrade_payload,
                                                            GameEventCode::PlayerCardUpgrades_CardUpgraded);
    }
}

// The time is set after AdFlowEnded because that resets it to the minimum. In the other order the
// pause would be lost. With a cooldown of 600 seconds, an offer dismissed at 12:00:00 can return
// only after 12:10:00, provided that enough matches have been played.
void RewardedAdManager::OnRewardedAdPopupDismissed() {
    AdFlowEnded();
    m_time_last_dismissed_rewarded_ad = m_serverDateTimeService->GetServerDateTime();
}

// The state is reset before the event goes out, so a listener that asks for a car gets a new
// choice, not the one just used.
void RewardedAdManager::AdFlowEnded() {
    CountAnew();
    Route(GameEventCode::RewardedAd_FlowCompleted);
}

// Forgets the offer but keeps `m_config`, since the server's rules still hold. ForgetPlayer uses
// it too, and sends no event.
void RewardedAdManager::CountAnew() {
    m_watching_ad = false;
    // The earliest time puts the pause after a dismissal far in the past, so it no longer blocks
    // an offer.
    m_time_last_dismissed_rewarded_ad = DateTime::Min();
    m_races_since_last_ad_watched = 0;
    m_cached_card_upgrade_payload = nullptr;
    m_cachedCardToUpgrade = nullptr;
    // The next offer searches with another seed and may so arrive at a different car.
    TakeNewSeed();
}

}  // namespace gridlane
