/*
 * Runs debug pages through ImGui and draws the result with the engine's own graphics. RunPages
 * drops the pages whose owner is gone, feeds the input to ImGui and calls the others between
 * NewFrame and Render; Draw then shows that finished frame, so it belongs after RunPages. The
 * widgets also note their text and place in a list that lasts until the next RunPages. Pages,
 * items and open groups are shared by the whole program without a lock, so all calls must come
 * from one thread.
 */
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
    // Turns empty when the owner is destroyed, which is how RunPages finds pages to drop.
    Ref<const Object> owner;
    std::function<void()> draw;
};

std::vector<Page> s_pages;
std::vector<ImmediateGui::Item> s_items;
std::string s_groups;    // names of the groups that are open
bool s_isShown = false;  // whether the last frame had pages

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
        // ImGui works in units of this many pixels, so that letters grow with the screen: a height
        // of 2160 gives 2. Below a height of 540 it stays at 0.5.
        m_scale = std::max(screen.y / kReferenceHeight, 0.5f);
        io.DisplaySize = {screen.x / m_scale, screen.y / m_scale};
        // ImGui demands a time step above zero, even when the clock stands still.
        io.DeltaTime = std::max(Clock::UnscaledFrameTime(), 0.001f);
        glm::vec2 pointer = Input::PointerPosition();
        // ImGui counts y from the top, the engine from the bottom.
        io.MousePos = {pointer.x / m_scale, (screen.y - pointer.y) / m_scale};
        // A button that is pressed and released within one frame is reported as released in the next one, or ImGui
        // would never see the click.
        const std::vector<Touch>& touches = Input::Touches();
        io.MouseDown[0] = !touches.empty() && (touches.front().began || !touches.front().ended);
        io.KeyCtrl = Input::IsHeld(Key::LeftControl) || Input::IsHeld(Key::RightControl);
        io.KeyShift = Input::IsHeld(Key::LeftShift) || Input::IsHeld(Key::RightShift);
        for (const InputEvent& event : Input::Events()) {
            if (event.kind == InputKind::Scroll) {
                io.MouseWheel += event.scroll.y;
            } else if (event.kind == InputKind::Text) {
                io.AddInputCharactersUTF8(event.text.c_str());
            } else if (event.kind == InputKind::KeyDown || event.kind == InputKind::KeyUp) {
                // The engine's key numbers serve as indices here, and the KeyMap filled by the
                // constructor uses the same ones. A key stays down over the frames until its KeyUp
                // arrives.
                io.KeysDown[static_cast<int>(event.key)] = event.kind == InputKind::KeyDown;
            }
        }
    }

    // Turns an area of ImGui into screen pixels with y upwards. On a screen 1080 high with scale
    // 1, an area from y 100 to 140 has its lower edge at 940 and is 40 high.
    Rect InPixels(const ImRect& area) const {
        float bottom = static_cast<float>(Window::ScreenSize().y) - area.Max.y * m_scale;
        return {.min = {area.Min.x * m_scale, bottom}, .size = glm::vec2(area.GetWidth(), area.GetHeight()) * m_scale};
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
        for (int i = 0; i < drawn.CmdListsCount; ++i) {
            const ImDrawList* list = drawn.CmdLists[i];
            std::vector<MeshVertex> vertices;
            for (const ImDrawVert& vertex : list->VtxBuffer) {
                ImVec4 color = ImGui::ColorConvertU32ToFloat4(vertex.col);
                // The constructor stores the letters with the lowest row first, so v has to be
                // turned over.
                vertices.push_back({.position = {place(vertex.pos.x, vertex.pos.y), 0},
                                    .uv = {vertex.uv.x, 1 - vertex.uv.y},
                                    .color = Color(color.x, color.y, color.z, color.w).ToBytes()});
            }
            for (const ImDrawCmd& command : list->CmdBuffer) {
                const ImDrawIdx* first = list->IdxBuffer.Data + command.IdxOffset;
                // The mesh is filled anew for each command and drawn at once. The command's
                // VtxOffset isn't added, because ImGui leaves it at 0 unless a backend flag allows
                // it, and that flag isn't set here.
                m_mesh.Set(vertices, {first, first + command.ElemCount});
                const ImVec4& clip = command.ClipRect;
                // In ImGui's rectangle w is the lower edge, so it belongs to the minimum once y
                // points upwards.
                Graphics::SetGlobal(clipArea, glm::vec4(place(clip.x, clip.w), place(clip.z, clip.y)));
                // The id is the pointer given to SetTexID. A page that draws a picture of its own
                // must pass a Texture pointer as well.
                m_material.Set("_MainTex", Ref(static_cast<Texture*>(command.TextureId)).Share());
                Graphics::Draw(m_mesh, m_material, glm::mat4(1));
            }
        }
        // Later drawings must not be cut off by the last clip area.
        Graphics::EnableKeyword("CLIPPED", false);
    }

