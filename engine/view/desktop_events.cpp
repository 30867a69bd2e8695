/*
 * Empties SDL's queue of events and passes them on to Input, Program and WindowPlace.
 * TakeDesktopEvents measures the window with a Scale, lets s_missedRelease look for a press that
 * SDL has kept to itself, and then hands events to the function for their kind. Positions leave
 * here in pixels, counted from the lower left corner. What changes and lasts from one call to the
 * next is the list of fingers in PushTouch and the flag in s_missedRelease.
 */
#include "engine/view/desktop_events.h"

#include <SDL.h>

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "engine/program/input.h"
#include "engine/program/program.h"
#include "engine/view/draw_list.h"
#include "engine/view/window_place.h"

namespace engine {

namespace {

// Tries the three runs of keys first, then the table. The runs need Key to list its letters,
// digits from 1 and function keys in SDL's order without gaps: SDL_SCANCODE_D is 3 after
// SDL_SCANCODE_A and gives Key::A + 3. SDL puts 0 after 9, so it stands in the table. A key found
// nowhere gives Key::None.
Key KeyOf(SDL_Scancode code) {
    auto among = [code](SDL_Scancode first, SDL_Scancode last, Key firstKey) {
        return code >= first && code <= last ? static_cast<Key>(static_cast<int>(firstKey) + code - first) : Key::None;
    };
    for (Key key : {among(SDL_SCANCODE_A, SDL_SCANCODE_Z, Key::A), among(SDL_SCANCODE_1, SDL_SCANCODE_9, Key::Digit1),
                    among(SDL_SCANCODE_F1, SDL_SCANCODE_F12, Key::F1)}) {
        if (key != Key::None) {
            return key;
        }
    }
    static const std::unordered_map<int, Key> others = {{SDL_SCANCODE_0, Key::Digit0},
                                                        {SDL_SCANCODE_ESCAPE, Key::Escape},
                                                        {SDL_SCANCODE_AC_BACK, Key::Escape},
                                                        {SDL_SCANCODE_RETURN, Key::Enter},
                                                        {SDL_SCANCODE_KP_ENTER, Key::Enter},
                                                        {SDL_SCANCODE_SPACE, Key::Space},
                                                        {SDL_SCANCODE_TAB, Key::Tab},
                                                        {SDL_SCANCODE_BACKSPACE, Key::Backspace},
                                                        {SDL_SCANCODE_DELETE, Key::Delete},
                                                        {SDL_SCANCODE_INSERT, Key::Insert},
                                                        {SDL_SCANCODE_HOME, Key::Home},
                                                        {SDL_SCANCODE_END, Key::End},
                                                        {SDL_SCANCODE_PAGEUP, Key::PageUp},
                                                        {SDL_SCANCODE_PAGEDOWN, Key::PageDown},
                                                        {SDL_SCANCODE_LEFT, Key::Left},
                                                        {SDL_SCANCODE_RIGHT, Key::Right},
                                                        {SDL_SCANCODE_UP, Key::Up},
                                                        {SDL_SCANCODE_DOWN, Key::Down},
                                                        {SDL_SCANCODE_LCTRL, Key::LeftControl},
                                                        {SDL_SCANCODE_RCTRL, Key::RightControl},
                                                        {SDL_SCANCODE_LSHIFT, Key::LeftShift},
                                                        {SDL_SCANCODE_RSHIFT, Key::RightShift},
                                                        {SDL_SCANCODE_LALT, Key::LeftAlt},
                                                        {SDL_SCANCODE_RALT, Key::RightAlt}};
    auto at = others.find(code);
    return at == others.end() ? Key::None : at->second;
}

/// Fingers are numbered from 0 by the order in which they came down.
void PushTouch(const SDL_TouchFingerEvent& touch, glm::vec2 position) {
    // The place in this list is the pointer's number, so a finger that is lifted leaves a free
    // place rather than moving the others. With fingers 7 and 9 down as 0 and 1, lifting 7 gives 0
    // to the next finger while 9 stays 1.
    static std::vector<SDL_FingerID> fingers;
    constexpr SDL_FingerID kFree = -1;
    auto at = std::ranges::find(fingers, touch.fingerId);
    if (touch.type == SDL_FINGERDOWN && at == fingers.end()) {
        at = std::ranges::find(fingers, kFree);
        // Inserting may move the list in memory, so the iterator is taken anew from insert.
        at = at == fingers.end() ? fingers.insert(at, kFree) : at;
        *at = touch.fingerId;
    }
    // A finger that moves or lifts without having come down here has no number, and is left out.
    if (at == fingers.end()) {
        return;
    }
    Input::Push({.kind = touch.type == SDL_FINGERDOWN ? InputKind::PointerDown
                         : touch.type == SDL_FINGERUP ? InputKind::PointerUp
                                                      : InputKind::PointerMove,
                 .pointer = static_cast<int>(at - fingers.begin()),
                 .position = position});
    if (touch.type == SDL_FINGERUP) {
        *at = kFree;
    }
}

/// Turns SDL's places into pixels. SDL counts from the upper left corner and, on dense displays, in larger units than
/// pixels.
class Scale {
public:
    Scale(SDL_Window& window, glm::ivec2 pixels) {
        glm::ivec2 units;
        SDL_GetWindowSize(&window, &units.x, &units.y);
        m_units = units;
        // A window of 800 by 600 units with 1600 by 1200 pixels has 2 pixels to a unit.
        m_pixels = glm::vec2(pixels) / m_units;
    }
    // In that window the unit (100, 500) is 100 above the lower edge, and becomes the pixel (200,
    // 200).
    glm::vec2 Place(int x, int y) const { return glm::vec2(x, m_units.y - static_cast<float>(y)) * m_pixels; }
    // Touches come as shares of the window from 0 to 1: there (0.25, 0.75) becomes (400, 300).
    glm::vec2 PlaceOfShare(float x, float y) const { return glm::vec2(x, 1 - y) * m_units * m_pixels; }

private:
    glm::vec2 m_units;
    glm::vec2 m_pixels;
};

/// If the window is minimised while the mouse's button is held, SDL never hears that it is let go. It then takes the
/// button for held, and doesn't report the next press. Until the button has been released once, we ask for it.
class MissedRelease {
public:
    void NoteMinimised() { m_isMissed = IsLeft(SDL_GetMouseState(nullptr, nullptr)); }

