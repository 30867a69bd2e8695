/*
 * Pairs with the list of fields that TrackPlan declares in its header.
 */
#include "features/race_view/scenery/track_plan.h"

namespace gridlane {

DESCRIBED(TrackPlan)

}  // namespace gridlane
