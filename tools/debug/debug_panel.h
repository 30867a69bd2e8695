// For developers: a button at the top of every screen opens a list of sections that look into the running game.
#pragma once

#include <functional>
#include <optional>
#include <set>

#include "engine/core/signal.h"
#include "engine/view/look.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

class DebugRow;

struct DebugGuiStyle {
    Color fill = Look::kRaised;
    Color text = Look::kText;
    MEMBERS(DebugGuiStyle, fill, text)
};

/// It draws nothing until it is enabled, which the template "DebugTools" does for "gridlane --debug". While the panel
/// is open, the game goes on but gets no input. Escape closes it. Its settings are in the template "DebugPanel".
class DebugPanel final : public CorvexSingleton<DebugPanel> {
    DESCRIBE(DebugPanel, CorvexSingleton<DebugPanel>, m_shouldDebugButtonBeVisible, m_buttonSize, m_xPosition,
             m_debugSkin, m_transitionSpeed, m_scaleDebugPanel, m_screenWidth, m_onlyScaleForBiggerScreens, m_sortOrder)
public:
    NAMED_ENUM_IN_CLASS(SortOrder, int, Priority, InitOrder, Title)
    /// Draws a section with ImmediateGui and debug_controls.h. If it throws, only that section ends.
    using RenderDebugGUI = std::function<void()>;
    struct DebugSection {
        int priority = 0;
        std::string sName;
        RenderDebugGUI callback;
        bool bOpened = false;
    };

    /// Raised after the panel has opened or closed.
    static inline Signal<bool> VisibilityChanged;

    /// These four do nothing if there is no panel. UnregisterSection removes the first of several sections of one name.
    static void RegisterSection(std::string sName, int nPriority, RenderDebugGUI callback);
    static void UnregisterSection(const std::string& sName);
    static void Close();
    static bool IsOpen() { return Exists() && Get()->m_isVisible; }

    /// A group within a section that can be folded like the section. Those that are folded stand side by side in the
    /// row. `name` is the text of its button, and also its title unless another is given.
    static void Foldable(DebugRow& row, const std::string& name, const RenderDebugGUI& content,
                         const std::string& title = "");
    /// A row with buttons that change a number within its bounds. Returns true if it has changed.
    static bool DebugIntControls(const std::string& label, int& value, int min, int max, int increment);

    static DebugGuiStyle TopOpenButtonStyle() { return Get()->Style(0); }
    static DebugGuiStyle OpenButtonStyle() { return Get()->Style(1); }
    static DebugGuiStyle CloseButtonStyle() { return Get()->Style(2); }
    static DebugGuiStyle BackgroundStyle() { return Get()->Style(3); }
    static DebugGuiStyle TitleStyle() { return Get()->Style(4); }

    /// The sections in the order in which they are shown.
    const std::vector<DebugSection>& Sections() const { return m_debugSections; }

    bool m_shouldDebugButtonBeVisible = true;  // even an invisible button can be pressed
    /// If the panel is scaled, this is its width in its own units. With a lower number everything on it is larger.
    int m_screenWidth = 1024;
    SortOrder m_sortOrder = SortOrder::Priority;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    DebugGuiStyle Style(size_t index) const {
        return index < m_debugSkin.size() ? m_debugSkin[index] : DebugGuiStyle();
    }
    float Scale() const;
    void SetVisible(bool isVisible);
    void Draw();
    void DrawTopButtons(glm::vec2 buttonSize, float left);
    void DisplayDebugPanel(float top);
    /// Returns whether its button was pressed.
    bool DrawFold(DebugRow& row, const std::string& name, const std::string& title, bool isOpen,
                  const RenderDebugGUI& content);

    glm::vec2 m_buttonSize{200, 50};
    float m_xPosition = 0.5f;  // the middle of the button, as a share of the window's width
    std::vector<DebugGuiStyle> m_debugSkin;
    float m_transitionSpeed = 3;  // in heights of the panel per second
    bool m_scaleDebugPanel = false;
    bool m_onlyScaleForBiggerScreens = true;

    std::vector<DebugSection> m_debugSections;
    std::set<unsigned> m_openFoldables;  // by ImGui's ids
    bool m_isVisible = false;
    bool m_hasTurnedInputOff = false;
    std::optional<Object> m_escapeClaim;  // otherwise Escape would also make the game go back, unseen behind the panel
    float m_transitionScale = 0;          // how far it has slid open
};

}  // namespace gridlane
