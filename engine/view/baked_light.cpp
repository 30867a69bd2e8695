/*
 * Mixes probe light for a place and sets the baked light of one renderer as global shader values.
 * PublishFor reads the shared BakedLight and asks LightProbes::At only if the renderer uses
 * probes. All three values are set on each call, so none is left over from the renderer before.
 */
#include "engine/view/baked_light.h"

#include <glm/geometric.hpp>

#include "engine/scene/transform.h"
#include "engine/view/graphics.h"
#include "engine/view/renderer.h"

namespace engine {

DESCRIBED(LightProbes)

namespace {

const std::shared_ptr<Texture>& NoLight() {
    static const auto* black = new std::shared_ptr<Texture>(new Texture(Picture({1, 1}, {0, 0, 0, 255})));
    return *black;
}

}  // namespace

Color LightProbes::At(glm::vec3 place) const {
    glm::vec4 sum(0);
    float weights = 0;
    for (const Probe& probe : probes) {
        glm::vec3 way = probe.position - place;
        // The added 1 avoids a division by zero right at a probe. Probes at distances 0 and 1 get
        // the final weights 1 and 0.25, so the first gives 80% of the light.
        float nearness = 1 / (glm::dot(way, way) + 1);
        sum += ToVector(probe.light) * (nearness * nearness);
        weights += nearness * nearness;
    }
    return weights > 0 ? Color(sum.r / weights, sum.g / weights, sum.b / weights, sum.a / weights) : Color(0, 0, 0);
}

BakedLight& BakedLight::Get() {
    static auto* light = new BakedLight;  // never destroyed: its textures would outlive the drawing context
    return *light;
}

void BakedLight::PublishFor(const MeshRenderer& renderer) {
    static const ValueId lightmap = "_Lightmap";
    static const ValueId scaleOffset = "_LightmapScaleOffset";
    static const ValueId probeLight = "_ProbeLight";
    const BakedLight& baked = Get();
    bool hasLightmap = renderer.lightmapIndex >= 0 && renderer.lightmapIndex < std::ssize(baked.lightmaps);
    Graphics::SetGlobal(lightmap, hasLightmap ? baked.lightmaps[renderer.lightmapIndex].colors : NoLight());
    Graphics::SetGlobal(scaleOffset, renderer.lightmapScaleOffset);
    bool hasProbes = renderer.usesProbes && baked.probes;
    Graphics::SetGlobal(probeLight,
                        ToVector(hasProbes ? baked.probes->At(renderer.GetTransform().Position()) : Color(0, 0, 0)));
}

}  // namespace engine
