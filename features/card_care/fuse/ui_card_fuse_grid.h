// The row of cards that a fuse could use up. The player drags them from here into the slots.
#pragma once

#include "cards/card_record.h"
#include "contracts/cards/card_fwd.h"
#include "engine/ui/control.h"
#include "ui/lists/grid_items.h"
#include "ui/lists/ui_grid_entry.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class UICardFuseSlot;
class UICardGridEntry;

class UICardFuseGrid : public UIPooledScroll {
    DESCRIBE(UICardFuseGrid, UIPooledScroll, m_cardFuseSlot, m_pageLeftButton, m_pageRightButton, OnPageLeft,
             OnPageRight)
public:
    const CardRecordList& FuseableCards() const { return m_fuseableCards; }
    void SetFuseableCards(CardRecordList cards);
    GridItems GridDataSource() const override { return m_fuseableCards; }

    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override;
    void ActivateGridEntry(UIGridEntry& entry, int index) override;

private:
    void OnPageLeft() { ScrollGridByPage(-1); }
    void OnPageRight() { ScrollGridByPage(1); }
    /// Scrolls by the number of cards that are fully visible, starting from the card nearest to the left edge.
    void ScrollGridByPage(int direction);
    void OnCardsUsedForFusing(const CardRecordList& cards);

    Ref<UICardFuseSlot> m_cardFuseSlot;
    Ref<Button> m_pageLeftButton, m_pageRightButton;

    CardRecordList m_fuseableCards;
};

/// One card of the row. It is dimmed while it lies in a slot.
class UICardFuseGridEntry : public UIGridEntry {
    DESCRIBE(UICardFuseGridEntry, UIGridEntry, m_cardSlot)
public:
    void SetCardFuseSlot(const Ref<UICardFuseSlot>& slots);
    UICardGridEntry& CardSlot() const;

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    void ShowWhetherDropped();

    Ref<UICardGridEntry> m_cardSlot;
    Ref<UICardFuseSlot> m_cardFuseSlot;
};

}  // namespace gridlane
