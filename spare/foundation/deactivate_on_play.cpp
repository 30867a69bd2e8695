/*
 * Its first frame switches off the whole owner, not just this component.
 */
#include "spare/foundation/deactivate_on_play.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(DeactivateOnPlay)

void DeactivateOnPlay::OnFirstFrame() {
    Owner().SetActive(false);
}

}  // namespace gridlane
