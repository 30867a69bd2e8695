/*
 * Hands the pointer events of an overlay on to the object behind it, and then to the listeners for
 * that kind of event. A press picks the target, and the later events of the gesture go to the same
 * one, even if the pointer has moved off it. The two mode flags are read at each event, so SetMode
 * also affects a gesture that has already begun.
 */
#include "spare/ui/pass_on_pointer_event.h"

namespace gridlane {

DESCRIBED(PassOnPointerEvent)

void PassOnPointerEvent::SetMode(bool allowClick, bool allowDrag) {
    m_allowClick = allowClick;
    m_allowDrag = allowDrag;
}

void PassOnPointerEvent::AddEventListener(PointerEventKind kind, const Object* owner,
                                          std::function<void(PointerEvent)> listener) {
    m_callbackEvents[kind].Add(owner, std::move(listener));
}

template <class Handler>
void PassOnPointerEvent::Pass(PointerEventKind kind, void (Handler::*handle)(PointerEvent&), PointerEvent& event) {
    // The event is passed by reference, so the listeners see what a handler of the target has
    // changed in it.
    PointerInput::SendUp(m_newTarget, handle, event);
    m_callbackEvents[kind].Raise(event);
}

void PassOnPointerEvent::OnPointerDown(PointerEvent& event) {
    std::vector<PointerInput::Hit> hits = PointerInput::HitsAt(event.position);
    // The first hit is taken to be the overlay itself, so the second is the object behind it. With
    // fewer than two hits the target is cleared, and the one from the last touch isn't used again.
    m_newTarget = hits.size() > 1 ? hits[1].object : nullptr;
    // The target is set before this check because a drag needs it even where taps aren't allowed.
    if (m_newTarget && m_allowClick) {
        PointerInput::Select(PointerInput::FindHandler<ISelected>(m_newTarget));
        Pass(PointerEventKind::Down, &IPointerDown::OnPointerDown, event);
    }
}

void PassOnPointerEvent::OnPointerUp(PointerEvent& event) {
    if (m_allowClick) {
        Pass(PointerEventKind::Up, &IPointerUp::OnPointerUp, event);
    }
}

void PassOnPointerEvent::OnPointerClick(PointerEvent& event) {
    if (m_allowClick) {
        Pass(PointerEventKind::Click, &IPointerClick::OnPointerClick, event);
    }
}

void PassOnPointerEvent::OnBeginDrag(PointerEvent& event) {
    if (m_allowDrag) {
        Pass(PointerEventKind::BeginDrag, &IBeginDrag::OnBeginDrag, event);
    }
}

void PassOnPointerEvent::OnDrag(PointerEvent& event) {
    if (m_allowDrag) {
        Pass(PointerEventKind::Drag, &IDrag::OnDrag, event);
    }
}

void PassOnPointerEvent::OnEndDrag(PointerEvent& event) {
    if (m_allowDrag) {
        Pass(PointerEventKind::EndDrag, &IEndDrag::OnEndDrag, event);
    }
}

}  // namespace gridlane
