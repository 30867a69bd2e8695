/*
 * Keeps the local Inventory in step with the server. Events bring in either a whole inventory
 * record or just the player's items, and a request can also be sent from here; its answer takes
 * the same path as a routed record. Definitions go into the catalogue first, then the player's
 * items are replaced as a whole, and finally Inventory_UpdatedPlayerInventory is routed. Entries
 * are read one by one through Guarded, so a bad one doesn't stop the rest.
 */
#include "player/inventory/inventory_network.h"

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/json.h"
#include "engine/core/while_alive.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/inventory_requests.h"
#include "player/inventory/inventory.h"

namespace gridlane {

DESCRIBED(InventoryNetwork)

namespace {

const bool s_registered = ModuleTable::Register<InventoryNetwork>();

}  // namespace

InventoryNetwork::InventoryNetwork() {
    m_subscriptions.Listen(this, {GameEventCode::Network_RequestPlayerInventory},
                           &InventoryNetwork::OnRequestPlayerInventory);
    m_subscriptions.Listen(this, {GameEventCode::Network_ReceivedPlayerInventory},
                           &InventoryNetwork::OnReceivedPlayerInventory);
    m_subscriptions.Listen(this, {GameEventCode::Network_ReceivedInventorySync},
                           &InventoryNetwork::OnReceivedInventorySync);
}

void InventoryNetwork::OnRequestPlayerInventory() {
    auto answered = [this](const std::shared_ptr<UserInventoryResponseDto>& answer) {
        if (answer->inventory) {
            OnReceivedInventorySync(*answer->inventory);
        }
    };
    auto failed = [this] {
        // A pause that is still running is dropped before a new one starts, so several failed
        // requests lead to a single repeat.
        StopRoutine(m_askingAgain);  // one more request is enough, because its answer contains everything
        m_askingAgain = StartRoutine(AskAgain());
    };
    // Both callbacks capture a plain this, hence the WhileAlive around them.
    m_networkRequestHandler->Send(InventoryRequest{}, WhileAlive(this, answered), WhileAlive(this, failed),
                                  {.quiet = true});
}

/// Without this, an item that was just won would be missing until the next start.
Routine InventoryNetwork::AskAgain() {
    constexpr float kPause = 10;  // seconds
    AWAIT(Seconds(kPause));
    // If this request fails too, its failure callback starts the pause again, so the attempts go
    // on every 10 seconds or so until one succeeds.
    OnRequestPlayerInventory();
}

void InventoryNetwork::OnReceivedInventorySync(const InventoryDto& record) {
    SetupInventoryCatalogue(record);
}

void InventoryNetwork::OnReceivedPlayerInventory(const Param& parameter) {
    // The event carries one of three things: a list of records, a JSON object that maps GUIDs to
    // counts, or the GUID of a single item. The lists replace everything the player has. A GUID
    // matters only if the local copy still holds at least one piece of that item.
    if (const auto* items = parameter.As<RecordList<VirtualItemDto>>()) {
        SetupPlayerInventory(*items);
    } else if (const auto* counts = parameter.As<Json>(); counts && counts->is_object()) {
        SetupPlayerInventory(*counts);
    } else if (const auto* used = parameter.As<GUID>(); used && m_inventory->HasEnoughItems(*used, 1)) {
        ClearLastStack();
    }
}

void InventoryNetwork::SetupInventoryCatalogue(const InventoryDto& record) {
    if (record.config) {
        for (const std::shared_ptr<InventoryItemDto>& item : *record.config) {
            // The argument is evaluated outside the try block of Guarded, so a null entry must be
            // caught here and gets an empty name in the log.
            Guarded(item ? *item->id : "", [&] {
                if (std::shared_ptr<InventoryItem> definition =
                        DefaultInventoryItemFactory::Create(*Ref<InventoryItemDto>(item))) {
                    m_inventory->AddItemDefinition(definition);
                }
            });
        }
        Route(GameEventCode::Inventory_ItemCatalogueReceived);
    }
    if (const std::string& checksum = *record.inventoryItemsChecksum; !checksum.empty()) {
        std::string known = m_inventory->GetCatalogueChecksum();
        // A changed checksum without a list of items may mean that the list has become empty. The
        // first checksum has nothing to be compared with and clears nothing. The comparison must
        // precede SetCatalogueChecksum, or both values would be equal.
        if (!record.inventory && !known.empty() && known != checksum) {
            ClearLastStack();
        }
        m_inventory->SetCatalogueChecksum(checksum);
    }
    if (record.inventory) {
        SetupPlayerInventory(*record.inventory);
    }
}

void InventoryNetwork::SetupPlayerInventory(const RecordList<VirtualItemDto>& items) {
    // Without this, AddItem would add to the old counts: 5 pieces owned and 7 received would make
    // 12 instead of 7, if the limit allows it.
    m_inventory->ClearPlayerItems();
    for (const std::shared_ptr<VirtualItemDto>& item : items) {
        if (item) {
            Guarded(*item->id, [&] { m_inventory->AddItem(GUID(*item->id), item->count); });
        }
    }
    AnnouncePlayerInventory();
}

void InventoryNetwork::SetupPlayerInventory(const Json& countsByItem) {
    m_inventory->ClearPlayerItems();
    for (const auto& entry : countsByItem.items()) {
        Guarded(entry.key(), [&] {
            const Json& count = entry.value();
            // The count is read as 64 bits first, so that 3000000000 is rejected rather than cut
            // down to an int. A fraction such as 2.5 is rejected as well.
            if (!count.is_number_integer() || !std::in_range<int32_t>(count.get<int64_t>())) {
                throw FormatError(count.dump() + " is no count");
            }
            m_inventory->AddItem(GUID(entry.key()), count.get<int>());
        });
    }
    AnnouncePlayerInventory();
}

void InventoryNetwork::AnnouncePlayerInventory() {
    // The summary goes out with the first list only, after the items are in place. The mark is set
    // before the event, so listeners already find the inventory populated.
    if (!m_inventory->IsPopulated()) {
        m_inventory->SendInventorySummaryAnalytics(*m_analyticsService);
        m_inventory->MarkIsPopulated();
    }
    Route(GameEventCode::Inventory_UpdatedPlayerInventory);
}

void InventoryNetwork::ClearLastStack() {
    // With two or more kinds of item it can't be told which one is gone, so nothing changes.
    if (m_inventory->IndividualItemCount() == 1) {
        m_inventory->ClearPlayerItems();
        Route(GameEventCode::Inventory_UpdatedPlayerInventory);
    }
}

// The default for method is evaluated where Guarded is called, so the log names the calling
// function and not this one.
void InventoryNetwork::Guarded(const std::string& item, const std::function<void()>& read, std::string_view method) {
    try {
        read();
    } catch (const std::exception& error) {
        DebugUtils::LogError(
            this, fmt::format("Failed to parse inventory item {} with exception {}", item, error.what()), method);
    }
}

}  // namespace gridlane
