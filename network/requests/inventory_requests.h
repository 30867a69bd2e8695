// Asks for the catalogue of items, and for those that the player holds.
#pragma once

#include "contracts/network/request.h"
#include "network/records/inventory_records.h"

namespace gridlane {

struct InventoryRequest {
    GET_REQUEST(InventoryRequest, "api/user/inventory", UserInventoryResponseDto)
};

}  // namespace gridlane
