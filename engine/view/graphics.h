// Drawing: targets, passes over pictures, and the values that all shaders share.
#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/view/material.h"
#include "engine/view/mesh.h"
#include "engine/view/texture.h"

namespace engine {

/// Main thread only. Without a window it draws into memory (see Window).
class Graphics {
public:
    /// None means the screen. The whole target is drawn into until SetViewport says otherwise.
    static void SetTarget(const std::shared_ptr<RenderTexture>& target);
    static const std::shared_ptr<RenderTexture>& Target();
    /// In pixels from the lower left corner.
    static void SetViewport(glm::ivec2 corner, glm::ivec2 size);
    static void Clear(const Color& color);
    static void ClearDepth();

    static void SetCamera(const glm::mat4& view, const glm::mat4& projection);
    /// In a mirror the front of a triangle is the other side.
    static void SetMirrored(bool mirrored);
    static void Draw(const Mesh& mesh, const Material& material, const glm::mat4& objectToWorld, int pass = 0);
    /// `texture` is the shader's "_MainTex"; none means white.
    static void Draw(const QuadBuffer& quads, size_t first, size_t count, const Material& material,
                     const Texture* texture, const glm::mat4& objectToWorld, int pass = 0);

    /// Draws the source over the whole target (none: the screen) with a pass of the material, which reads it as
    /// "_MainTex". Without a material it is copied and scaled.
    static void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                     const Material* material = nullptr, int pass = 0);
    /// A target for a few passes. Drop it when done: it stays valid until the frame ends, then somebody else gets it.
    static std::shared_ptr<RenderTexture> BorrowTarget(glm::ivec2 size, TargetKind kind = TargetKind::Colors);
    /// For Window::Show().
    static void EndFrame();

    /// For every shader that declares the name and whose material says nothing else.
    static void SetGlobal(ValueId id, ShaderValue value);
    static const ShaderValues& Globals();
    static void EnableKeyword(std::string_view keyword, bool enable = true);
    static bool IsKeywordEnabled(std::string_view keyword);
    /// Those of the shader's keywords that are enabled for all.
    static uint32_t KeywordsOf(const Shader& shader);

    /// The driver compiles a shader when it first draws with it, which may take software a tenth of a second. Switched
    /// on, a frame doesn't wait for many of them: things in space may appear a few frames late instead.
    static void SetGradual(bool on);
    /// False while things are still to appear.
    static bool IsComplete();

    /// How much this device can draw: 0, 1 or 2. Those who have a cheaper way to draw something ask for it.
    static int QualityLevel();
    static void SetQualityLevel(int level);

    /// Switched off, everything is prepared and sent, but nothing is drawn: shows what the program itself costs where
    /// software does the card's work.
    static void SetDrawing(bool on);
    static int DrawCalls();  // of the frame so far
    static size_t Triangles();
    /// Waits until all that was sent is drawn, for who measures it.
    static void Finish();
};

}  // namespace engine
