/*
 * Carries a claim from the press on a button to the prize in the deck. The press checks the ladder
 * and starts the advert, the end of the advert sends the request, and the answer brings the new
 * progress and what was granted, which a popup shows before it is handed over. These steps are
 * callbacks that share the claim's fields, and ladders or screen may change between them, so
 * conditions are checked again on the way. The registered controller serves as the sign that the
 * screen is open.
 */
#include "features/ads/rewards/progressive_ads_manager.h"

#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "cards/card_record_upgrade_utils.h"
#include "cards/card_rules.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/ads/i_ads_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/ads/screens/ui_rewarded_ad_popups.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/log/debug_utils.h"
#include "network/records/card_records.h"
#include "network/records/prize_records.h"
#include "network/requests/ad_requests.h"
#include "platform/audio/play_sound.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ProgressiveAdsManager)

namespace {

constexpr char kPackSource[] = "RewardedAd";

}  // namespace

// ---- The ladders and their screen

void ProgressiveAdsManager::SetLadders(AdsLadders ladders) {
    // A running claim is not dropped here; ClaimFromServer() tests it against the new ladders
    // before it sends anything.
    m_ladders = std::move(ladders);
    if (m_screenController && HasLadders()) {
        FindUpgradeCandidate();  // the sync that brings ladders may have replaced every card
        RefreshScreen();
    }
}

bool ProgressiveAdsManager::CanClaimPrizeForLadder(AdsLadderType ladderType) const {
    // HasLadders() must come first, because reading a missing ladder raises an error.
    return HasLadders() && m_ladders[ladderType].HasRungsLeft() &&
           (ladderType != AdsLadderType::Upgrades || HasCarForUpgrade());
}

void ProgressiveAdsManager::FindUpgradeCandidate() {
    // Cleared before the early return, so that a card from an earlier search can't remain. The
    // cached part keeps its old value and describes a candidate only while there is one.
    m_cachedUpgradeCandidate = nullptr;
    if (!HasLadders() || !m_tutorialManager->IsStoryCompleted(TutorialStory::FirstUpgradeCard)) {
        return;
    }
    int limit = m_ladders[AdsLadderType::Upgrades].UpgradeCashCostLimit();
    if (auto choice = CardRecordUpgradeUtils::FindSuitableCarForProgressiveAds(*m_playerDeckService, limit, true, 0)) {
        m_cachedUpgradeCandidate = choice->card;
        m_cachedUpgradeType = choice->part;
    }
}

void ProgressiveAdsManager::RegisterScreenController(const IUIProgressiveAdsScreenController& controller) {
    // Set before the reset below, whose refresh does nothing without a controller.
    m_screenController = &controller;
    m_lastClaimButtonHitTime.reset();
    FindUpgradeCandidate();
    ResetClaim();
}

void ProgressiveAdsManager::DeregisterScreenController(const IUIProgressiveAdsScreenController& controller) {
    // If a new screen registers before the old one leaves, the late call from the old one must not
    // end the new one's claim.
    if (m_screenController == &controller) {
        m_screenController = nullptr;
        m_lastClaimButtonHitTime.reset();
        // The controller is already null, so this clears the claim without refreshing a screen.
        ResetClaim();
    }
}

void ProgressiveAdsManager::Update() {
    // The order matters, because RestartThoseOver() changes the ladders. A period that ends while
    // the screen is closed is noticed in the first update after it opens.
    if (m_screenController && HasLadders() &&
        m_ladders.RestartThoseOver(m_serverDateTimeService->GetServerDateTime())) {
        RefreshScreen();
    }
}

void ProgressiveAdsManager::RefreshScreen() const {
    if (m_screenController) {
        Route(UIEventCode::Screen_RefreshContent);
    }
}

void ProgressiveAdsManager::ResetClaim() {
    // The ladder type and the analytic are left as they are; later presses overwrite them.
    m_claimInProgress = false;
    m_prizeBeingClaimed.reset();
    RefreshScreen();
}

// ---- The press and the advert

