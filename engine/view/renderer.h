// Things in space that cameras see.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "engine/view/material.h"
#include "engine/view/mesh.h"

namespace engine {

class Camera;

class Renderer : public Component {
    DESCRIBE(Renderer, Component, sortingOrder)
public:
    /// See-through things, canvases included, are drawn from the lowest sorting order to the highest. Within one order
    /// the material's queue decides, then the distance.
    int sortingOrder = 0;

    virtual Bounds WorldBounds() const = 0;
    virtual int Queue() const = 0;
    virtual void Draw(const Camera& camera) = 0;
    /// Draws only the shape, with another material. Things without a solid shape draw nothing.
    virtual void DrawShape(const Material& /*material*/) {}

    /// All enabled renderers.
    static const std::vector<Renderer*>& All();

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

/// A component beside a renderer that hears when a camera is about to draw it.
struct ISeenByCamera {
    virtual ~ISeenByCamera() = default;
    virtual void OnSeen(const Camera& camera) = 0;
};

class MeshRenderer : public Renderer {
    DESCRIBE(MeshRenderer, Renderer, mesh, material, castsShadows, isStatic, usesProbes)
public:
    std::shared_ptr<Mesh> mesh;
    std::shared_ptr<Material> material;  // shared with others that name it
    bool castsShadows = false;           // only for what never moves: see Light
    bool isStatic = false;               // may be merged with its like: see StaticBatch
    bool usesProbes = false;             // its shader gets the baked light at its place as "_ProbeLight"
    /// The index of its lightmap in BakedLight, or -1. The shader gets the lightmap as "_Lightmap", and the part that
    /// belongs to this renderer as "_LightmapScaleOffset".
    int lightmapIndex = -1;
    glm::vec4 lightmapScaleOffset{1, 1, 0, 0};

    /// A copy that only this renderer uses, made at the first call.
    Material& OwnMaterial();

    Bounds WorldBounds() const override;
    int Queue() const override;
    void Draw(const Camera& camera) override;
    void DrawShape(const Material& other) override;

private:
    std::shared_ptr<Material> m_ownMaterial;
};

}  // namespace engine
