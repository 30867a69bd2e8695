#include "engine/ui/immediate_gui.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <glm/gtc/matrix_transform.hpp>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/text/text_tags.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"

namespace engine {

namespace {

struct Page {
    Ref<const Object> owner;
    std::function<void()> draw;
};

std::vector<Page> s_pages;

/// Never destroyed: its texture would outlive the drawing context.
class Context {
public:
    static Context& Get() {
        static auto* context = new Context;
        return *context;
    }

    void Feed() {
        constexpr float kReferenceHeight = 1080;
        ImGuiIO& io = ImGui::GetIO();
        glm::vec2 screen = Window::ScreenSize();
        m_scale = std::max(screen.y / kReferenceHeight, 0.5f);
        io.DisplaySize = {screen.x / m_scale, screen.y / m_scale};
        io.DeltaTime = std::max(Clock::UnscaledFrameTime(), 0.001f);
        glm::vec2 pointer = Input::PointerPosition();
        io.MousePos = {pointer.x / m_scale, (screen.y - pointer.y) / m_scale};
        io.MouseDown[0] = !Input::Touches().empty() && !Input::Touches().front().ended;
        io.KeyCtrl = Input::IsHeld(Key::LeftControl) || Input::IsHeld(Key::RightControl);
        io.KeyShift = Input::IsHeld(Key::LeftShift) || Input::IsHeld(Key::RightShift);
        for (const InputEvent& event : Input::Events()) {
            if (event.kind == InputKind::Scroll) {
                io.MouseWheel += event.scroll.y;
            } else if (event.kind == InputKind::Text) {
                io.AddInputCharactersUTF8(event.text.c_str());
            } else if (event.kind == InputKind::KeyDown || event.kind == InputKind::KeyUp) {
                io.KeysDown[static_cast<int>(event.key)] = event.kind == InputKind::KeyDown;
            }
        }
    }

    void Show(const ImDrawData& drawn) {
        static const ValueId clipArea = "_ClipArea";
        static const ValueId clipShape = "_ClipShape";
        glm::vec2 screen = Window::ScreenSize();
        auto place = [&](float x, float y) { return glm::vec2(x * m_scale, screen.y - y * m_scale); };
        Graphics::SetTarget(nullptr);
        Graphics::SetCamera(glm::mat4(1), glm::ortho(0.f, screen.x, 0.f, screen.y, -1.f, 1.f));
        Graphics::EnableKeyword("CLIPPED");
        Graphics::SetGlobal(clipShape, glm::vec4(0, 1, 0, 0));
        for (const ImDrawList* list : std::span(drawn.CmdLists, static_cast<size_t>(drawn.CmdListsCount))) {
            std::vector<MeshVertex> vertices;
            for (const ImDrawVert& vertex : list->VtxBuffer) {
                ImVec4 color = ImGui::ColorConvertU32ToFloat4(vertex.col);
                vertices.push_back({.position = {place(vertex.pos.x, vertex.pos.y), 0},
                                    .uv = {vertex.uv.x, 1 - vertex.uv.y},
                                    .color = Color(color.x, color.y, color.z, color.w).ToBytes()});
            }
            for (const ImDrawCmd& command : list->CmdBuffer) {
                const ImDrawIdx* first = list->IdxBuffer.Data + command.IdxOffset;
                m_mesh.Set(vertices, {first, first + command.ElemCount});
                const ImVec4& clip = command.ClipRect;
                Graphics::SetGlobal(clipArea, glm::vec4(place(clip.x, clip.w), place(clip.z, clip.y)));
                m_material.Set("_MainTex", Ref(static_cast<Texture*>(command.TextureId)).Share());
                Graphics::Draw(m_mesh, m_material, glm::mat4(1));
            }
        }
        Graphics::EnableKeyword("CLIPPED", false);
    }

private:
    Context() : m_material(Assets::Get<Shader>("interface")) {
        ImGui::CreateContext();
        ImGui::StyleColorsDark();
        ImGuiIO& io = ImGui::GetIO();
        io.IniFilename = nullptr;
        const std::pair<ImGuiKey, Key> keys[] = {{ImGuiKey_Tab, Key::Tab},
                                                 {ImGuiKey_LeftArrow, Key::Left},
                                                 {ImGuiKey_RightArrow, Key::Right},
                                                 {ImGuiKey_UpArrow, Key::Up},
                                                 {ImGuiKey_DownArrow, Key::Down},
                                                 {ImGuiKey_Home, Key::Home},
                                                 {ImGuiKey_End, Key::End},
                                                 {ImGuiKey_Delete, Key::Delete},
                                                 {ImGuiKey_Backspace, Key::Backspace},
                                                 {ImGuiKey_Enter, Key::Enter},
                                                 {ImGuiKey_Escape, Key::Escape},
                                                 {ImGuiKey_A, Key::A},
                                                 {ImGuiKey_C, Key::C},
                                                 {ImGuiKey_V, Key::V},
                                                 {ImGuiKey_X, Key::X}};
        for (const auto& [theirs, ours] : keys) {
            io.KeyMap[theirs] = static_cast<int>(ours);
        }
        constexpr float kLetters = 22;
        std::string font = (Assets::Root() / "fonts/Inter-Regular.otf").string();
        io.Fonts->AddFontFromFileTTF(font.c_str(), kLetters, nullptr, io.Fonts->GetGlyphRangesCyrillic());

        unsigned char* pixels = nullptr;
        glm::ivec2 size;
        io.Fonts->GetTexDataAsRGBA32(&pixels, &size.x, &size.y);
        Picture letters(size);
        const auto* row = reinterpret_cast<const Color32*>(pixels);
        for (int y = size.y - 1; y >= 0; --y, row += size.x) {
            std::copy_n(row, size.x, &letters.At(0, y));
        }
        m_letters = std::make_shared<Texture>(std::move(letters));
        io.Fonts->SetTexID(m_letters.get());
    }

