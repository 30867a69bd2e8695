// Chooses the colour of a text for a surface whose colour is known only while the game runs, such as that of a tier.
#pragma once

#include "engine/view/look.h"

namespace gridlane {

/// Returns a dark colour for bright surfaces, and a bright one for dark surfaces.
inline Color ReadableOn(const Color& surface) {
    return 0.3f * surface.r + 0.59f * surface.g + 0.11f * surface.b > 0.5f ? Look::kPage : Look::kText;
}

}  // namespace gridlane
