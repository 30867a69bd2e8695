// Where on the desktop the window was left.
#pragma once

#include <glm/vec2.hpp>
#include <optional>

struct SDL_Window;

namespace engine {

/// The window's place and size, in the desktop's units. They are kept in Preferences, so that the next run opens the
/// window as this one left it: also over the whole screen. It then knows where it goes back to.
struct WindowPlace {
    glm::ivec2 at{0};  // the upper left corner of its frame
    glm::ivec2 size{0};
    uint32_t flags = 0;  // SDL's, if it fills the screen or is maximised

    /// None if no window was left anywhere yet, or if that display is gone or has become too small.
    static std::optional<WindowPlace> Last();
    /// Call it after each event of the window. While it is minimised, its last place counts.
    static void Keep(SDL_Window& window);
    /// SDL forgets that a window was maximised while it is minimised or has the whole screen. So call it afterwards.
    static void MaximiseAgain(SDL_Window& window);

    /// Gives the window the whole screen, or takes it back.
    static void ToggleWholeScreen(SDL_Window& window);
};

}  // namespace engine
