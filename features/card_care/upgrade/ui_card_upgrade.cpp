/*
 * Drives one part's row: it shows the next step's stage and price, and turns presses of one button
 * into routed events. m_fuseInProgress decides what a press means. The card arrives through
 * OnRefreshContent and has to be there before the button is used, because the text and price
 * methods read it unchecked. A change of selection or an upgrade of this card leads to
 * EndFuseMode, which rewrites the row.
 */
#include "features/card_care/upgrade/ui_card_upgrade.h"

#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "cards/i_card_view.h"
#include "cards/upgrade_data.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/cards/car_types.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "features/card_care/fuse/ui_card_fusing.h"
#include "features/store/products_utils.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "player/deck/player_deck.h"

namespace gridlane {

DESCRIBED(UICardUpgrade)

void UICardUpgrade::OnRefreshContent(const Param& parameter) {
    m_cardRecord = ICardView::CardOf(parameter);
    Owner().SetActive(m_cardRecord != nullptr);
    Show();
}

void UICardUpgrade::OnWillTransitionIn() {
    // The base call makes the row listen for the selection of another part, which unselects this
    // one.
    UIPartRow::OnWillTransitionIn();
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded}, &UICardUpgrade::OnCardUpgraded);
    Listen({UIEventCode::RewardedAd_UpgradeSelected}, &UICardUpgrade::OnRewardedAdUpgradeSelected);
}

void UICardUpgrade::OnCardUpgraded(const std::shared_ptr<CardRecord>& card) {
    // The event can concern another card, so the row reacts to its own record alone. The
    // comparison is by pointer, not by content.
    if (card == m_cardRecord) {
        EndFuseMode();
    }
}

void UICardUpgrade::OnRewardedAdUpgradeSelected(CardUpgradeType part) {
    SelectUpgrade(part == UpgradeType());
}

void UICardUpgrade::UpdateCallback() {
    // This row listens for no event when cards are dropped into the fuse panel, so the count and
    // the button are read again in each update.
    if (m_fuseInProgress) {
        ShowButton();
    }
}

void UICardUpgrade::EndFuseMode() {
    m_fuseInProgress = false;
    Show();
}

// ---- What it shows

void UICardUpgrade::Show() {
    if (!m_cardRecord) {
        return;
    }
    ShowPart(*m_cardRecord);
    m_nextUpgradeStageLabel->SetText(IsSelected() && m_cardRecord->CanUpgrade(UpgradeType())
                                         ? "→ " + NextLevelText(*m_cardRecord, UpgradeType())
                                         : "");
    m_gateText->SetText(Localisation::Localise("CHANGE_AT_GATE") + ".\n" +
                        UICardFuseSlot::TimeHint(*m_cardRecord, UpgradeType()));
    m_priceLabel->SetText(m_cardRecord->CanUpgrade(UpgradeType()) ? GetNextUpgradeCost().ToHtmlString() : ButtonText());
    ShowButton();
}

void UICardUpgrade::ShowButton() {
    bool takesCards = m_fuseInProgress && m_fusePanel->IsFuseAllowed();
    const UICardFuseSlot& slots = m_fusePanel->CardFuseSlot();
    m_upgradeButtonLabel->SetText(takesCards ? Localisation::Localise("BUTTON_FUSE_CONFIRM") + "  " +
                                                   GetNextUpgradeCost().ToString()
                                             : ButtonText());
    m_upgradeButtonFuseCountLabel->Owner().SetActive(takesCards);
    m_upgradeButtonFuseCountLabel->SetText(Format("{0}/{1}", slots.NumberOfCardsDropped(), slots.NumCardsRequired()));
    // Outside fuse mode nothing more is needed. In fuse mode the panel has to allow the fuse and
    // also accept the cards dropped so far; until then the button stays disabled.
    bool isReady = !m_fuseInProgress || (takesCards && m_fusePanel->IsReadyToFuse(slots.DroppedCardRecords()));
    m_upgradeButton->SetInteractable(m_cardRecord->CanUpgrade(UpgradeType()) && isReady);
    m_upgradeButtonFuseCountLabel->SetColor(isReady ? Look::kPage : Look::kQuiet);  // like the button's own text
}

