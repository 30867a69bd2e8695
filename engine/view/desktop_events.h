// What the desktop reports of the window: input, minimising, closing.
#pragma once

#include <glm/vec2.hpp>

struct SDL_Window;

namespace engine {

/// Passes everything that the desktop has reported since the last call on to Input and Program. F11 gives the window
/// the whole screen, or takes it back.
void TakeDesktopEvents(SDL_Window& window, glm::ivec2 pixels);

}  // namespace engine
