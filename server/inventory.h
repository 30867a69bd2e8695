// The items that each player holds, of those that the sheet "Items" defines.
#pragma once

#include "engine/core/guid.h"
#include "network/records/inventory_records.h"

namespace gridlane {

class ServerPlayer;

/// Gives, or takes when `change` is below 0. What goes beyond the item's limit is lost. Refuses to take more than the
/// player holds, and an item that doesn't exist.
void ChangeItemCount(ServerPlayer& player, const GUID& item, int change);
int ItemCount(ServerPlayer& player, const GUID& item);

/// Every answer that has changed an item carries this whole list, also when it is empty.
RecordList<VirtualItemDto> HeldItems(ServerPlayer& player);
/// The held items and the checksum of the catalogue; the catalogue too, unless the game has named that checksum.
std::shared_ptr<InventoryDto> InventoryOf(ServerPlayer& player, const std::string& knownChecksum = "");

}  // namespace gridlane
