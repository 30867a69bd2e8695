// The items that each player holds, of those that the sheet "Items" defines.
#pragma once

#include "engine/core/guid.h"
#include "network/records/inventory_records.h"

namespace gridlane {

class ServerPlayer;

/// Gives the player items, or takes them if `change` is below 0. What exceeds the item's limit is lost. Refuses to take
/// more than the player holds, and an item that doesn't exist.
void ChangeItemCount(ServerPlayer& player, const GUID& item, int change);
int ItemCount(ServerPlayer& player, const GUID& item);

/// Must be in the answer to every request that changes an item, even if the list is empty.
RecordList<VirtualItemDto> HeldItems(ServerPlayer& player);
/// The held items and the checksum of the catalogue. The catalogue itself is left out if the game already knows that
/// checksum.
std::shared_ptr<InventoryDto> InventoryOf(ServerPlayer& player, const std::string& knownChecksum = "");

}  // namespace gridlane
