/*
 * Keeps the list of player icons in step with the item catalogue and remembers the chosen one. A
 * boot sync clears both and opens the service if the feature is on; the catalogue event then fills
 * the list. A catalogue that arrives before the service is open is ignored.
 */
#include "features/accounts/icons/player_icons.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(PlayerIconContext)

static const bool s_registered = ModuleTable::Register<PlayerIconContext>();

void PlayerIconContext::OnCreated() {
    m_eventSubscriptions.Listen(this, {GameEventCode::Network_BootSyncComplete},
                                &PlayerIconContext::OnBootSyncComplete);
    m_eventSubscriptions.Listen(this, {GameEventCode::Inventory_ItemCatalogueReceived},
                                &PlayerIconContext::OnInventoryItemCatalogueReceived);
}

void PlayerIconContext::OnBootSyncComplete() {
    if (FeatureSetManager::PlayerIcons()) {
        m_isOpen = true;
        m_playerIcons.clear();
        m_currentPlayerIcon = nullptr;
    }
}

void PlayerIconContext::OnInventoryItemCatalogueReceived() {
    if (!m_isOpen) {
        return;
    }
    // A known icon gets its new item in place instead of being replaced, so pointers already
    // handed out, the current icon among them, show the new data, and a repeated catalogue adds no
    // duplicates.
    for (const GUID& guid : m_inventoryService->GetAllInventoryItemGuidsOfType(kPlayerIconItemType)) {
        std::shared_ptr<InventoryItem> item = m_inventoryService->GetItemDefinition(guid);
        if (std::shared_ptr<PlayerIcon> known = GetIcon(guid); item && known) {
            known->SetData(item);
        } else if (item) {
            m_playerIcons.push_back(std::make_shared<PlayerIcon>(item));
        }
    }
}

std::shared_ptr<PlayerIcon> PlayerIconContext::GetIcon(const GUID& icon) const {
    auto known = std::ranges::find(m_playerIcons, icon, &PlayerIcon::Guid);
    return known == m_playerIcons.end() ? nullptr : *known;
}

void PlayerIconContext::SetCurrentIcon(const GUID& icon) {
    if (DoesOwnIcon(icon)) {
        // An owned icon that isn't in the list yet makes the current icon null.
        m_currentPlayerIcon = GetIcon(icon);
    }
}

}  // namespace gridlane
