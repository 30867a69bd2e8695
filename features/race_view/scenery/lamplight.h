// The light of a scenery that is computed in advance: bright areas below its lamps, and shade below its trees.
#pragma once

#include <memory>
#include <vector>

#include "engine/view/baked_light.h"
#include "features/race_view/scenery/course.h"
#include "features/race_view/scenery/map_grid.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

/// Creates one lightmap, seen from above, for everything near the road. Its colour is the square root of half the light
/// from lamps. Its alpha says how much light of the sky arrives. Cars get the same light from light probes.
class Lamplight {
public:
    Lamplight(const Course& course, const Color& lampColor);

    /// Lights the ground around a place, up to `reach` metres away.
    void AddPool(glm::vec2 place, float reach);
    /// Darkens the ground below and around a rectangle. One of its sides is parallel to `right`.
    void AddGloom(glm::vec2 middle, glm::vec2 right, glm::vec2 halfSize, float strength);

    Picture Lightmap() const;
    /// Scale and offset that turn the x and z of a place into its position in the lightmap.
    glm::vec4 ScaleOffset() const;
    std::shared_ptr<LightProbes> Probes(const TrackData::LightProbesSettings& settings) const;

private:
    struct Light {
        float lamps = 0;
        float sky = 1;

        /// Limits the light of many lamps together, as the eye gets used to it.
        float Lamps() const { return 1.5f * lamps / (1 + lamps); }
    };

    const Course& m_course;
    Color m_lampColor;
    float m_pixelSize;
    MapGrid<Light> m_light;
};

}  // namespace gridlane