    /// Call it before the next events are taken.
    void LookForPress(SDL_Window& window, const Scale& scale) {
        int x = 0;
        int y = 0;
        // SDL_GetGlobalMouseState asks the desktop itself, and so knows of a press that SDL's own
        // record hides. A press counts only while the mouse is over this window and the program
        // runs.
        if (m_isMissed && !Program::IsPaused() && SDL_GetMouseFocus() == &window &&
            IsLeft(SDL_GetGlobalMouseState(nullptr, nullptr))) {
            // The global place counts from the corner of the desktop; this one counts from the
            // window's, as Scale needs it.
            SDL_GetMouseState(&x, &y);
            Press(scale.Place(x, y));
        }
    }
    /// Call it before a release is passed on: a quick click is over before anybody has looked.
    void BeforeRelease(glm::vec2 place) {
        // Without this, Input would get a release that no press came before.
        if (m_isMissed) {
            Press(place);
        }
    }

private:
    static bool IsLeft(uint32_t buttons) { return (buttons & SDL_BUTTON_LMASK) != 0; }
    void Press(glm::vec2 place) {
        // Each missed release makes up for one press only, whether LookForPress or BeforeRelease
        // comes first.
        m_isMissed = false;
        Input::Push({.kind = InputKind::PointerDown, .position = place});
    }

    bool m_isMissed = false;
};
MissedRelease s_missedRelease;

void TakeWindowEvent(SDL_Window& window, const SDL_WindowEvent& event) {
    DrawList::NoteChange();  // the window may have been uncovered, or have another size
    if (event.event == SDL_WINDOWEVENT_MINIMIZED) {
        s_missedRelease.NoteMinimised();
        Program::SetPaused(true);
    } else if (event.event == SDL_WINDOWEVENT_RESTORED && Program::IsPaused()) {
        // SDL also reports RESTORED when a maximised window shrinks back; while the program runs,
        // that doesn't lead here.
        WindowPlace::MaximiseAgain(window);
        Program::SetPaused(false);
    } else if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
        Program::NoteFocus();
    }
    WindowPlace::Keep(window);
}

/// Takes an event of the mouse. SDL also reports touches as movements of a mouse, which are left out.
void TakeMouseEvent(const SDL_Event& event, const Scale& scale) {
    if (event.type == SDL_MOUSEWHEEL) {
        Input::Push({.kind = InputKind::Scroll,
                     .position = scale.Place(event.wheel.mouseX, event.wheel.mouseY),
                     .scroll = {event.wheel.preciseX, event.wheel.preciseY}});
    } else if (event.type == SDL_MOUSEMOTION && event.motion.which != SDL_TOUCH_MOUSEID) {
        Input::Push({.kind = InputKind::PointerMove, .position = scale.Place(event.motion.x, event.motion.y)});
    } else if (event.type != SDL_MOUSEMOTION && event.button.button == SDL_BUTTON_LEFT &&
               event.button.which != SDL_TOUCH_MOUSEID) {
        // Only the left button gets here; the caller passes no kinds but wheel, motion, press and
        // release, so what isn't a press is a release.
        bool isPress = event.type == SDL_MOUSEBUTTONDOWN;
        glm::vec2 place = scale.Place(event.button.x, event.button.y);
        if (!isPress) {
            s_missedRelease.BeforeRelease(place);
        }
        Input::Push({.kind = isPress ? InputKind::PointerDown : InputKind::PointerUp, .position = place});
    }
}

}  // namespace

void TakeDesktopEvents(SDL_Window& window, glm::ivec2 pixels) {
    // Serves the whole round: a new size among the events counts from the next call.
    Scale scale(window, pixels);
    s_missedRelease.LookForPress(window, scale);
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT:
                Program::Quit();
                break;
            case SDL_WINDOWEVENT:
                TakeWindowEvent(window, event.window);
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
            case SDL_MOUSEMOTION:
            case SDL_MOUSEWHEEL:
                TakeMouseEvent(event, scale);
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                PushTouch(event.tfinger, scale.PlaceOfShare(event.tfinger.x, event.tfinger.y));
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                // F11 is known by its meaning, while KeyOf goes by the key's position, whatever
                // the layout. Repeats are left out here, or holding F11 would switch to and fro;
                // Input still gets them as KeyDown.
                if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 && !event.key.repeat) {
                    WindowPlace::ToggleWholeScreen(window);
                }
                Input::Push({.kind = event.type == SDL_KEYDOWN ? InputKind::KeyDown : InputKind::KeyUp,
                             .key = KeyOf(event.key.keysym.scancode)});
                break;
            case SDL_TEXTINPUT:
                Input::Push({.kind = InputKind::Text, .text = event.text.text});
                break;
            default:
                break;
        }
    }
}

}  // namespace engine
