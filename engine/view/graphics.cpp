#include "engine/view/graphics.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <glm/gtc/type_ptr.hpp>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/view/cube_map.h"
#include "engine/view/window.h"

namespace engine {

namespace {

struct Borrowed {
    std::shared_ptr<RenderTexture> texture;
    int64_t lastFrame;
};

struct State {
    std::shared_ptr<RenderTexture> target;  // none: the screen
    ShaderValues globals;
    std::vector<std::string> keywords;
    glm::mat4 viewProjection{1};
    std::vector<Borrowed> borrowed;
    int64_t frame = 0;
    int drawCalls = 0;
    size_t triangles = 0;
    int qualityLevel = 2;
    bool draws = true;
};

/// Never destroyed: its textures would outlive the drawing context.
State& TheState() {
    static auto* state = new State;
    return *state;
}

const ValueId kObjectToWorld = "_ObjectToWorld";
const ValueId kViewProjection = "_ViewProjection";
const ValueId kMainTexture = "_MainTex";
const ValueId kCameraPosition = "_CameraPosition";

void Send(int location, const ShaderValue& value) {
    struct Sender {
        int location;
        void operator()(float number) const { glUniform1f(location, number); }
        void operator()(const glm::vec4& vector) const { glUniform4fv(location, 1, glm::value_ptr(vector)); }
        void operator()(const glm::mat4& matrix) const {
            glUniformMatrix4fv(location, 1, GL_FALSE, glm::value_ptr(matrix));
        }
        void operator()(const std::vector<float>& numbers) const {
            glUniform1fv(location, static_cast<int>(numbers.size()), numbers.data());
        }
        void operator()(const std::vector<glm::vec4>& vectors) const {
            glUniform4fv(location, static_cast<int>(vectors.size()), reinterpret_cast<const float*>(vectors.data()));
        }
        void operator()(const std::shared_ptr<Texture>&) const {}
    };
    std::visit(Sender{location}, value);
}

const Texture& White() {
    static const auto* white = new Texture(Picture({1, 1}, {255, 255, 255, 255}));
    return *white;
}

const Texture& GreyAllAround() {
    static const auto* grey = new CubeMap(1, [](glm::vec3) { return Color(0.5f, 0.5f, 0.5f); });
    return *grey;
}

void BindTexture(const Shader::Uniform& uniform, const Texture* texture) {
    const Texture& bound = texture ? *texture : uniform.isCubeMap ? GreyAllAround() : White();
    glActiveTexture(GL_TEXTURE0 + uniform.textureUnit);  // first: a texture that is made now binds itself
    glBindTexture(bound.Binding(), bound.Handle());
    glActiveTexture(GL_TEXTURE0);
}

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

void ApplyBlendOf(const Material& material) {
    static const ValueId ids[] = {"_SrcColourBlend", "_DstColourBlend", "_SrcAlphaBlend", "_DstAlphaBlend"};
    unsigned source = FactorOf(material, ids[0], GL_ONE);
    unsigned beneath = FactorOf(material, ids[1], GL_ZERO);
    source == GL_ONE&& beneath == GL_ZERO ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    glBlendFuncSeparate(source, beneath, FactorOf(material, ids[2], GL_ONE), FactorOf(material, ids[3], GL_ZERO));
}

void ApplyModes(const Material& material) {
    const Shader& shader = *material.GetShader();
    if (shader.BlendMode() == Shader::Blend::Off) {
        glDisable(GL_BLEND);
    } else if (shader.BlendMode() == Shader::Blend::ByMaterial) {
        ApplyBlendOf(material);
    } else {
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, shader.BlendMode() == Shader::Blend::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    }
    if (shader.DepthMode() == Shader::Depth::Off) {
        glDisable(GL_DEPTH_TEST);
    } else {
        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        glDepthMask(shader.DepthMode() == Shader::Depth::Write);
    }
    if (shader.CullsBack()) {
        glEnable(GL_CULL_FACE);
    } else {
        glDisable(GL_CULL_FACE);
    }
}

/// Tells the shader what it needs for the next drawing: from the material, else from all shaders' values, else its own.
void Apply(const Material& material, const Texture* mainTexture, const glm::mat4& objectToWorld, int pass) {
    State& state = TheState();
    if (!material.GetShader()) {
        throw std::invalid_argument("A material without a shader can't draw");
    }
    Shader& shader = *material.GetShader();
    Shader::Program& program = shader.Variant(pass, material.Keywords() | Graphics::KeywordsOf(shader));
    glUseProgram(program.handle);
    for (Shader::Uniform& uniform : program.uniforms) {
        if (uniform.id == kObjectToWorld) {
            glUniformMatrix4fv(uniform.location, 1, GL_FALSE, glm::value_ptr(objectToWorld));
            continue;
        }
        if (uniform.id == kViewProjection) {
            glUniformMatrix4fv(uniform.location, 1, GL_FALSE, glm::value_ptr(state.viewProjection));
            continue;
        }
        const ShaderValue* value = material.Values().Find(uniform.id);
        value = value ? value : state.globals.Find(uniform.id);
        value = value ? value : &uniform.otherwise;
        if (uniform.textureUnit >= 0) {
            const auto* texture = std::get_if<std::shared_ptr<Texture>>(value);
            bool isMain = uniform.id == kMainTexture && mainTexture;
            BindTexture(uniform, isMain ? mainTexture : texture ? texture->get() : nullptr);
        } else if (*value != uniform.sent) {
            Send(uniform.location, *value);
            uniform.sent = *value;
        }
    }
    ApplyModes(material);
}

void DrawTriangles(size_t first, size_t count) {
    State& state = TheState();
    ++state.drawCalls;
    state.triangles += count / 3;
    if (state.draws) {
        glDrawElements(GL_TRIANGLES, static_cast<int>(count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first * sizeof(uint32_t)));
    }
}

const Mesh& WholeScreen() {
    static const auto* mesh = new Mesh({{.position = {-1, -1, 0}, .uv = {0, 0}},
                                        {.position = {-1, 1, 0}, .uv = {0, 1}},
                                        {.position = {1, 1, 0}, .uv = {1, 1}},
                                        {.position = {1, -1, 0}, .uv = {1, 0}}},
                                       {0, 1, 2, 2, 3, 0});
    return *mesh;
}

}  // namespace

void Graphics::SetTarget(const std::shared_ptr<RenderTexture>& target) {
    TheState().target = target;
    const RenderTexture& drawn = target ? *target : *Window::Get().Screen();
    glBindFramebuffer(GL_FRAMEBUFFER, drawn.Framebuffer());
    SetViewport({0, 0}, drawn.Size());
}

const std::shared_ptr<RenderTexture>& Graphics::Target() {
    return TheState().target;
}

void Graphics::SetViewport(glm::ivec2 corner, glm::ivec2 size) {
    glViewport(corner.x, corner.y, size.x, size.y);
}

void Graphics::Clear(const Color& color) {
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glDepthMask(GL_TRUE);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void Graphics::ClearDepth() {
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void Graphics::SetCamera(const glm::mat4& view, const glm::mat4& projection) {
    TheState().viewProjection = projection * view;
    SetGlobal(kCameraPosition, glm::inverse(view)[3]);
}

void Graphics::SetMirrored(bool mirrored) {
    glFrontFace(mirrored ? GL_CCW : GL_CW);
}

void Graphics::Draw(const Mesh& mesh, const Material& material, const glm::mat4& objectToWorld, int pass) {
    Apply(material, nullptr, objectToWorld, pass);
    mesh.Bind();
    DrawTriangles(0, mesh.Triangles().size());
}

void Graphics::Draw(const QuadBuffer& quads, size_t first, size_t count, const Material& material,
                    const Texture* texture, const glm::mat4& objectToWorld, int pass) {
    Apply(material, texture, objectToWorld, pass);
    quads.Bind();
    DrawTriangles(first * 6, count * 6);
}

void Graphics::Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material, int pass) {
    static const auto* copy = new Material(Assets::Get<Shader>("copy"));
    SetTarget(target);
    Apply(material ? *material : *copy, source.get(), glm::mat4(1), pass);
    WholeScreen().Bind();
    DrawTriangles(0, 6);
}

std::shared_ptr<RenderTexture> Graphics::BorrowTarget(glm::ivec2 size, TargetKind kind) {
    State& state = TheState();
    for (Borrowed& borrowed : state.borrowed) {
        if (borrowed.texture.use_count() == 1 && borrowed.lastFrame < state.frame && borrowed.texture->Size() == size &&
            borrowed.texture->Kind() == kind) {
            borrowed.lastFrame = state.frame;
            return borrowed.texture;
        }
    }
    return state.borrowed.emplace_back(std::make_shared<RenderTexture>(size, kind), state.frame).texture;
}

void Graphics::EndFrame() {
    constexpr int kFramesKept = 60;
    State& state = TheState();
    state.drawCalls = 0;
    state.triangles = 0;
    ++state.frame;
    for (Borrowed& borrowed : state.borrowed) {
        if (borrowed.texture.use_count() > 1) {
            borrowed.lastFrame = state.frame;
        }
    }
    std::erase_if(state.borrowed, [&](const Borrowed& b) { return b.lastFrame + kFramesKept < state.frame; });
}

void Graphics::SetGlobal(ValueId id, ShaderValue value) {
    TheState().globals.Set(id, std::move(value));
}

const ShaderValues& Graphics::Globals() {
    return TheState().globals;
}

void Graphics::EnableKeyword(std::string_view keyword, bool enable) {
    std::vector<std::string>& keywords = TheState().keywords;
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

int Graphics::QualityLevel() {
    return TheState().qualityLevel;
}

void Graphics::SetQualityLevel(int level) {
    TheState().qualityLevel = level;
}

void Graphics::SetDrawing(bool on) {
    TheState().draws = on;
}

int Graphics::DrawCalls() {
    return TheState().drawCalls;
}

size_t Graphics::Triangles() {
    return TheState().triangles;
}

void Graphics::Finish() {
    glFinish();
}

}  // namespace engine
