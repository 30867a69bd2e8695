// Dear ImGui for debug pages: windows that are described anew in each frame.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/object.h"
#include "engine/scene/transform.h"

namespace engine {

/// Pages call ImGui themselves (#include <imgui.h>). They lie over everything else and take the pointer and the
/// keyboard where they need them. Pictures are passed as (ImTextureID)texture.get().
///
/// ImGui keeps no trace of what it has drawn. The widgets below do, so that a scripted player can read and press them.
class ImmediateGui {
public:
    /// `draw` runs in every frame from now on, as long as its owner lives.
    static void Add(const Object* owner, std::function<void()> draw);
    static void Remove(const Object* owner);

    /// Both with the tags that labels know. A size of 0 follows the label.
    static void Text(std::string_view tagged);
    static bool Button(std::string_view tagged, bool isEnabled = true, glm::vec2 size = {0, 0});
    /// True when it has changed the value.
    static bool Toggle(const std::string& label, bool& value);
    /// Gives a name to the widget of ImGui's own that was drawn last.
    static void Note(std::string_view text, bool takesTaps = true);

    /// While it lives, widgets belong to a group of that name. It tells those apart that have the same label.
    class Group {
    public:
        explicit Group(std::string_view name);
        Group(const Group&) = delete;
        ~Group();

    private:
        size_t m_lengthBefore;
    };

    /// Places are in pixels of the window, from its lower left corner.
    struct Item {
        std::string groups;  // each with a "/" behind it
        std::string text;
        Rect area;
        Rect view;  // what isn't scrolled away of its window
        bool takesTaps;
    };
    /// Of the last frame, in the order of drawing.
    static const std::vector<Item>& Items();
    /// Whether one of the windows takes the pointer there.
    static bool TakesPointerAt(glm::vec2 place);

    /// For the frame loop: the pages hear the input and say what they show.
    static void RunPages();
    /// What they said last.
    static void Draw();
};

}  // namespace engine
