// Many races at once, on all cores.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "match/simulation/challenge_stats.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

struct RaceEntry {
    const ChallengeData* challenge = nullptr;  // with its spline loaded
    const CardRecord* card = nullptr;
};

/// Races every entry without graphs and gives the results in the order of the entries. An error in one of them ends the
/// others and comes out here. `progress` hears now and then, on the calling thread, how many are done, and at last
/// that all are.
std::vector<ChallengeStats> RaceAll(std::span<const RaceEntry> entries, bool useModifiedBraking = true,
                                    const std::function<void(size_t done)>& progress = {});

}  // namespace gridlane
