// Where the player watches a race: what the modes tell this screen.
#pragma once

#include "contracts/match/i_single_player_match_data.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIRaceScenarioScreen : public ScreenBase {
public:
    /// `match` is null in an event or a ladder.
    virtual void SetupRaceResults(const ISinglePlayerMatchData* match, const std::shared_ptr<ChallengeData>& challenge,
                                  const std::shared_ptr<ChallengeResult>& result) = 0;
};

}  // namespace gridlane
