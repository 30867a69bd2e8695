// The result of the whole match, with its stars: what the modes tell this screen.
#pragma once

#include "contracts/match/race_types.h"
#include "features/match_flow/star_bar.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIChallengeExitMatchScreen : public ScreenBase {
public:
    virtual void SetResultLabelText(ChallengeWinner winner) = 0;
    virtual void SetStarsWon(int stars) = 0;
    virtual void SetBarState(int playerScore, int opponentScore, const StarPoints& starPoints) = 0;
    virtual void ResetStarBarState() = 0;
    virtual void SetActiveNonClubEventInfoObject1(bool isActive) = 0;
    virtual void SetActiveNonClubEventInfoObject2(bool isActive) = 0;
    virtual void SetActiveStarsProTipTitleLabel(bool isActive) = 0;
    virtual void SetActiveStarsProTipLabel(bool isActive) = 0;
    virtual void SetStarsProTipLabelText(const std::string& text) = 0;
    virtual void SetActiveNewLocationLabel(bool isActive) = 0;
    virtual void SetNewLocationLabelText(const std::string& text) = 0;

    bool m_prizePickAllowed = false;  // the prize board comes next
};

}  // namespace gridlane
