/*
 * Draws the panel anew in each frame as one ImGui window, and keeps what must outlast a frame: the
 * sections, what is unfolded, and how far the panel has slid. Enabling the component adds Draw to
 * ImmediateGui, disabling it removes it. Draw sets up look and window, then draws the top buttons
 * and the list, in which DrawFold shows a section as a button or runs its callback. The middle
 * button and Escape both lead to SetVisible, which also switches the game's input.
 */
#include "tools/debug/debug_panel.h"

#include <imgui.h>
#include <imgui_internal.h>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/ui/pointer.h"
#include "foundation/events/event_router.h"
#include "tools/debug/debug_controls.h"

namespace gridlane {

DESCRIBED(DebugPanel)

namespace {

constexpr int kLeastWidth = 320;
constexpr int kMostWidth = 8192;
constexpr float kFoldedButtonLetters = 11;  // a common width, so that the buttons of several rows form columns

// Lightens by mixing towards the text colour, which is first given the same alpha so that the
// mixing leaves the transparency as it was.
ImVec4 Tinted(const Color& color, float lighter = 0) {
    Color mixed = Mix(color, Look::kText.WithAlpha(color.a), lighter);
    return {mixed.r, mixed.g, mixed.b, mixed.a};
}

/// Gives ImmediateGui the game's look, at the panel's scale, as long as this object lives.
class PanelLook {
public:
    explicit PanelLook(float scale) : m_before(ImGui::GetStyle()) {
        ImGuiStyle& style = ImGui::GetStyle();
        style.WindowPadding = {20, 0};
        style.WindowMinSize = {1, 1};
        style.WindowBorderSize = 0;
        style.FramePadding = {14, 6};
        style.FrameRounding = 6;
        style.ItemSpacing = {10, 8};
        style.IndentSpacing = 16;
        style.ScrollbarSize = 20;
        style.DisabledAlpha = 0.4f;
        // Must come after the sizes above, because it multiplies what is in the style at this
        // moment: a padding of 14 becomes 21 at scale 1.5. Since the destructor puts the whole
        // style back, the factors of successive frames don't add up.
        style.ScaleAllSizes(scale);
        style.Colors[ImGuiCol_Text] = Tinted(Look::kText);
        style.Colors[ImGuiCol_CheckMark] = Tinted(Look::kGood);
        // Relies on ImGui listing the hovered and active colours directly after the plain one. The
        // three states are mixed with 0.05, 0.15 and 0.25 of the text colour.
        for (ImGuiCol plain : {ImGuiCol_Button, ImGuiCol_FrameBg, ImGuiCol_ScrollbarGrab}) {
            for (int state = 0; state < 3; ++state) {  // normal, under the pointer, pressed
                style.Colors[plain + state] = Tinted(Look::kLine, 0.05f + 0.1f * static_cast<float>(state));
            }
        }
    }
    ~PanelLook() { ImGui::GetStyle() = m_before; }

private:
    ImGuiStyle m_before;
};

bool StyledButton(const std::string& label, const DebugGuiStyle& style, glm::vec2 size) {
    ImGui::PushStyleColor(ImGuiCol_Button, Tinted(style.fill));
    ImGui::PushStyleColor(ImGuiCol_ButtonHovered, Tinted(style.fill, 0.1f));
    ImGui::PushStyleColor(ImGuiCol_ButtonActive, Tinted(style.fill, 0.2f));
    ImGui::PushStyleColor(ImGuiCol_Text, Tinted(style.text));
    bool isPressed = ImmediateGui::Button(label, true, size);
    ImGui::PopStyleColor(4);
    return isPressed;
}

// Catches the exception within the group, so that the message appears in the section's place and
// the sections after it are still drawn.
void DrawGuarded(const std::string& name, const DebugPanel::RenderDebugGUI& content) {
    ImmediateGui::Group group(name);
    try {
        content();
    } catch (const std::exception& error) {
        ImmediateGui::Text("<color=bad>Error in the code! See console!</color>");
        ImmediateGui::Text(error.what());
        Log::Exception("The debug section " + name);
    }
}

}  // namespace

void DebugPanel::OnCreated() {
    SetInstance();
    SetEnabled(false);
}

void DebugPanel::OnEnabled() {
    ImmediateGui::Add(this, [this] { Draw(); });
}

void DebugPanel::OnFrame() {
    // The claim exists only while the panel is open, so Escape is ignored here when it is closed.
    // Passing the claim asks for the key as its owner.
    if (m_escapeClaim && Input::WentDown(Key::Escape, &*m_escapeClaim)) {
        Close();
    }
}

void DebugPanel::OnDisabled() {
    ImmediateGui::Remove(this);
}

// ---- Sections

void DebugPanel::RegisterSection(std::string sName, int nPriority, RenderDebugGUI callback) {
    if (!Exists()) {
        return;
    }
    std::vector<DebugSection>& sections = Get()->m_debugSections;
    sections.push_back({nPriority, std::move(sName), std::move(callback)});
    // For Priority both sorts run, and the second, being stable, keeps the order by name among
    // equals: (20, B), (10, C), (20, A) becomes C, A, B. Title stops after the first sort, and
    // InitOrder leaves the section at the end.
    if (Get()->m_sortOrder != SortOrder::InitOrder) {
        std::ranges::stable_sort(sections, {}, &DebugSection::sName);
    }
    if (Get()->m_sortOrder == SortOrder::Priority) {
        std::ranges::stable_sort(sections, {}, &DebugSection::priority);
    }
}

void DebugPanel::UnregisterSection(const std::string& sName) {
    if (!Exists()) {
        return;
    }
    std::vector<DebugSection>& sections = Get()->m_debugSections;
    if (auto first = std::ranges::find(sections, sName, &DebugSection::sName); first != sections.end()) {
        sections.erase(first);
    }
}

void DebugPanel::Foldable(DebugRow& row, const std::string& name, const RenderDebugGUI& content,
                          const std::string& title) {
    DebugPanel& panel = *Get();
    // ImGui mixes the surrounding ids into this one, so foldables of the same name in two sections
    // open separately.
    ImGuiID id = ImGui::GetID(name.c_str());
    bool isOpen = panel.m_openFoldables.contains(id);
    // Toggles the entry: erase returns 0 if the id wasn't in the set, and then it is inserted. The
    // content is drawn according to isOpen, so a press shows in the next frame.
    if (panel.DrawFold(row, name, title.empty() ? name : title, isOpen, content) && !panel.m_openFoldables.erase(id)) {
        panel.m_openFoldables.insert(id);
    }
}

bool DebugPanel::DebugIntControls(const std::string& label, int& value, int min, int max, int increment) {
    // Steps in 64 bits, so that a value near the limits of int can't overflow before it is
    // clamped. With max 10 and increment 5, a press at 9 gives 14, then 10, and returns true;
    // another press returns false. A value that starts out of bounds is pulled in without a press,
    // which also counts as a change.
    int64_t stepped = value;
    DebugRow row(label);
    row.Text(label, DebugRow::kWide);
    stepped -= row.Button("  -  ") ? increment : 0;
    row.Text(std::to_string(value), 2);
    stepped += row.Button("  +  ") ? increment : 0;
    int before = std::exchange(value, static_cast<int>(std::clamp<int64_t>(stepped, min, max)));
    return value != before;
}

// ---- Opening and closing

void DebugPanel::Close() {
    if (IsOpen()) {
        Get()->SetVisible(false);
    }
}

void DebugPanel::SetVisible(bool isVisible) {
    m_isVisible = isVisible;
    // Drops the old claim first, so that closing leaves none and opening makes a fresh one.
    m_escapeClaim.reset();
    if (isVisible) {
        Input::ClaimKey(Key::Escape, &m_escapeClaim.emplace());
        // Remembers whether pointer input was on, so that closing the panel doesn't switch on what
        // something else had switched off before.
        m_hasTurnedInputOff = PointerInput::IsEnabled();
    }
    if (m_hasTurnedInputOff) {
        PointerInput::Enable(!isVisible);
    }
    Route(UIEventCode::Screen_EnableInput, !isVisible);
    VisibilityChanged.Raise(isVisible);
}

// ---- Drawing

float DebugPanel::Scale() const {
    // A window 2048 wide with m_screenWidth 1024 gives 2. One 512 wide gives 0.5, which
    // m_onlyScaleForBiggerScreens turns into 1.
    float scale = ImGui::GetIO().DisplaySize.x / static_cast<float>(m_screenWidth);
    return m_scaleDebugPanel && (!m_onlyScaleForBiggerScreens || scale > 1) ? scale : 1;
}

void DebugPanel::Draw() {
    float scale = Scale();
    ImVec2 screen = ImGui::GetIO().DisplaySize;
    float topScale = std::clamp(scale, 1.f, 1.75f);  // the closing button must stay readable
    glm::vec2 buttonSize = m_buttonSize * topScale;
    float left = m_xPosition * screen.x - buttonSize.x / 2;

    // When the panel is closed, its window is only as large as its button, so that the rest takes touches for the game.
    bool isOut = m_transitionScale > 0;
    // Must live until the end of the method. Its destructor also undoes the changes to padding and
    // background below.
    PanelLook look(scale);
    ImGui::GetStyle().WindowPadding.x *= isOut ? 1 : 0;
    ImGui::GetStyle().Colors[ImGuiCol_WindowBg] = Tinted(isOut ? BackgroundStyle().fill : Look::kClear);
    ImGui::SetNextWindowPos({isOut ? 0 : left, 0});
    // While sliding, the height is a share of the screen, but at least that of the button: at 0.5
    // on a screen 1000 high it is 500.
    ImGui::SetNextWindowSize({isOut ? screen.x : buttonSize.x, std::max(m_transitionScale * screen.y, buttonSize.y)});
    ImGui::Begin("Debug panel", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoScrollWithMouse |
                     ImGuiWindowFlags_NoFocusOnAppearing);
    // Repeated in each frame, so that a window opened later doesn't cover the panel.
    ImGui::BringWindowToDisplayFront(ImGui::GetCurrentWindow());
    ImGui::SetWindowFontScale(topScale);
    DrawTopButtons(buttonSize, left);
    ImGui::SetWindowFontScale(scale);
    if (isOut) {
        DisplayDebugPanel(buttonSize.y * 1.25f);
    }
    ImGui::End();

    // At speed 3 and 60 frames a second the step is 0.05, so opening takes 20 frames. The clamp
    // ends the slide at exactly 0 or 1, and 0 is what isOut tests for.
    float step = m_transitionSpeed * Clock::UnscaledFrameTime();
    m_transitionScale = std::clamp(m_transitionScale + (m_isVisible ? step : -step), 0.f, 1.f);
}

void DebugPanel::DrawTopButtons(glm::vec2 buttonSize, float left) {
    auto buttonAt = [&](float x, const char* label, const DebugGuiStyle& style) {
        ImGui::SetCursorScreenPos({x, 0});
        return StyledButton(label, style, buttonSize);
    };
    float margin = ImGui::GetStyle().WindowPadding.x;
    if (m_isVisible && buttonAt(margin, "Chunkier", OpenButtonStyle())) {
        // Multiplies before dividing, to lose little to whole numbers: 1024 becomes 768, and 400
        // would become 300 but stops at 320. A smaller width raises the scale.
        m_screenWidth = std::max(m_screenWidth * 3 / 4, kLeastWidth);
    }
    if (m_isVisible && buttonAt(ImGui::GetIO().DisplaySize.x - margin - buttonSize.x, "Slimmer", OpenButtonStyle())) {
        m_screenWidth = std::min(m_screenWidth * 4 / 3, kMostWidth);
    }
    // Just one of the three buttons is drawn in the middle. The last has a blank label and a clear
    // fill, yet still takes the press.
    if (m_isVisible                    ? buttonAt(left, "Close Debug", CloseButtonStyle())
        : m_shouldDebugButtonBeVisible ? buttonAt(left, "Open Debug", TopOpenButtonStyle())
                                       : buttonAt(left, " ", {Look::kClear})) {
        SetVisible(!m_isVisible);
        // SetVisible has already changed m_isVisible, so the event names the new state.
        Route(AnalyticsEventCode::Generic_Event,
              std::string(m_isVisible ? "Debug.Panel.Opened" : "Debug.Panel.Closed"));
    }
}

void DebugPanel::DisplayDebugPanel(float top) {
    ImGui::SetCursorPosY(top);
    if (ImGui::BeginChild("List")) {
        ImmediateGui::Group group("Sections");
        ImGui::PushTextWrapPos(0);
        DebugRow row;
        // Uses indices and a copy, because a section may register others or remove itself.
        for (size_t i = 0; i < m_debugSections.size(); ++i) {
            DebugSection section = m_debugSections[i];
            // The index keeps the ids of sections with equal names apart.
            ImGui::PushID(static_cast<int>(i));
            // The callback runs inside DrawFold and may shorten the list, so the index is checked
            // again before writing to it.
            if (DrawFold(row, section.sName, section.sName, section.bOpened, section.callback) &&
                i < m_debugSections.size()) {
                m_debugSections[i].bOpened = !section.bOpened;
            }
            ImGui::PopID();
        }
        ImGui::PopTextWrapPos();
        ImGui::Spacing();
    }
    // ImGui wants this call even if BeginChild returned false.
    ImGui::EndChild();
}

bool DebugPanel::DrawFold(DebugRow& row, const std::string& name, const std::string& title, bool isOpen,
                          const RenderDebugGUI& content) {
    if (!isOpen) {
        // Short names share the common width, 143 units at font size 13; a longer name widens its
        // own button.
        float width = std::max(kFoldedButtonLetters * ImGui::GetFontSize(), DebugRow::ButtonWidth(name));
        row.MakeRoomFor(width);
        return StyledButton(name, OpenButtonStyle(), {width, 0});
    }
    // The content will be drawn outside the row, so the next folded button must not be placed
    // beside the last item of it.
    row.BeginAgain();
    ImVec2 corner = ImGui::GetCursorScreenPos();
    float width = ImGui::GetContentRegionAvail().x;
    ImGui::PushStyleVar(ImGuiStyleVar_ButtonTextAlign, {0, 0.5f});
    bool isPressed = StyledButton(title, TitleStyle(), {width, 0});
    ImGui::PopStyleVar();
    ImGui::Indent();
    DrawGuarded(name, content);
    ImGui::Unindent();
    // The frame comes last because its height is known only once the content has moved the cursor
    // down. The corner was noted before the title for this.
    ImGui::GetWindowDrawList()->AddRect(corner, {corner.x + width, ImGui::GetCursorScreenPos().y},
                                        ImGui::GetColorU32(Tinted(CloseButtonStyle().fill)),
                                        ImGui::GetStyle().FrameRounding, 0, 2);
    ImGui::Spacing();
    return isPressed;
}

}  // namespace gridlane
