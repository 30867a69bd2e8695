/*
 * Suspends a routine until React has stored a matching event. Both waits share one result, so a
 * waiter serves one wait at a time.
 */
#include "spare/foundation/event_waiter.h"

namespace gridlane {

Routine EventWaiter::WaitForType(const EnumType& type, Ref<EventRouter> router) {
    // An earlier result would make HasResult() true and end the wait at once.
    m_result = {};
    RouterSubscription subscription = router->Subscribe(this, type, &EventWaiter::React);
    AWAIT(Until([this] { return HasResult(); }));
}

Routine EventWaiter::WaitForValues(std::vector<EnumValue> codes, Ref<EventRouter> router) {
    m_result = {};
    RouterSubscription subscription =
        router->Subscribe(this, CodesFor<EnumValue, const Param&>(std::move(codes)), &EventWaiter::React);
    AWAIT(Until([this] { return HasResult(); }));
}

void EventWaiter::React(EnumValue code, const Param& parameter) {
    m_result = code;
    m_parameter = parameter;
}

}  // namespace gridlane
