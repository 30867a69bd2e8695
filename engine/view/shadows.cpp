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
    Bounds box;  // around the places, as the sun sees them

    float Area() const { return box.Size().x * box.Size().y; }
    float Elongation() const { return (box.Size().x + 1) / (box.Size().y + 1); }
};

/// Turns the sun's picture so that the places fill it best: a long, thin track gets all the pixels when it lies along
/// the picture's width.
SunView TightestView(glm::vec3 direction, std::span<const glm::vec3> places) {
    std::optional<SunView> best;
    for (int degrees = 0; degrees < 180; ++degrees) {
        glm::quat turn = RotationTowards(direction) * RotationFromAngles({0, 0, degrees});
        SunView tried{.view = glm::mat4_cast(glm::inverse(turn)), .box = {}};
        tried.box.min = tried.box.max = tried.view * glm::vec4(places[0], 1);
        for (glm::vec3 place : places) {
            tried.box.Include(tried.view * glm::vec4(place, 1));
        }
        if (tried.Elongation() >= 1 && (!best || tried.Area() < best->Area())) {
            best = tried;
        }
    }
    best->box.min -= glm::vec3(1, 1, kCastersAbove);
    best->box.max += 1;
    return *best;
}

/// The size of the shadow map. There are only two shapes, so that the next track can mostly use the last one's map. No
/// side is a power of two: when a map with such a side follows one without, software compiles all shaders anew.
glm::ivec2 SizeOfMap(const SunView& sun, int pixels) {
    constexpr std::array kElongations{1.6f, 8.f};
    float elongation = kElongations[sun.Elongation() > std::sqrt(kElongations[0] * kElongations[1]) ? 1 : 0];
    float height = std::sqrt(static_cast<float>(pixels) / elongation);
    return glm::clamp(glm::ivec2(height * elongation, height) - 2, 4, GraphicsDevice::Get().maxTextureSize);
}

void DrawCasters() {
    Material depthOnly(Assets::Get<Shader>("depth_only"));
    for (Renderer* renderer : Renderer::All()) {
        if (auto* solid = renderer->As<MeshRenderer>(); solid && solid->castsShadows) {
            solid->DrawShape(depthOnly);
        }
    }
}

void GiveToShaders(const std::shared_ptr<RenderTexture>& map) {
    Graphics::SetGlobal("_ShadowMap", std::shared_ptr<Texture>(map));
    s_areDrawn = true;
    Shadows::Show(s_areShown);
}

}  // namespace

bool Shadows::Draw(glm::vec3 lightDirection, std::span<const glm::vec3> places, int pixels) {
    static auto& map = *new std::shared_ptr<RenderTexture>;  // never destroyed: it would outlive the drawing context
    SunView sun = TightestView(lightDirection, places);
    glm::ivec2 size = SizeOfMap(sun, pixels);
    if (!map || map->Size() != size) {
        Clear();  // frees the old map's memory before the new one needs as much
        map = nullptr;
        map = std::make_shared<RenderTexture>(size, TargetKind::Shadows);
        Graphics::SetTarget(map);
        Graphics::ClearDepth();
        Graphics::SetTarget(nullptr);
        GiveToShaders(map);
        return false;
    }
    float pixelSize = std::max(sun.box.Size().x / size.x, sun.box.Size().y / size.y);
    const auto& [low, high] = sun.box;
    glm::mat4 projection = glm::ortho(low.x, high.x, low.y, high.y, low.z, high.z);

    // The outermost pixels stay empty, because they are what shaders read for places beyond the map.
    Graphics::SetTarget(map);
    Graphics::ClearDepth();
    Graphics::SetViewport({1, 1}, size - 2);
    Graphics::SetCamera(sun.view, projection);
    DrawCasters();
    Graphics::SetTarget(nullptr);

    glm::vec2 inner = glm::vec2(size - 2) / glm::vec2(size);
    glm::mat4 toPicture = glm::scale(glm::translate(glm::mat4(1), glm::vec3(0.5f)), glm::vec3(inner / 2.f, 0.5f));
    Graphics::SetGlobal("_WorldToShadow", toPicture * projection * sun.view);
    Graphics::SetGlobal("_ShadowPixel", glm::vec4(1.f / glm::vec2(size), pixelSize, 0));
    GiveToShaders(map);
    return true;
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
