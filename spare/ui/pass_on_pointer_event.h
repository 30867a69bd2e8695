// An overlay that passes touches on to what is behind it, and reports them.
#pragma once

#include <map>

#include "engine/core/signal.h"
#include "engine/ui/pointer.h"

namespace gridlane {

/// A lesson puts it over a screen. It can allow taps, drags, both or neither on the object directly behind it.
class PassOnPointerEvent : public Component,
                           public IPointerDown,
                           public IPointerUp,
                           public IPointerClick,
                           public IBeginDrag,
                           public IDrag,
                           public IEndDrag {
    DESCRIBE(PassOnPointerEvent, Component, m_allowClick, m_allowDrag)
public:
    void SetMode(bool allowClick, bool allowDrag);

    /// The listener gets the events of that kind that are passed on, after the object behind has had them. It is
    /// removed with its owner.
    void AddEventListener(PointerEventKind kind, const Object* owner, std::function<void(PointerEvent)> listener);
    void RemoveEventListener(PointerEventKind kind, const Object* owner) { m_callbackEvents[kind].Remove(owner); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    template <class Handler>
    void Pass(PointerEventKind kind, void (Handler::*handle)(PointerEvent&), PointerEvent& event);

    bool m_allowClick = false;
    bool m_allowDrag = false;
    Ref<SceneObject> m_newTarget;  // the object behind the overlay when the touch began
    std::map<PointerEventKind, Signal<PointerEvent>> m_callbackEvents;
};

}  // namespace gridlane
