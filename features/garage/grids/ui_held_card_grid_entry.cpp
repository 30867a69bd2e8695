/*
 * Shows one held card and turns taps into routed events, or shows the purchase buttons if the item
 * isn't a card. The first tap on sell sets m_sellConfirmationEnabled, which swaps the labels and
 * changes what the next tap on sell or keep does. An entry can be given another card at any time,
 * so each showing starts with the confirmation off, and the popup's answer counts only for the
 * card it was opened for.
 */
#include "features/garage/grids/ui_held_card_grid_entry.h"

#include "cards/card_record.h"
#include "contracts/player/currency_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/ui/careful_button.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/garage/grids/garage_buttons.h"
#include "features/home/popups/yes_no_popup.h"
#include "foundation/text/letter_case.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/cards/decorations/grid_tiles.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIHeldCardGridEntry)

std::shared_ptr<CardRecord> UIHeldCardGridEntry::CardRecord() const {
    // The full name is needed because the method hides the type inside the class.
    return m_dataObject.Share<gridlane::CardRecord>();
}

// ---- What it shows

void UIHeldCardGridEntry::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    std::shared_ptr<gridlane::CardRecord> card = CardRecord();
    m_heldCardRoot->SetActive(card != nullptr);
    m_purchaseButtonsRoot->SetActive(!card);
    if (card) {
        ShowCard(card);
    } else {
        // These two are parts of this entry, not items of the grid, so the entry passes its own
        // callbacks on to them.
        m_carPurchaseButton->IsOnscreenCallback();
        m_slotPurchaseButton->IsOnscreenCallback();
    }
}

void UIHeldCardGridEntry::IsOffscreenCallback() {
    UIGridEntry::IsOffscreenCallback();
    m_gridCard->Clear();
    // Resets just the flag. The labels and the colour follow when ShowCard next calls
    // SetSellConfirmation, which sets them even if the flag is unchanged.
    m_sellConfirmationEnabled = false;
    m_carPurchaseButton->IsOffscreenCallback();
    m_slotPurchaseButton->IsOffscreenCallback();
}

void UIHeldCardGridEntry::ShowCard(const std::shared_ptr<gridlane::CardRecord>& card) {
    // A refresh with the same card skips the setup and doesn't count as a new meaning of the
    // buttons.
    if (m_gridCard->CardRecord() != card) {
        m_gridCard->Setup(card);
        CarefulButton::NoteNewMeaning(Owner());
    }
    m_gridCard->ShowHoldingState();
    ShowNewBadge(card->CardData());
    m_sellButtonValueLabel->SetText(
        Localisation::LocaliseFormat("CARD_SELL_FOR", GetCurrencySymbol(CurrencyType::Cash), card->SaleValue()));
    // A refresh also ends a pending confirmation, so the player has to tap sell twice again.
    SetSellConfirmation(false);
}

void UIHeldCardGridEntry::ShowNewBadge(const CardData& car) {
    int kept = car.GarageKeptInstancesCount();
    UIUtils::SetGameObjectActive(m_newCardImage, kept == 0);
    m_keptModelCountPanel->SetActive(kept > 0);
    // The number has one digit at most: 9 kept cars read as "9", 10 or more as "9+".
    m_keptModelCount->SetText((kept < 10 ? std::to_string(kept) + " " : "9+ ") +
                              Localisation::Localise("OWNED_CAPS_LABEL"));
}

void UIHeldCardGridEntry::SetSellConfirmation(bool isShown) {
    if (std::exchange(m_sellConfirmationEnabled, isShown) != isShown) {
        CarefulButton::NoteNewMeaning(Owner());
    }
    UIUtils::SetGameObjectActive(m_keepButtonTitleLabel, !isShown);
    UIUtils::SetGameObjectActive(m_keepButtonCancelLabel, isShown);
    UIUtils::SetGameObjectActive(m_sellButtonValueLabel, !isShown);
    UIUtils::SetGameObjectActive(m_sellButtonConfirmLabel, isShown);
    m_sellButtonBackground->SetColor(isShown ? m_sellButtonConfirmColour : m_sellButtonDefaultColour);
}

// ---- Its buttons

void UIHeldCardGridEntry::OnKeepClicked() {
    Keep(UIEventCode::HeldCard_Keep);
}

void UIHeldCardGridEntry::OnKeepAndLockClicked() {
    Keep(UIEventCode::HeldCard_KeepAndLock);
}

void UIHeldCardGridEntry::Keep(EnumValue how) {
    // While the sale waits for its second tap, both keep buttons only cancel it, and nothing is
    // routed.
    if (m_sellConfirmationEnabled) {
        SetSellConfirmation(false);
    } else {
        Route(how, CardRecord());
    }
}

void UIHeldCardGridEntry::OnSellClicked() {
    if (!m_sellConfirmationEnabled) {
        SetSellConfirmation(true);
    } else if (CardRecord()->CardData().IsPrizeCar()) {
        AskAboutPrizeCar(CardRecord());
    } else {
        Sell();
    }
}

void UIHeldCardGridEntry::AskAboutPrizeCar(const std::shared_ptr<gridlane::CardRecord>& card) {
    // The card may expire while the popup is open, and this entry may then show another card.
    auto isShown = [entry = Ref(this), card] { return entry && entry->CardRecord() == card; };
    // isShown tests the Ref before Sell touches a member, so the captured pointer isn't used once
    // the entry is gone or shows another card.
    auto onAnswer = [this, isShown](bool yes) {
        if (yes && isShown()) {
            Sell();
        }
    };
    auto opened = [onAnswer, isShown](UIYesNoPopup& popup) {
        popup.ClickedResult = onAnswer;
        popup.StillMatters = isShown;
    };
    // The last callback calls a method of this entry, hence WhileAlive.
    m_screenManager->Open<UIYesNoPopup>(
        Localisation::LocaliseFormat("POPUP_SELL_PRIZE_CAR_CONFIRMATION", ToUpper(card->CardData().Name())), opened,
        WhileAlive(this, [this] { SetSellConfirmation(false); }));
}

void UIHeldCardGridEntry::Sell() {
    PlaySound(SoundClipName::Sell);
    // Passes the card widget, whereas Keep routes the card record, so the handlers receive
    // different types.
    Route(UIEventCode::HeldCard_Sell, m_gridCard);
}

void UIHeldCardGridEntry::OnCompareClicked() {
    Route(UIEventCode::Card_Compare, m_gridCard);
}

void UIHeldCardGridEntry::OnViewCardClicked() {
    m_screenManager->Open<UICardInfoPopup>(m_gridCard);
}

}  // namespace gridlane