bool ProgressiveAdsManager::TakesPress() {
    // With a limit of 15 seconds, a press 14 seconds after the accepted one is refused and one
    // after 15 is taken. A refused press doesn't move the stored time, so repeated tapping can't
    // prolong the wait.
    DateTime now = m_serverDateTimeService->GetServerDateTime();
    if (m_lastClaimButtonHitTime &&
        (now - *m_lastClaimButtonHitTime).TotalSeconds() < kClaimButtonCooldownSecondsPeriod) {
        return false;
    }
    m_lastClaimButtonHitTime = now;
    return true;
}

ProgressiveAdsAnalytic ProgressiveAdsManager::DescribeNextRung(AdsLadderType ladderType) const {
    const AdsLadderData& ladder = m_ladders[ladderType];
    // The ladder counts from 0 and the report from 1: with two claims made, the next index is 2
    // and the rung is 3. For upgrades a candidate must exist, which CanClaimPrizeForLadder() has
    // to confirm first.
    ProgressiveAdsAnalytic analytic(ladderType, ladder.NextPrizeIndex() + 1, ladder.NextPrize());
    if (ladderType == AdsLadderType::Upgrades) {
        analytic.SetUpgrade(*m_cachedUpgradeCandidate, m_cachedUpgradeType);
    }
    return analytic;
}

void ProgressiveAdsManager::OnClaimButtonPressed(AdsLadderType ladderType) {
    // The ladder is tested before TakesPress(), so a press on a ladder with nothing to claim
    // doesn't start the cooldown.
    if (!CanClaimPrizeForLadder(ladderType) || !TakesPress()) {
        return;
    }
    // An earlier claim can still be unfinished when a press is accepted, so its state is cleared
    // first.
    if (m_claimInProgress) {
        ResetClaim();
    }
    // Described before the advert is looked for, because both the failed and the triggered report
    // use it.
    m_progressiveAdsAnalytic = DescribeNextRung(ladderType);
    if (!m_adsManager->IsAdCached(AdZone::Default)) {
        m_lastClaimButtonHitTime.reset();  // this press is answered, so the next one may follow at once
        m_progressiveAdsAnalytic.SetAsFailedType();
        m_analyticsService->SendAnalytic(m_progressiveAdsAnalytic);
        TellNoAds(ProgressiveAdsNoAdsAnalytic("NoAdCached"));
        return;
    }
    PlaySound(SoundClipName::ButtonForward);
    Haptics::Play(HapticFeedback::SelectionChange);
    // The claim is recorded before ShowAd(), because the callbacks passed to it rely on these
    // fields.
    m_claimInProgress = true;
    m_ladderTypeBeingClaimed = ladderType;
    m_prizeBeingClaimed = m_ladders[ladderType].NextPrize();
    m_analyticsService->SendAnalytic(m_progressiveAdsAnalytic);
    m_adsManager->ShowAd(AdZone::Default, nullptr, WhileAlive(this, &ProgressiveAdsManager::OnAdEnded),
                         WhileAlive(this, &ProgressiveAdsManager::OnAdErrorCallback));
}

void ProgressiveAdsManager::TellNoAds(ProgressiveAdsNoAdsAnalytic why) {
    m_screenManager->ShowMessage(Localisation::Localise(kPopupNoAdsAvailableLocalisationKey));
    m_analyticsService->SendAnalytic(why);
}

void ProgressiveAdsManager::OnAdEnded(bool isRewarded) {
    m_lastClaimButtonHitTime.reset();
    // If the screen has closed during the advert, the claim was already reset on leaving, so
    // neither a request nor a message follows.
    if (m_screenController && isRewarded) {
        ClaimFromServer();
    } else if (m_screenController) {
        m_screenManager->ShowMessage(Localisation::Localise(kPopupAdWasInterruptedLocalisationKey));
        ResetClaim();
    }
}

