/*
 * Builds the analytics events for items that are received, spent, counted or used, each as a set
 * of text fields handed to PlainAnalytic. The constructors only fill in fields; routing happens in
 * TrySendInventoryGainAnalytics, which creates one event per item handle. The two currency events
 * look up the item's name through the inventory service, while the other two read what they need
 * from the item itself. The GetItemHandles overloads turn identifiers or records into lists of
 * handles.
 */
#include "player/inventory/inventory_analytics.h"

#include "cards/card_record.h"
#include "cards/packs/card_pack_data.h"
#include "contracts/player/i_inventory_service.h"
#include "foundation/events/event_router.h"
#include "network/records/inventory_records.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

// An empty packId is reported as "None". The caller's extra fields are added after the four fixed
// ones.
InventoryGainAnalytic::InventoryGainAnalytic(const IInventoryService& inventory, const ItemHandle& gained,
                                             const std::string& source, const std::string& packId,
                                             const GenericAnalyticDataPackage& more)
    : PlainAnalytic("CurrencyReceived",
                    {{"Amount", std::to_string(gained.count)},
                     {"CurrencyType", InventoryUtils::GetInventoryItemAnalyticName(inventory, gained.item)},
                     {"Source", source},
                     {"PackID", packId.empty() ? "None" : packId}}) {
    Add(more);
}

InventorySpentAnalytic::InventorySpentAnalytic(const IInventoryService& inventory, const ItemHandle& spent,
                                               const std::string& id, const std::string& source)
    : PlainAnalytic("CurrencySpent",
                    {{"Amount", std::to_string(spent.count)},
                     {"CurrencyType", InventoryUtils::GetInventoryItemAnalyticName(inventory, spent.item)},
                     {"ID", id},
                     {"Source", source}}) {}

InventorySummaryAnalytic::InventorySummaryAnalytic(const InventoryItem& item, int count)
    : PlainAnalytic("InventorySummary", {{"ItemGuid", item.Guid().ToString()},
                                         {"ItemName", item.AnalyticsName()},
                                         {"ItemQuantity", std::to_string(count)}}) {}

ItemUsedAnalytic::ItemUsedAnalytic(const InventoryItem& item, int amount, const CardRecord* usedOn)
    : PlainAnalytic("ItemUsed", {{"Amount", std::to_string(amount)}, {"Type", item.TypeAndTierAnalyticString()}}) {
    // Without a card the event has just Amount and Type, so the three card fields are optional for
    // whoever evaluates it.
    if (usedOn) {
        Add({{"CardType", usedOn->CardData().Name()},
             {"Card_GUID", usedOn->Guid().ToString()},
             {"CardTier", std::to_string(usedOn->CardData().Tier())}});
    }
}

void InventoryUtils::TrySendInventoryGainAnalytics(const CardPackData* pack, std::span<const ItemHandle> offerItems,
                                                   const std::string& source, const IInventoryService& inventory,
                                                   const GenericAnalyticDataPackage& more) {
    // This is a separate vector, so appending the offer's items leaves the pack unchanged. With no
    // pack and an empty offer, nothing is routed.
    std::vector<ItemHandle> items = pack ? pack->AwardedInventoryItems() : std::vector<ItemHandle>();
    items.insert(items.end(), offerItems.begin(), offerItems.end());
    for (const ItemHandle& item : items) {
        Route(AnalyticsEventCode::Generic_Event, std::make_shared<InventoryGainAnalytic>(
                                                     inventory, item, source, pack ? pack->AnalyticsName() : "", more));
    }
}

// An item without a definition still yields a text that contains its GUID, so a gain or an expense
// can be reported before the catalogue has the item.
std::string InventoryUtils::GetInventoryItemAnalyticName(const IInventoryService& inventory, const GUID& item) {
    std::shared_ptr<InventoryItem> definition = inventory.GetItemDefinition(item);
    return definition ? item.ToString() + " - " + definition->AnalyticsName()
                      : "Inventory Item Not Found - " + item.ToString();
}

std::vector<ItemHandle> InventoryUtils::GetItemHandles(const std::vector<OptionalText>& itemGuids) {
    std::vector<ItemHandle> handles;
    for (const OptionalText& item : itemGuids) {
        // Each occurrence counts as one piece: the list a, b, a gives a with count 2 and b with
        // count 1.
        AddItem(handles, {GUID(*item), 1});
    }
    return handles;
}

std::vector<ItemHandle> InventoryUtils::GetItemHandles(const RecordList<VirtualItemDto>& items) {
    std::vector<ItemHandle> handles;
    for (const std::shared_ptr<VirtualItemDto>& item : items) {
        if (item) {
            // Null entries are skipped. Counts are taken as received and nothing is merged, so an
            // item that is listed twice stays as two handles.
            handles.push_back({GUID(*item->id), item->count});
        }
    }
    return handles;
}

}  // namespace gridlane
