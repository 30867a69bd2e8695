/*
 * Steers an authoring camera around a focus and draws the parts that editor pages share. In each
 * frame, touches and the wheel change a focus, angles and a distance, and the camera's transform
 * is derived from them at the end; Frame and Drag therefore change just this state. A press that
 * starts on the page moves nothing and gives no click.
 */
#include "tools/authoring/editor_view.h"

#include <imgui.h>

#include "engine/assets/assets.h"
#include "engine/program/input.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/window.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

DESCRIBED(EditorView)

void EditorView::Frame(const Bounds& bounds) {
    // The depth counts 1.1 times, and 40 is the least extent: bounds 100 wide and 80 deep give
    // max(100, 88, 40) * 1.5 = 150.
    m_distance = std::max({bounds.Size().x, bounds.Size().z * 1.1f, 40.f}) * 1.5f;
    m_angles = kFromAbove;
    m_focus = bounds.Center() - glm::vec3(0.22f, 0, 0.07f) * m_distance;
}

void EditorView::Drag(glm::vec2 pixels) {
    m_dragged += glm::length(pixels);
    glm::vec2 shares = pixels / static_cast<float>(Window::ScreenSize().y);
    if (Input::IsHeld(Key::LeftShift)) {
        m_angles = {std::clamp(m_angles.x - shares.y * 90, 5.f, 89.f), m_angles.y + shares.x * 180, 0};
        return;
    }
    // Ground seen at a slant looks shortened, so the way in depth is divided by the sine of the
    // pitch: at 30 degrees it doubles. Turning keeps the pitch at 5 or more, so the divisor stays
    // above zero.
    glm::vec3 way(shares.x, 0, shares.y / std::sin(glm::radians(m_angles.x)));
    m_focus -= RotationFromAngles({0, m_angles.y, 0}) * way * Owner().Find<Camera>()->HeightAt(m_distance);
}

void EditorView::OnFrame() {
    constexpr float kLongestClick = 6;
    bool isOnPage = ImmediateGui::TakesPointerAt(Input::PointerPosition());
    m_click.reset();
    for (const Touch& touch : Input::Touches()) {
        if (touch.began) {
            m_dragged = isOnPage ? -1 : 0;
        } else if (m_dragged >= 0) {
            Drag(touch.moved);
        }
        // Drag adds up lengths whatever their direction, so a pointer that wanders off and returns
        // to its start is no click.
        if (touch.ended && m_dragged >= 0 && m_dragged < kLongestClick) {
            m_click = touch.position;
        }
    }
    for (const InputEvent& event : Input::Events()) {
        if (event.kind == InputKind::Scroll && !isOnPage) {
            m_distance = std::clamp(m_distance * std::pow(0.85f, event.scroll.y), 5.f, 4000.f);
        }
    }
    GetTransform().SetAngles(m_angles);
    GetTransform().SetPosition(m_focus - GetTransform().Forward() * m_distance);
}

void EditorView::Page(const char* title, const std::function<void()>& content) {
    // The window is between the lab's heading and its log.
    ImGui::SetNextWindowPos({48, 128});
    ImGui::SetNextWindowSizeConstraints({600, 0}, {600, ImGui::GetIO().DisplaySize.y - 352});
    ImGui::Begin(title, nullptr,
                 ImGuiWindowFlags_NoTitleBar | ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoMove);
    ImGui::PushItemWidth(330);
    ImGui::PushTextWrapPos();
    content();
    ImGui::PopTextWrapPos();
    ImGui::PopItemWidth();
    ImGui::End();
}

bool EditorView::ChooseCurve(const char* label, std::string& name) {
    if (!ImGui::BeginCombo(label, name.c_str())) {
        ImmediateGui::Note(label);
        return false;
    }
    bool isChosen = false;
    for (const std::string& curve : Assets::Names<ChallengeDataSpline>()) {
        if (ImGui::Selectable(curve.c_str())) {
            name = curve;
            isChosen = true;
        }
        ImmediateGui::Note(curve);
    }
    ImGui::EndCombo();
    return isChosen;
}

// The caller keeps `isAsking` from frame to frame. If the file exists, a press only sets it, and
// the next frame offers Replace and Cancel; a new file is reported at once. Disabling the button
// also ends the question.
bool EditorView::SaveButton(const std::filesystem::path& file, bool isEnabled, bool& isAsking, const char* label) {
    ImmediateGui::Group group(label);
    isAsking &= isEnabled;
    if (!isAsking) {
        const bool isPressed = ImmediateGui::Button(label, isEnabled);
        isAsking = isPressed && std::filesystem::exists(file);
        return isPressed && !isAsking;
    }
    ImmediateGui::Text(fmt::format("Replace {}?", file.filename().string()));
    bool isWanted = ImmediateGui::Button("Replace");
    ImGui::SameLine();
    isAsking = !ImmediateGui::Button("Cancel") && !isWanted;
    return isWanted;
}

}  // namespace gridlane
