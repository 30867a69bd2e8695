// The picture that a match's tile shows.
#pragma once

#include <string>

#include "contracts/match/match_fwd.h"

namespace gridlane {

struct RacePicture {
    std::string path{};      // the race's track in its own scenery
    std::string fallback{};  // the same track in any scenery, if that picture is missing

    /// Both are empty if the set has no such race.
    static RacePicture Of(const ChallengeSetData* races, size_t race = 0);
    /// Of the campaign's first match without stars, where the player was last.
    static RacePicture OfNextMatch();
};

}  // namespace gridlane
