// The pictures that can stand for a player, who chooses among those that they own: the inventory items of the type
// "icon". The choice isn't stored, and each boot sync forgets it.
#pragma once

#include "contracts/player/i_inventory_service.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

class PlayerIcon : public Object {
public:
    explicit PlayerIcon(std::shared_ptr<InventoryItem> item) : m_inventoryItem(std::move(item)) {}
    void SetData(std::shared_ptr<InventoryItem> item) { m_inventoryItem = std::move(item); }

    const GUID& Guid() const { return m_inventoryItem->Guid(); }
    const std::string& ImageName() const { return m_inventoryItem->ImageName(); }
    std::string Name() const { return m_inventoryItem->ItemName(); }
    const std::string& AnalyticsName() const { return m_inventoryItem->AnalyticsName(); }
    std::string Description() const { return m_inventoryItem->Description(); }

private:
    std::shared_ptr<InventoryItem> m_inventoryItem;
};

class IPlayerIconService : public IInjectable {
public:
    /// Null until the player has chosen one.
    virtual std::shared_ptr<PlayerIcon> GetCurrentPlayerIcon() const = 0;
    /// All icons of the catalogue, owned or not.
    virtual std::vector<std::shared_ptr<PlayerIcon>> GetAllPlayerIcons() const = 0;
    virtual bool DoesOwnIcon(const GUID& icon) const = 0;
    /// Does nothing for an icon that the player doesn't own.
    virtual void SetCurrentIcon(const GUID& icon) = 0;
};

/// The list of icons is emptied by each boot sync, and filled again by the catalogue of items that follows it, if the
/// feature is on.
class PlayerIconContext : public Component, public IPlayerIconService {
    DESCRIBE(PlayerIconContext, Component, m_inventoryService)
public:
    static constexpr const char* kPlayerIconItemType = "icon";

    std::shared_ptr<PlayerIcon> GetCurrentPlayerIcon() const override { return m_currentPlayerIcon; }
    std::vector<std::shared_ptr<PlayerIcon>> GetAllPlayerIcons() const override { return m_playerIcons; }
    bool DoesOwnIcon(const GUID& icon) const override { return m_isOpen && m_inventoryService->DoesOwnItem(icon); }
    void SetCurrentIcon(const GUID& icon) override;

protected:
    void OnCreated() override;

private:
    void OnBootSyncComplete();
    void OnInventoryItemCatalogueReceived();
    std::shared_ptr<PlayerIcon> GetIcon(const GUID& icon) const;

    Use<IInventoryService> m_inventoryService;
    bool m_isOpen = false;
    std::vector<std::shared_ptr<PlayerIcon>> m_playerIcons;
    std::shared_ptr<PlayerIcon> m_currentPlayerIcon;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
