/*
 * Gathers input events as they come and applies them together when a frame begins, so that
 * touches, held keys and the pointer stay the same while it runs. Push only queues; BeginFrame
 * takes the queue over, and Apply updates the shared state event by event. IsHeld, WentDown and
 * the like then read that state.
 */
#include "engine/program/input.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/program/clock.h"

namespace engine {

namespace {

constexpr double kLongestTapPause = 0.3;  // seconds between the taps of a double tap
constexpr float kTapRadius = 40;          // pixels

struct State {
    std::vector<InputEvent> pushed;
    std::vector<InputEvent> events;
    std::vector<Touch> touches;
    std::set<Key> held;
    std::map<Key, const Object*> wentDown;  // each key with the object that has claimed it, or null
    std::map<Key, std::vector<Ref<const Object>>> claims;
    glm::vec2 pointer{0, 0};
    bool multiTouch = true;
    // Far enough back that a touch at time 0 isn't taken for a second tap: the pause would be 1
    // second, more than 0.3.
    double lastTap = -1;
    Touch lastTouch;
};
State s_state;

const Object* ClaimerOf(Key key) {
    std::vector<Ref<const Object>>& claims = s_state.claims[key];
    // References to objects that are gone equal null and are dropped, so the key falls back to the
    // latest claimer that is left.
    std::erase(claims, nullptr);
    return claims.empty() ? nullptr : claims.back().Get();
}

/// Counts quick taps at nearly the same place.
void BeginTouch(const InputEvent& event) {
    Touch began{.pointer = event.pointer, .position = event.position, .began = true};
    glm::vec2 away = event.position - s_state.lastTouch.position;
    if (Clock::RealTime() - s_state.lastTap < kLongestTapPause && std::abs(away.x) < kTapRadius &&
        std::abs(away.y) < kTapRadius) {
        // Each axis is checked by itself, from where the last touch began: after a tap at (100,
        // 100), one at (130, 130) within 0.3 seconds counts. A third tap is then measured against
        // the second.
        began.taps = s_state.lastTouch.taps + 1;
    }
    s_state.lastTap = Clock::RealTime();
    s_state.lastTouch = began;
    s_state.touches.push_back(began);
}

void Apply(InputEvent& event) {
    event.withControl = Input::IsHeld(Key::LeftControl) || Input::IsHeld(Key::RightControl);
    event.withShift = Input::IsHeld(Key::LeftShift) || Input::IsHeld(Key::RightShift);
    auto touch = std::ranges::find(s_state.touches, event.pointer, &Touch::pointer);
    bool touching = touch != s_state.touches.end();
    switch (event.kind) {
        case InputKind::PointerDown:
            if (touching) {
                s_state.touches.erase(touch);
            }
            BeginTouch(event);
            break;
        case InputKind::PointerMove:
        case InputKind::PointerUp:
        case InputKind::PointerLost:
            if (touching && !touch->ended) {  // a mouse goes on moving after its button is up
                // Must come before the position changes. From x = 10, moves to 14 and 20 in one
                // frame add up to 10.
                touch->moved += event.position - touch->position;
                touch->position = event.position;
                touch->ended = event.kind != InputKind::PointerMove;
            }
            break;
        case InputKind::KeyDown:
            if (s_state.held.insert(event.key).second) {  // the desktop repeats keys that are held
                // The claimer is settled at the press; a claim made later in the frame doesn't
                // take the key over.
                s_state.wentDown[event.key] = ClaimerOf(event.key);
            }
            return;
        case InputKind::KeyUp:
            s_state.held.erase(event.key);
            return;
        case InputKind::Scroll:
        case InputKind::Text:
            return;
    }
    if (event.pointer == 0) {
        s_state.pointer = event.position;
    }
}

}  // namespace

void Input::Push(InputEvent event) {
    s_state.pushed.push_back(std::move(event));
}

// The releases are queued like real events, so they take effect at the next BeginFrame and show up
// in Events.
void Input::LetGo() {
    for (const Touch& touch : s_state.touches) {
        Push({.kind = InputKind::PointerLost, .pointer = touch.pointer, .position = touch.position});
    }
    for (Key key : s_state.held) {
        Push({.kind = InputKind::KeyUp, .key = key});
    }
}

const std::vector<InputEvent>& Input::Events() {
    return s_state.events;
}
const std::vector<Touch>& Input::Touches() {
    return s_state.touches;
}
glm::vec2 Input::PointerPosition() {
    return s_state.pointer;
}
bool Input::IsHeld(Key key) {
    return s_state.held.contains(key);
}
// Null asks for a key that had no claimer when it was pressed; a claimed key answers to its
// claimer alone.
bool Input::WentDown(Key key, const Object* asker) {
    auto down = s_state.wentDown.find(key);
    return down != s_state.wentDown.end() && down->second == asker;
}
void Input::ClaimKey(Key key, const Object* claimer) {
    s_state.claims[key].emplace_back(claimer);
}
bool Input::WentUp(Key key) {
    return std::ranges::any_of(
        s_state.events, [key](const InputEvent& event) { return event.kind == InputKind::KeyUp && event.key == key; });
}
void Input::SetMultiTouch(bool on) {
    s_state.multiTouch = on;
}

void Input::BeginFrame() {
    // A touch that ended stays listed for the rest of its frame and goes here.
    std::erase_if(s_state.touches, &Touch::ended);
    for (Touch& touch : s_state.touches) {
        touch.began = false;
        touch.moved = {0, 0};
    }
    s_state.wentDown.clear();
    s_state.events = std::exchange(s_state.pushed, {});
    if (!s_state.multiTouch) {
        // A finger that came down while all of them counted must still be heard when it is lifted.
        auto isTouching = [](int pointer) { return std::ranges::count(s_state.touches, pointer, &Touch::pointer) > 0; };
        // Judged by the touches from before these events, so a new finger is dropped along with
        // its moves and its release. Pointer 0 is never dropped.
        std::erase_if(s_state.events,
                      [&](const InputEvent& event) { return event.pointer > 0 && !isTouching(event.pointer); });
    }
    for (InputEvent& event : s_state.events) {
        Apply(event);
    }
}

void Input::Clear() {
    // This also forgets claims and queued events, and turns multi-touch on again.
    s_state = State();
}

}  // namespace engine
