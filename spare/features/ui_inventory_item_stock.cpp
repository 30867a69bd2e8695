/*
 * Shows the count of an item against its capacity. Setup changes the texts at once but gives the
 * bar only a target, which UpdateCallback approaches over the following frames.
 */
#include "spare/features/ui_inventory_item_stock.h"

#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/screen_words.h"
#include "engine/program/clock.h"
#include "engine/view/look.h"
#include "foundation/text/local_text.h"
#include "player/inventory/inventory_item.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIInventoryItemStock)

void UIInventoryItemStock::Setup(const GUID& item) {
    std::shared_ptr<InventoryItem> definition = m_inventoryService->GetItemDefinition(item);
    std::shared_ptr<VirtualItem> owned = m_inventoryService->GetItem(item);
    // An item the player doesn't own counts as 0.
    int count = owned ? owned->ItemCount() : 0;
    int capacity = definition ? definition->MaxCapacity() : 0;
    if (definition) {
        m_inventoryItemNameText->SetText(definition->ItemName());
        m_inventoryItemIconImage->Setup(definition->ImageName(), ScreenImageFlags::Inventory);
    }
    m_inventoryItemNumeratorText->SetText(LocalText::Number(count));
    m_inventoryItemNumeratorText->SetColor(capacity > 0 && count >= capacity ? Look::kCareful : Look::kText);
    // Only a negative capacity hides this text, while the bar below stays empty for 0 too.
    m_inventoryItemDenominatorText->SetText(capacity < 0 ? "" : LocalText::Format("/{0}", capacity));
    m_targetFillAmount = capacity > 0 ? std::min(static_cast<float>(count) / static_cast<float>(capacity), 1.0f) : 0;
}

void UIInventoryItemStock::UpdateCallback() {
    if (m_fillAmount != m_targetFillAmount) {
        float step = m_fillSpeed * static_cast<float>(Clock::FrameTime());
        // Moves by one step at most, in either direction, and lands exactly on the target, which
        // ends the updates. With a step of 0.1, a bar at 0.25 goes to a target of 0.3 and not past
        // it.
        m_fillAmount = std::clamp(m_targetFillAmount, m_fillAmount - step, m_fillAmount + step);
        m_capacityBar->SetAnchors({0, 0}, {m_fillAmount, 1});
    }
}

}  // namespace gridlane