private:
    Context() : m_material(Assets::Get<Shader>("interface")) {
        // Has to come first: the style and the settings below belong to the context.
        ImGui::CreateContext();
        ImGui::StyleColorsDark();
        ImGuiIO& io = ImGui::GetIO();
        // Keeps ImGui from loading and saving the places of its windows in a file.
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
        // ImGui's first row is the top one, so the rows are copied in reverse order. This relies
        // on the pixels of a row lying side by side in the Picture.
        for (int y = size.y - 1; y >= 0; --y, row += size.x) {
            std::copy_n(row, size.x, &letters.At(0, y));
        }
        m_letters = std::make_shared<Texture>(std::move(letters));
        // ImGui keeps only the bare pointer; m_letters keeps the texture alive.
        io.Fonts->SetTexID(m_letters.get());
    }

    Material m_material;
    Mesh m_mesh;
    std::shared_ptr<Texture> m_letters;
    float m_scale = 1;
};

/// A stretch of a text in one colour.
struct Run {
    std::string text;
    ImVec4 color;
};

// Splits a tagged text into pieces of one colour, starting from ImGui's current text colour. The
// positions count whole characters and not bytes, so the text is cut first and turned into UTF-8
// afterwards.
std::vector<Run> RunsOf(std::string_view tagged) {
    ImVec4 plain = ImGui::GetStyleColorVec4(ImGuiCol_Text);
    Color32 base = Color(plain.x, plain.y, plain.z, plain.w).ToBytes();
    TaggedText text = TaggedText::Read(tagged, {base, ImGui::GetFontSize(), false});
    std::vector<Run> runs;
    for (size_t i = 0; i < text.runs.size(); ++i) {
        size_t first = text.runs[i].first;
        // A run ends where the next begins, and the last one at the end of the text.
        size_t end = i + 1 < text.runs.size() ? text.runs[i + 1].first : text.characters.size();
        Color color = text.runs[i].style.color;
        runs.push_back({ToUtf8(std::u32string_view(text.characters).substr(first, end - first)),
                        {color.r, color.g, color.b, color.a}});
    }
    return runs;
}

std::string Joined(const std::vector<Run>& runs) {
    std::string text;
    for (const Run& run : runs) {
        text += run.text;
    }
    return text;
}

}  // namespace

void ImmediateGui::Add(const Object* owner, std::function<void()> draw) {
    s_pages.push_back({owner, std::move(draw)});
}

void ImmediateGui::Remove(const Object* owner) {
    std::erase_if(s_pages, [owner](const Page& page) { return page.owner == owner; });
}

void ImmediateGui::Text(std::string_view tagged) {
    std::vector<Run> runs = RunsOf(tagged);
    for (const Run& run : runs) {
        if (&run != &runs.front()) {
            // Puts the run right behind the previous one; ImGui would begin a new line for it.
            ImGui::SameLine(0, 0);
        }
        ImGui::PushStyleColor(ImGuiCol_Text, run.color);
        ImGui::TextUnformatted(run.text.c_str());
        ImGui::PopStyleColor();
    }
    Note(Joined(runs), false);
}

