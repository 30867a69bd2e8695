/*
 * Fills the labels of a panel with the outcome of a race, and gives the winner's text a colour to
 * match.
 */
#include "tools/test_screens/ui_debug_race_reasons_panel.h"

namespace gridlane {

DESCRIBED(UIDebugRaceReasonsPanel)

void UIDebugRaceReasonsPanel::SetWinner(ChallengeWinner winner) {
    auto show = [this](const char* text, const Color& colour) {
        m_winnerText->SetText(text);
        m_winnerText->SetColor(colour);
    };
    switch (winner) {
        case ChallengeWinner::Draw:
            return show("Draw", Color(1, 1, 1));
        case ChallengeWinner::Car1:
            return show("Player Won", Color(0, 1, 0));
        case ChallengeWinner::Car2:
            return show("Opponent Won", Color(1, 0, 0));
        // Replaces the text of an earlier race for any other value too.
        default:
            return show("Undefined", Color(1, 1, 1));
    }
}

void UIDebugRaceReasonsPanel::SetV2Reasons(const std::vector<std::string>& valuesToSet) {
    // Goes through the labels, not the texts: with three labels and two texts, the third label is
    // emptied.
    for (size_t i = 0; i < m_v2Reasons.size(); ++i) {
        m_v2Reasons[i]->SetText(i < valuesToSet.size() ? valuesToSet[i] : "");
    }
}

}  // namespace gridlane
