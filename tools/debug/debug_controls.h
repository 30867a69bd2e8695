// The controls from which the sections of the debug panel are built.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/format.h"
#include "engine/ui/immediate_gui.h"

namespace gridlane {

template <class... Values>
void DebugLine(std::string_view pattern, const Values&... values) {
    ImmediateGui::Text(Format(pattern, values...));
}
void DebugHeading(const std::string& text);
/// A hint about the page, in a less prominent colour.
void DebugHint(const std::string& text);

/// Several texts like "name: value" side by side, in columns.
void DebugFacts(const std::vector<std::string>& facts, float width = 20);

/// Draws only the visible ones of many rows. All must have the same height.
void DebugRows(size_t count, const std::function<void(size_t)>& drawRow);
/// "2024-01-15 08:30:00 UTC"
std::string DebugTime(DateTime time);

/// Texts and buttons side by side; what doesn't fit continues on the next line. If the row has a name, it is an
/// ImmediateGui::Group.
class DebugRow {
public:
    static constexpr float kWide = 14;  // the width of a text that holds a name

    DebugRow() = default;
    explicit DebugRow(std::string_view name) : m_group(name) {}

    /// The text is at least `leastWidth` times as wide as a letter is high, so that several rows form columns.
    DebugRow& Text(const std::string& text, float leastWidth = 0);
    bool Button(const std::string& label, bool isEnabled = true);
    /// One of several buttons. The chosen one is highlighted.
    bool Choice(const std::string& label, bool isChosen);
    bool Toggle(const std::string& label, bool& value);

    static float ButtonWidth(const std::string& label);
    /// Call it before drawing another widget into the row.
    void MakeRoomFor(float width);
    /// The next widget begins a new line, because something else was drawn in between.
    void BeginAgain() { m_isEmpty = true; }

private:
    std::optional<ImmediateGui::Group> m_group;
    bool m_isEmpty = true;
};

/// A row with a button for each value. Returns true if one was pressed.
template <class T>
bool DebugChoice(const std::string& name, T& value, std::initializer_list<std::pair<const char*, T>> choices) {
    DebugRow row(name);
    row.Text(name, DebugRow::kWide);
    bool isPressed = false;
    for (const auto& [label, choice] : choices) {
        if (row.Choice(label, choice == value)) {
            value = choice;
            isPressed = true;
        }
    }
    return isPressed;
}

}  // namespace gridlane
