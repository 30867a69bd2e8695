// Remembers how cars do on races, because a car with the same upgrades always has the same result. For tools that race
// the same cars again and again.
#pragma once

#include <array>
#include <map>

#include "contracts/cards/car_types.h"
#include "engine/core/guid.h"
#include "match/results/challenge_resolver.h"

namespace gridlane {

class RememberedRuns {
public:
    /// The card's result on the race. It is driven only when this is first asked.
    const ServerChallengeResult::ResultData& Figures(ChallengeData& race, const CardRecord& card);
    std::shared_ptr<ChallengeResult> Race(const std::shared_ptr<ChallengeData>& race,
                                          const std::shared_ptr<CardRecord>& card,
                                          const std::shared_ptr<CardRecord>& opponent, float scoreMultiplier = 1);
    /// The points by which the card beats the opponent's; negative when it loses.
    int Lead(const std::shared_ptr<ChallengeData>& race, const std::shared_ptr<CardRecord>& card,
             const std::shared_ptr<CardRecord>& opponent, float scoreMultiplier = 1);

private:
    using Run = std::tuple<GUID, GUID, std::array<int, kNumCardUpgradeTypes>>;  // race, car, upgrades

    ChallengeResolver m_resolver;
    std::map<Run, ServerChallengeResult::ResultData> m_figures;
};

}  // namespace gridlane
