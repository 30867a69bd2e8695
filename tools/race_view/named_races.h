// The races that matches are raced on.
#pragma once

#include <memory>
#include <vector>

#include "contracts/race_view/track_model_variant.h"
#include "match/races/challenge_data.h"

namespace gridlane {

struct NamedRace {
    std::shared_ptr<ChallengeData> race;
    TrackModelVariant scenery;
    bool operator==(const NamedRace&) const = default;
};

/// Every race that a set of races names, once with each scenery, in the order of the sets.
std::vector<NamedRace> NamedRaces();

}  // namespace gridlane
