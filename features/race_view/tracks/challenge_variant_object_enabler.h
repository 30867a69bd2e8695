// Shows a part of a track in some of its sceneries only: snow on the trees, lamps at night.
#pragma once

#include <vector>

#include "contracts/race_view/track_model_variant.h"
#include "engine/scene/component.h"

namespace gridlane {

class ChallengeVariantObjectEnabler : public Component {
    DESCRIBE(ChallengeVariantObjectEnabler, Component, m_challengeVariants)
public:
    std::vector<TrackModelVariant> m_challengeVariants;

    void SetEnabledForVariant(TrackModelVariant variant);
};

}  // namespace gridlane
