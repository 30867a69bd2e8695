// Writes the text behind the advice button of a race's result.
#pragma once

#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"

namespace gridlane {

class UIChallengeAdvicePromptGenerator {
public:
    /// With the feature PhysicsV2 the text is the race's own advice, and empty if the race has none. Without that
    /// feature it comes from a comparison of the two cars.
    void GenerateAdvicePrompt(const ChallengeData& challenge, const CardRecord& playerCard,
                              const CardRecord& opponentCard, bool playerWon, bool isDNF);
    const std::string& AdviceString() const { return m_adviceString; }

private:
    std::string m_adviceString;
};

}  // namespace gridlane
