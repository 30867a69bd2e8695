// How the player taps, drags and drops the card of a slot.
#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/i_quick_card_pick_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/dragging/simple_ui_card_dragger_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_card_deck_grid_return_cards_slot.h"
#include "ui/cards/hands/ui_hand_card.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

// Turns clicks and drags on a slot of the hand into UI events and card moves. OnBeginDrag marks
// the slot as dragging, the OnCardDrop overloads act only while that mark is set, and EndDrag
// removes it, so a drop has to be handled before the drag ends. In those overloads this is the
// slot that the card leaves. OnCardDropped then settles whether the card stays picked or leaves
// the slot.
void UIHandCard::OnPointerClick(PointerEvent&) {
    if (m_attachedCardRecord && !m_cardBeingDragged) {
        Route(UIEventCode::Card_Selected, m_card);
    }
}

// ---- Starting a drag

bool UIHandCard::CanDrag() const {
    bool isPicking = m_handMode == HandMode::PickingForMatch || m_handMode == HandMode::PickingForChallenge;
    return isPicking && !IsOnOpponentSkipScreen() && m_attachedCardRecord && m_canvasGroup->IsInteractable();
}

void UIHandCard::OnBeginDrag(PointerEvent& event) {
    if (!CanDrag()) {
        return;
    }
    SetPicked(true);
    // Cleared for each drag, so that in EndDrag it tells whether OnCardDropped saw this card land
    // in a challenge slot. If so, the card stays picked.
    m_dropHandler = nullptr;
    m_cardBeingDragged = true;
    m_dragPointerId = event.pointerId;
    m_cardDraggerController->SetupDrag(m_attachedCardRecord, m_dragPointerId, m_dragTarget, this);
    Route(UIEventCode::Card_BeginDrag, m_cardDraggerController);
}

void UIHandCard::EndDrag() {
    if (!m_cardBeingDragged) {
        return;
    }
    if (!m_dropHandler) {
        SetPicked(false);
    }
    m_cardBeingDragged = false;
    m_dragPointerId = -1;
    Route(UIEventCode::Card_EndDrag, m_cardDraggerController);
}

// ---- Dropping. The pointer can also drag a slot whose card wasn't lifted, or was put back when the game was paused.

void UIHandCard::OnDrop(PointerEvent& event) {
    // A drop on a filled slot may send its card to the other slot, so that card must be free to
    // move too. An empty slot needs no such check.
    if (!m_isDisabled && (!m_attachedCardRecord || CanDrag())) {
        DropCardOn(*this, event);
    }
}

void UIHandCard::OnCardDrop(UIHandCard& target) {
    if (!m_cardBeingDragged || !m_attachedCardRecord || &target == this || target.m_isDisabled) {
        return;
    }
    PlaySound(SoundClipName::PlaceCard);
    // Keeps the record while this slot takes the other card. With A here and B in the target, this
    // slot gets B first, and the target then gets A from the copy.
    std::shared_ptr<CardRecord> card = m_attachedCardRecord;
    if (m_screenManager->TopScreen().As<IQuickCardPickScreen>()) {
        AttachCardLightweight(target.m_attachedCardRecord);
        target.AttachCardLightweight(card);
        Tell(UIEventCode::Card_Dropped, card, target);
        return;
    }
    if (target.m_attachedCardRecord) {
        AttachCard(target.m_attachedCardRecord, {.notifyClearAttachedCard = false});
    } else {
        ClearAttachedCard();
    }
    target.AttachCard(card, {.notifyClearAttachedCard = false});
}

void UIHandCard::OnCardDrop(UICardDeckGridReturnCardsSlot& garage) {
    if (m_cardBeingDragged && m_attachedCardRecord) {
        Tell(UIEventCode::Card_Dropped, m_attachedCardRecord, garage);
    }
}

void UIHandCard::OnCardDrop(ICardPickSlot& pickSlot) {
    if (!m_cardBeingDragged || !m_attachedCardRecord || pickSlot.IsDisabled()) {
        return;
    }
    std::shared_ptr<CardRecord> card = m_attachedCardRecord;
    // Read before the drop, since the slot may hold another card afterwards. If PerformDropCard
    // returns false, this slot keeps its card.
    std::shared_ptr<CardRecord> replaced = pickSlot.AttachedCard();
    if (pickSlot.PerformDropCard(card)) {
        pickSlot.Enable(false);
        AttachCardLightweight(replaced);
    }
}

void UIHandCard::OnCardDropped(CardDropData& data) {
    if (!m_attachedCardRecord || data.CardRecord() != m_attachedCardRecord) {
        return;
    }
    if (data.DropHandler().As<IChallengeCardSlot>()) {
        m_dropHandler = data.DropHandler();
        SetPicked(true);
    } else if (data.DropHandler().As<UICardDeckGridReturnCardsSlot>()) {
        // With the mark gone, a later EndDrag returns at once and doesn't route Card_EndDrag
        // again. The event is built before ClearAttachedCard, while the slot still has the record.
        m_cardBeingDragged = false;
        Route(UIEventCode::Card_EndDrag, CardEndDragData{m_attachedCardRecord, std::exchange(m_dragPointerId, -1)});
        ClearAttachedCard();
    }
}

}  // namespace gridlane
