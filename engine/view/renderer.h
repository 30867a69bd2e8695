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
    /// Among see-through things, canvases included, higher ones are drawn later. Within one order the material's queue
    /// decides, then the distance.
    int sortingOrder = 0;

    virtual Bounds WorldBounds() const = 0;
    virtual int Queue() const = 0;
    virtual void Draw(const Camera& camera) = 0;
    /// Only its shape, with another material. What has no solid shape draws nothing.
    virtual void DrawShape(const Material& /*material*/) {}

    /// All enabled ones.
    static const std::vector<Renderer*>& All();

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

/// Beside a renderer: hears that a camera is about to draw it.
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
    /// Its shader gets that one of BakedLight's as "_Lightmap", and "_LightmapScaleOffset". Any other number: none.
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
