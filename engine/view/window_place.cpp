/*
 * Keeps the window's place between runs as five numbers in one text of the Preferences. Keep
 * writes them, and Last reads them and turns down a place that the present displays can't show.
 * Keep itself starts from Last, so the ordinary place and size survive while the window is
 * maximised or fills the screen.
 */
#include "engine/view/window_place.h"

#include <SDL.h>

#include <sstream>

#include "engine/core/preferences.h"

namespace engine {

namespace {

constexpr const char* kKey = "Window";
// This has more than one bit, which is why ToggleWholeScreen compares with the whole mask.
constexpr uint32_t kWholeScreen = SDL_WINDOW_FULLSCREEN_DESKTOP;

/// Whether the desktop still has room for the window, and enough of it would be seen to take hold of it.
bool IsInReach(const WindowPlace& place) {
    constexpr int kEnough = 100;
    SDL_Rect window{place.at.x, place.at.y, place.size.x, place.size.y};
    SDL_Rect desktop{};
    bool isSeen = false;
    for (int i = 0; i < SDL_GetNumVideoDisplays(); ++i) {
        SDL_Rect display{};
        SDL_Rect seen;
        SDL_GetDisplayBounds(i, &display);
        // SDL skips an empty rectangle here, so `desktop` grows from nothing into the box around
        // all displays.
        SDL_UnionRect(&desktop, &display, &desktop);
        // One display alone must show enough: 60 units of width on each of two don't count.
        isSeen |= SDL_IntersectRect(&window, &display, &seen) && seen.w >= kEnough && seen.h >= kEnough;
    }
    return isSeen && window.w <= desktop.w && window.h <= desktop.h;
}

}  // namespace

std::optional<WindowPlace> WindowPlace::Last() {
    WindowPlace place;
    std::istringstream text(Preferences::GetText(kKey));
    text >> place.at.x >> place.at.y >> place.size.x >> place.size.y >> place.flags;
    // Other bits in the kept text must not reach SDL_CreateWindow.
    place.flags &= kWholeScreen | SDL_WINDOW_MAXIMIZED;
    return text && IsInReach(place) ? std::optional(place) : std::nullopt;
}

void WindowPlace::Keep(SDL_Window& window) {
    uint32_t state = SDL_GetWindowFlags(&window);
    if (state & SDL_WINDOW_MINIMIZED) {
        return;
    }
    WindowPlace place = Last().value_or(WindowPlace());
    // Over the whole screen, the maximised bit comes from the kept place, because SDL no longer
    // reports it. MaximiseAgain needs it on the way back.
    place.flags =
        state & kWholeScreen ? kWholeScreen | (place.flags & SDL_WINDOW_MAXIMIZED) : state & SDL_WINDOW_MAXIMIZED;
    if (!place.flags) {
        int left = 0;
        int top = 0;
        SDL_GetWindowPosition(&window, &place.at.x, &place.at.y);
        SDL_GetWindowSize(&window, &place.size.x, &place.size.y);
        SDL_GetWindowBordersSize(&window, &top, &left, nullptr, nullptr);
        // SDL reports where the content begins. With a title bar of 30 and a left border of 1,
        // content at (100, 100) is kept as (99, 70).
        place.at -= glm::ivec2(left, top);
    }
    Preferences::SetText(
        kKey, fmt::format("{} {} {} {} {}", place.at.x, place.at.y, place.size.x, place.size.y, place.flags));
}

void WindowPlace::MaximiseAgain(SDL_Window& window) {
    bool isWhole = (SDL_GetWindowFlags(&window) & kWholeScreen) != 0;
    if (std::optional<WindowPlace> last = Last(); last && last->flags & SDL_WINDOW_MAXIMIZED && !isWhole) {
        SDL_MaximizeWindow(&window);
    }
}

void WindowPlace::ToggleWholeScreen(SDL_Window& window) {
    bool isWhole = (SDL_GetWindowFlags(&window) & kWholeScreen) == kWholeScreen;
    SDL_SetWindowFullscreen(&window, isWhole ? 0 : kWholeScreen);
    // This has an effect only on the way back, as MaximiseAgain leaves a window over the whole
    // screen alone.
    MaximiseAgain(window);
}

}  // namespace engine
