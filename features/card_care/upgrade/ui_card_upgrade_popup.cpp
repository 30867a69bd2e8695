/*
 * Keeps the card's face in step with the selected part. Selecting a part stores its expected gain
 * in m_potentialGain and previews it. When the card is upgraded, the figures count up by that
 * stored gain, and the preview of the next step follows. The count runs as a routine in
 * m_counting, which is stopped when a part is selected or another upgrade of the card arrives.
 */
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"

#include "cards/fuse_paths.h"
#include "cards/i_card_view.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "features/card_care/fuse/ui_card_fusing.h"
#include "features/card_care/tokens/ui_fuse_and_upgrade_token_display.h"
#include "features/card_care/upgrade/ui_card_upgrades.h"
#include "foundation/log/debug_utils.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UICardUpgradePopup)

UIFuseAndUpgradeTokenDisplay& UICardUpgradePopup::FuseAndUpgradeDisplay() const {
    return *m_fuseAndUpgradeTokenDisplay;
}

UICardUpgrades& UICardUpgradePopup::CardUpgrades() const {
    return *m_uICardUpgrades;
}

UICardFusing& UICardUpgradePopup::CardFusing() const {
    return *m_cardFusing;
}

bool UICardUpgradePopup::ReadyForTransitionIn() const {
    return m_cardFusing->CardFuseGrid().HasBeenPopulated();
}

void UICardUpgradePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_fuseAndUpgradeTokenDisplay->Reset();
    if (auto controller = parameter.Share<IUIGenericPopupController<UICardUpgradePopup>>()) {
        SetController(controller);
    } else if (std::shared_ptr<CardRecord> card = ICardView::CardOf(parameter)) {
        card->SetSourceID("");
        SetupUICard(card);
    } else {
        DebugUtils::LogError(this, "UICardUpgradePopup:OnRefreshContent expected to receive a UICard!");
    }
}

void UICardUpgradePopup::SetupUICard(const std::shared_ptr<CardRecord>& cardRecord) {
    m_card->Setup(cardRecord);
}

void UICardUpgradePopup::SetController(std::shared_ptr<IUIGenericPopupController<UICardUpgradePopup>> controller) {
    m_controller = std::move(controller);
    // The argument has been moved from, so the call has to go through the member.
    m_controller->RefreshUI(*this);
}

void UICardUpgradePopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerDeck_CardsUsedForFusing, GameEventCode::PlayerDeck_ReceivedDeck},
           &PopupBase::ClosePopup);
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded}, &UICardUpgradePopup::OnCardUpgraded);
    Listen({UIEventCode::CardUpgrade_Selected}, &UICardUpgradePopup::OnPartSelected);
}

void UICardUpgradePopup::OnPartSelected(CardUpgradeType part) {
    m_selectedUpgradeType = part;
    if (m_controller) {
        m_controller->RefreshUI(*this);
    }
    // A count that is still running would overwrite the preview of the newly selected part.
    StopRoutine(m_counting);
    ShowPotentialUpgrade();
}

void UICardUpgradePopup::OnCardUpgraded(const std::shared_ptr<CardRecord>& card) {
    if (card != m_card->CardRecord()) {
        return;
    }
    StopRoutine(m_counting);
    // The stored gain was worked out before the upgrade, so it is what this upgrade brought; the
    // exchange puts the next step's gain in its place. If a top speed gain of 4 was stored and the
    // next step brings 3, the routine gets 4 and 3 is kept.
    m_counting = StartRoutine(CountFiguresUp(std::exchange(m_potentialGain, PotentialGain())));
    if (card->FuseRequested()) {  // the fuse was paid with a token
        ClosePopup();
    }
}

/// Then the new figures stand still for a moment, before the preview of the next upgrade comes back.
Routine UICardUpgradePopup::CountFiguresUp(CardUpgradeDelta gain) {
    constexpr float kSeconds = 0.6f;
    m_card->SetupDetailsOnly(m_card->CardRecord());
    // The share of the gain left out falls from 1 towards 0: after 0.15 of the 0.6 seconds it is 1
    // - 0.25 = 0.75. The card is checked again for each frame, because it may go while the routine
    // waits.
    for (float passed = 0; passed < kSeconds && m_card->CardRecord(); passed += Clock::FrameTime()) {
        m_card->ShowFiguresWithout(gain, 1 - passed / kSeconds);
        AWAIT(NextFrame);
    }
    // The loop ends before the share reaches 0, so the final figures are written here.
    m_card->SetupDetailsOnly(m_card->CardRecord());
    AWAIT(Seconds(1));
    ShowPotentialUpgrade();
}

CardUpgradeDelta UICardUpgradePopup::PotentialGain() const {
    std::shared_ptr<CardRecord> card = m_card->CardRecord();
    return card && card->CanUpgrade(m_selectedUpgradeType) ? card->CalculatePotentialUpgradeDelta(m_selectedUpgradeType)
                                                           : CardUpgradeDelta();
}

void UICardUpgradePopup::ShowPotentialUpgrade() {
    std::shared_ptr<CardRecord> card = m_card->CardRecord();
    m_card->SetupDetailsOnly(card);
    // Kept for OnCardUpgraded, which can no longer work it out once the card has changed.
    m_potentialGain = PotentialGain();
    if (card && card->CanUpgrade(m_selectedUpgradeType)) {
        m_card->ShowPotentialUpgrade(m_selectedUpgradeType);
    }
}

void CardPopupDuplicateLegendariesFuseController::RefreshUI(UICardUpgradePopup& popup) {
    // The path and the message are set together, so that the slot's text fits the rule for
    // duplicates.
    popup.CardFusing().AddFusePath(std::make_shared<DuplicateLegendariesFusePath>(m_filteringManager));
    popup.CardFusing().CardFuseSlot().SetOverwriteFuseCountMessageLocalizationKey(
        "CARD_UPGRADE_FUSE_DUPLICATE_LEGENDARY");
}

}  // namespace gridlane
