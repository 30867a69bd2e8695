// Fetches the inventory, and updates it whenever an answer of the server contains items.
#pragma once

#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "network/records/inventory_records.h"

namespace gridlane {

class IAnalyticsService;
class IGenericNetworkRequestHandler;
class Inventory;

/// Code that receives an answer with items routes Network_ReceivedPlayerInventory or Network_ReceivedInventorySync.
/// Screens listen to Inventory_UpdatedPlayerInventory. An entry that can't be read is logged and left out; the others
/// are still used.
class InventoryNetwork : public Component {
    DESCRIBE(InventoryNetwork, Component, m_inventory, m_analyticsService, m_networkRequestHandler)
public:
    InventoryNetwork();

private:
    void OnRequestPlayerInventory();
    Routine AskAgain();
    void OnReceivedInventorySync(const InventoryDto& record);
    void OnReceivedPlayerInventory(const Param& parameter);

    void SetupInventoryCatalogue(const InventoryDto& record);
    void SetupPlayerInventory(const RecordList<VirtualItemDto>& items);
    void SetupPlayerInventory(const Json& countsByItem);
    void AnnouncePlayerInventory();
    /// The server may leave out a list that has become empty. So if the player has only one kind of item left, it is
    /// taken to be used up.
    void ClearLastStack();
    void Guarded(const std::string& item, const std::function<void()>& read,
                 std::string_view method = __builtin_FUNCTION());

    Use<Inventory> m_inventory;
    Use<IAnalyticsService> m_analyticsService;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Subscriptions m_subscriptions;
    Started m_askingAgain;
};

}  // namespace gridlane
