// An inventory item in the server's catalogue: a token, a blueprint, a component or a player icon.
#pragma once

#include <string>

#include "cards/dual_licence_card_data.h"
#include "contracts/player/inventory_requirement_data.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"
#include "player/inventory/item_types.h"

namespace gridlane {

struct InventoryItemDto;

class InventoryItem : public Object {
public:
    explicit InventoryItem(const InventoryItemDto& item);

    const GUID& Guid() const { return m_guid; }
    const std::string& Type() const { return m_type; }  // "fuseToken", "upgradeToken", "blueprint"...
    /// Like the description, it is in the player's language if the server has sent the key of a text.
    std::string ItemName() const;
    std::string Description() const;
    const std::string& AnalyticsName() const { return m_analyticsName; }
    const std::string& ImageName() const { return m_imageName; }
    DateTime ExpiryDate() const { return m_expiryDate; }
    bool IsActive() const { return m_isActive; }
    bool IsVisible() const { return m_isVisible; }
    bool IsImportant() const { return m_isImportant; }
    int MaxCapacity() const { return m_maxCapacity; }  // below 0 when there is no limit
    int Tier() const { return m_tier; }                // the tier of the cards that a token is for
    /// Such as "fuseToken_3".
    std::string TypeAndTierAnalyticString() const { return m_type + "_" + std::to_string(m_tier); }

private:
    GUID m_guid;
    std::string m_type;
    std::string m_itemName;
    std::string m_analyticsName;
    std::string m_imageName;
    std::string m_description;
    DateTime m_expiryDate;
    bool m_isActive;
    bool m_isVisible;
    bool m_isImportant;
    int m_maxCapacity;
    int m_tier;
};

/// Determines the car into which a stock car can be tuned.
class BlueprintInventoryItem : public InventoryItem {
public:
    explicit BlueprintInventoryItem(const InventoryItemDto& item);
    const GUID& StockDualLicenceCardGUID() const { return m_stockCard; }
    const GUID& CompletedDualLicenceCardGUID() const { return m_completedCard; }

private:
    GUID m_stockCard;
    GUID m_completedCard;
};

/// A part that is used up by tuning a car.
class ComponentInventoryItem : public InventoryItem {
public:
    explicit ComponentInventoryItem(const InventoryItemDto& item);
    DualLicenceComponentType ComponentType() const { return m_componentType; }

private:
    DualLicenceComponentType m_componentType{};
};

struct DefaultInventoryItemFactory {
    /// Creates an object of the right class. Returns null for blueprints and components if they lack details, or while
    /// cars can't be tuned.
    static std::shared_ptr<InventoryItem> Create(const InventoryItemDto& item);
};

/// How many pieces of an item the player owns.
class VirtualItem : public Object {
public:
    VirtualItem(const GUID& item, std::shared_ptr<InventoryItem> definition, int count)
        : m_guid(item), m_inventoryItem(std::move(definition)), m_itemCount(count) {}

    const GUID& Guid() const { return m_guid; }
    /// Null until the catalogue has the item.
    const std::shared_ptr<InventoryItem>& Definition() const { return m_inventoryItem; }
    void SetDefinition(std::shared_ptr<InventoryItem> definition) { m_inventoryItem = std::move(definition); }
    int ItemCount() const { return m_itemCount; }
    void SetItemCount(int count) { m_itemCount = count; }
    DateTime ItemExpiryDate() const { return m_inventoryItem ? m_inventoryItem->ExpiryDate() : DateTime(); }

private:
    GUID m_guid;
    std::shared_ptr<InventoryItem> m_inventoryItem;
    int m_itemCount;
};

}  // namespace gridlane
