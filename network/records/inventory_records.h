// The player's virtual items, such as tokens and tickets, and the catalogue that defines them.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

/// An item, and how many of it the player has or gets.
struct VirtualItemDto : Record {
    OptionalText id;
    int32_t count = 0;

    RECORD(VirtualItemDto, Record, id, count)
};

/// The definition of an item.
struct InventoryItemDto : Record {
    OptionalText id, itemType, name, iconLink;
    bool isActive = false, isVisible = false, isImportant = false;
    OptionalText expirationDate, unlockDescription, locationDescription;
    std::optional<int32_t> tokenRarity;
    OptionalText analyticsName;
    std::optional<int32_t> maxQuantity;
    OptionalText metaData;  // the JSON of another record, whose kind depends on `itemType`

    RECORD(InventoryItemDto, Record, id, itemType, name, iconLink, isActive, isVisible, isImportant, expirationDate,
           unlockDescription, locationDescription, tokenRarity, analyticsName, maxQuantity, metaData)
};

/// The `metaData` of an item whose type is "blueprint".
struct BlueprintInventoryItemDto : Record {
    OptionalText stockCarId, completedCarId;

    RECORD(BlueprintInventoryItemDto, Record, stockCarId, completedCarId)
};

/// The `metaData` of an item whose type is "component".
struct ComponentInventoryItemDto : Record {
    OptionalText componentType;

    RECORD(ComponentInventoryItemDto, Record, componentType)
};

/// What the player holds (`inventory`), with the catalogue of all items (`config`).
struct InventoryDto : Record {
    OptionalRecords<VirtualItemDto> inventory;
    OptionalRecords<InventoryItemDto> config;
    OptionalText inventoryItemsChecksum;

    RECORD(InventoryDto, Record, inventory, config, inventoryItemsChecksum)
};

struct UserInventoryResponseDto : RootNetworkResponseDto {
    std::shared_ptr<InventoryDto> inventory;

    RECORD(UserInventoryResponseDto, RootNetworkResponseDto, inventory)
};

}  // namespace gridlane
