/*
 * Activates its owner if the given variant is in m_challengeVariants and deactivates it otherwise,
 * so an empty list hides it for every variant.
 */
#include "features/race_view/tracks/challenge_variant_object_enabler.h"

#include <algorithm>

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(ChallengeVariantObjectEnabler)

void ChallengeVariantObjectEnabler::SetEnabledForVariant(TrackModelVariant variant) {
    Owner().SetActive(std::ranges::find(m_challengeVariants, variant) != m_challengeVariants.end());
}

}  // namespace gridlane
