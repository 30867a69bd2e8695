// Looks at the scene and draws what it sees.
#pragma once

#include <array>
#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "engine/view/color.h"
#include "engine/view/texture.h"

namespace engine {

class Material;

/// A camera looks along its object's z axis. Cameras draw in their `order`; each adds to what the ones before have
/// drawn, unless it clears. The overlays of the interface are drawn only over cameras that draw to the screen.
class Camera : public Component {
    DESCRIBE(Camera, Component, order, layers, clear, background, fieldOfView, nearPlane, farPlane, isFlat, flatHeight,
             hearsPointer)
public:
    NAMED_ENUM_IN_CLASS(Clear, int, Color, Depth, Nothing)

    int order = 0;
    uint32_t layers = ~0u;  // a bit for each layer that it sees
    Clear clear = Clear::Depth;
    Color background{0.055f, 0.067f, 0.086f};
    float fieldOfView = 60;  // vertical, in degrees
    float nearPlane = 0.3f;
    float farPlane = 1000;
    bool isFlat = false;       // without perspective
    float flatHeight = 10;     // the height that it sees without perspective, in metres
    bool hearsPointer = true;  // whether the canvases that it shows hear the pointer
    /// How far away it still draws the things of each layer, in metres; 0: up to the far plane.
    std::array<float, 32> layerDistances{};

    float HorizontalFieldOfView() const;
    void SetHorizontalFieldOfView(float degrees);
    float Aspect() const;  // width to height of what it draws into
    /// The height that it sees at a distance, both in metres.
    float HeightAt(float distance) const;

    /// What it draws into; null is the screen.
    const std::shared_ptr<RenderTexture>& Target() const { return m_target; }
    void SetTarget(std::shared_ptr<RenderTexture> target) { m_target = std::move(target); }
    glm::ivec2 PixelSize() const;

    glm::mat4 View() const;
    glm::mat4 Projection() const;
    /// These replace the matrices that follow from the object's place and the fields above.
    void SetView(const glm::mat4& view) { m_view = view; }
    void SetProjection(const glm::mat4& projection) { m_projection = projection; }
    /// Takes over all settings of another one; its place and its target stay.
    void CopyFrom(const Camera& other);

    /// (0, 0) is the lower left corner of the picture, (1, 1) the upper right one; z is the distance in metres.
    glm::vec3 WorldToViewport(glm::vec3 world) const;
    glm::vec3 ViewportToWorld(glm::vec3 viewport) const;
    /// The same with x and y in pixels.
    glm::vec3 WorldToScreen(glm::vec3 world) const;
    glm::vec3 ScreenToWorld(glm::vec3 screen) const;

    /// The first enabled camera whose object has the tag "MainCamera", or else the first one of all.
    static Ref<Camera> Main();
    /// All enabled cameras, in the order in which they draw.
    static std::vector<Ref<Camera>> All();

    /// Draws at once, outside the frame's order, for pictures that are wanted on demand.
    void Draw();
    /// Draws at once only the solid things, all with one material, and without raising the signals below: for a picture
    /// of depths.
    void DrawShapes(const Material& material);
    /// Draws a frame: all cameras, then the overlays.
    static void DrawAll();

    /// Raised for every camera: before it looks for what it sees, before it draws, and when its picture is finished.
    /// Listeners may let other cameras draw meanwhile.
    static Signal<Ref<Camera>>& BeforeSearch();
    static Signal<Ref<Camera>>& BeforeDrawing();
    static Signal<Ref<Camera>>& AfterDrawing();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void BeginPicture() const;
    void DrawWhatItSees() const;
    void PassPictureOn() const;

    std::shared_ptr<RenderTexture> m_target;
    std::optional<glm::mat4> m_view;
    std::optional<glm::mat4> m_projection;
};

/// Components beside a camera that pass its finished picture on: changed, or as it is. They run in the order in which
/// they stand on the object, while they are enabled.
struct IPicturePass {
    virtual ~IPicturePass() = default;
    /// Must fill the target (null is the screen).
    virtual void OnPicture(const std::shared_ptr<RenderTexture>& source,
                           const std::shared_ptr<RenderTexture>& target) = 0;
};

}  // namespace engine
