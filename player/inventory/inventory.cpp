/*
 * Keeps the item catalogue and the player's stacks of items, both found by the item's GUID.
 * Definitions and stacks may arrive in either order: a stack can start without a definition and
 * gets it when the definition is added. Forgetting the player clears the stacks and leaves the
 * catalogue.
 */
#include "player/inventory/inventory.h"

#include <algorithm>

#include "contracts/game/module_table.h"
#include "foundation/containers/maps.h"
#include "foundation/log/debug_utils.h"
#include "player/inventory/inventory_analytics.h"

namespace gridlane {

namespace {

// The value itself isn't used; initialising it registers the module when the program starts.
const bool s_registered = ModuleTable::Register<Inventory>();

}  // namespace

std::shared_ptr<InventoryItem> InventoryCatalogue::Find(const GUID& item) const {
    auto place = m_places.find(item);
    // m_places holds positions in m_itemDefinitions, so the definitions must not be reordered or
    // erased without updating it.
    return place == m_places.end() ? nullptr : m_itemDefinitions[place->second];
}

void InventoryCatalogue::Add(std::shared_ptr<InventoryItem> definition) {
    // The current size is the position that a new definition will get: with three present, it is
    // 3. A known GUID keeps its old position, and its definition is replaced there.
    auto [place, isNew] = m_places.emplace(definition->Guid(), m_itemDefinitions.size());
    (isNew ? m_itemDefinitions.emplace_back() : m_itemDefinitions[place->second]) = std::move(definition);
}

std::shared_ptr<VirtualItem> Inventory::GetItem(const GUID& item) const {
    return ValueOrNone(m_player.items, item);
}

// An item without a stack gives false, even for a count of 0.
bool Inventory::HasEnoughItems(const GUID& item, int count) const {
    std::shared_ptr<VirtualItem> stack = GetItem(item);
    return stack && stack->ItemCount() >= count;
}

void Inventory::AddItem(const GUID& item, int defaultCount) {
    std::shared_ptr<InventoryItem> definition = m_catalogue.Find(item);
    // This inserts an empty entry for a new item, and the reference lets the next lines fill it.
    std::shared_ptr<VirtualItem>& stack = m_player.items[item];
    if (!stack) {
        stack = std::make_shared<VirtualItem>(item, definition, defaultCount);
        return;
    }
    // Without a definition, or with a negative capacity, the limit is the largest int. The sum has
    // 64 bits so that it can't overflow before it is cut: 8 plus 5 with a capacity of 10 gives 10.
    int64_t limit = definition && definition->MaxCapacity() >= 0 ? definition->MaxCapacity() : INT32_MAX;
    stack->SetItemCount(static_cast<int>(std::min(int64_t{stack->ItemCount()} + defaultCount, limit)));
}

std::shared_ptr<InventoryItem> Inventory::GetItemDefinition(const GUID& item) const {
    std::shared_ptr<InventoryItem> definition = m_catalogue.Find(item);
    // The caller gets null in any case; this decides only whether it is logged.
    if (!definition && item.IsValid() && IsPopulated()) {  // before that, the catalogue may not have arrived yet
        DebugUtils::LogError(this, "searched item " + item.ToString() + " doesn't exist in the item catalogue");
    }
    return definition;
}

std::vector<GUID> Inventory::GetAllInventoryItemGuidsOfType(const std::string& itemType) const {
    std::vector<GUID> items;
    for (const std::shared_ptr<InventoryItem>& definition : m_catalogue.ItemDefinitions()) {
        if (definition->Type() == itemType) {
            items.push_back(definition->Guid());
        }
    }
    return items;
}

void Inventory::AddItemDefinition(const std::shared_ptr<InventoryItem>& definition) {
    m_catalogue.Add(definition);
    // A stack that was added before its definition, or that has a replaced one, gets the new
    // definition here.
    if (std::shared_ptr<VirtualItem> stack = GetItem(definition->Guid())) {
        stack->SetDefinition(definition);
    }
}

void Inventory::ForgetPlayer() {
    m_player = {};
}

void Inventory::SendInventorySummaryAnalytics(IAnalyticsService& analytics) const {
    // Goes through the catalogue, because the summary needs the definition. Stacks without one
    // aren't reported.
    for (const std::shared_ptr<InventoryItem>& definition : m_catalogue.ItemDefinitions()) {
        if (std::shared_ptr<VirtualItem> stack = GetItem(definition->Guid())) {
            InventorySummaryAnalytic summary(*definition, stack->ItemCount());
            analytics.SendAnalytic(summary);
        }
    }
}

}  // namespace gridlane
