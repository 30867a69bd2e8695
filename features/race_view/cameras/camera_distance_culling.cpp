/*
 * Clears the camera's distances for all layers in the first frame, then sets those of the two
 * scenery layers.
 */
#include "features/race_view/cameras/camera_distance_culling.h"

#include "features/race_view/race_layers.h"

namespace gridlane {

DESCRIBED(CameraDistanceCulling)

void CameraDistanceCulling::OnFirstFrame() {
    auto& distances = Owner().Find<Camera>()->layerDistances;
    distances = {};
    distances[RaceLayers::kSmallScenery] = Near;
    distances[RaceLayers::kMediumScenery] = Far;
}

}  // namespace gridlane