void ProgressiveAdsManager::OnAdErrorCallback(int code, const std::string& message) {
    m_lastClaimButtonHitTime.reset();
    if (m_screenController) {
        ResetClaim();
        DebugUtils::LogError(this, Format("Error showing ad. Code: {0} - Message: {1}", code, message));
        TellNoAds(ProgressiveAdsNoAdsAnalytic("AdErrorCallback", code, message));
    }
}

// ---- The server

void ProgressiveAdsManager::ClaimFromServer() {
    // While the advert played, new ladders may have arrived without a rung left or without a
    // suitable car. The claim then ends without a message.
    if (!m_claimInProgress || !CanClaimPrizeForLadder(m_ladderTypeBeingClaimed)) {
        ResetClaim();
        return;
    }
    const AdsLadderData& ladder = m_ladders[m_ladderTypeBeingClaimed];
    // The rung is read now, not remembered from the press. If the player pressed at index 3 and
    // the period ended during the advert, Update() has set the counter to 0 and the request asks
    // for "0".
    RewardedAdListRequest request{.listId = ladder.ServerID(),
                                  .rungBeingClaimed = std::to_string(ladder.NextPrizeIndex())};
    if (m_ladderTypeBeingClaimed == AdsLadderType::Upgrades) {
        request.cardRecordId = m_cachedUpgradeCandidate->Guid();
        request.part = PartName(m_cachedUpgradeType);
    }
    Game::SetRequestContext(RequestAnalyticsContext::RewardedAd, "", "");
    m_networkHandler->Send(request, WhileAlive(this, &ProgressiveAdsManager::OnServerClaimSuccess),
                           WhileAlive(this, &ProgressiveAdsManager::OnServerClaimFail));
}

void ProgressiveAdsManager::OnServerClaimFail(int code, const std::string& reason) {
    m_lastClaimButtonHitTime.reset();
    if (m_screenController) {
        TellNoAds(ProgressiveAdsNoAdsAnalytic("ServerClaimFail", code, reason));
        DebugUtils::LogError(this,
                             Format("Error Claiming ProgressiveAd Reward, Code: {0} - Message: {1}", code, reason));
        // The counter was never raised in advance, so a failure needs no rollback of the progress.
        ResetClaim();
    }
}

void ProgressiveAdsManager::OnServerClaimSuccess(const std::shared_ptr<RewardedAdListResponseDto>& answer) {
    m_lastClaimButtonHitTime.reset();
    // The new count comes from the server rather than from adding one here, and it is taken even
    // if the screen has closed.
    if (answer->rewardedAd && answer->rewardedAd->playerdata) {
        m_ladders.ReadPlayerData(*answer->rewardedAd->playerdata);
    }
    CardRecordList cards = CardDataUtils::CardRecordListFromDtoConvertion(*answer->cardPackCards);
    FollowAnswer(*answer, !cards.empty());

    // The cards and the upgraded card are captured by value, because a popup may call this long
    // after the answer has been handled.
    std::function<void()> handOver = WhileAlive(this, [this, cards, upgraded = answer->upgradedCard] {
        PackPurchase::AddToDeck(cards);
        if (upgraded) {
            // The deck is updated before the search, so that the next candidate is chosen with
            // this upgrade included.
            m_playerDeckService->NetworkUpdateKeptCardWithEvent(*upgraded, GameEventCode::None);
            FindUpgradeCandidate();
        }
        ResetClaim();
    });
    // A false result means that no popup has taken handOver, so it runs here and the cards still
    // reach the deck. With the screen closed Present() isn't called, so no completed claim is
    // reported either.
    if (!m_screenController || !Present(cards, handOver)) {
        handOver();
    }
    // While a popup is open the handover is still to come, so this shows the new progress behind
    // it.
    RefreshScreen();
}

