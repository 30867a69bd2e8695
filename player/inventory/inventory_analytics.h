// What is reported to the analytics about items that the player gains, spends, uses and owns.
#pragma once

#include <span>

#include "contracts/analytics/plain_analytic.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/player/item_handle.h"
#include "network/records/record.h"

namespace gridlane {

class IInventoryService;
class InventoryItem;
struct VirtualItemDto;

class InventoryGainAnalytic : public PlainAnalytic {
public:
    InventoryGainAnalytic(const IInventoryService& inventory, const ItemHandle& gained, const std::string& source,
                          const std::string& packId = "", const GenericAnalyticDataPackage& more = {});
};

class InventorySpentAnalytic : public PlainAnalytic {
public:
    /// `id` is the identifier of the ladder or event.
    InventorySpentAnalytic(const IInventoryService& inventory, const ItemHandle& spent, const std::string& id,
                           const std::string& source);
};

class InventorySummaryAnalytic : public PlainAnalytic {
public:
    InventorySummaryAnalytic(const InventoryItem& item, int count);
};

class ItemUsedAnalytic : public PlainAnalytic {
public:
    ItemUsedAnalytic(const InventoryItem& item, int amount, const CardRecord* usedOn = nullptr);
};

class InventoryUtils {
public:
    /// Reports the items of a pack, which may be null, and then those of the offer that it came with.
    static void TrySendInventoryGainAnalytics(const CardPackData* pack, std::span<const ItemHandle> offerItems,
                                              const std::string& source, const IInventoryService& inventory,
                                              const GenericAnalyticDataPackage& more = {});
    static std::string GetInventoryItemAnalyticName(const IInventoryService& inventory, const GUID& item);

    /// Lists each item once, with the number of times that it occurs.
    static std::vector<ItemHandle> GetItemHandles(const std::vector<OptionalText>& itemGuids);
    static std::vector<ItemHandle> GetItemHandles(const RecordList<VirtualItemDto>& items);
};

}  // namespace gridlane
