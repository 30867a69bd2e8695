/*
 * Keeps the number of each item that a player holds, and builds the inventory for the game from
 * these stacks and the catalogue in the design table. Prizes of items go through ChangeItemCount,
 * which checks the item, keeps to its limit and reports the deed to the goals. The catalogue is
 * sent only to a caller whose checksum of it differs.
 */
#include "server/inventory.h"

#include <algorithm>

#include "cards/tuner_cards/tuning_tables.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/requests/inventory_requests.h"
#include "platform/prefs.h"
#include "player/inventory/item_list.h"
#include "server/features.h"
#include "server/matches/prizes.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

struct PlayerItems : Record {
    OptionalRecords<VirtualItemDto> items;  // only items that the player has at least one of

    RECORD(PlayerItems, Record, items)
};
FORMATTERS(PlayerItems)

namespace {

std::string BlueprintDetails(const ItemRow& item) {
    const auto& mappings = DesignTable<TunableDualLicenceCardMappings>()->TunableCardMappings();
    auto mapping = std::ranges::find(mappings, item.madeFor, &TunableDualLicenceCardMapping::CompletedCardGUID);
    if (mapping == mappings.end()) {
        // A fault of the sheets, not of the request, hence no Refusal. Definition runs for the
        // whole catalogue, so a single blueprint without a mapping makes every request for the
        // inventory fail.
        throw std::logic_error("No car is tuned into that of the blueprint " + item.id.ToString());
    }
    BlueprintInventoryItemDto details;
    details.stockCarId = mapping->StockCardGUID();
    details.completedCarId = mapping->CompletedCardGUID();
    return WriteRecord(details);
}

std::string ComponentDetails(const ItemRow& item) {
    ComponentInventoryItemDto details;
    details.componentType = item.madeFor;
    return WriteRecord(details);
}

std::shared_ptr<InventoryItemDto> Definition(const ItemRow& item) {
    auto record = std::make_shared<InventoryItemDto>();
    record->id = item.id.ToString();
    record->itemType = item.type;
    record->name = item.name;
    record->unlockDescription = item.description;
    record->analyticsName = item.analyticsName;
    record->iconLink = item.picture;
    record->isActive = record->isVisible = true;
    record->expirationDate = item.expires;
    record->tokenRarity = item.tier;
    record->maxQuantity = item.maxQuantity;
    if (item.type == kBlueprintTypeName) {
        record->metaData = BlueprintDetails(item);
    } else if (item.type == kComponentTypeName) {
        record->metaData = ComponentDetails(item);
    }
    return record;
}

auto IsStackOf(const GUID& item) {
    // The id is turned into text once and held by the lambda itself, which may therefore outlive
    // the argument.
    return [id = item.ToString()](const std::shared_ptr<VirtualItemDto>& stack) { return *stack->id == id; };
}

void GetInventory(Call& call, const InventoryRequest&, UserInventoryResponseDto& answer) {
    answer.inventory = InventoryOf(*call.player);
}
const Endpoint s_inventory(&GetInventory);

RecordList<CardRecordDto> GiveItems(Call& call, const EventPrizeData& prize) {
    // A prize that states no amount, or 0, still gives one item.
    ChangeItemCount(*call.player, prize.Guid(), std::max(prize.IntValue(), 1));
    return {};
}
const PrizeGiver s_items(PrizeType::InventoryItems, &GiveItems);

}  // namespace

int ItemCount(ServerPlayer& player, const GUID& item) {
    const RecordList<VirtualItemDto>& items = *player.Get<PlayerItems>().items;
    auto stack = std::ranges::find_if(items, IsStackOf(item));
    return stack == items.end() ? 0 : (*stack)->count;
}

void ChangeItemCount(ServerPlayer& player, const GUID& item, int change) {
    const ItemRow* row = DesignTable<ItemList>()->GetEntryByGuid(item);
    if (!row) {
        throw Refusal(400, "There is no such item");
    }
    // Added in 64 bits, since 2,000,000,000 held and as many more would overflow an int.
    int64_t count = int64_t{ItemCount(player, item)} + change;
    if (count < 0) {
        throw Refusal(400, "You don't have enough of that item");
    }
    RecordList<VirtualItemDto>& items = player.Change<PlayerItems>().items.Edit();
    // The stack is replaced rather than changed in place, because lists returned by HeldItems
    // share its record and would change too.
    std::erase_if(items, IsStackOf(item));
    // A negative maximum means no limit but that of the 32-bit count. With a maximum of 5, 3 held
    // and 4 more give 5.
    count = std::min<int64_t>(count, row->maxQuantity < 0 ? INT32_MAX : row->maxQuantity);
    // A count of 0 leaves no stack behind, and ItemCount reads a missing stack as 0.
    if (count > 0) {
        VirtualItemDto& stack = *items.emplace_back(std::make_shared<VirtualItemDto>());
        stack.id = item.ToString();
        stack.count = static_cast<int32_t>(count);
    }
    CountDeed(player, {ObjectiveType::CollectInventoryItem, change, item.ToString()});
}

RecordList<VirtualItemDto> HeldItems(ServerPlayer& player) {
    return *player.Get<PlayerItems>().items;
}

std::shared_ptr<InventoryDto> InventoryOf(ServerPlayer& player, const std::string& knownChecksum) {
    RecordList<InventoryItemDto> catalogue;
    std::ranges::transform(DesignTable<ItemList>()->Data(), std::back_inserter(catalogue), Definition);
    auto inventory = std::make_shared<InventoryDto>();
    inventory->inventory = HeldItems(player);
    // The checksum is taken over the catalogue as written, so it must be computed before the list
    // is moved into the answer. It has eight hex digits with leading zeros, and the known one is
    // compared as text.
    inventory->inventoryItemsChecksum = fmt::format("{:08x}", Prefs::FNV1aHash32(WriteRecords(catalogue)));
    if (*inventory->inventoryItemsChecksum != knownChecksum) {
        inventory->config = std::move(catalogue);
    }
    return inventory;
}

}  // namespace gridlane
