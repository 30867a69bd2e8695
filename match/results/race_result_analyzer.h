// Explains why the winner of a race has won: with up to three sentences, and with the figures to highlight on its card.
#pragma once

#include <string>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"

namespace gridlane {

/// It compares ten figures of the two cars, each multiplied by the race's coefficient for it. The lower product is the
/// better one, so the coefficient is negative for figures that should be high.
class RaceResultAnalyzer {
public:
    static constexpr size_t kMaxReasonsToDisplay = 3;

    void SetChallengeResult(const ChallengeResult& result);

    bool DidPlayerWin() const { return m_winner == ChallengeWinner::Car1; }
    bool DidOpponentWin() const { return m_winner == ChallengeWinner::Car2; }
    /// The reasons in the player's language, the most important first. Empty for a draw.
    const std::vector<std::string>& DisplayWinReasonStrings() const { return m_displayReasonStrings; }
    /// The most important first. Empty if the player's card has lost.
    std::vector<HintType> PlayerCardHighlightHints() const { return HintsOf(ChallengeWinner::Car1); }
    std::vector<HintType> OpponentCardHighlightHints() const { return HintsOf(ChallengeWinner::Car2); }

private:
    std::vector<HintType> HintsOf(ChallengeWinner car) const {
        return car == m_winner ? m_winnerHints : std::vector<HintType>();
    }

    ChallengeWinner m_winner = ChallengeWinner::None;
    std::vector<std::string> m_displayReasonStrings;
    std::vector<HintType> m_winnerHints;
};

}  // namespace gridlane
