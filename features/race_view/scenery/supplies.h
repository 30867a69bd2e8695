// The assets that a landscape is made of.
#pragma once

#include <map>

#include "engine/scene/routine.h"
#include "engine/view/material.h"
#include "engine/view/mesh.h"
#include "features/race_view/scenery/season.h"
#include "features/race_view/scenery/track_plan.h"

namespace gridlane {

/// Only the main thread may ask for assets, so all that a plan could need is loaded before a worker begins.
struct Supplies {
    Routine Load(const TrackPlan* plan, const Season* season);

    int quality = 0;
    std::map<std::string, std::shared_ptr<Mesh>> props;  // by name; a plainer one for the distance ends in "Far"
    std::shared_ptr<Material> propMaterial;
    std::shared_ptr<Material> soil;
    std::shared_ptr<Material> rock;
    std::shared_ptr<Material> water;
};

}  // namespace gridlane
