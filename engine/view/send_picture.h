// How a picture gets into the texture that is bound.
#pragma once

#include "engine/view/picture.h"

namespace engine {

/// Sends a picture to the bound texture. `face` is OpenGL's name of a cube map's side, or GL_TEXTURE_2D. The smaller
/// copies, each half as wide and high as the one before, are for drawing the picture far away.
///
/// The driver could make the smaller copies as well. But where software does the card's work, it first compiles a
/// shader for that at each start of the game, and the first race would wait for it as long as four frames last.
void SendPicture(unsigned face, const Picture& picture, bool withSmallerCopies);

}  // namespace engine
