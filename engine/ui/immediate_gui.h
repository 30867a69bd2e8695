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

    /// Both understand the tags that labels know. A button's size of 0 follows its text.
    static void Text(std::string_view tagged);
    static bool Button(std::string_view tagged, bool isEnabled = true, glm::vec2 size = {0, 0});
    /// Returns true when the player has changed the value.
    static bool Toggle(const std::string& label, bool& value);
    /// Gives a name to the widget of ImGui's own that was drawn last, so that a scripted player finds it.
    static void Note(std::string_view text, bool takesTaps = true);

    /// While a Group lives, widgets belong to a group of that name, which tells widgets with the same label apart.
    class Group {
    public:
        explicit Group(std::string_view name);
        Group(const Group&) = delete;
        ~Group();

    private:
        size_t m_lengthBefore;
    };

    /// A widget on the screen. Areas are in pixels of the window, from its lower left corner.
    struct Item {
        std::string groups;  // the open groups, each with a "/" behind it
        std::string text;
        Rect area;
        Rect view;  // the part of its window that isn't scrolled away
        bool takesTaps;
    };
    /// The widgets of the last frame, in the order of drawing.
    static const std::vector<Item>& Items();
    /// Whether a debug window lies there and takes the pointer.
    static bool TakesPointerAt(glm::vec2 place);

    /// The frame loop calls it: hands the input to the pages and lets them describe what they show.
    static void RunPages();
    /// Draws what the pages have described last.
    static void Draw();
};

}  // namespace engine
