/*
 * Holds the cards that a fuse may use up and scrolls through them by pages. The grid hands the
 * fuse slots to each entry it activates, and the entry asks them whether they hold its card. Cards
 * that a fuse has used up leave the list by an event.
 */
#include "features/card_care/fuse/ui_card_fuse_grid.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

DESCRIBED(UICardFuseGrid)
DESCRIBED(UICardFuseGridEntry)

void UICardFuseGrid::SetFuseableCards(CardRecordList cards) {
    m_fuseableCards = std::move(cards);
    DetectGridChanges(true);
}

void UICardFuseGrid::OnWillTransitionIn() {
    UIPooledScroll::OnWillTransitionIn();
    Listen({GameEventCode::PlayerDeck_CardsUsedForFusing}, &UICardFuseGrid::OnCardsUsedForFusing);
}

void UICardFuseGrid::OnCardsUsedForFusing(const CardRecordList& cards) {
    // Compares pointers, so only the very same records are removed, not others with equal values.
    std::erase_if(m_fuseableCards, [&](const auto& card) { return std::ranges::count(cards, card) > 0; });
    DetectGridChanges(false);
}

void UICardFuseGrid::ActivateGridEntry(UIGridEntry& entry, int index) {
    // The entry needs the slots before it comes onscreen, because ShowWhetherDropped asks them.
    dynamic_cast<UICardFuseGridEntry&>(entry).SetCardFuseSlot(m_cardFuseSlot);
    UIPooledScroll::ActivateGridEntry(entry, index);
}

void UICardFuseGrid::UpdateCallback() {
    UIPooledScroll::UpdateCallback();
    constexpr float kAtTheEnd = 2;  // canvas units
    // Before the grid is populated the span counts as zero, which keeps the left button off.
    glm::vec2 seen = HasBeenPopulated() ? SeenSpan() : glm::vec2(0);
    m_pageLeftButton->SetInteractable(seen.x > kAtTheEnd && !IsScrollingToObject());
    m_pageRightButton->SetInteractable(seen.y < GetParentScrollRectContentSize() - kAtTheEnd && !IsScrollingToObject());
}

void UICardFuseGrid::ScrollGridByPage(int direction) {
    float step = GetGridEntrySize() + GetGridEntrySpacing();
    // With no cards the upper bound of the clamp below would be -1, and a step of zero can't be
    // divided by.
    if (IsScrollingToObject() || m_fuseableCards.empty() || step <= 0) {
        return;
    }
    glm::vec2 seen = SeenSpan();
    // The last visible card needs no gap after it, hence the added spacing. With cards 100 wide,
    // gaps of 10 and a span from 220 to 540, the page is 330 / 110 = 3 cards and the first is card
    // 2. Paging right goes to card 5, paging left to -1, which is clamped to 0.
    int page = std::max(1, static_cast<int>((seen.y - seen.x + GetGridEntrySpacing()) / step));
    int first = static_cast<int>(std::lround(seen.x / step));
    ScrollToObject(GridDataSource()[std::clamp(first + direction * page, 0, GridDataSource().Count() - 1)]);
}

// ---- One card

void UICardFuseGridEntry::SetCardFuseSlot(const Ref<UICardFuseSlot>& slots) {
    m_cardFuseSlot = slots;
    m_cardSlot->SetDragTarget(slots->Owner().GetRect());
}

UICardGridEntry& UICardFuseGridEntry::CardSlot() const {
    return *m_cardSlot;
}

void UICardFuseGridEntry::IsOnscreenCallback() {
    ClearEventSubscriptions();  // this is also called when the grid is refreshed
    Listen({UIEventCode::Card_Dropped}, &UICardFuseGridEntry::ShowWhetherDropped);
    m_cardSlot->SetDataObjectAndIndex(m_dataObject, m_dataIndex);
    m_cardSlot->SetCompact(true);
    m_cardSlot->IsOnscreenCallback();
    // Comes last because it reads the card from m_cardSlot, which has only just received its data.
    ShowWhetherDropped();
}

void UICardFuseGridEntry::IsOffscreenCallback() {
    ClearEventSubscriptions();
    m_cardSlot->IsOffscreenCallback();
}

void UICardFuseGridEntry::ShowWhetherDropped() {
    m_cardSlot->MarkAsDropped(m_cardFuseSlot->HoldsDroppedCard(m_cardSlot->CardRecord()) ? m_cardFuseSlot.Get()
                                                                                         : nullptr);
}

}  // namespace gridlane
