// Light that was worked out beforehand: lightmaps for what stands still, probes for what moves through it.
#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/view/color.h"
#include "engine/view/texture.h"

namespace engine {

class MeshRenderer;

struct Lightmap {
    std::shared_ptr<Texture> colors{};
    std::shared_ptr<Texture> directions{};
    std::shared_ptr<Texture> shadowMask{};
};

/// The baked light at some places in the air.
class LightProbes : public Object {
    DESCRIBE(LightProbes, Object, probes)
public:
    struct Probe {
        glm::vec3 position{0};
        Color light{0, 0, 0};
        MEMBERS(Probe, position, light)
    };
    std::vector<Probe> probes;

    /// The light at a place. It is mixed from the nearby probes, so that it changes smoothly on the way from one to the
    /// next; black without any.
    Color At(glm::vec3 place) const;
};

/// The baked light of the whole scene.
class BakedLight {
public:
    std::vector<Lightmap> lightmaps;
    bool isDirectional = false;  // whether the lightmaps' directions count
    std::shared_ptr<LightProbes> probes;
    Color subtractiveShadowColor{0.42f, 0.48f, 0.63f};

    static BakedLight& Get();
    /// Hands the shaders the part that belongs to the renderer that is drawn next.
    static void PublishFor(const MeshRenderer& renderer);
};

}  // namespace engine
