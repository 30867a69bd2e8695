// All that can be worked out of a scenery before any of it is shown: the ground, what stands on it, and its light.
#pragma once

#include "features/race_view/scenery/furnisher.h"

namespace gridlane {

/// Making one takes many frames' time, so a worker does it: nothing here may ask for an asset or touch the scene.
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
