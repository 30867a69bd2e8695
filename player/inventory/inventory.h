// What the player owns besides cards and money: tokens, blueprints, components, icons.
#pragma once

#include <unordered_map>

#include "contracts/game/i_game_part.h"
#include "contracts/player/i_inventory_service.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

class IAnalyticsService;

/// All items that exist. Definitions are added and replaced, but never removed.
class InventoryCatalogue {
public:
    /// In the order in which they were first added.
    const std::vector<std::shared_ptr<InventoryItem>>& ItemDefinitions() const { return m_itemDefinitions; }
    /// Null when there is no such item.
    std::shared_ptr<InventoryItem> Find(const GUID& item) const;
    void Add(std::shared_ptr<InventoryItem> definition);

private:
    std::vector<std::shared_ptr<InventoryItem>> m_itemDefinitions;
    std::unordered_map<GUID, size_t> m_places;
};

/// A copy of the inventory on the server. InventoryNetwork keeps it up to date.
class Inventory : public Object, public IInventoryService, public IGamePart {
public:
    bool DoesOwnItem(const GUID& item) const override { return m_player.items.contains(item); }
    std::shared_ptr<VirtualItem> GetItem(const GUID& item) const override;
    bool HasEnoughItems(const GUID& item, int count) const override;
    /// The first count of an item is taken as it is. Later ones are added to it, up to the item's limit.
    void AddItem(const GUID& item, int defaultCount) override;
    using IInventoryService::GetItemDefinition;
    std::shared_ptr<InventoryItem> GetItemDefinition(const GUID& item) const override;
    std::string GetCatalogueChecksum() const override { return m_catalagueChecksum; }
    std::vector<GUID> GetAllInventoryItemGuidsOfType(const std::string& itemType) const override;
    bool IsPopulated() const override { return m_player.isPopulated; }

    const InventoryCatalogue& Catalogue() const { return m_catalogue; }
    /// The number of different items, not of pieces.
    int IndividualItemCount() const { return static_cast<int>(m_player.items.size()); }

    void AddItemDefinition(const std::shared_ptr<InventoryItem>& definition);
    void SetCatalogueChecksum(std::string checksum) { m_catalagueChecksum = std::move(checksum); }
    void ClearPlayerItems() { m_player.items.clear(); }
    void MarkIsPopulated() { m_player.isPopulated = true; }
    void SendInventorySummaryAnalytics(IAnalyticsService& analytics) const;

    void ForgetPlayer() override;

private:
    InventoryCatalogue m_catalogue;
    std::string m_catalagueChecksum;
    struct OfPlayer {
        std::unordered_map<GUID, std::shared_ptr<VirtualItem>> items{};
        bool isPopulated = false;
    };
    OfPlayer m_player;
};

}  // namespace gridlane
