// One column of the garage.
#pragma once

#include <vector>

#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class CardDropData;
class UICardGridEntry;
class UIEmptyCardSlot;
class UIHeldCardsButton;
class UISlotPurchaseButton;

/// It has a widget for everything that a cell can contain, and shows those that its pair needs.
class UICardDeckGridEntry : public UIGridEntry {
    DESCRIBE(UICardDeckGridEntry, UIGridEntry, m_cardSlots, m_emptyCardSlots, m_heldCardsButton, m_slotPurchaseButton)

public:
    /// The upper cell comes first.
    const std::vector<Ref<UICardGridEntry>>& CardSlots() const { return m_cardSlots; }
    const std::vector<Ref<UIEmptyCardSlot>>& EmptyCardSlots() const { return m_emptyCardSlots; }
    const Ref<UIHeldCardsButton>& HeldCardsButton() const { return m_heldCardsButton; }
    const Ref<UISlotPurchaseButton>& SlotPurchaseButton() const { return m_slotPurchaseButton; }

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    void OnCardDropped(CardDropData& data);

    std::vector<Ref<UICardGridEntry>> m_cardSlots;
    std::vector<Ref<UIEmptyCardSlot>> m_emptyCardSlots;
    Ref<UIHeldCardsButton> m_heldCardsButton;
    Ref<UISlotPurchaseButton> m_slotPurchaseButton;
};

}  // namespace gridlane
