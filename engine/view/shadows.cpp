#include "engine/view/shadows.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/assets/assets.h"
#include "engine/scene/transform.h"
#include "engine/view/graphics.h"
#include "engine/view/graphics_device.h"
#include "engine/view/renderer.h"

namespace engine {

namespace {

constexpr float kCastersAbove = 200;  // metres towards the sun from which things still throw shadows

bool s_areDrawn = false;
bool s_areShown = true;

struct SunView {
    glm::mat4 view{1};
    Bounds box;  // of the places, as the sun sees them

    float Area() const { return box.Size().x * box.Size().y; }
};

/// The sun's picture may be turned any way: a long, thin track gets all the pixels when it lies along one edge.
SunView TightestView(glm::vec3 direction, std::span<const glm::vec3> places) {
    std::optional<SunView> best;
    for (int degrees = 0; degrees < 90; ++degrees) {
        glm::quat turn = RotationTowards(direction) * RotationFromAngles({0, 0, degrees});
        SunView tried{.view = glm::mat4_cast(glm::inverse(turn)), .box = {}};
        tried.box.min = tried.box.max = tried.view * glm::vec4(places[0], 1);
        for (glm::vec3 place : places) {
            tried.box.Include(tried.view * glm::vec4(place, 1));
        }
        if (!best || tried.Area() < best->Area()) {
            best = tried;
        }
    }
    best->box.min -= glm::vec3(1, 1, kCastersAbove);
    best->box.max += 1;
    return *best;
}

void DrawCasters() {
    Material depthOnly(Assets::Get<Shader>("depth_only"));
    for (Renderer* renderer : Renderer::All()) {
        if (auto* solid = renderer->As<MeshRenderer>(); solid && solid->castsShadows) {
            solid->DrawShape(depthOnly);
        }
    }
}

}  // namespace

void Shadows::Draw(glm::vec3 lightDirection, std::span<const glm::vec3> places, int pixels) {
    SunView sun = TightestView(lightDirection, places);
    glm::vec2 metres = sun.box.Size();
    float pixelSize = std::sqrt(sun.Area() / static_cast<float>(pixels));
    glm::ivec2 size = glm::clamp(glm::ivec2(metres / pixelSize), 4, GraphicsDevice::Get().maxTextureSize);
    auto map = std::make_shared<RenderTexture>(size, TargetKind::Shadows);
    const auto& [low, high] = sun.box;
    glm::mat4 projection = glm::ortho(low.x, high.x, low.y, high.y, low.z, high.z);

    // The outermost pixels stay empty: they answer for all that lies beyond.
    Graphics::SetTarget(map);
    Graphics::ClearDepth();
    Graphics::SetViewport({1, 1}, size - 2);
    Graphics::SetCamera(sun.view, projection);
    DrawCasters();
    Graphics::SetTarget(nullptr);

    glm::vec2 inner = glm::vec2(size - 2) / glm::vec2(size);
    glm::mat4 toPicture = glm::scale(glm::translate(glm::mat4(1), glm::vec3(0.5f)), glm::vec3(inner / 2.f, 0.5f));
    Graphics::SetGlobal("_ShadowMap", std::shared_ptr<Texture>(map));
    Graphics::SetGlobal("_WorldToShadow", toPicture * projection * sun.view);
    Graphics::SetGlobal("_ShadowPixel", glm::vec4(1.f / glm::vec2(size), pixelSize, 0));
    s_areDrawn = true;
    Show(s_areShown);
}

void Shadows::Clear() {
    Graphics::SetGlobal("_ShadowMap", std::shared_ptr<Texture>());
    s_areDrawn = false;
    Show(s_areShown);
}

bool Shadows::AreShown() {
    return s_areShown;
}

void Shadows::Show(bool shown) {
    s_areShown = shown;
    Graphics::EnableKeyword("SHADOWS", s_areDrawn && s_areShown);
}

}  // namespace engine
