// What the sections of the debug panel are made of.
#pragma once

#include "engine/core/format.h"
#include "engine/ui/immediate_gui.h"

namespace gridlane {

template <class... Values>
void DebugLine(std::string_view pattern, const Values&... values) {
    ImmediateGui::Text(Format(pattern, values...));
}
void DebugHeading(const std::string& text);
/// A remark of the page's own, in a quieter colour.
void DebugHint(const std::string& text);

/// Texts and buttons side by side; what doesn't fit goes on in the next line. A named row is an ImmediateGui::Group.
class DebugRow {
public:
    static constexpr float kWide = 14;  // for a name

    DebugRow() = default;
    explicit DebugRow(std::string_view name) : m_group(name) {}

    /// It takes at least so many times the height of a letter, which makes columns of several rows.
    DebugRow& Text(const std::string& text, float leastWidth = 0);
    bool Button(const std::string& label, bool isEnabled = true);
    bool Toggle(const std::string& label, bool& value);

    static float ButtonWidth(const std::string& label);
    /// The next widget stands beside the last one if it can.
    static void StayInLineIfRoomFor(float width);

private:
    void MakeRoomFor(float width);

    std::optional<ImmediateGui::Group> m_group;
    bool m_isEmpty = true;
};

}  // namespace gridlane
