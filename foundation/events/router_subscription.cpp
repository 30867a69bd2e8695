/*
 * Ties one handler registration to the lifetime of a handle. Each registering constructor records
 * what it registered for, and Dispose passes the same data to the matching removal call. A
 * non-null m_router marks a live registration, so moving or disposing a handle clears it.
 */
#include "foundation/events/router_subscription.h"

#include "foundation/events/event_router.h"

namespace gridlane {

RouterSubscription::RouterSubscription(EventRouter& router, const EventHandler& handler)
    : m_router(router), m_handler(handler) {
    router.AddHandlerForAll(handler);
}

RouterSubscription::RouterSubscription(EventRouter& router, const EventHandler& handler, const EnumType& type)
    : m_subscriptionType(SubscriptionType::Type), m_router(router), m_handler(handler), m_type(&type) {
    router.AddHandlerForType(handler, type);
}

RouterSubscription::RouterSubscription(EventRouter& router, const EventHandler& handler, std::vector<EnumValue> codes)
    : m_subscriptionType(SubscriptionType::Values), m_router(router), m_handler(handler), m_values(std::move(codes)) {
    // The parameter has been moved from by now, so the list is read from the member.
    router.AddHandlerForValues(handler, m_values);
}

RouterSubscription::RouterSubscription(EventRouter& router, const EventHandler& handler, std::vector<std::string> names)
    : m_subscriptionType(SubscriptionType::String), m_router(router), m_handler(handler), m_strings(std::move(names)) {
    router.AddHandlerForStrings(handler, m_strings);
}

// The members get their defaults first, so the Dispose inside the assignment finds no router and
// returns.
RouterSubscription::RouterSubscription(RouterSubscription&& other) noexcept {
    *this = std::move(other);
}

RouterSubscription& RouterSubscription::operator=(RouterSubscription&& other) noexcept {
    if (this != &other) {
        // Must come before the copying, since Dispose needs the old handler and filter to
        // unregister.
        Dispose();
        m_keep = other.m_keep;
        m_subscriptionType = other.m_subscriptionType;
        // Emptying the source keeps its destructor from ending the registration that now belongs
        // here.
        m_router = std::exchange(other.m_router, nullptr);
        m_handler = other.m_handler;
        m_type = other.m_type;
        m_values = std::move(other.m_values);
        m_strings = std::move(other.m_strings);
    }
    return *this;
}

void RouterSubscription::Dispose() {
    EventRouter* router = m_router.Get();
    if (!router) {
        return;
    }
    // Cleared before the removal, so a nested call to Dispose returns at once.
    m_router = nullptr;
    switch (m_subscriptionType) {
        case SubscriptionType::All:
            router->RemoveHandlerForAll(m_handler);
            break;
        case SubscriptionType::Type:
            router->RemoveHandlerForType(m_handler, *m_type);
            break;
        case SubscriptionType::Values:
            router->RemoveHandlerForValues(m_handler, m_values);
            break;
        case SubscriptionType::String:
            router->RemoveHandlerForStrings(m_handler, m_strings);
            break;
    }
}

}  // namespace gridlane
