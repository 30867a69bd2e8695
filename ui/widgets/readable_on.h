// The colour of a text on a surface whose own colour is known only while the game runs, such as a tier's.
#pragma once

#include "engine/view/look.h"

namespace gridlane {

/// Dark on a bright colour, bright on a dark one.
inline Color ReadableOn(const Color& surface) {
    return 0.3f * surface.r + 0.59f * surface.g + 0.11f * surface.b > 0.5f ? Look::kPage : Look::kText;
}

}  // namespace gridlane
