/*
 * Builds the panel's texts and rows on top of ImGui, which begins a new line after each widget. A
 * DebugRow undoes that: its methods first tell MakeRoomFor how wide the widget will be, and this
 * pulls it back onto the current line if it fits. The functions outside the class put colour tags
 * around a text or draw many texts at once.
 */
#include "tools/debug/debug_controls.h"

#include <imgui.h>

namespace gridlane {

void DebugHeading(const std::string& text) {
    ImGui::Spacing();
    ImmediateGui::Text("<color=link>" + text + "</color>");
}

void DebugHint(const std::string& text) {
    ImmediateGui::Text("<color=quiet>" + text + "</color>");
}

void DebugFacts(const std::vector<std::string>& facts, float width) {
    DebugRow row;
    for (const std::string& fact : facts) {
        row.Text(fact, width);
    }
}

void DebugRows(size_t count, const std::function<void(size_t)>& drawRow) {
    ImGuiListClipper clipper;
    // The clipper works out from one row's height which indices are in view, so Step may yield
    // several ranges, and rows outside them cost no call of drawRow.
    clipper.Begin(static_cast<int>(count));
    while (clipper.Step()) {
        for (int index = clipper.DisplayStart; index < clipper.DisplayEnd; ++index) {
            drawRow(static_cast<size_t>(index));
        }
    }
}

std::string DebugTime(DateTime time) {
    return time.ToText("yyyy-MM-dd HH:mm:ss") + " UTC";
}

DebugRow& DebugRow::Text(const std::string& text, float leastWidth) {
    float width = ImGui::CalcTextSize(text.c_str()).x;
    MakeRoomFor(std::max(width, leastWidth * ImGui::GetFontSize()));
    ImGui::AlignTextToFramePadding();
    ImmediateGui::Text(text);
    // Fills the column with an empty item, so that the next text starts at the same place in each
    // row. At font size 13, a leastWidth of 14 makes 182 units; a text of 100 gets a gap of 82.
    if (float gap = leastWidth * ImGui::GetFontSize() - width; gap > 0) {
        ImGui::SameLine(0, 0);
        ImGui::Dummy({gap, 0});
    }
    return *this;
}

bool DebugRow::Button(const std::string& label, bool isEnabled) {
    MakeRoomFor(ButtonWidth(label));
    return ImmediateGui::Button(label, isEnabled);
}

bool DebugRow::Choice(const std::string& label, bool isChosen) {
    MakeRoomFor(ButtonWidth(label));
    return ImmediateGui::Button(isChosen ? "<color=good>" + label + "</color>" : label);
}

bool DebugRow::Toggle(const std::string& label, bool& value) {
    // The frame height is the space for the toggle's square box beside its label.
    MakeRoomFor(ButtonWidth(label) + ImGui::GetFrameHeight());
    return ImmediateGui::Toggle(label, value);
}

float DebugRow::ButtonWidth(const std::string& label) {
    return ImGui::CalcTextSize(label.c_str()).x + 2 * ImGui::GetStyle().FramePadding.x;
}

void DebugRow::MakeRoomFor(float width) {
    // After a widget the cursor is already at the start of the next line, so cursor plus available
    // width gives the right edge. If the last item ends at 300, with spacing 10 and width 80, the
    // new one ends at 390 and stays on the line when the edge is at 400.
    float right = ImGui::GetCursorScreenPos().x + ImGui::GetContentRegionAvail().x;
    bool isFirst = std::exchange(m_isEmpty, false);
    if (!isFirst && ImGui::GetItemRectMax().x + ImGui::GetStyle().ItemSpacing.x + width <= right) {
        ImGui::SameLine();
    }
}

}  // namespace gridlane
