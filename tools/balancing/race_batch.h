// Drives many races at once, on all cores.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "match/simulation/challenge_stats.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

struct RaceEntry {
    const ChallengeData* challenge = nullptr;  // its track must be loaded
    const CardRecord* card = nullptr;
};

/// Drives all entries without graphs, and returns the results in the same order. If one of them throws, the others are
/// abandoned and this function throws the same error. `progress` is called on the calling thread with the number of
/// races that are done: now and then, and at the end.
std::vector<ChallengeStats> RaceAll(std::span<const RaceEntry> entries, bool useModifiedBraking = true,
                                    const std::function<void(size_t done)>& progress = {});

}  // namespace gridlane
