/*
 * Turns each drawing call into an entry for DrawList and keeps the state that these calls share in
 * one object. Prepare picks the program for a material, a pass and the keywords, then collects a
 * value or a texture for each of its uniforms. DrawTriangles adds whatever shape is bound at that
 * moment, so the shape must be bound before it runs. Camera, globals and keywords are read when a
 * drawing is made, so a change affects only later drawings. EndFrame advances the frame counter,
 * which decides when borrowed targets are lent again or freed.
 */
#include "engine/view/graphics.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <set>
#include <tuple>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/program/thread_time.h"
#include "engine/view/cube_map.h"
#include "engine/view/draw_list.h"
#include "engine/view/window.h"

namespace engine {

namespace {

// A target of the pool that BorrowTarget lends from. The pool holds one reference itself, so a use
// count of 1 means that nobody else has the target.
struct Borrowed {
    std::shared_ptr<RenderTexture> texture;
    // The frame in which it was last lent. EndFrame moves this on while somebody still holds the
    // target.
    int64_t lastFrame;
};

/// Shaders that the driver has yet to compile: see Graphics::SetGradual.
struct NewShaders {
    using Variant = std::tuple<const Shader*, int, uint32_t>;  // the pass and the keywords
    // Only the Draw for meshes checks and fills this set. Quads and Blit are drawn however much
    // time new shaders have taken.
    std::set<Variant> compiled;
    bool areGradual = false;
    double milliseconds = 0;  // spent on compiling in this frame
    bool leftOut = false;     // whether some things of this frame weren't drawn
    bool isComplete = true;   // whether the last frame was complete
};

struct State {
    std::shared_ptr<RenderTexture> target;  // none: the screen
    ShaderValues globals;
    std::vector<std::string> keywords;
    glm::mat4 viewProjection{1};
    std::vector<Borrowed> borrowed;
    glm::ivec2 screenSize = Window::ScreenSize();  // in the last frame
    NewShaders newShaders;
    DrawList::Drawing drawing;  // used again for each drawing, so that its lists keep their memory
    int64_t frame = 0;
    size_t triangles = 0;
    int qualityLevel = 2;
    bool draws = true;
};

/// Never destroyed: its textures would outlive the drawing context.
State& TheState() {
    static auto* state = new State;
    return *state;
}

// Prepare fills in the two matrices before it looks at the material or the globals, so neither can
// replace them. The camera's position is an ordinary global, which a material may override.
const ValueId kObjectToWorld = "_ObjectToWorld";
const ValueId kViewProjection = "_ViewProjection";
const ValueId kMainTexture = "_MainTex";
const ValueId kCameraPosition = "_CameraPosition";

// Stands in for a missing texture: a shader that multiplies by it leaves its colour as it was.
const Texture& White() {
    static const auto* white = new Texture(Picture({1, 1}, {255, 255, 255, 255}));
    return *white;
}

const Texture& GreyAllAround() {
    static const auto* grey = new CubeMap(1, [](glm::vec3) { return Color(0.5f, 0.5f, 0.5f); });
    return *grey;
}

// The material keeps the factor as a float. If it has none, or one that isn't listed here, the
// caller's fallback is used.
unsigned FactorOf(const Material& material, ValueId id, unsigned otherwise) {
    const float* factor = material.Values().Find<float>(id);
    switch (factor ? static_cast<int>(*factor) : -1) {
        case static_cast<int>(BlendFactor::Zero):
            return GL_ZERO;
        case static_cast<int>(BlendFactor::One):
            return GL_ONE;
        case static_cast<int>(BlendFactor::SourceAlpha):
            return GL_SRC_ALPHA;
        case static_cast<int>(BlendFactor::OneMinusSourceAlpha):
            return GL_ONE_MINUS_SRC_ALPHA;
        default:
            return otherwise;
    }
}

// The factors come in the order source colour, target colour, source alpha, target alpha. Mix
// expects colours that are already multiplied by their alpha: half opaque red arrives as (0.5, 0,
// 0, 0.5), and over white it gives (0.5 + 0.5, 0.5, 0.5). The default replaces what was there.
glm::uvec4 BlendOf(const Material& material) {
    static const ValueId ids[] = {"_SrcColourBlend", "_DstColourBlend", "_SrcAlphaBlend", "_DstAlphaBlend"};
    switch (material.GetShader()->BlendMode()) {
        case Shader::Blend::Mix:
            return {GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA};
        case Shader::Blend::Add:
            return glm::uvec4(GL_ONE);
        case Shader::Blend::ByMaterial:
            return {FactorOf(material, ids[0], GL_ONE), FactorOf(material, ids[1], GL_ZERO),
                    FactorOf(material, ids[2], GL_ONE), FactorOf(material, ids[3], GL_ZERO)};
        default:
            return {GL_ONE, GL_ZERO, GL_ONE, GL_ZERO};
    }
}

/// The value for a uniform: the material's, else the one that is set for all shaders, else the shader's own.
const ShaderValue& ValueFor(const Shader::Uniform& uniform, const Material& material) {
    // The result refers into the material, the globals or the shader, and is good only until that
    // value changes. Prepare therefore uses or copies it at once.
    const ShaderValue* value = material.Values().Find(uniform.id);
    value = value ? value : TheState().globals.Find(uniform.id);
    return value ? *value : uniform.otherwise;
}

const Texture& TextureFor(const Shader::Uniform& uniform, const Material& material, const Texture* mainTexture) {
    if (mainTexture && uniform.id == kMainTexture) {
        return *mainTexture;
    }
    const auto* texture = std::get_if<std::shared_ptr<Texture>>(&ValueFor(uniform, material));
    return texture && *texture ? **texture : uniform.isCubeMap ? GreyAllAround() : White();
}

/// The keywords with which a material is drawn now.
uint32_t KeywordsFor(const Material& material) {
    // Each drawing gets its keywords here before Prepare runs, and Prepare uses the shader without
    // a check.
    if (!material.GetShader()) {
        throw std::invalid_argument("A material without a shader can't draw");
    }
    return material.Keywords() | Graphics::KeywordsOf(*material.GetShader());
}

/// Collects everything that the shader needs for the next drawing.
void Prepare(const Material& material, uint32_t keywords, const Texture* mainTexture, const glm::mat4& objectToWorld,
             int pass) {
    State& state = TheState();
    Shader& shader = *material.GetShader();
    DrawList::Drawing& drawing = state.drawing;
    drawing.shader = &shader;
    // The uniforms of this variant decide what is collected below, so the program has to be known
    // first.
    drawing.program = &shader.Variant(pass, keywords);
    drawing.blend = BlendOf(material);
    drawing.values.clear();
    drawing.textures.clear();
    for (const Shader::Uniform& uniform : drawing.program->uniforms) {
        // Uniforms with a texture unit go into one list and the others into a second. Both keep
        // the order of the program's uniforms; an entry that is skipped or moved would shift the
        // values after it.
        if (uniform.textureUnit >= 0) {
            const Texture& texture = TextureFor(uniform, material, mainTexture);
            drawing.textures.emplace_back(texture.Binding(), texture.Handle());
        } else if (uniform.id == kObjectToWorld) {
            drawing.values.emplace_back(objectToWorld);
        } else if (uniform.id == kViewProjection) {
            drawing.values.emplace_back(state.viewProjection);
        } else {
            drawing.values.push_back(ValueFor(uniform, material));
        }
    }
}

/// Draws triangles of the shape that is bound, with what Prepare has collected.
void DrawTriangles(size_t first, size_t count) {
    State& state = TheState();
    // Counted even while drawing is switched off, so the number still tells what the frame would
    // draw.
    state.triangles += count / 3;
    // The shape is taken from OpenGL's current binding, not from an argument. Callers bind their
    // mesh or quads just before.
    glGetIntegerv(GL_VERTEX_ARRAY_BINDING, &state.drawing.vertices);
    state.drawing.first = first;
    // With drawing off, the entry is still added, but with no vertices.
    state.drawing.count = state.draws ? count : 0;
    DrawList::Add(state.drawing);
}

const Mesh& WholeScreen() {
    // The corners of OpenGL's clip space, as two triangles. Their six indices are the count that
    // Blit passes on.
    static const auto* mesh = new Mesh({{.position = {-1, -1, 0}, .uv = {0, 0}},
                                        {.position = {-1, 1, 0}, .uv = {0, 1}},
                                        {.position = {1, 1, 0}, .uv = {1, 1}},
                                        {.position = {1, -1, 0}, .uv = {1, 0}}},
                                       {0, 1, 2, 2, 3, 0});
    return *mesh;
}

}  // namespace

// The state keeps a reference to the target, so a borrowed one isn't lent to somebody else while
// it is still set here. The viewport is set anew each time, since that of the last target may have
// another size.
void Graphics::SetTarget(const std::shared_ptr<RenderTexture>& target) {
    TheState().target = target;
    const RenderTexture& drawn = target ? *target : *Window::Get().Screen();
    DrawList::Add(DrawList::Target{drawn.Framebuffer()});
    SetViewport({0, 0}, drawn.Size());
}

const std::shared_ptr<RenderTexture>& Graphics::Target() {
    return TheState().target;
}

void Graphics::SetViewport(glm::ivec2 corner, glm::ivec2 size) {
    DrawList::Add(DrawList::Viewport{corner, size});
}

void Graphics::Clear(const Color& color) {
    // The colour is multiplied by its alpha, as Mix in BlendOf expects: (1, 0.5, 0, 0.5) clears to
    // (0.5, 0.25, 0, 0.5).
    glm::vec4 multiplied(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    DrawList::Add(DrawList::Clearing{GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, multiplied});
}

void Graphics::ClearDepth() {
    DrawList::Add(DrawList::Clearing{GL_DEPTH_BUFFER_BIT, glm::vec4(0)});
}

// The last column of the inverted view matrix is the camera's place in the world. For an unrotated
// camera at (0, 2, 5) the view moves everything by (0, -2, -5), and the column is (0, 2, 5, 1).
void Graphics::SetCamera(const glm::mat4& view, const glm::mat4& projection) {
    TheState().viewProjection = projection * view;
    SetGlobal(kCameraPosition, glm::inverse(view)[3]);
}

void Graphics::SetMirrored(bool mirrored) {
    DrawList::Add(DrawList::Mirror{mirrored});
}

void Graphics::Draw(const Mesh& mesh, const Material& material, const glm::mat4& objectToWorld, int pass) {
    constexpr double kMillisecondsAFrame = 10;
    NewShaders& shaders = TheState().newShaders;
    uint32_t keywords = KeywordsFor(material);
    bool isNew = !shaders.compiled.contains({material.GetShader().get(), pass, keywords});
    // The time is checked before a shader is compiled, so the last one may exceed the limit. If
    // two take 8 ms each, the second still starts at 8 and the third is left out at 16. It isn't
    // noted as compiled, so a later frame tries again. Outside a frame nothing is left out.
    if (isNew && shaders.areGradual && DrawList::IsInFrame() && shaders.milliseconds > kMillisecondsAFrame) {
        shaders.leftOut = true;  // new shaders have taken enough of this frame already
        return;
    }
    double start = isNew ? ThreadMilliseconds() : 0;
    Prepare(material, keywords, nullptr, objectToWorld, pass);
    // Bind runs while the arguments are evaluated, and so before DrawTriangles reads the binding.
    DrawTriangles(0, mesh.Bind());
    // Noted only after the drawing was added: if something above throws, the variant still counts
    // as new.
    if (isNew) {
        shaders.milliseconds += ThreadMilliseconds() - start;
        shaders.compiled.emplace(material.GetShader().get(), pass, keywords);
    }
}

void Graphics::Draw(const QuadBuffer& quads, size_t first, size_t count, const Material& material,
                    const Texture* texture, const glm::mat4& objectToWorld, int pass) {
    Prepare(material, KeywordsFor(material), texture, objectToWorld, pass);
    quads.Bind();
    // Each quad has six indices: from quad 2 on, three quads are the 18 indices that start at 12.
    DrawTriangles(first * 6, count * 6);
}

void Graphics::Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material, int pass) {
    // Within a frame the pass is still sent, with no vertices, so that its cost to the program can
    // be measured.
    if (!TheState().draws && !DrawList::IsInFrame()) {
        return;
    }
    static const auto* copy = new Material(Assets::Get<Shader>("copy"));
    // The target stays set afterwards. Whoever goes on drawing elsewhere must call SetTarget
    // again.
    SetTarget(target);
    const Material& used = material ? *material : *copy;
    Prepare(used, KeywordsFor(used), source.get(), glm::mat4(1), pass);
    WholeScreen().Bind();
    DrawTriangles(0, 6);
}

std::shared_ptr<RenderTexture> Graphics::BorrowTarget(glm::ivec2 size, TargetKind kind) {
    State& state = TheState();
    for (Borrowed& borrowed : state.borrowed) {
        // A target lent in this frame isn't lent again before the next one, even if it was dropped
        // at once: lent in frame 7, it is free from frame 8 on.
        if (borrowed.texture.use_count() == 1 && borrowed.lastFrame < state.frame && borrowed.texture->Size() == size &&
            borrowed.texture->Kind() == kind) {
            borrowed.lastFrame = state.frame;
            return borrowed.texture;
        }
    }
    return state.borrowed.emplace_back(std::make_shared<RenderTexture>(size, kind), state.frame).texture;
}

void Graphics::EndFrame() {
    State& state = TheState();
    // While the window is being resized, each frame borrows targets of another size, which no later frame needs.
    bool isResized = std::exchange(state.screenSize, Window::ScreenSize()) != Window::ScreenSize();
    // A target last used in frame 10 is freed when the counter reaches 71. With 0, everything goes
    // that nobody holds at the end of this frame.
    int framesKept = isResized ? 0 : 60;
    state.triangles = 0;
    // Must come before the loop below. Targets still held are then marked with the new frame,
    // which keeps them from being freed even when no frames are kept.
    ++state.frame;
    state.newShaders.milliseconds = 0;
    state.newShaders.isComplete = !std::exchange(state.newShaders.leftOut, false);
    for (Borrowed& borrowed : state.borrowed) {
        if (borrowed.texture.use_count() > 1) {
            borrowed.lastFrame = state.frame;
        }
    }
    std::erase_if(state.borrowed, [&](const Borrowed& b) { return b.lastFrame + framesKept < state.frame; });
}

void Graphics::SetGlobal(ValueId id, ShaderValue value) {
    TheState().globals.Set(id, std::move(value));
}

const ShaderValues& Graphics::Globals() {
    return TheState().globals;
}

void Graphics::EnableKeyword(std::string_view keyword, bool enable) {
    std::vector<std::string>& keywords = TheState().keywords;
    // Removing it first keeps each keyword in the list at most once, however often it is enabled.
    std::erase(keywords, keyword);
    if (enable) {
        keywords.emplace_back(keyword);
    }
}

bool Graphics::IsKeywordEnabled(std::string_view keyword) {
    return std::ranges::count(TheState().keywords, keyword) > 0;
}

uint32_t Graphics::KeywordsOf(const Shader& shader) {
    uint32_t bits = 0;
    for (const std::string& keyword : TheState().keywords) {
        bits |= shader.KeywordBit(keyword);
    }
    return bits;
}

void Graphics::SetGradual(bool on) {
    TheState().newShaders.areGradual = on;
}

// Changes only in EndFrame, so during a frame it tells of the one before.
bool Graphics::IsComplete() {
    return TheState().newShaders.isComplete;
}

int Graphics::QualityLevel() {
    return TheState().qualityLevel;
}

void Graphics::SetQualityLevel(int level) {
    TheState().qualityLevel = level;
}

void Graphics::SetDrawing(bool on) {
    TheState().draws = on;
}

size_t Graphics::Triangles() {
    return TheState().triangles;
}

void Graphics::Finish() {
    DrawList::NoteChange();
    glFinish();
}

}  // namespace engine
