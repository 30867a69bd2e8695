#include "match/results/remembered_runs.h"

#include <algorithm>

#include "cards/card_record.h"
#include "match/races/challenge_data.h"

namespace gridlane {

const ServerChallengeResult::ResultData& RememberedRuns::Figures(ChallengeData& race, const CardRecord& card) {
    std::array<int, kNumCardUpgradeTypes> levels{};
    std::ranges::transform(card.Upgrades(), levels.begin(),
                           [](const auto& part) { return part ? part->GetUpgradeLookupIndex() : 0; });
    Run run{race.Guid(), card.CardData().Guid(), levels};
    auto known = m_figures.find(run);
    if (known == m_figures.end()) {
        known = m_figures.emplace(run, m_resolver.Drive(race, card)).first;
    }
    return known->second;
}

std::shared_ptr<ChallengeResult> RememberedRuns::Race(const std::shared_ptr<ChallengeData>& race,
                                                      const std::shared_ptr<CardRecord>& card,
                                                      const std::shared_ptr<CardRecord>& opponent,
                                                      float scoreMultiplier) {
    m_resolver.SetMatchScoreMultiplier(scoreMultiplier);
    return m_resolver.SkipChallenge(race, card, opponent, {Figures(*race, *card), Figures(*race, *opponent)});
}

int RememberedRuns::Lead(const std::shared_ptr<ChallengeData>& race, const std::shared_ptr<CardRecord>& card,
                         const std::shared_ptr<CardRecord>& opponent, float scoreMultiplier) {
    std::shared_ptr<ChallengeResult> result = Race(race, card, opponent, scoreMultiplier);
    return result->Car1Score() - result->Car2Score();
}

}  // namespace gridlane
