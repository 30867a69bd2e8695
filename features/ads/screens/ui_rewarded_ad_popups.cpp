/*
 * Runs an upgrade popup from its card to its farewell. OnRefreshContent stores the card and
 * settles the part; once the popup is in, the ShowUpgrade routine enables the buttons, previews
 * the upgrade and routes the part. The farewell code waits in m_farewell until a closing button or
 * the destruction routes it, unless confirming the advert has dropped it.
 */
#include "features/ads/screens/ui_rewarded_ad_popups.h"

#include "cards/card_record.h"
#include "cards/card_record_upgrade_utils.h"
#include "contracts/ads/i_progressive_ads_service.h"
#include "contracts/ads/i_rewarded_ads_service.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIRewardedAdPopupBase)
DESCRIBED(UIRewardedAdPopup)
DESCRIBED(UIRewardedAdClaimedPopup)

void UIRewardedAdPopupBase::SetButtonInteractability(bool interactable) {
    UIUtils::SetButtonInteractable(m_claimButton, interactable);
    UIUtils::SetButtonInteractable(m_cancelButton, interactable);
}

void UIRewardedAdPopupBase::AwakeCallback() {
    PopupBase::AwakeCallback();
    SetButtonInteractability(false);
}

void UIRewardedAdPopupBase::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    std::shared_ptr<CardRecord> card = parameter.Share<CardRecord>();
    // Without a card, or a view to show it, m_card_record keeps its value. While that is empty,
    // ShowUpgrade enables the buttons but shows and announces nothing.
    if (!card || !m_card) {
        return;
    }
    m_card_record = card;
    m_card->Setup(card);
    // A claim in progress has its part settled already, so it goes before the choice by card, cost
    // limit and tutorial state.
    m_upgrade = m_progressiveAdsService->IsClaimInProgress()
                    ? m_progressiveAdsService->ProgressiveAdsUpgradeType()
                    : CardRecordUpgradeUtils::AvailableUpgradeTypeForRewardedAdUpgrade(
                          *card, m_rewardedAdsService->MaxRewardedAdUpgradeCost(),
                          m_tutorialManager->IsStoryCompleted(TutorialStory::FirstUpgradeCard));
}

void UIRewardedAdPopupBase::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    // Off again in case an earlier ShowUpgrade has enabled them; that routine turns them on after
    // the transition.
    SetButtonInteractability(false);
}

void UIRewardedAdPopupBase::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    StartRoutine(ShowUpgrade());
}

Routine UIRewardedAdPopupBase::ShowUpgrade() {
    AWAIT(NextFrame);
    SetButtonInteractability(true);
    if (m_card_record) {
        m_card->ShowPotentialUpgrade(m_upgrade);
        AWAIT(NextFrame);
        Route(UIEventCode::RewardedAd_UpgradeSelected, m_upgrade);
    }
}

void UIRewardedAdPopupBase::SayFarewell() {
    // Emptied before routing, so that a listener that causes this to run again finds nothing left
    // to send.
    if (EnumValue farewell = std::exchange(m_farewell, {}); farewell.type) {
        Route(farewell);
    }
}

void UIRewardedAdPopupBase::OnDestroyCallback() {
    PopupBase::OnDestroyCallback();
    if (m_farewell.type) {  // sent later, because listeners may change screens, which mustn't happen here
        // The code is copied into the task, because the popup is gone by the time it runs.
        MainThread::Answer([farewell = m_farewell] { Route(farewell); });
    }
}

// ---- The offer

UIRewardedAdPopup::UIRewardedAdPopup() : UIRewardedAdPopupBase(UIEventCode::RewardedAd_Dismiss) {}

void UIRewardedAdPopup::OnConfirm() {
    // The flag isn't reset, so further presses are ignored, and MayBeLeft is false from here on.
    if (std::exchange(m_isButtonClicked, true)) {
        return;
    }
    // Must come before the advert, or closing the popup afterwards would report an accepted offer
    // as dismissed.
    LeaveWithoutFarewell();
    // The advert's answer may come after the popup is gone, hence WhileAlive around the callbacks.
    auto close = WhileAlive(this, &UIRewardedAdPopup::ClosePopup);
    m_rewardedAdsService->ShowAd(close, close, WhileAlive(this, &UIRewardedAdPopup::OnAdError));
}

void UIRewardedAdPopup::OnAdError(int code, const std::string& message) {
    DebugUtils::LogError(this, Format("Error showing ad. Code: {0} - Message: {1}", code, message));
    // The offer closes only after the message. Otherwise the player would leave the prize board at once, and the
    // message would close unread.
    m_screenManager->ShowMessage(Localisation::Localise(kPopupNoAdsAvailableLocalisationKey),
                                 WhileAlive(this, &UIRewardedAdPopup::ClosePopup));
}

void UIRewardedAdPopup::OnCancel() {
    ClosePopup();
    SayFarewell();
}

// ---- The upgraded card

UIRewardedAdClaimedPopup::UIRewardedAdClaimedPopup() : UIRewardedAdPopupBase(UIEventCode::RewardedAd_ClaimUIClosed) {}

void UIRewardedAdClaimedPopup::OnCloseButton() {
    ClosePopup();
    SayFarewell();
}

}  // namespace gridlane
