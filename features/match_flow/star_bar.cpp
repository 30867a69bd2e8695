/*
 * Turns the score of a race into the stops of the star bar, and the number of stars won into a
 * tip.
 */
#include "features/match_flow/star_bar.h"

#include "contracts/player/i_single_player_match_history_service.h"
#include "match/engine/match_resolver.h"
#include "platform/languages/localisation.h"

namespace gridlane {

StarBarMove StarBarMove::Of(const MatchResolver& score, int bonusPercent) {
    int start = score.PreviousPlayerScore() - score.PreviousOpponentScore();
    int end = std::max(score.PlayerLead(), 0);
    if (bonusPercent <= 0) {
        return {start, end};
    }
    // The lead already contains the bonus, so it is divided out for the first stop: from 10 to 40
    // at 150 percent gives 10 + 30 * 100 / 150 = 30, then 40.
    return {start, start + (end - start) * 100 / bonusPercent, end};
}

std::string StarsProTip(const StarPoints& starPoints, int starsWon) {
    if (!starPoints) {
        return "";
    }
    // The second test also keeps the index below in range.
    if (starsWon >= PlayerMatchState::kNumStarsPerMatch || starsWon >= std::ssize(*starPoints)) {
        return Localisation::Localise("CHALLENGE_PRO_TIP_ALL_STARS_WON");
    }
    int lead = starPoints->at(static_cast<size_t>(starsWon));
    return lead <= 1 ? Localisation::Localise("CHALLENGE_PRO_TIP_WIN")
                     : Localisation::LocaliseFormat("CHALLENGE_PRO_TIP", lead);
}

}  // namespace gridlane
