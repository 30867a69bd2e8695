// Everything about a scenery that can be computed before it is shown: the ground, what stands on it, and its light.
#pragma once

#include "features/race_view/scenery/furnisher.h"

namespace gridlane {

/// This takes longer than a frame, so a worker thread does it. Nothing here may load an asset or use the scene.
struct Landscape {
    Landscape(const Course& course, const TrackPlan& plan, const Season& season, const Supplies& supplies);

    Ground ground;
    Lamplight lamplight;
    StaticBatch near;
    StaticBatch far;
    PropBuilder props;
    MapGrid<Plot> plots;
    Picture lightmap;
    Color vergeColor;
};

}  // namespace gridlane
