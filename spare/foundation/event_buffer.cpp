/*
 * Empties the event queue into the global router in whichever frame phases are switched on.
 */
#include "spare/foundation/event_buffer.h"

#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(EventBuffer)

void EventBuffer::OnFrame() {
    if (routeOnFrameUpdate) {
        SendEvents();
    }
}

void EventBuffer::OnLateFrame() {
    if (routeOnLateFrameUpdate) {
        SendEvents();
    }
}

void EventBuffer::SendEvents() {
    while (!m_eventQueue.empty()) {
        // Taken off the queue before routing, so an event whose handler throws isn't routed again
        // later.
        RoutedEvent event = std::move(m_eventQueue.front());
        m_eventQueue.pop();
        std::visit([&](const auto& type) { EventRouter::Global().RouteEvent(type, event.parameter); }, event.eventType);
    }
}

}  // namespace gridlane
