// What the desktop reports of the window: input, minimising, closing.
#pragma once

#include <glm/vec2.hpp>

struct SDL_Window;

namespace engine {

/// Hands on what came since the last time, to Input and Program.
void TakeDesktopEvents(SDL_Window& window, glm::ivec2 pixels);

}  // namespace engine
