// Dear ImGui for debug pages: windows that are described anew in each frame.
#pragma once

#include <functional>
#include <string_view>

#include "engine/core/object.h"

namespace engine {

/// Pages call ImGui themselves (#include <imgui.h>). They lie over everything else and take the pointer and the
/// keyboard where they need them. Pictures are passed as (ImTextureID)texture.get().
class ImmediateGui {
public:
    /// `draw` runs in every frame from now on, as long as its owner lives.
    static void Add(const Object* owner, std::function<void()> draw);
    static void Remove(const Object* owner);

    /// A text with the tags that labels know.
    static void Text(std::string_view tagged);

    /// Whether the pointer is over one of the windows.
    static bool TakesPointer();
    /// For the frame loop.
    static void Draw();
};

}  // namespace engine
