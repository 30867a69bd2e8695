// What the player does: pointer, keys and text. The window (or a test) pushes it, a frame takes it up as a whole.
#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/object.h"

namespace engine {

// clang-format off
NAMED_ENUM(Key, int, None, Escape, Enter, Space, Tab, Backspace, Delete, Insert, Home, End, PageUp, PageDown,
    Left, Right, Up, Down, LeftControl, RightControl, LeftShift, RightShift, LeftAlt, RightAlt,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9)
// clang-format on
/// `PointerLost` ends a touch that is no longer heard of: nobody knows where it was lifted, so it clicks nothing.
NAMED_ENUM(InputKind, int, PointerDown, PointerMove, PointerUp, PointerLost, Scroll, KeyDown, KeyUp, Text)

struct InputEvent {
    InputKind kind = InputKind::PointerMove;
    int pointer = 0;           // the left mouse button and the first finger are 0
    glm::vec2 position{0, 0};  // in pixels from the lower left corner
    glm::vec2 scroll{0, 0};    // in notches; up is positive
    Key key = Key::None;
    std::string text{};
    bool withControl = false;  // whether these were held at that moment; Input notes it
    bool withShift = false;
};

/// A finger on the screen or the pressed left mouse button; it still counts in the frame in which it is lifted.
struct Touch {
    int pointer = 0;
    glm::vec2 position{0, 0};
    glm::vec2 moved{0, 0};  // since the last frame
    int taps = 1;           // 2 for a double tap
    bool began = false;
    bool ended = false;
};

class Input {
public:
    static void Push(InputEvent event);
    /// Call it when the player can no longer be heard, as while the window is minimised: whatever is pressed counts as
    /// let go in the next frame.
    static void LetGo();

    /// The input since the last frame, in order.
    static const std::vector<InputEvent>& Events();
    static const std::vector<Touch>& Touches();
    static glm::vec2 PointerPosition();
    static bool IsHeld(Key key);
    /// Whether the key went down in this frame. While somebody has claimed the key, only they get true.
    static bool WentDown(Key key, const Object* asker = nullptr);
    static bool WentUp(Key key);

    /// For what lies over everything else, such as a popup: from the next frame on, as long as `claimer` lives, nobody
    /// else hears the key go down. When several claim a key, the last one has it.
    static void ClaimKey(Key key, const Object* claimer);

    /// When it is off, only the first finger counts. It is on at the start.
    static void SetMultiTouch(bool on);

    /// The frame loop calls it: all input that was pushed so far belongs to the new frame.
    static void BeginFrame();
    static void Clear();
};

}  // namespace engine
