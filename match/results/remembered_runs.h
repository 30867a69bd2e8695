// For whoever races the same cars again and again: a car with the same upgrades always does the same on a race.
#pragma once

#include <array>
#include <map>

#include "contracts/cards/car_types.h"
#include "engine/core/guid.h"
#include "match/results/challenge_resolver.h"

namespace gridlane {

class RememberedRuns {
public:
    /// How the card does on the race. Drives only the first time that this is asked.
    const ServerChallengeResult::ResultData& Figures(ChallengeData& race, const CardRecord& card);
    std::shared_ptr<ChallengeResult> Race(const std::shared_ptr<ChallengeData>& race,
                                          const std::shared_ptr<CardRecord>& card,
                                          const std::shared_ptr<CardRecord>& opponent, float scoreMultiplier = 1);
    /// The points that the card wins against the opponent's; below 0 when it loses.
    int Lead(const std::shared_ptr<ChallengeData>& race, const std::shared_ptr<CardRecord>& card,
             const std::shared_ptr<CardRecord>& opponent, float scoreMultiplier = 1);

private:
    using Run = std::tuple<GUID, GUID, std::array<int, kNumCardUpgradeTypes>>;  // race, car, upgrades

    ChallengeResolver m_resolver;
    std::map<Run, ServerChallengeResult::ResultData> m_figures;
};

}  // namespace gridlane
