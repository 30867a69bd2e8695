// The handle of one registration on an event router.
#pragma once

#include <string>
#include <vector>

#include "foundation/events/event_handler.h"

namespace gridlane {

class EventRouter;

enum class SubscriptionType { All, Type, Values, String };

/// Whoever subscribes keeps the handle, usually in a field or a list of the object whose handler it is. Destroying the
/// handle ends the subscription.
class RouterSubscription {
public:
    RouterSubscription() = default;
    /// These register at once; EventRouter::Subscribe is the short way to write them.
    RouterSubscription(EventRouter& router, const EventHandler& handler);
    RouterSubscription(EventRouter& router, const EventHandler& handler, const EnumType& type);
    RouterSubscription(EventRouter& router, const EventHandler& handler, std::vector<EnumValue> codes);
    RouterSubscription(EventRouter& router, const EventHandler& handler, std::vector<std::string> names);
    RouterSubscription(RouterSubscription&& other) noexcept;
    RouterSubscription& operator=(RouterSubscription&& other) noexcept;
    ~RouterSubscription() { Dispose(); }

    /// Ends the subscription; a second call does nothing.
    void Dispose();

    /// Whether EventUtils::UnsubscribeEventWithKeep leaves it alive.
    bool Keep() const { return m_keep; }
    void SetKeep(bool keep) { m_keep = keep; }

private:
    bool m_keep = false;
    SubscriptionType m_subscriptionType = SubscriptionType::All;
    Ref<EventRouter> m_router;
    EventHandler m_handler;
    const EnumType* m_type = nullptr;
    std::vector<EnumValue> m_values;
    std::vector<std::string> m_strings;
};

}  // namespace gridlane
