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
    /// Chooses what is drawn into; null is the screen. All of the target is used until SetViewport says otherwise.
    static void SetTarget(const std::shared_ptr<RenderTexture>& target);
    static const std::shared_ptr<RenderTexture>& Target();
    /// Limits drawing to a part of the target, in pixels from the lower left corner.
    static void SetViewport(glm::ivec2 corner, glm::ivec2 size);
    static void Clear(const Color& color);
    static void ClearDepth();

    static void SetCamera(const glm::mat4& view, const glm::mat4& projection);
    /// For drawing a mirrored picture, in which the front of a triangle is its other side.
    static void SetMirrored(bool mirrored);
    static void Draw(const Mesh& mesh, const Material& material, const glm::mat4& objectToWorld, int pass = 0);
    /// `texture` is the shader's "_MainTex"; null means white.
    static void Draw(const QuadBuffer& quads, size_t first, size_t count, const Material& material,
                     const Texture* texture, const glm::mat4& objectToWorld, int pass = 0);

    /// Draws the source over the whole target (null is the screen) with a pass of the material, which reads the source
    /// as "_MainTex". Without a material it is copied and scaled.
    static void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                     const Material* material = nullptr, int pass = 0);
    /// Lends a target for a few passes. Drop it when done: it stays valid until the frame ends, then somebody else gets
    /// it.
    static std::shared_ptr<RenderTexture> BorrowTarget(glm::ivec2 size, TargetKind kind = TargetKind::Colors);
    /// Must be called after each frame; the window does so.
    static void EndFrame();

    /// Sets a value for every shader that declares it, unless the material has its own.
    static void SetGlobal(ValueId id, ShaderValue value);
    static const ShaderValues& Globals();
    static void EnableKeyword(std::string_view keyword, bool enable = true);
    static bool IsKeywordEnabled(std::string_view keyword);
    /// The keywords of a shader that are enabled for all shaders, as bits.
    static uint32_t KeywordsOf(const Shader& shader);

    /// The driver compiles a shader when it first draws with it, which may take a tenth of a second without a graphics
    /// card. When this is on, a frame doesn't wait for many new shaders: things in space may appear a few frames late
    /// instead.
    static void SetGradual(bool on);
    /// False while some things are left out because their shaders aren't compiled yet.
    static bool IsComplete();

    /// How much this device can draw, from 0 to 2. Code that has a cheaper way to draw something asks for it.
    static int QualityLevel();
    static void SetQualityLevel(int level);

    /// When this is off, a frame is prepared and sent as always, but nothing is drawn. That shows what the program
    /// itself costs where software does the work of a graphics card. Outside a frame, Blit does nothing then.
    static void SetDrawing(bool on);
    static size_t Triangles();  // drawn in this frame so far
    /// Waits until everything that was sent is drawn, for measuring.
    static void Finish();
};

}  // namespace engine
