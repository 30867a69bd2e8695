/*
 * Completes the description of CameraPlan, whose places are plain data.
 */
#include "features/race_view/cameras/camera_plan.h"

namespace gridlane {

DESCRIBED(CameraPlan)

}  // namespace gridlane