    Material m_material;
    Mesh m_mesh;
    std::shared_ptr<Texture> m_letters;
    float m_scale = 1;
};

}  // namespace

void ImmediateGui::Add(const Object* owner, std::function<void()> draw) {
    s_pages.push_back({owner, std::move(draw)});
}

void ImmediateGui::Remove(const Object* owner) {
    std::erase_if(s_pages, [owner](const Page& page) { return page.owner == owner; });
}

void ImmediateGui::Text(std::string_view tagged) {
    ImVec4 plain = ImGui::GetStyleColorVec4(ImGuiCol_Text);
    Color32 base = Color(plain.x, plain.y, plain.z, plain.w).ToBytes();
    TaggedText text = TaggedText::Read(tagged, {base, ImGui::GetFontSize(), false});
    for (size_t i = 0; i < text.runs.size(); ++i) {
        size_t end = i + 1 < text.runs.size() ? text.runs[i + 1].first : text.characters.size();
        std::string part =
            ToUtf8(std::u32string_view(text.characters).substr(text.runs[i].first, end - text.runs[i].first));
        Color color = text.runs[i].style.color;
        if (i > 0) {
            ImGui::SameLine(0, 0);
        }
        ImGui::PushStyleColor(ImGuiCol_Text, {color.r, color.g, color.b, color.a});
        ImGui::TextUnformatted(part.c_str());
        ImGui::PopStyleColor();
    }
}

bool ImmediateGui::TakesPointer() {
    return !s_pages.empty() && ImGui::GetCurrentContext() && ImGui::GetIO().WantCaptureMouse;
}

void ImmediateGui::Draw() {
    std::erase_if(s_pages, [](const Page& page) { return !page.owner; });
    if (s_pages.empty()) {
        return;
    }
    Context& context = Context::Get();
    context.Feed();
    ImGui::NewFrame();
    for (const Page& page : std::vector(s_pages)) {
        try {
            page.draw();
        } catch (...) {
            Log::Exception("A debug page");
            ImGui::ErrorCheckEndFrameRecover(nullptr);  // closes what the page has left open
        }
    }
    ImGui::Render();
    context.Show(*ImGui::GetDrawData());
}

}  // namespace engine