std::string UICardUpgrade::ButtonText() const {
    if (!m_cardRecord->CanUpgrade(UpgradeType())) {
        return Localisation::Localise("UPGRADE_MAX");
    }
    CurrencyAmount cost = GetNextUpgradeCost();
    if (!m_cardRecord->IsNextUpgradeCardFusion(UpgradeType())) {
        return cost.ToString();
    }
    // The index counts from 0 and the text from 1: at index 0 the part is in stage 1, and the fuse
    // leads to stage 2.
    int nextStage = m_cardRecord->GetUpgradeData(UpgradeType()).m_stageIndex + 2;
    return Localisation::LocaliseFormat("BUTTON_FUSE", nextStage, cost.Symbol(), cost.quantity);
}

CurrencyAmount UICardUpgrade::GetNextUpgradeCost() const {
    // The story makes plain upgrades free, but a fuse keeps its price even then.
    bool isFree = m_tutorialManager->IsStoryStarted(TutorialStory::FirstUpgradeCard) &&
                  !m_cardRecord->IsNextUpgradeCardFusion(UpgradeType());
    return {CurrencyType::Cash, isFree ? 0 : m_cardRecord->GetNextUpgradeCost(UpgradeType())};
}

// ---- The button

void UICardUpgrade::OnUpgradeClicked() {
    if (!m_fuseInProgress) {
        UpgradeConfirmClicked();
    } else if (m_fusePanel->IsFuseAllowed()) {
        FuseConfirmClicked();
    }
}

void UICardUpgrade::UpgradeConfirmClicked() {
    if (m_cardRecord->IsNextUpgradeCardFusion(UpgradeType())) {
        // No money is checked yet, as this press only opens the fuse panel. The price is checked
        // when the cards are confirmed.
        m_fuseInProgress = true;
        Show();
        Route(UIEventCode::Card_FuseStart, UpgradeType());
    } else if (ProductsUtils::CanAffordOrShowStore(*m_screenManager, *m_currencyService, GetNextUpgradeCost())) {
        PlaySound(SoundClipName::Upgrade);
        Route(UIEventCode::Card_Upgrade,
              CardFuseUpgradeConfirmParams{
                  .CardRecord = m_cardRecord, .UpgradeType = UpgradeType(), .IsUsingCardsToFuse = true});
    }
}

void UICardUpgrade::FuseConfirmClicked() {
    // The list is taken once, so the check and the purchase see the same cards, even after
    // Card_FuseConfirm has closed the panel.
    CardRecordList feeders = m_fusePanel->CardFuseSlot().DroppedCardRecords();
    // The hand is checked before the money, so a player who may not fuse gets the reason and not
    // the store.
    if (const char* reason = WhyNotFuse(feeders)) {
        m_screenManager->ShowMessage(Localisation::Localise(reason));
    } else if (ProductsUtils::CanAffordOrShowStore(*m_screenManager, *m_currencyService, GetNextUpgradeCost())) {
        CardFuseUpgradeConfirmParams purchase{.CardRecord = m_cardRecord,
                                              .UpgradeType = UpgradeType(),
                                              .CardsUsedToFuse = feeders,
                                              .IsUsingCardsToFuse = true};
        PlaySound(SoundClipName::Fuse);
        Route(UIEventCode::Card_FuseConfirm, purchase);
        Route(UIEventCode::Card_Upgrade, purchase);
    }
}

const char* UICardUpgrade::WhyNotFuse(const CardRecordList& feeders) const {
    // Works out the deck as it would be after the fuse: the fused card and its feeders are taken
    // out, and those of the rest that can be picked now have to make a hand at the player's level.
    CardRecordList others = m_playerDeck->PlayerDeckInstance()->KeptCardsSortedByHandRating();
    std::erase(others, m_cardRecord);  // it will be away for hours
    std::erase_if(others, [&feeders](const auto& card) { return std::ranges::count(feeders, card) > 0; });
    CardRecordList ready;
    std::ranges::copy_if(others, std::back_inserter(ready), &CardRecord::EligableForPicking);
    if (MakesAHand(ready, m_playerLevel->Level())) {
        return nullptr;
    }
    // The reason is sought among the remaining cards, so the fused card and its feeders cannot
    // cause it. With one card fusing and none servicing, the key is the one that ends in
    // NOT_ALLOWED_FUSING.
    bool isAnyServicing = std::ranges::any_of(others, &CardRecord::IsServicing);
    if (std::ranges::any_of(others, &CardRecord::FuseRequested)) {
        return isAnyServicing ? "CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED_FUSING_AND_SERVICING"
                              : "CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED_FUSING";
    }
    return isAnyServicing ? "CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED_SERVICING" : "CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED";
}

}  // namespace gridlane
