// What the pointer tells the elements of the interface.
#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Camera;
class Canvas;
class Graphic;

/// Positions are in screen pixels from the lower left corner.
struct PointerEvent {
    int pointerId = 0;  // the index of the touch; the left mouse button is touch 0
    glm::vec2 position{0};
    glm::vec2 pressPosition{0};
    glm::vec2 delta{0};        // since the event before
    glm::vec2 scroll{0};       // of the wheel, in steps
    Ref<SceneObject> hit;      // what lies beneath now: the foremost object that catches the pointer
    Ref<SceneObject> pressed;  // that heard the press
    Ref<SceneObject> dragged;  // that hears the drag
    Ref<Camera> camera;        // of the canvas that was hit; none for overlays
    bool isDragging = false;
    int clickCount = 0;
};

// Implemented by components. An event goes to the nearest object, from the hit one upwards, that has a component which
// handles its kind. When the pointer is released the order is: up, click (never after a drag), drop on what lies
// beneath, end of the drag.
struct IPointerEnter {
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
struct IPointerDown {
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
/// With the press, for whoever would hear the drag: a moving list stops.
struct IDragPrepared {
    virtual ~IDragPrepared() = default;
    virtual void OnDragPrepared(PointerEvent& event) = 0;
};
struct IBeginDrag {
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
/// Who wants IBeginDrag or IEndDrag implements this one, too: it decides who is dragged.
struct IDrag {
    virtual ~IDrag() = default;
    virtual void OnDrag(PointerEvent& event) = 0;
};
struct IEndDrag {
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct IDrop {
    virtual ~IDrop() = default;
    virtual void OnDrop(PointerEvent& event) = 0;
};
struct IPointerScroll {
    virtual ~IPointerScroll() = default;
    virtual void OnPointerScroll(PointerEvent& event) = 0;
};
/// Text fields: keys go to the selected object.
struct ISelected {
    virtual ~ISelected() = default;
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};
/// A component that lets only some places of its object's graphic catch the pointer.
struct IPointerFilter {
    virtual ~IPointerFilter() = default;
    virtual bool AcceptsPointer(glm::vec2 screenPosition, const Camera* camera) const = 0;
};

NAMED_ENUM(PointerEventKind, int, Enter, Exit, Down, Up, Click, DragPrepared, BeginDrag, Drag, EndDrag, Drop, Scroll)

/// Turns touches, mouse and keys into events for the elements of the interface.
class PointerInput {
public:
    /// Switched off, nothing hears the pointer; a press or drag under way is ended first.
    static void Enable(bool enabled);
    static bool IsEnabled();
    /// Off from the start: the game reacts to one touch at a time.
    static void SetMultiTouch(bool on);
    static bool IsMultiTouch();
    /// Pixels that a pressed pointer must move to become a drag.
    static int DragThreshold();
    static void SetDragThreshold(int pixels);

    struct Hit {
        Ref<SceneObject> object;
        Ref<Graphic> graphic;
        Ref<Canvas> canvas;
    };
    /// Everything beneath a place that catches the pointer, the foremost first.
    static std::vector<Hit> HitsAt(glm::vec2 screenPosition);

    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object);

    /// Hands an event to the components of one object that handle its kind; false when there is none.
    ///     PointerInput::Send(*list, &IBeginDrag::OnBeginDrag, event);
    template <class Handler>
    static bool Send(const SceneObject& object, void (Handler::*handle)(PointerEvent&), PointerEvent& event) {
        std::vector<Ref<Handler>> handlers = object.FindAll<Handler>();
        bool handled = false;
        for (const Ref<Handler>& handler : handlers) {
            handled |= handler && Call(*handler, [&] { (handler.Get()->*handle)(event); });
        }
        return handled;
    }
    /// The same to the nearest object, upwards, that handles it; that object, or none.
    template <class Handler>
    static Ref<SceneObject> SendUp(Ref<SceneObject> object, void (Handler::*handle)(PointerEvent&),
                                   PointerEvent& event) {
        while (object && !Send(*object, handle, event)) {
            object = object->Parent();
        }
        return object;
    }

private:
    /// Runs it guarded, unless the component is switched off.
    template <class Handler>
    static bool Call(Handler& handler, const std::function<void()>& call) {
        return CallGuarded(dynamic_cast<Component&>(handler), call);
    }
    static bool CallGuarded(Component& component, const std::function<void()>& call);
};

/// Hands the events of its object to listeners, for objects that have no class of their own for it.
class PointerTrigger : public Component,
                       public IPointerEnter,
                       public IPointerExit,
                       public IPointerDown,
                       public IPointerUp,
                       public IPointerClick,
                       public IDragPrepared,
                       public IBeginDrag,
                       public IDrag,
                       public IEndDrag,
                       public IDrop,
                       public IPointerScroll {
    DESCRIBE(PointerTrigger, Component)
public:
    using Listener = std::function<void(PointerEvent&)>;
    /// Ends with its owner.
    void Add(PointerEventKind kind, const Object* owner, Listener listener);
    void RemoveAll();

    void OnPointerEnter(PointerEvent& event) override { Tell(PointerEventKind::Enter, event); }
    void OnPointerExit(PointerEvent& event) override { Tell(PointerEventKind::Exit, event); }
    void OnPointerDown(PointerEvent& event) override { Tell(PointerEventKind::Down, event); }
    void OnPointerUp(PointerEvent& event) override { Tell(PointerEventKind::Up, event); }
    void OnPointerClick(PointerEvent& event) override { Tell(PointerEventKind::Click, event); }
    void OnDragPrepared(PointerEvent& event) override { Tell(PointerEventKind::DragPrepared, event); }
    void OnBeginDrag(PointerEvent& event) override { Tell(PointerEventKind::BeginDrag, event); }
    void OnDrag(PointerEvent& event) override { Tell(PointerEventKind::Drag, event); }
    void OnEndDrag(PointerEvent& event) override { Tell(PointerEventKind::EndDrag, event); }
    void OnDrop(PointerEvent& event) override { Tell(PointerEventKind::Drop, event); }
    void OnPointerScroll(PointerEvent& event) override { Tell(PointerEventKind::Scroll, event); }

private:
    struct Entry {
        PointerEventKind kind;
        Ref<const Object> owner;
        Listener listener;
    };
    void Tell(PointerEventKind kind, PointerEvent& event);

    std::vector<Entry> m_entries;
};

}  // namespace engine
