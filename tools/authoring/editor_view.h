// What the editors of tracks share: a camera that is moved by hand, and a page at the left edge.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/camera.h"
#include "engine/view/mesh.h"

namespace gridlane {

/// Beside a camera. Dragging moves the ground under the pointer, with Shift it turns the view; the wheel zooms.
class EditorView : public Component {
    DESCRIBE(EditorView, Component)
public:
    /// So that all of it is seen beside the page.
    void Frame(const Bounds& bounds);
    /// How far the camera is from what it looks at: markers that are to keep their size go by it.
    float Distance() const { return m_distance; }
    /// Where the pointer was released in this frame without having been dragged.
    std::optional<glm::vec2> Click() const { return m_click; }

    /// Draws the page's window around `content`.
    static void Page(const char* title, const std::function<void()>& content);
    /// A list of the curves in data/tracks. True when one was chosen.
    static bool ChooseCurve(const char* label, std::string& name);
    /// The button "Save", and its question. True once that is answered with yes.
    static bool SaveButton(const std::filesystem::path& file, bool isEnabled, bool& isAsking);

protected:
    void OnFrame() override;

private:
    static constexpr glm::vec3 kFromAbove{42, 0, 0};

    void Drag(glm::vec2 pixels);

    glm::vec3 m_focus{0};
    float m_distance = 100;
    glm::vec3 m_angles = kFromAbove;
    float m_dragged = -1;  // pixels since the press; below 0 while the press belongs to the page
    std::optional<glm::vec2> m_click;
};

}  // namespace gridlane
