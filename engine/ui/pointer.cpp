/*
 * Turns the input events of a frame into calls on components. Run takes the events in order; for
 * each one Follow first finds what lies beneath the pointer and sends exit and enter, and then
 * Press, Drag, Release or a scroll acts on that result. What a press has found stays in the
 * Pointer until the release, so later steps address the same objects even when the pointer has
 * moved off them. Handlers may destroy objects or switch input off at any point, which is why
 * references are tested again between calls.
 */
#include "engine/ui/pointer.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <map>

#include "engine/core/log.h"
#include "engine/program/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_node.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/camera.h"

namespace engine {

DESCRIBED(PointerTrigger)

namespace {

// One for each pointer id. It stays in the map after the release, so the next event can still work
// out its delta and whom to tell of an exit.
struct Pointer {
    PointerEvent event;
    Ref<SceneObject> entered;      // the nearest object that was told that the pointer entered
    Ref<SceneObject> clickTarget;  // the nearest one that handles clicks, when it was pressed
    float clickTargetScale = 1;    // its scale at that time
    bool isPressed = false;
};

struct State {
    std::map<int, Pointer> pointers;
    Ref<SceneObject> selected;
    bool isEnabled = true;
    int dragThreshold = 10;
    float pinch = 0;
};
State s_state;

/// A line of sight in the root canvas's space.
struct Ray {
    // In MeetIn the length of the direction cancels out, so it needn't be normalized.
    glm::vec3 origin;
    glm::vec3 direction;

