/*
 * Carries out the steps of a frame only if they, or something that they use, differ from the last
 * frame's. BeginFrame starts to hold steps back unless a change was noted; Add compares each step
 * with the one recorded in its place, and at the first difference NoteChange carries out the held
 * ones, after which steps are taken as they come. All functions share one State, where hasChanged
 * speaks for the coming frame and holdsBack for the present one.
 */
#include "engine/view/draw_list.h"

#include <epoxy/gl.h>

#include <glm/gtc/type_ptr.hpp>

namespace engine {

namespace {

using AnyStep =
    std::variant<DrawList::Target, DrawList::Viewport, DrawList::Clearing, DrawList::Mirror, DrawList::Drawing>;

struct State {
    std::vector<AnyStep> steps;  // steps of this frame up to `next`, from there on still of the last one
    size_t next = 0;
    int64_t framesDrawn = 0;
    bool isInFrame = false;
    bool holdsBack = false;
    bool hasChanged = true;  // whether anything has changed since the last frame began
};

/// Never destroyed: textures with static storage end after it would.
State& TheState() {
    static auto* state = new State;
    return *state;
}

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

void ApplyModes(const DrawList::Drawing& drawing) {
    auto use = [](unsigned mode, bool isOn) { isOn ? glEnable(mode) : glDisable(mode); };
    const glm::uvec4& blend = drawing.blend;
    use(GL_BLEND, blend[0] != GL_ONE || blend[1] != GL_ZERO);
    glBlendFuncSeparate(blend[0], blend[1], blend[2], blend[3]);
    use(GL_DEPTH_TEST, drawing.shader->DepthMode() != Shader::Depth::Off);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(drawing.shader->DepthMode() == Shader::Depth::Write);
    use(GL_CULL_FACE, drawing.shader->CullsBack());
}

void Take(const DrawList::Target& target) {
    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
}

void Take(const DrawList::Viewport& viewport) {
    glViewport(viewport.corner.x, viewport.corner.y, viewport.size.x, viewport.size.y);
}

void Take(const DrawList::Clearing& clearing) {
    glClearColor(clearing.color.r, clearing.color.g, clearing.color.b, clearing.color.a);
    // glClear leaves the depth alone while its mask is off, as a drawing before may have left it.
    glDepthMask(GL_TRUE);
    glClear(clearing.buffers);
}

void Take(const DrawList::Mirror& mirror) {
    // Mirroring turns the corners of triangles the other way round, so the front must change too,
    // or culling would take the wrong side.
    glFrontFace(mirror.isOn ? GL_CCW : GL_CW);
}

void Take(const DrawList::Drawing& drawing) {
    glUseProgram(drawing.program->handle);
    // Moves on only at uniforms that aren't textures, so the values must follow the order of
    // those.
    auto value = drawing.values.begin();
    for (Shader::Uniform& uniform : drawing.program->uniforms) {
        if (uniform.textureUnit >= 0) {
            auto [kind, name] = drawing.textures[uniform.textureUnit];
            glActiveTexture(GL_TEXTURE0 + uniform.textureUnit);
            glBindTexture(kind, name);
        } else if (const ShaderValue& wanted = *value++; wanted != uniform.sent) {
            Send(uniform.location, wanted);
            // OpenGL keeps uniforms with their program, so a value sent once still holds at the
            // next drawing.
            uniform.sent = wanted;
        }
    }
    glActiveTexture(GL_TEXTURE0);
    ApplyModes(drawing);
    glBindVertexArray(drawing.vertices);
    if (drawing.count > 0) {
        glDrawElements(GL_TRIANGLES, static_cast<int>(drawing.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(drawing.first * sizeof(uint32_t)));
    }
}

}  // namespace

template <class Step>
void DrawList::Add(const Step& step) {
    State& state = TheState();
    if (!state.isInFrame) {
        NoteChange();
        Take(step);
        return;
    }
    if (state.next == state.steps.size()) {
        NoteChange();
        state.steps.emplace_back(step);
    } else if (const Step* last = std::get_if<Step>(&state.steps[state.next]); !last || *last != step) {
        // If the last frame was A, B, C and this one is A, B, D, then A and B are carried out
        // here, and D below.
        NoteChange();
        state.steps[state.next] = step;
    }
    ++state.next;
    if (!state.holdsBack) {
        Take(step);
    }
}

// The template's body isn't in the header, so each kind of step is instantiated here; a new kind
// also needs a Take and a place in AnyStep.
template void DrawList::Add(const Target&);
template void DrawList::Add(const Viewport&);
template void DrawList::Add(const Clearing&);
template void DrawList::Add(const Mirror&);
template void DrawList::Add(const Drawing&);

bool DrawList::IsInFrame() {
    return TheState().isInFrame;
}

void DrawList::NoteChange() {
    State& state = TheState();
    state.hasChanged = true;
    // As the flag is reset, held steps run once; later calls in the frame only mark the next one
    // as changed.
    if (std::exchange(state.holdsBack, false)) {
        for (const AnyStep& held : std::span(state.steps).first(state.next)) {
            std::visit([](const auto& step) { Take(step); }, held);
        }
    }
}

/// The frame after a change is drawn too: its early steps may read what the late steps of the last frame have drawn.
void DrawList::BeginFrame() {
    State& state = TheState();
    state.isInFrame = true;
    state.next = 0;
    state.holdsBack = !std::exchange(state.hasChanged, false);
}

bool DrawList::EndFrame() {
    State& state = TheState();
    if (state.next < state.steps.size()) {
        // A frame that merely ends sooner has differed nowhere so far: after A, B, C, a frame of
        // A, B is carried out only here.
        NoteChange();
        state.steps.resize(state.next);
    }
    state.isInFrame = false;
    state.framesDrawn += state.holdsBack ? 0 : 1;
    return !std::exchange(state.holdsBack, false);
}

int64_t DrawList::FramesDrawn() {
    return TheState().framesDrawn;
}

}  // namespace engine
