// What the advice button of a result says.
#pragma once

#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"

namespace gridlane {

class UIChallengeAdvicePromptGenerator {
public:
    /// The race's own advice with the feature PhysicsV2, which may be none; else one worked out from the two cars.
    void GenerateAdvicePrompt(const ChallengeData& challenge, const CardRecord& playerCard,
                              const CardRecord& opponentCard, bool playerWon, bool isDNF);
    const std::string& AdviceString() const { return m_adviceString; }

private:
    std::string m_adviceString;
};

}  // namespace gridlane