    /// Where it meets the plane of an element, in the element's own space.
    glm::vec2 MeetIn(const Placement& placement) const {
        glm::vec3 normal = glm::cross(placement[0], placement[1]);
        float distance = glm::dot(placement[3] - origin, normal) / glm::dot(direction, normal);
        glm::vec3 from = origin + direction * distance - placement[3];
        // The axes of a placement may be scaled or skewed, so plain dot products aren't
        // coordinates yet. This solves the 2x2 system for both. With axes (2, 0, 0) and (0, 1, 0)
        // and an offset of (6, 3, 0), x is 12 and y is 3, which gives (12, 12) / 4 = (3, 3).
        float xx = glm::dot(placement[0], placement[0]);
        float yy = glm::dot(placement[1], placement[1]);
        float xy = glm::dot(placement[0], placement[1]);
        float x = glm::dot(from, placement[0]);
        float y = glm::dot(from, placement[1]);
        return glm::vec2(x * yy - y * xy, y * xx - x * xy) / (xx * yy - xy * xy);
    }
};

// Without a camera the screen position itself serves as x and y in world space, and the ray runs
// straight along z.
Ray RayThrough(glm::vec2 screen, const Canvas& root, const Camera* camera) {
    glm::vec3 near = camera ? camera->ScreenToWorld({screen, camera->nearPlane}) : glm::vec3(screen, -1);
    glm::vec3 far = camera ? camera->ScreenToWorld({screen, camera->farPlane}) : glm::vec3(screen, 1);
    const Transform& space = root.GetTransform();
    near = space.PointToLocal(near);
    return {near, space.PointToLocal(far) - near};
}

// All filters must agree; an object without filters passes. One that throws counts as a refusal,
// so that the error is logged and the search goes on with other objects.
bool PassesFilters(const SceneObject& object, glm::vec2 screen, const Camera* camera) {
    try {
        return std::ranges::all_of(object.FindAll<IPointerFilter>(),
                                   [&](const auto& filter) { return filter->AcceptsPointer(screen, camera); });
    } catch (...) {
        Log::Exception("A pointer filter of " + object.Path());
        return false;
    }
}

/// The hits in one canvas and those below it, in the order of drawing.
void AddHits(const Canvas& root, glm::vec2 screen, const Camera* camera, std::vector<PointerInput::Hit>& hits) {
    Ray ray = RayThrough(screen, root, camera);
    // The clip areas are compared with the point in the root's own plane, whereas each graphic is
    // tested below in its own plane.
    glm::vec2 point = ray.MeetIn(Placement(1));
    auto addIfHit = [&](CanvasNode& node, const CanvasNode::Appearance& appearance) {
        const Graphic& graphic = *node.graphic;
        if (!graphic.CatchesPointer() || !appearance.blocksPointer || !appearance.hearsPointer) {
            return;
        }
        bool isShown = !graphic.IsMaskable() || appearance.clip.area.Contains(point);
        // The filters come last, as they are arbitrary code and needn't run for graphics that the
        // pointer misses.
        if (isShown && node.area.Contains(ray.MeetIn(appearance.placement)) &&
            PassesFilters(*node.object, screen, camera)) {
            hits.push_back({node.object, appearance.drawnBy});
        }
    };
    // Only what lies near the point is looked at. The margin is for elements that are turned out of the canvas's plane
    // and seen in perspective.
    constexpr float kNear = 64;
    Rect near{point - kNear, glm::vec2(2 * kNear)};
    root.Node()->VisitGraphics(addIfHit, {.area = near, .roundArea = near, .isEndless = false});
}

/// Finds what lies beneath the pointer, and tells the objects that it leaves and enters.
void Follow(Pointer& pointer, glm::vec2 position) {
    PointerEvent& event = pointer.event;
    // Must come before the position is overwritten.
    event.delta = position - event.position;
    event.position = position;
    std::vector<PointerInput::Hit> hits = PointerInput::HitsAt(position);
    event.hit = hits.empty() ? nullptr : hits.front().object;
    event.camera = hits.empty() ? nullptr : hits.front().canvas->Root().GetCamera();

    // Compares handlers, not hits: moving between two children of the same handler sends nothing.
    // An exit goes to the object that was entered, so an object without an enter handler gets no
    // exit either.
    Ref<SceneObject> entered = PointerInput::FindHandler<IPointerEnter>(event.hit);
    if (entered != pointer.entered) {
        if (pointer.entered) {
            PointerInput::Send(*pointer.entered, &IPointerExit::OnPointerExit, event);
        }
        // Set before the call, so that the state is already right while the handler runs.
        pointer.entered = entered;
        if (entered) {
            PointerInput::Send(*entered, &IPointerEnter::OnPointerEnter, event);
        }
    }
}

void Press(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    pointer.isPressed = true;
    event.pressPosition = event.position;
    event.delta = glm::vec2(0);
    event.isDragging = false;
    event.pressed = event.hit;
    event.dragged = PointerInput::FindHandler<IDrag>(event.hit);
    pointer.clickTarget = PointerInput::FindHandler<IPointerClick>(event.hit);
    // Taken before OnPointerDown is sent, because a handler may start to shrink the object.
    pointer.clickTargetScale = pointer.clickTarget ? pointer.clickTarget->GetTransform().LocalScale().x : 1;
    // A press on something that can't be selected passes null here and so clears the selection.
    PointerInput::Select(PointerInput::FindHandler<ISelected>(event.hit));
    PointerInput::SendUp(event.hit, &IPointerDown::OnPointerDown, event);
    // Tested again, since OnPointerDown may have destroyed the object, or switched input off,
    // which releases the pointer and empties this.
    if (event.dragged) {
        PointerInput::Send(*event.dragged, &IDragPrepared::OnDragPrepared, event);
    }
}

void Drag(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    if (!event.dragged) {
        return;
    }
    if (!event.isDragging) {
        // With the threshold of 10, a pointer 9 pixels from where it was pressed is still a click,
        // and at 10 the drag begins. The distance is measured from the press, not added up along
        // the way.
        if (glm::distance(event.position, event.pressPosition) < static_cast<float>(s_state.dragThreshold)) {
            return;
        }
        // Stays set until the release, where it rules out a click, even if the pointer returns to
        // its start.
        event.isDragging = true;
        if (pointer.clickTarget && pointer.clickTarget != event.dragged) {
            PointerInput::Send(*pointer.clickTarget, &IPressLost::OnPressLost, event);
        }
        PointerInput::Send(*event.dragged, &IBeginDrag::OnBeginDrag, event);
    }
    // OnBeginDrag may have ended the drag or destroyed the object.
    if (event.dragged) {
        PointerInput::Send(*event.dragged, &IDrag::OnDrag, event);
    }
}

/// Whether the pointer is still over what it has pressed. A button that was pressed at its edge, and has shrunk away
/// from under a pointer that stayed, still counts.
bool IsOverClickTarget(const Pointer& pointer) {
    const PointerEvent& event = pointer.event;
    bool hasStayed = glm::distance(event.position, event.pressPosition) < static_cast<float>(s_state.dragThreshold);
    return pointer.clickTarget == PointerInput::FindHandler<IPointerClick>(event.hit) ||
           (hasStayed && pointer.clickTarget->GetTransform().LocalScale().x < pointer.clickTargetScale);
}

/// The pointer is released. If `counts` is false, the press and the drag end without a click or a drop.
void Release(Pointer& pointer, bool counts) {
    PointerEvent& event = pointer.event;
    // Cleared before any handler runs: if one calls Enable(false), this pointer isn't released a
    // second time.
    pointer.isPressed = false;
    // Goes up from what was pressed, while the drop below goes up from what is beneath the pointer
    // now.
    PointerInput::SendUp(event.pressed, &IPointerUp::OnPointerUp, event);
    if (counts && !event.isDragging && pointer.clickTarget && IsOverClickTarget(pointer)) {
        PointerInput::Send(*pointer.clickTarget, &IPointerClick::OnPointerClick, event);
    }
    // What was dragged may have been destroyed on the way, or by the one that it was dropped on.
    if (event.isDragging && event.dragged && counts) {
        PointerInput::SendUp(event.hit, &IDrop::OnDrop, event);
    }
    if (event.isDragging && event.dragged) {
        PointerInput::Send(*event.dragged, &IEndDrag::OnEndDrag, event);
    }
    event.isDragging = false;
    event.pressed = event.dragged = pointer.clickTarget = nullptr;
}

float PinchOf(const std::vector<Touch>& touches) {
    if (touches.size() == 2) {
        glm::vec2 between = touches[1].position - touches[0].position;
        // Taking back the movement of both fingers gives their distance before. From 100 to 110
        // pixels the result is 0.1; if they were at the same place it is 0.
        float before = glm::length(between - (touches[1].moved - touches[0].moved));
        return before > 0 ? glm::length(between) / before - 1 : 0;
    }
    constexpr float kWheelStep = 0.1f;
    float pinch = 0;
    for (const InputEvent& event : Input::Events()) {
        pinch += event.kind == InputKind::Scroll && event.withControl ? event.scroll.y * kWheelStep : 0;
    }
    return pinch;
}

}  // namespace

std::vector<PointerInput::Hit> PointerInput::HitsAt(glm::vec2 screenPosition) {
    if (ImmediateGui::TakesPointerAt(screenPosition)) {
        return {};
    }
    Canvas::LayOutNow();
    std::vector<Ref<Canvas>> drawn;  // in the order of drawing
    std::vector<Hit> hits;
    auto look = [&](const Camera* camera) {
        for (const Ref<Canvas>& canvas : Canvas::ShownBy(camera)) {
            drawn.push_back(canvas);
            // Nested canvases are only noted in the order, because the visit from their root
            // covers them too.
            if (&canvas->Root() == canvas.Get()) {
                AddHits(*canvas, screenPosition, camera, hits);
            }
        }
    };
    for (const Ref<Camera>& camera : Camera::All()) {
        if (camera->hearsPointer && !camera->Target()) {
            look(camera.Get());
        }
    }
    // Canvases without a camera are looked at last, so they rank as drawn last and their hits come
    // foremost.
    look(nullptr);
    // Hits of one canvas are put last drawn first, and the stable sort keeps that while it moves
    // canvases drawn later to the front. A1, A2, B1 with A drawn before B becomes B1, A2, A1.
    std::ranges::reverse(hits);
    std::ranges::stable_sort(hits, std::greater(),
                             [&](const Hit& hit) { return std::ranges::find(drawn, hit.canvas) - drawn.begin(); });
    return hits;
}

void PointerInput::Run() {
    // Worked out even while the pointer is switched off.
    s_state.pinch = PinchOf(Input::Touches());
    if (!s_state.isEnabled) {
        return;
    }
    const std::vector<InputEvent>& events = Input::Events();
    // The switch is tested for each event, as a handler may turn it off halfway through the frame.
    for (size_t i = 0; i < events.size() && s_state.isEnabled; ++i) {
        const InputEvent& input = events[i];
        // Of successive moves by one pointer only the last is handled, which spares hit tests. No
        // distance is lost: the delta counts from the last position that was handled.
        bool isOvertaken = input.kind == InputKind::PointerMove && i + 1 < events.size() &&
                           events[i + 1].kind == InputKind::PointerMove && events[i + 1].pointer == input.pointer;
        // Relies on the pointer kinds standing first in InputKind, up to Scroll.
        bool isPointer = input.kind <= InputKind::Scroll;
        if (!isPointer || isOvertaken) {
            continue;
        }
        Pointer& pointer = s_state.pointers[input.pointer];
        pointer.event.pointerId = input.pointer;
        Follow(pointer, input.position);
        if (input.kind == InputKind::PointerDown) {
            Press(pointer);
        } else if (input.kind == InputKind::PointerMove && pointer.isPressed) {
            Drag(pointer);
        } else if (pointer.isPressed && (input.kind == InputKind::PointerUp || input.kind == InputKind::PointerLost)) {
            Release(pointer, input.kind == InputKind::PointerUp);
        } else if (input.kind == InputKind::Scroll) {
            pointer.event.scroll = input.scroll;
            SendUp(pointer.event.hit, &IPointerScroll::OnPointerScroll, pointer.event);
        }
    }
}

void PointerInput::Enable(bool enabled) {
    if (s_state.isEnabled && !enabled) {
        for (auto& [id, pointer] : s_state.pointers) {
            if (pointer.isPressed) {
                Release(pointer, false);
            }
        }
    }
    s_state.isEnabled = enabled;
}

bool PointerInput::IsEnabled() {
    return s_state.isEnabled;
}
int PointerInput::DragThreshold() {
    return s_state.dragThreshold;
}
void PointerInput::SetDragThreshold(int pixels) {
    s_state.dragThreshold = pixels;
}
float PointerInput::Pinch() {
    return s_state.pinch;
}
Ref<SceneObject> PointerInput::Selected() {
    return s_state.selected;
}

void PointerInput::Select(Ref<SceneObject> object) {
    if (object == s_state.selected) {
        return;
    }
    // Replaced before anybody is told, so handlers that ask for Selected() already get the new
    // object.
    Ref<SceneObject> before = std::exchange(s_state.selected, object);
    auto tell = [](const Ref<SceneObject>& told, void (ISelected::*how)()) {
        for (const Ref<ISelected>& component : told ? told->FindAll<ISelected>() : std::vector<Ref<ISelected>>()) {
            Call(*component.As<Component>(), [&] { (component.Get()->*how)(); });
        }
    };
    tell(before, &ISelected::OnDeselect);
    tell(object, &ISelected::OnSelect);
}

bool PointerInput::Handles(const Component& component, const std::type_info& kind) {
    // Needed for triggers only, which have every one of these interfaces but may have no listener
    // for a kind; they are then passed over and the event goes further up. An interface added to
    // PointerTrigger needs an entry here, or at() throws.
    static const std::map<std::type_index, PointerEventKind> kinds = {
        {typeid(IPointerEnter), PointerEventKind::Enter}, {typeid(IPointerExit), PointerEventKind::Exit},
        {typeid(IPointerDown), PointerEventKind::Down},   {typeid(IPointerUp), PointerEventKind::Up},
        {typeid(IPointerClick), PointerEventKind::Click}, {typeid(IBeginDrag), PointerEventKind::BeginDrag},
        {typeid(IDrag), PointerEventKind::Drag},          {typeid(IEndDrag), PointerEventKind::EndDrag},
        {typeid(IDrop), PointerEventKind::Drop},          {typeid(IPointerScroll), PointerEventKind::Scroll}};
    auto* trigger = dynamic_cast<const PointerTrigger*>(&component);
    return component.IsActiveAndEnabled() && (!trigger || trigger->Hears(kinds.at(kind)));
}

bool PointerInput::Call(const Component& component, const std::function<void()>& call) {
    if (!component.IsActiveAndEnabled()) {
        return false;
    }
    // An exception is logged and ends here, so the other components still get the event. The call
    // counts as handled all the same.
    try {
        call();
    } catch (...) {
        Log::Exception("A pointer event of " + component.Owner().Path());
    }
    return true;
}

void PointerTrigger::Add(PointerEventKind kind, const Object* owner, Listener listener) {
    m_entries.push_back({kind, owner, std::move(listener)});
}

// Entries whose owner is gone stay in the list but no longer count, so they don't hold events back
// from the objects above.
bool PointerTrigger::Hears(PointerEventKind kind) const {
    return std::ranges::any_of(m_entries, [kind](const Entry& entry) { return entry.kind == kind && entry.owner; });
}

void PointerTrigger::Tell(PointerEventKind kind, PointerEvent& event) {
    // Goes through a copy, because a listener may add or remove entries. Those added are first
    // heard at the next event; those removed meanwhile are still called in this round if their
    // owner lives.
    for (const Entry& entry : std::vector(m_entries)) {
        if (entry.kind == kind && entry.owner) {
            entry.listener(event);
        }
    }
}

}  // namespace engine
