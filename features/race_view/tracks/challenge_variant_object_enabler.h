// Shows a part of a track only in some of its sceneries, such as snow on the trees or lamps at night.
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
