// The place in the store that is shown when it opens.
#pragma once

#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

/// The parameter of Store_RequestStoreScreen. The first valid identifier counts, in the order tab, grouping, pack,
/// offer. For a pack or an offer the store also opens its details.
struct StoreDeeplinkPayload {
    GUID PackGUID{}, TabGUID{}, GroupingGUID{}, OfferGUID{};
};

}  // namespace gridlane
