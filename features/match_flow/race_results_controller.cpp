/*
 * Passes the findings of one RaceResultAnalyzer to whichever of two screens asks for a refresh;
 * SetChallengeResult has to come first, as both overloads read from that analyzer.
 */
#include "features/match_flow/race_results_controller.h"

#include "features/match_flow/screens/ui_challenge_card_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"

namespace gridlane {

void RaceResultsController::RefreshUI(UIChallengeResultsScreen& screen) {
    // Clears the reasons of an earlier race before the new ones go in.
    screen.ResetWinReasons();
    screen.SetWinReasons(m_raceResultAnalyzer.DisplayWinReasonStrings());
}

void RaceResultsController::RefreshUI(UIChallengeCardScreen& screen) {
    screen.SetPlayerCardHighlights(m_raceResultAnalyzer.PlayerCardHighlightHints());
    screen.SetOpponentCardHighlights(m_raceResultAnalyzer.OpponentCardHighlightHints());
    screen.EnablePlayerWinFX(m_raceResultAnalyzer.DidPlayerWin());
    screen.EnableOpponentWinFX(m_raceResultAnalyzer.DidOpponentWin());
}

}  // namespace gridlane
