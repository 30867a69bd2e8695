// Pictures that a player can own and choose to stand for them: the items of the type "icon". The choice lasts for a
// run.
#pragma once

#include "contracts/player/i_inventory_service.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"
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
    /// Null until one is chosen.
    virtual std::shared_ptr<PlayerIcon> GetCurrentPlayerIcon() const = 0;
    /// Owned or not.
    virtual std::vector<std::shared_ptr<PlayerIcon>> GetAllPlayerIcons() const = 0;
    virtual bool DoesOwnIcon(const GUID& icon) const = 0;
    /// Only one that is owned.
    virtual void SetCurrentIcon(const GUID& icon) = 0;
};

/// Begins anew with each boot sync, if the feature is on, and is filled by the catalogue of items that follows.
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
    std::vector<RouterSubscription> m_eventSubscriptions;
};

}  // namespace gridlane
