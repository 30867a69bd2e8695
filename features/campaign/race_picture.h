// The picture that stands for a match on its tile.
#pragma once

#include <string>

#include "contracts/match/match_fwd.h"

namespace gridlane {

struct RacePicture {
    std::string path{};      // the track of a race in its scenery
    std::string fallback{};  // that track in any

    /// Both are empty for a set that has no such race.
    static RacePicture Of(const ChallengeSetData* races, size_t race = 0);
};

}  // namespace gridlane