bool ImmediateGui::Button(std::string_view tagged, bool isEnabled, glm::vec2 size) {
    std::vector<Run> runs = RunsOf(tagged);
    std::string label = Joined(runs);
    ImGui::BeginDisabled(!isEnabled);
    // The label is still given to ImGui, which needs it for the size and the identity of the
    // button, but it's written invisibly. The runs are drawn over it below.
    ImGui::PushStyleColor(ImGuiCol_Text, 0);  // ImGui would write it in one colour
    bool isPressed = ImGui::Button(label.c_str(), {size.x, size.y});
    ImGui::PopStyleColor();

    const ImGuiStyle& style = ImGui::GetStyle();
    auto vector = [](ImVec2 theirs) { return glm::vec2(theirs.x, theirs.y); };
    // What remains beside text and padding is shared out by the alignment. A button 200 wide with
    // a text of 80 and a padding of 4 has 112 left, so at 0.5 the text begins at 4 + 56 = 60.
    glm::vec2 room = vector(ImGui::GetItemRectSize()) - vector(ImGui::CalcTextSize(label.c_str())) -
                     2.f * vector(style.FramePadding);
    glm::vec2 pen = vector(ImGui::GetItemRectMin()) + vector(style.FramePadding) + room * vector(style.ButtonTextAlign);
    for (const Run& run : runs) {
        // GetColorU32 multiplies by the style's alpha, so the runs fade with a disabled button.
        ImGui::GetWindowDrawList()->AddText({pen.x, pen.y}, ImGui::GetColorU32(run.color), run.text.c_str());
        pen.x += ImGui::CalcTextSize(run.text.c_str()).x;
    }
    // Drawing text into the window's list makes no new item, so the last item is still the button.
    Note(label);
    ImGui::EndDisabled();
    return isPressed;
}

bool ImmediateGui::Toggle(const std::string& label, bool& value) {
    bool hasChanged = ImGui::Checkbox(label.c_str(), &value);
    Note(label);
    return hasChanged;
}

void ImmediateGui::Note(std::string_view text, bool takesTaps) {
    const ImGuiWindow& window = *ImGui::GetCurrentWindowRead();
    // ImGui skips the items of a collapsed window, for example, and the last rectangle would then
    // not be this widget's.
    if (!window.SkipItems) {
        const Context& context = Context::Get();
        s_items.push_back({.groups = s_groups,
                           .text = std::string(text),
                           .area = context.InPixels({ImGui::GetItemRectMin(), ImGui::GetItemRectMax()}),
                           .view = context.InPixels(window.InnerClipRect),
                           .takesTaps = takesTaps && !(ImGui::GetItemFlags() & ImGuiItemFlags_Disabled)});
    }
}

// Remembers the length before its name is added, so groups nest: "b" inside "a" makes "a/b/", and
// its end cuts this back to "a/". The same name is pushed as an ImGui ID, which lets equal labels
// in different groups be told apart.
ImmediateGui::Group::Group(std::string_view name) : m_lengthBefore(s_groups.size()) {
    ImGui::PushID(name.data(), name.data() + name.size());
    s_groups.append(name).append("/");
}

ImmediateGui::Group::~Group() {
    // Also runs when a page throws, so the next page doesn't inherit its groups.
    s_groups.resize(m_lengthBefore);
    // The lowest entry is the window's own and must stay.
    if (ImGui::GetCurrentWindowRead()->IDStack.Size > 1) {  // a page that fails may have left another window open
        ImGui::PopID();
    }
}

const std::vector<ImmediateGui::Item>& ImmediateGui::Items() {
    return s_items;
}

bool ImmediateGui::TakesPointerAt(glm::vec2 place) {
    auto isThere = [place](const ImGuiWindow* window) {
        return window->Active && !window->Hidden && !(window->Flags & ImGuiWindowFlags_NoMouseInputs) &&
               Context::Get().InPixels(window->OuterRectClipped).Contains(place);
    };
    // Before the first page there is no ImGui context, so s_isShown has to be tested first.
    return s_isShown && std::ranges::any_of(ImGui::GetCurrentContext()->Windows, isThere);
}

void ImmediateGui::RunPages() {
    std::erase_if(s_pages, [](const Page& page) { return !page.owner; });
    s_items.clear();
    s_isShown = !s_pages.empty();
    if (!s_isShown) {
        return;
    }
    Context::Get().Feed();
    ImGui::NewFrame();
    // Goes through a copy because a page may add or remove pages while it runs. An added page
    // waits for the next frame; a removed one whose turn is still to come is drawn once more if
    // its owner lives.
    for (const Page& page : std::vector(s_pages)) {
        try {
            if (page.owner) {  // an earlier page may have destroyed the owner
                page.draw();
            }
        } catch (...) {
            // One failing page doesn't stop the others, and Render still ends the frame that
            // NewFrame began.
            Log::Exception("A debug page");
            ImGui::ErrorCheckEndFrameRecover(nullptr);  // closes what the page has left open
        }
    }
    ImGui::Render();
}

void ImmediateGui::Draw() {
    // Without pages RunPages began no new frame, and ImGui's data would be old or absent.
    if (s_isShown) {
        Context::Get().Show(*ImGui::GetDrawData());
    }
}

}  // namespace engine
