// How a picture gets into the texture that is bound.
#pragma once

#include "engine/view/picture.h"

namespace engine {

/// `face` is OpenGL's name of a cube map's side, or GL_TEXTURE_2D. The smaller copies, each half as wide and high, are
/// for drawing it far away.
///
/// The driver could make them as well. But in software it first compiles a shader for that, at each start of the game,
/// and the first race would wait for it as long as four frames last.
void SendPicture(unsigned face, const Picture& picture, bool withSmallerCopies);

}  // namespace engine
