#include "engine/view/display.h"

#include <SDL.h>

namespace engine {

float Display::Density() {
    constexpr float kUsual = 96;
    constexpr float kFinest = 1000;  // some screens report a size of next to nothing
    float density = 0;
    bool isKnown = SDL_WasInit(SDL_INIT_VIDEO) != 0 && SDL_GetDisplayDPI(0, &density, nullptr, nullptr) == 0;
    return isKnown && density > 0 && density < kFinest ? density : kUsual;
}

}  // namespace engine
