/*
 * Shows one pair of cells by offering each cell to the widgets that could display it: the one
 * whose kind matches is activated and filled, the others are hidden and released. An empty cell
 * matches none, so its place stays blank. While onscreen, the entry also listens for dropped
 * cards.
 */
#include "features/garage/grids/ui_card_deck_grid_entry.h"

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/ui/ui_event_code.h"
#include "features/garage/grids/card_pairs.h"
#include "features/garage/grids/garage_buttons.h"
#include "ui/cards/decorations/grid_tiles.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UICardDeckGridEntry)

namespace {

void Release(UIGridEntry& view) {
    // Only a widget that still has data is told that it goes offscreen, so a repeated release does
    // nothing. The data is cleared last, because the callback may still need it.
    if (view.DataObject()) {
        view.IsOffscreenCallback();
        view.SetDataObject({});
    }
}

/// Shows the cell in this widget if it is of the widget's kind; otherwise hides the widget.
void Offer(UIGridEntry& view, const Param& cell, bool isOfItsKind) {
    view.Owner().SetActive(isOfItsKind);
    if (isOfItsKind) {
        view.SetDataObject(cell);
        view.IsOnscreenCallback();
    } else {
        Release(view);
    }
}

}  // namespace

void UICardDeckGridEntry::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    ClearEventSubscriptions();  // this is also called when the grid is refreshed
    Listen({UIEventCode::Card_Dropped}, &UICardDeckGridEntry::OnCardDropped);

    const std::vector<Param>& cells = m_dataObject.As<GridRow>()->cells;
    for (size_t i = 0; i < cells.size(); ++i) {
        // Widget i belongs to cell i, and at() throws if the entry has fewer widgets than the pair
        // has cells.
        Offer(*m_cardSlots.at(i), cells[i], cells[i].As<CardRecord>() != nullptr);
        Offer(*m_emptyCardSlots.at(i), cells[i], cells[i] == GarageTile::EmptyCardSlot);
    }
    // CardPairs puts the purchase tile in the first cell and the held cards tile in the second, so
    // each button checks just that one.
    Offer(*m_slotPurchaseButton, cells[0], cells[0] == GarageTile::BuyGarageSlotsSlot);
    Offer(*m_heldCardsButton, cells[1], cells[1] == GarageTile::ShowHeldCardsSlot);
}

void UICardDeckGridEntry::IsOffscreenCallback() {
    UIGridEntry::IsOffscreenCallback();
    ClearEventSubscriptions();
    for (const Ref<UICardGridEntry>& cell : m_cardSlots) {
        Release(*cell);
    }
    Release(*m_slotPurchaseButton);
    Release(*m_heldCardsButton);
}

void UICardDeckGridEntry::OnCardDropped(CardDropData& data) {
    if (!data.DropHandler().As<UIHandCard>()) {
        return;
    }
    for (const Ref<UICardGridEntry>& cell : m_cardSlots) {
        if (cell->CardRecord() == data.CardRecord()) {
            cell->MarkAsDropped(data.DropHandler());
        }
    }
}

}  // namespace gridlane
