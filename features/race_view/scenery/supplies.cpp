/*
 * Loads the meshes and materials that a plan needs in a season. PropNames turns the plan's names
 * into a set, so a mesh used twice is loaded once. Load starts these loads together, waits for the
 * last, and then gets the materials. The plan and the season must outlive the waits.
 */
#include "features/race_view/scenery/supplies.h"

#include <set>

#include "engine/assets/assets.h"
#include "engine/view/graphics.h"

namespace gridlane {

namespace {

std::set<std::string> PropNames(const TrackPlan& plan, const Season& season) {
    std::set<std::string> names{plan.road.start, plan.road.finish, plan.road.bump};
    auto add = [&](const auto& choice) {
        for (const std::string& name : choice.props) {
            const Season::Role* role = season.FindRole(name);
            // A role with an empty list adds nothing. A name without a role is itself a mesh:
            // "oak" asks for "oak" and "oakFar".
            for (const std::string& mesh : role ? role->meshes : std::vector{name}) {
                names.insert({mesh, mesh + "Far"});
            }
        }
    };
    std::ranges::for_each(plan.sites, add);
    std::ranges::for_each(plan.rows, add);
    std::ranges::for_each(plan.groves, add);
    return names;
}

const char* SoilMaterial(TrackPlan::Cover cover, const Season& season) {
    constexpr std::array kByCover{"GroundGrass",  "GroundGrass",  "GroundSand",
                                  "GroundGravel", "GroundPaving", "GroundSnow"};
    // Snow overrides the plan's cover. A cover beyond the table makes at() throw.
    return season.hasSnow ? "GroundSnow" : kByCover.at(static_cast<size_t>(cover));
}

}  // namespace

Routine Supplies::Load(const TrackPlan* plan, const Season* season) {
    quality = Graphics::QualityLevel();
    std::map<std::string, std::shared_ptr<AssetLoad>> loads;
    for (const std::string& name : PropNames(*plan, *season)) {
        loads[name] = Assets::Load<Mesh>("props/" + name);
    }
    AWAIT(Until([&] { return std::ranges::all_of(loads, [](const auto& load) { return load.second->IsDone(); }); }));
    for (const auto& [name, load] : loads) {
        // A mesh without a result is left out, so a search in props can find nothing.
        if (std::shared_ptr<Mesh> mesh = load->Result<Mesh>()) {
            props[name] = mesh;
        }
    }
    AWAIT(NextFrame);  // the materials load their textures too, which takes time
    propMaterial = Assets::Get<Material>("Props");
    water = Assets::Get<Material>("Water");
    soil = Assets::Get<Material>(SoilMaterial(plan->land.cover, *season));
    // A copy, so that the keyword doesn't change the soil as well.
    rock = soil->Copy();
    rock->EnableKeyword("ROCK");
}

}  // namespace gridlane
