/*
 * Turns the player's gestures into input events and lets the game run a frame after them, so that
 * it reacts before the next one. Press, MoveTo and Lift share the pointer's last place: a movement
 * starts there and a lift ends there, so a press has to come first.
 */
#include "tools/play/finger.h"

#include <glm/geometric.hpp>

#include "engine/core/format.h"

namespace gridlane {

namespace {

/// A place where the wheel scrolls this list, and not one inside it or something in front of it.
std::optional<glm::vec2> PlaceForWheel(const Thing& list) {
    Rect shown = Overlap(list.area, list.clip);
    // Tries the middle first and then places near the edges, where an inner list or something in
    // front is less likely to take the wheel.
    for (float y : {0.5f, 0.25f, 0.75f, 0.02f, 0.98f}) {
        for (float x : {0.5f, 0.02f, 0.9f}) {
            glm::vec2 place = shown.min + shown.size * glm::vec2(x, y);
            if (PointerInput::FindHandler<IPointerScroll>(Sight::HitAt(place)) == list.object) {
                return place;
            }
        }
    }
    return std::nullopt;
}

}  // namespace

void Finger::Send(InputEvent event) {
    Input::Push(std::move(event));
    m_lookout.RunFrames(1);
}

void Finger::Press(glm::vec2 place) {
    m_place = place;
    Send({.kind = InputKind::PointerDown, .position = place});
}

void Finger::MoveTo(glm::vec2 place, double seconds) {
    glm::vec2 start = m_place;
    // At least one move is sent, even for 0 seconds. With 4 frames the pointer stands at a
    // quarter, half, three quarters and then exactly at `place`.
    int frames = std::max(1, RoundToInt(seconds / Device::kFrame));
    for (int frame = 1; frame <= frames; ++frame) {
        m_place = glm::mix(start, place, static_cast<float>(frame) / static_cast<float>(frames));
        Send({.kind = InputKind::PointerMove, .position = m_place});
    }
}

void Finger::Lift() {
    Send({.kind = InputKind::PointerUp, .position = m_place});
}

void Finger::TurnWheel(glm::vec2 place, glm::vec2 notches) {
    Send({.kind = InputKind::Scroll, .position = place, .scroll = notches});
}

bool Finger::Scroll(const Thing& list, glm::vec2 by) {
    Ref<ScrollView> view = list.object->Find<ScrollView>();
    std::optional<glm::vec2> place = PlaceForWheel(list);
    by *= glm::vec2(view->IsHorizontal(), view->IsVertical());
    if (!place || !view->Content() || glm::length(by) < 1) {
        return false;
    }
    glm::vec2 before = view->Content()->AnchoredPosition();
    // Turns pixels into units of the canvas and those into notches: 300 pixels at a scale of 2 and
    // a step of 50 give 3 notches, with the sign reversed.
    TurnWheel(*place, -by / Canvas::Of(*list.object)->ScaleFactor() / view->WheelStep());
    // The frame just run may have destroyed the list, hence the new check. False also means that
    // the content didn't move, as at the end of a list.
    return view && glm::distance(view->Content()->AnchoredPosition(), before) >= 1;
}

bool Finger::ScrollTowards(const Sight& sight, const Thing& thing) {
    std::vector<Thing> lists;  // the lists that contain the thing, the outermost first
    for (const Thing* list = sight.ListOf(thing); list; list = sight.ListOf(*list)) {
        lists.insert(lists.begin(), *list);
    }
    // Stops at the first list that moves, so one call scrolls one list at most. The outer ones go
    // first, since they bring the inner ones into view.
    return std::ranges::any_of(
        lists, [&](const Thing& list) { return list.object && Scroll(list, list.Middle() - thing.area.Center()); });
}

void Finger::Strike(Key key, Key held) {
    // The held key is pushed without a frame of its own, so the game gets it together with the key
    // itself; both are released together in the next frame.
    if (held != Key::None) {
        Input::Push({.kind = InputKind::KeyDown, .key = held});
    }
    Send({.kind = InputKind::KeyDown, .key = key});
    if (held != Key::None) {
        Input::Push({.kind = InputKind::KeyUp, .key = held});
    }
    Send({.kind = InputKind::KeyUp, .key = key});
}

void Finger::Write(const std::string& text) {
    Send({.kind = InputKind::Text, .text = text});
}

}  // namespace gridlane
