#include "features/race_view/scenery/landscape.h"

#include "features/race_view/scenery/ground_painter.h"

namespace gridlane {

namespace {

// The sizes of the cells in the two batches. A camera skips cells that it doesn't see.
constexpr float kNearCells = 110;
constexpr float kFarCells = 650;

}  // namespace

Landscape::Landscape(const Course& course, const TrackPlan& plan, const Season& season, const Supplies& supplies)
    : ground(course, plan, season.mountains),
      lamplight(course, season.lampLight),
      near(kNearCells),
      far(kFarCells),
      props(season, supplies, ground, lamplight, near, far),
      plots(Furnisher(course, ground, season, supplies, props, lamplight).Furnish(plan)),
      lightmap(lamplight.Lightmap()) {
    GroundPainter painter(ground, plan.land, season);
    painter.Paint(supplies, near, far);
    vergeColor = painter.VergeColor();
}

}  // namespace gridlane
