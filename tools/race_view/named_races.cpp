/*
 * Collects the pairs of race and scenery that the challenge sets list, leaving out repeated pairs.
 */
#include "tools/race_view/named_races.h"

#include "contracts/game/game.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

std::vector<NamedRace> NamedRaces() {
    std::vector<NamedRace> races;
    for (const ChallengeSetData& set : Game::ChallengeSetList()->ChallengeSets()) {
        for (size_t i = 0; i < std::min(set.ChallengeGuids().size(), set.ChallengeVariants().size()); ++i) {
            NamedRace named{Game::ChallengeList()->GetEntryByGuid(set.ChallengeGuids()[i]), set.ChallengeVariants()[i]};
            // Guids that lead to no race are dropped. Equality compares race pointers and
            // sceneries, and the first of equal pairs keeps its place.
            if (named.race && std::ranges::count(races, named) == 0) {
                races.push_back(named);
            }
        }
    }
    return races;
}

}  // namespace gridlane
