// Writes the text behind the advice button of a race's result.
#pragma once

#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"

namespace gridlane {

class UIChallengeAdvicePromptGenerator {
public:
    /// With the feature PhysicsV2 it takes the race's own advice, if there is any. Otherwise it compares the cars.
    void GenerateAdvicePrompt(const ChallengeData& challenge, const CardRecord& playerCard,
                              const CardRecord& opponentCard, bool playerWon, bool isDNF);
    const std::string& AdviceString() const { return m_adviceString; }

private:
    std::string m_adviceString;
};

}  // namespace gridlane
