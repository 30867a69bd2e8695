// Shows the particles of the emitter beside it.
#pragma once

#include "engine/animation/curve.h"
#include "engine/view/renderer.h"

namespace engine {

/// Each particle is a picture that faces the camera.
class ParticleRenderer : public Renderer {
    DESCRIBE(ParticleRenderer, Renderer, material, colors, sizes, stretch)
public:
    std::shared_ptr<Material> material;  // none: a soft dot
    std::vector<Color> colors;           // the colours of a particle in the course of its life, evenly spread
    Curve sizes;                         // its size is multiplied with this, from 0 (new) to 1 (old)
    float stretch = 0;                   // draws a particle as long as its way in so many seconds, for rain

    Bounds WorldBounds() const override;
    int Queue() const override;
    void Draw(const Camera& camera) override;

private:
    std::vector<QuadVertex> m_vertices;
    QuadBuffer m_quads;
};

}  // namespace engine
