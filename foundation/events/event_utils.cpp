/*
 * Ends subscriptions in bulk and leaves the unregistering to the handles.
 */
#include "foundation/events/event_utils.h"

namespace gridlane {

void EventUtils::UnsubscribeEvent(std::vector<RouterSubscription>& subscriptions) {
    for (RouterSubscription& subscription : subscriptions) {
        subscription.Dispose();
    }
    subscriptions.clear();
}

void EventUtils::UnsubscribeEventWithKeep(std::vector<RouterSubscription>& subscriptions) {
    // Erasing moves kept handles over dropped ones; move assignment and destructor both dispose.
    std::erase_if(subscriptions, [](const RouterSubscription& subscription) { return !subscription.Keep(); });
}

}  // namespace gridlane
