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

DebugRow& DebugRow::Text(const std::string& text, float leastWidth) {
    float width = ImGui::CalcTextSize(text.c_str()).x;
    MakeRoomFor(width);
    ImGui::AlignTextToFramePadding();
    ImmediateGui::Text(text);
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

bool DebugRow::Toggle(const std::string& label, bool& value) {
    MakeRoomFor(ButtonWidth(label) + ImGui::GetFrameHeight());
    return ImmediateGui::Toggle(label, value);
}

float DebugRow::ButtonWidth(const std::string& label) {
    return ImGui::CalcTextSize(label.c_str()).x + 2 * ImGui::GetStyle().FramePadding.x;
}

void DebugRow::StayInLineIfRoomFor(float width) {
    float right = ImGui::GetCursorScreenPos().x + ImGui::GetContentRegionAvail().x;
    if (ImGui::GetItemRectMax().x + ImGui::GetStyle().ItemSpacing.x + width <= right) {
        ImGui::SameLine();
    }
}

void DebugRow::MakeRoomFor(float width) {
    if (!std::exchange(m_isEmpty, false)) {
        StayInLineIfRoomFor(width);
    }
}

}  // namespace gridlane
