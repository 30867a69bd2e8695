#include "features/match_flow/star_bar.h"

#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "match/engine/match_resolver.h"
#include "match/prizes/match_prize_record.h"
#include "platform/languages/localisation.h"

namespace gridlane {

StarBarMove StarBarMove::Of(const MatchResolver& score, int bonusPercent) {
    int start = score.PreviousPlayerScore() - score.PreviousOpponentScore();
    int end = std::max(score.PlayerLead(), 0);
    if (bonusPercent <= 0) {
        return {start, end};
    }
    return {start, start + (end - start) * 100 / bonusPercent, end};
}

StarPoints SelectedStarPoints(const IMatchEngine& matchEngine, const ITutorialManager& tutorialManager) {
    if (tutorialManager.IsStoryStarted(TutorialStory::FirstMatch)) {
        static const std::vector kStarPoints{0, 150, 250};  // the match with lent cars has no prize board
        return kStarPoints;
    }
    std::shared_ptr<MatchPrizeRecord> board = matchEngine.SelectedMatchPrizeRecord();
    return board ? board->StarPoints() : std::nullopt;
}

std::string StarsProTip(const StarPoints& starPoints, int starsWon) {
    if (!starPoints) {
        return "";
    }
    if (starsWon >= PlayerMatchState::kNumStarsPerMatch || starsWon >= std::ssize(*starPoints)) {
        return Localisation::Localise("CHALLENGE_PRO_TIP_ALL_STARS_WON");
    }
    int lead = starPoints->at(static_cast<size_t>(starsWon));
    return lead <= 1 ? Localisation::Localise("CHALLENGE_PRO_TIP_WIN")
                     : Localisation::LocaliseFormat("CHALLENGE_PRO_TIP", lead);
}

}  // namespace gridlane
