// The result of one race: what the modes tell this screen.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"
#include "features/match_flow/star_bar.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class HighestScoreMatchResolver;

class UIChallengeResultsScreen : public ScreenBase {
public:
    using Card = std::shared_ptr<CardRecord>;

    // Before it comes in.
    /// The resolver is null for another scoring.
    virtual void SetStarBarsInitialStates(const HighestScoreMatchResolver* resolver, int currentChallengeId,
                                          const StarPoints& starPoints) = 0;
    virtual void SetupPlayerCard(const Card& card, const ChallengeData& challenge) = 0;
    virtual void SetupOpponentCard(const Card& card, const ChallengeData& challenge) = 0;
    virtual void SetupResultLabelText(ChallengeWinner winner) = 0;
    virtual void SetupAdvicePromptGenerator(const ChallengeData& challenge, const Card& playerCard,
                                            const Card& opponentCard, bool didPlayerWin, bool didPlayerNotFinish) = 0;
    virtual void SetupCarInfoDisplays(const ChallengeResult& result, WinCondition winCondition, const Card& playerCard,
                                      const Card& opponentCard) = 0;
    virtual void SetWinnerUIElements(ChallengeWinner winner) = 0;
    virtual void ResetWinReasons() = 0;
    virtual void SetWinReasons(const std::vector<std::string>& reasons) = 0;

    // Once it is in.
    virtual void SetActiveSkipButton(bool isActive) = 0;
    virtual void SetNextRaceButtonActive(bool isActive) = 0;
    virtual void SetActiveFBCloudShareButton(bool isActive) = 0;
    virtual void SetActiveAdviceButton(bool isActive, bool didOpponentWin) = 0;
    virtual void DoAnimateMainGain(int playerScore, int opponentScore, bool didOpponentWin, int playerGain,
                                   int opponentGain) = 0;
    virtual void DoAnimateIndividualScores(int previousPlayerScore, int playerScore, int previousOpponentScore,
                                           int opponentScore, bool didPlayerWin) = 0;
    virtual void DoAnimateStars(const StarBarMove& move, bool didPlayerWin, const StarPoints& starPoints) = 0;
};

}  // namespace gridlane
