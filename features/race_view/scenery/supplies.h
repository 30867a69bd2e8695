// The assets from which a landscape is built.
#pragma once

#include <map>

#include "engine/scene/routine.h"
#include "engine/view/material.h"
#include "engine/view/mesh.h"
#include "features/race_view/scenery/season.h"
#include "features/race_view/scenery/track_plan.h"

namespace gridlane {

/// Only the main thread may load assets. So everything that a plan could need is loaded before the worker starts.
struct Supplies {
    Routine Load(const TrackPlan* plan, const Season* season);

    int quality = 0;
    std::map<std::string, std::shared_ptr<Mesh>> props;  // by name; simpler meshes for the distance end in "Far"
    std::shared_ptr<Material> propMaterial;
    std::shared_ptr<Material> soil;
    std::shared_ptr<Material> rock;
    std::shared_ptr<Material> water;
};

}  // namespace gridlane
