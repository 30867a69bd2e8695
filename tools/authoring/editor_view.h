// What the editors of tracks share: a camera that is moved by hand, and a page at the left edge.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/camera.h"
#include "engine/view/mesh.h"

namespace gridlane {

/// Belongs on a camera's object. Dragging moves the ground under the pointer, or turns the view if Shift is held; the
/// wheel zooms.
class EditorView : public Component {
    DESCRIBE(EditorView, Component)
public:
    /// Moves the camera so that everything within the bounds can be seen beside the page.
    void Frame(const Bounds& bounds);
    /// The distance from the camera to what it looks at. Markers use it to keep their size on the screen.
    float Distance() const { return m_distance; }
    /// The place of a click in this frame; none if the pointer was dragged.
    std::optional<glm::vec2> Click() const { return m_click; }

    /// Draws the page's window around `content`.
    static void Page(const char* title, const std::function<void()>& content);
    /// A list of the curves in data/tracks. Returns true if one was chosen.
    static bool ChooseCurve(const char* label, std::string& name);
    /// A button that asks for confirmation if there is such a file already. Returns true when it is to be written.
    static bool SaveButton(const std::filesystem::path& file, bool isEnabled, bool& isAsking,
                           const char* label = "Save");

protected:
    void OnFrame() override;

private:
    static constexpr glm::vec3 kFromAbove{42, 0, 0};

    void Drag(glm::vec2 pixels);

    glm::vec3 m_focus{0};
    float m_distance = 100;
    glm::vec3 m_angles = kFromAbove;
    float m_dragged = -1;  // how many pixels since the press; below 0 if the press was on the page
    std::optional<glm::vec2> m_click;
};

}  // namespace gridlane
