// Where the store is to open.
#pragma once

#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

/// May come with Store_RequestStoreScreen. The first valid one counts of tab, grouping, pack and offer; the last two
/// also open their details.
struct StoreDeeplinkPayload {
    GUID PackGUID{}, TabGUID{}, GroupingGUID{}, OfferGUID{};
};

}  // namespace gridlane