/// The server may have granted another prize than expected, because a period can end while the advert plays.
void ProgressiveAdsManager::FollowAnswer(const RewardedAdListResponseDto& answer, bool bringsCards) {
    // Kept from before any correction, because the last check below must compare the cards with
    // what the press promised.
    bool expectsPack = m_prizeBeingClaimed && m_prizeBeingClaimed->IsCardPackType();
    std::optional<EventPrizeData> given =
        answer.prizeRewarded ? AdsLadderData::ReadPrize(*answer.prizeRewarded) : std::nullopt;
    // A different amount shows that another rung was granted. If the press promised 500 and the
    // server gave 100, the prize becomes 100 and the report names rung 1, where a restarted ladder
    // begins.
    if (given && given->IsCurrencyType() &&
        (!m_prizeBeingClaimed || expectsPack || m_prizeBeingClaimed->IntValue() != given->IntValue())) {
        m_prizeBeingClaimed = given;
        // This replaces the whole report, including its event name, so Present() has to mark it as
        // complete afterwards.
        m_progressiveAdsAnalytic = {given->Type() == PrizeType::Gold ? AdsLadderType::Gold : AdsLadderType::Cash, 1,
                                    given};
    }
    // Only the details of the car are replaced; the level and part described at the press stay. A
    // card that isn't found changes nothing.
    if (auto card = answer.upgradedCard ? m_playerDeckService->GetKeptCard(GUID(*answer.upgradedCard->cardRecordId))
                                        : nullptr) {
        m_progressiveAdsAnalytic.SetCar(*card);
    }
    // Cards without an expected pack are attributed to the last rung of the cash ladder: with five
    // rungs that is index 4, reported as rung 5. Coming last, this overrides the correction for
    // currency. On an empty ladder the index is -1 and the prize becomes empty.
    if (bringsCards && !expectsPack && HasLadders()) {
        const AdsLadderData& cash = m_ladders[AdsLadderType::Cash];
        m_prizeBeingClaimed = cash.GetPrizeForIndex(cash.RungCount() - 1);
        m_progressiveAdsAnalytic = {AdsLadderType::Cash, cash.RungCount(), m_prizeBeingClaimed};
    }
}

// ---- The popups

bool ProgressiveAdsManager::Present(const CardRecordList& cards, const std::function<void()>& gone) {
    // Sent after FollowAnswer() has corrected the details, and even when no popup follows.
    m_progressiveAdsAnalytic.SetAsCompleteType();
    m_analyticsService->SendAnalytic(m_progressiveAdsAnalytic);
    if (m_ladderTypeBeingClaimed == AdsLadderType::Upgrades) {
        // The popup receives the present candidate, because the handover that applies the upgrade
        // and searches for the next one runs only when it closes.
        if (HasCarForUpgrade()) {
            OpenPopupUntilGone(TemplateNameOf<UIRewardedAdClaimedPopup>(), m_cachedUpgradeCandidate, gone);
        }
        return HasCarForUpgrade();
    }
    // Empty if the claim was reset while the server worked, for example by closing and reopening
    // the screen, and the answer supplied no replacement.
    if (!m_prizeBeingClaimed) {
        return false;
    }
    if (m_prizeBeingClaimed->IsCardPackType()) {
        return PresentPack(cards, gone);
    }
    // The popup gets its own copy of the prize, because the member is cleared by a reset.
    m_awardPopups->ShowCardAward({std::make_shared<EventPrizeData>(*m_prizeBeingClaimed)}, {}, gone);
    return true;
}

bool ProgressiveAdsManager::PresentPack(const CardRecordList& cards, const std::function<void()>& gone) {
    std::shared_ptr<CardPackData> pack = m_cardPackList->GetCardPackByGuid(m_prizeBeingClaimed->Guid());
    // For a pack missing from the list, or one without cards, the caller skips the popup and hands
    // over at once.
    if (!pack || cards.empty()) {
        return false;
    }
    Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, kPackSource});
    std::string popupName;
    // Construct() also receives popupName to fill in, so it must run before the popup is opened by
    // that name.
    auto controller =
        CardPackPopupPurchaseControllerFactory::Construct(pack, nullptr, kPackSource, {}, popupName, cards);
    OpenPopupUntilGone(popupName, controller, gone);
    return true;
}

}  // namespace gridlane
