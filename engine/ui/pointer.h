// What the pointer tells the elements of the interface.
#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/enum_type.h"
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
    Ref<SceneObject> hit;      // the foremost object beneath that catches the pointer
    Ref<SceneObject> pressed;  // the one beneath when it was pressed
    Ref<SceneObject> dragged;  // the one that hears the drag
    Ref<Camera> camera;        // the camera of the canvas that was hit; none for overlays
    bool isDragging = false;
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
/// Comes when the pointer is pressed, to the object that would be dragged. A moving list stops then.
struct IDragPrepared {
    virtual ~IDragPrepared() = default;
    virtual void OnDragPrepared(PointerEvent& event) = 0;
};
struct IBeginDrag {
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
/// The nearest object that handles this is the one that is dragged: it also hears the beginning and the end of the
/// drag.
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
/// Tells the pressed object that another one begins to be dragged, so there will be no click.
struct IPressLost {
    virtual ~IPressLost() = default;
    virtual void OnPressLost(PointerEvent& event) = 0;
};
/// A touch selects the nearest object that handles this, or none. A text field that is selected takes the keyboard.
struct ISelected {
    virtual ~ISelected() = default;
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};
/// Decides which places of its object's graphic catch the pointer.
struct IPointerFilter {
    virtual ~IPointerFilter() = default;
    virtual bool AcceptsPointer(glm::vec2 screenPosition, const Camera* camera) const = 0;
};

/// Turns touches and the mouse into events for the elements of the interface.
class PointerInput {
public:
    /// While it is switched off, nothing hears the pointer. A press or drag under way is ended first, without a click
    /// or a drop.
    static void Enable(bool enabled);
    static bool IsEnabled();
    /// How many pixels a pressed pointer must move to begin a drag.
    static int DragThreshold();
    static void SetDragThreshold(int pixels);
    /// How much two fingers have moved apart in this frame, as a share of their distance (0.1 is a tenth further). With
    /// a mouse it is the wheel while Control is held.
    static float Pinch();

    struct Hit {
        Ref<SceneObject> object;
        Ref<Canvas> canvas;
    };
    /// Everything beneath a place that catches the pointer, the foremost first.
    static std::vector<Hit> HitsAt(glm::vec2 screenPosition);

    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object);

    /// Hands an event to the enabled components of one object that handle its kind; false when there is none.
    ///     PointerInput::Send(*list, &IBeginDrag::OnBeginDrag, event);
    template <class Handler>
    static bool Send(const SceneObject& object, void (Handler::*handle)(PointerEvent&), PointerEvent& event) {
        bool handled = false;
        for (const Ref<Handler>& handler : object.FindAll<Handler>()) {
            handled |= handler && Call(*handler.template As<Component>(), [&] { (handler.Get()->*handle)(event); });
        }
        return handled;
    }
    /// Hands an event to the nearest object, upwards, that handles it. Returns that object, or none.
    template <class Handler>
    static Ref<SceneObject> SendUp(Ref<SceneObject> object, void (Handler::*handle)(PointerEvent&),
                                   PointerEvent& event) {
        Ref<SceneObject> handler = FindHandler<Handler>(object);
        if (handler) {
            Send(*handler, handle, event);
        }
        return handler;
    }
    /// The nearest object, upwards, that handles a kind of event.
    template <class Handler>
    static Ref<SceneObject> FindHandler(Ref<SceneObject> object) {
        auto handles = [](const Ref<Handler>& handler) {
            return Handles(*handler.template As<Component>(), typeid(Handler));
        };
        while (object && !std::ranges::any_of(object->FindAll<Handler>(), handles)) {
            object = object->Parent();
        }
        return object;
    }

    /// Called once in each frame: handles the new input.
    static void Run();

private:
    static bool Handles(const Component& component, const std::type_info& kind);
    static bool Call(const Component& component, const std::function<void()>& call);
};

NAMED_ENUM(PointerEventKind, int, Enter, Exit, Down, Up, Click, BeginDrag, Drag, EndDrag, Drop, Scroll)

/// Hands the events of its object to listeners, for objects that have no class of their own for it.
class PointerTrigger : public Component,
                       public IPointerEnter,
                       public IPointerExit,
                       public IPointerDown,
                       public IPointerUp,
                       public IPointerClick,
                       public IBeginDrag,
                       public IDrag,
                       public IEndDrag,
                       public IDrop,
                       public IPointerScroll {
    DESCRIBE(PointerTrigger, Component)
public:
    using Listener = std::function<void(PointerEvent&)>;
    /// Adds a listener, which is called as long as its owner lives.
    void Add(PointerEventKind kind, const Object* owner, Listener listener);
    void RemoveAll() { m_entries.clear(); }
    /// Whether anybody listens to this kind of event. Other events go on to the objects above.
    bool Hears(PointerEventKind kind) const;

    void OnPointerEnter(PointerEvent& event) override { Tell(PointerEventKind::Enter, event); }
    void OnPointerExit(PointerEvent& event) override { Tell(PointerEventKind::Exit, event); }
    void OnPointerDown(PointerEvent& event) override { Tell(PointerEventKind::Down, event); }
    void OnPointerUp(PointerEvent& event) override { Tell(PointerEventKind::Up, event); }
    void OnPointerClick(PointerEvent& event) override { Tell(PointerEventKind::Click, event); }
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
