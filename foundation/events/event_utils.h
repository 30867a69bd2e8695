// Ends many subscriptions at once.
#pragma once

#include <vector>

#include "foundation/events/router_subscription.h"

namespace gridlane {

class EventUtils {
public:
    /// Ends all subscriptions of the list and empties it.
    static void UnsubscribeEvent(std::vector<RouterSubscription>& subscriptions);
    /// Ends the subscriptions of the list and removes them, except those that say Keep.
    static void UnsubscribeEventWithKeep(std::vector<RouterSubscription>& subscriptions);
};

}  // namespace gridlane
