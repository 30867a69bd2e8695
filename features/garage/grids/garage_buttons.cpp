/*
 * Keeps the texts of the two garage tiles up to date and opens a popup when one is tapped. Both
 * tiles ask the deck service on coming onscreen and at each update, and remember the last count so
 * that the count labels are written only when it changes. Going offscreen forgets that count,
 * which forces a fresh write the next time.
 */
#include "features/garage/grids/garage_buttons.h"

#include "cards/card_record.h"
#include "cards/new_car_time.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/view/look.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/card_care/slots/ui_slot_options_popup.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UISlotPurchaseButton)
DESCRIBED(UIHeldCardsButton)

void UISlotPurchaseButton::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    ShowFreeSlots();
}

void UISlotPurchaseButton::ShowFreeSlots() {
    int free = m_playerDeck->NumKeptCardSlotsAvailable();
    // An empty optional differs from any number, so the first call after a reset writes the labels
    // even if 0 slots are free.
    if (std::exchange(m_lastNumKeptCardSlotsAvailable, free) != free) {
        UIUtils::SetText(m_numSlotsAvailableLabel, free);
        m_numSlotsAvailableTitle->SetText(Localisation::Localise(free == 1 ? "SLOT_PURCHASE_SINGLE_BUTTON_TITLE"
                                                                           : "SLOT_PURCHASE_MULTIPLE_BUTTON_TITLE"));
    }
}

void UISlotPurchaseButton::OnClicked() {
    m_screenManager->Open<UISlotOptionsPopup>();
}

void UIHeldCardsButton::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    ShowHeldCards();
}

void UIHeldCardsButton::ShowHeldCards() {
    constexpr double kUrgentMinutes = 15;
    const CardRecordList& held = m_playerDeck->HeldCards();
    int count = static_cast<int>(held.size());
    if (std::exchange(m_lastNumHeldCards, count) != count) {
        UIUtils::SetText(m_heldCardsCountLabel, count);
        m_heldCardsCountTitle->SetText(
            Localisation::Localise(count == 1 ? "HELD_CARDS_SINGLE_BUTTON_TITLE" : "HELD_CARDS_MULTIPLE_BUTTON_TITLE"));
    }
    // The minimum of an empty range is undefined, hence the check of the count.
    // kUntilThePlayerDecides stands for no deadline and hides the countdown.
    DateTime end = count > 0 ? std::ranges::min(held, {}, &CardRecord::DateTime)->DateTime() : kUntilThePlayerDecides;
    UIUtils::SetGameObjectActive(m_heldCardsTimeoutLabelBG, end < kUntilThePlayerDecides);
    if (end < kUntilThePlayerDecides) {
        // A deadline that has passed still shows one second, not zero or a negative time, while
        // the deck lists the card.
        TimeSpan left = std::max(end - Game::ServerTime(), TimeSpan::FromSeconds(1));
        m_heldCardsTimeoutLabelBG->SetColor(left.TotalMinutes() < kUrgentMinutes ? Look::kBad : Look::kCareful);
        std::string text;
        TimeUtils::BuildDynamicLocalisedTimeText(text, left);
        m_heldCardsTimeoutLabel->SetText(text);
    }
}

void UIHeldCardsButton::OnClicked() {
    Route(GameEventCode::Garage_HoldingPoolRequested);
    m_screenManager->Open<UIHeldCardsPopup>();
}

}  // namespace gridlane
