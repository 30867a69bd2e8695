/*
 * Shows the cards that are held outside the deck and turns the player's choice to keep or sell one
 * into a request by event. The deck's events come back later and lead to ShowWhatIsLeft, which
 * switches between the cards and the store panel. Between request and answer the card's id is
 * remembered, so that a second press sends nothing.
 */
#include "features/card_care/slots/ui_held_cards_popup.h"

#include "cards/card_record.h"
#include "cards/i_card_view.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/prize_type.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/slots/ui_slot_options_popup.h"
#include "features/garage/grids/ui_held_card_grid.h"
#include "features/garage/grids/ui_held_card_grid_entry.h"
#include "features/garage/ui_card_deck_options.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/screen_vfx.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

DESCRIBED(UIHeldCardsPopup)

void UIHeldCardsPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    using enum GameEventCode;
    Listen({UIEventCode::Card_Selected}, &UIHeldCardsPopup::OnCardSelected);
    // Comparing takes place outside this popup, so it only has to get out of the way.
    Listen({UIEventCode::Card_Compare}, &PopupBase::ClosePopup);
    Listen({UIEventCode::HeldCard_KeepAndLock, UIEventCode::HeldCard_Keep}, &UIHeldCardsPopup::OnHeldCardKeep);
    Listen({UIEventCode::HeldCard_Sell}, &UIHeldCardsPopup::OnHeldCardSell);
    Listen({PlayerDeck_HeldCardSold}, &UIHeldCardsPopup::OnHeldCardSold);
    // Each of these can change the held cards or the free slots. A failed request is among them
    // because its card must become available for another try.
    Listen({PlayerDeck_CardHeld, PlayerDeck_HeldCardKept, PlayerDeck_HeldCardExpired, PlayerDeck_NumFreeSlotsChanged,
            PlayerDeck_SetNumFreeSlots, PlayerDeck_ReceivedDeck, Network_RequestFailed},
           &UIHeldCardsPopup::ShowWhatIsLeft);
    // The events tell only of later changes, so the present state is shown once here.
    ShowWhatIsLeft();
}

void UIHeldCardsPopup::OnWillTransitionOut() {
    PopupBase::OnWillTransitionOut();
    Route(UIEventCode::HeldCardPopupClosed);
}

void UIHeldCardsPopup::ShowWhatIsLeft() {
    m_incompleteKeepCardGuidRequests.clear();  // all of them have been answered or refused
    bool holdsAny = !m_playerDeckService->HeldCards().empty();
    m_heldCardPanel->SetActive(holdsAny);
    m_cardDeckOptions->Owner().SetActive(holdsAny);
    m_cardPackStoreRedirectPanel->SetActive(!holdsAny);
    // The number of free slots is shown with the held cards, since keeping one needs a slot.
    m_cardDeckOptions->SetPlainInfoLabel(Localisation::LocaliseFormat(
        "HELD_CARD_POPUP_NUM_KEPT_CARD_SLOTS", m_playerDeckService->NumKeptCardSlotsAvailable()));
}

void UIHeldCardsPopup::QueryHeldCardGridCards(const std::function<void(UICard&)>& onCard) const {
    for (const Ref<UIGridEntry>& used : m_heldCardGrid->GridEntriesUsed()) {
        // Entries of another kind and entries without a card are skipped, so the callback always
        // gets the face of a held card.
        if (const auto* entry = used.As<UIHeldCardGridEntry>(); entry && entry->CardRecord()) {
            onCard(*entry->GridCard());
        }
    }
}

void UIHeldCardsPopup::OnCardSelected(UICard& face) {
    m_screenManager->Open<UICardInfoPopup>(&face);
}

void UIHeldCardsPopup::OnHeldCardKeep(EnumValue how, const Param& faceOrCard) {
    // The event may carry a face or a card; both are reduced to the card record here.
    std::shared_ptr<CardRecord> card = ICardView::CardOf(faceOrCard);
    if (!card) {
        DebugUtils::LogError(this, "OnHeldCardKeep expected to receive a UICard!");
        return;
    }
    // Free slots are checked first: with none left, each press opens the slot options, even for a
    // card already requested. With a slot free, two quick presses on one card send a single
    // request.
    if (TryTriggerSlotsPopupOrTutorial() || std::ranges::count(m_incompleteKeepCardGuidRequests, card->Guid()) > 0) {
        return;
    }
    // Remembered before the event goes out, so a listener that answers at once finds the id and
    // can clear it.
    m_incompleteKeepCardGuidRequests.push_back(card->Guid());
    Route(EnumValue(how == UIEventCode::HeldCard_Keep ? UIEventCode::Card_Keep : UIEventCode::Card_KeepAndLock), card);
}

// Returns true if there was no free slot and the player was sent to the slot options instead; the
// caller must then drop the request.
bool UIHeldCardsPopup::TryTriggerSlotsPopupOrTutorial() {
    if (m_playerDeckService->NumKeptCardSlotsAvailable() > 0) {
        return false;
    }
    m_screenManager->Open<UISlotOptionsPopup>();
    // The popup opens each time, but the tutorial story is requested only until it has been
    // completed.
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::NoSlotsAvailable)) {
        Route(UIEventCode::Tutorial_StartStoryConditional, TutorialStory::NoSlotsAvailable);
    }
    return true;
}

void UIHeldCardsPopup::OnHeldCardSell(UICard& face) {
    Route(UIEventCode::Card_Sell, &face);
}

// Has its own listener because a sale also plays the cash effect, which the other deck changes
// must not do.
void UIHeldCardsPopup::OnHeldCardSold() {
    ShowWhatIsLeft();
    m_vfxProvider->GetScreenVFX()->SpawnVFXForMatchPrize("CashBoostFX", PrizeType::Cash);
}

void UIHeldCardsPopup::OnCardPackStoreClicked() {
    Route(GameEventCode::Store_RequestStoreScreen);
}

}  // namespace gridlane
