// The light of a scenery that is worked out beforehand: the pools under its lamps, and the gloom under its trees.
#pragma once

#include <memory>
#include <vector>

#include "engine/view/baked_light.h"
#include "features/race_view/scenery/course.h"
#include "features/race_view/scenery/map_grid.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

/// Makes one lightmap, seen from above, for all that stands near the road: its colour is the square root of half the
/// lamps' light, its alpha how much of the sky's light arrives. Cars get the same light by probes.
class Lamplight {
public:
    Lamplight(const Course& course, const Color& lampColor);

    /// Lights the ground so far around a place.
    void AddPool(glm::vec2 place, float reach);
    /// Darkens the ground under and around a rectangle, whose sides lie along `right` and across it.
    void AddGloom(glm::vec2 middle, glm::vec2 right, glm::vec2 halfSize, float strength);

    Picture Lightmap() const;
    /// From x and z to a place in the lightmap.
    glm::vec4 ScaleOffset() const;
    std::shared_ptr<LightProbes> Probes(const TrackData::LightProbesSettings& settings) const;

private:
    struct Light {
        float lamps = 0;
        float sky = 1;

        /// Many lamps together don't blind: the eye gets used to them.
        float Lamps() const { return 1.5f * lamps / (1 + lamps); }
    };

    const Course& m_course;
    Color m_lampColor;
    float m_pixelSize;
    MapGrid<Light> m_light;
};

}  // namespace gridlane
