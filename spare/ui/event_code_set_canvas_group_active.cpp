/*
 * Sets the alpha of a canvas group when an event arrives. The base class subscribes to the event
 * that its subclass names in EventCode, and IsMeant can then turn down single events by their
 * parameter.
 */
#include "spare/ui/event_code_set_canvas_group_active.h"

#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(EventCodeSetCanvasGroupActive)
DESCRIBED(GameEventCodeSetCanvasGroupActive)
DESCRIBED(AnalyticsCodeSetCanvasGroupActive)
DESCRIBED(GameModeEnterSetCanvasGroupActive)

void EventCodeSetCanvasGroupActive::OnCreated() {
    // EventCode is read only here, so changing the code later doesn't move the subscription.
    m_eventSubscription = EventRouter::Global().Subscribe(this, {EventCode()}, &EventCodeSetCanvasGroupActive::OnEvent);
}

void EventCodeSetCanvasGroupActive::OnEvent(const Param& parameter) {
    if (IsMeant(parameter)) {
        m_canvasGroup->SetAlpha(m_isActive ? 1.0f : 0.0f);
    }
}

bool GameModeEnterSetCanvasGroupActive::IsMeant(const Param& parameter) const {
    // Modes are compared by address, not by content. The first check keeps an unset mode from
    // matching a null parameter.
    return m_gameModeEnum && parameter.As<GameModeEnum>() == m_gameModeEnum.get();
}

}  // namespace gridlane
