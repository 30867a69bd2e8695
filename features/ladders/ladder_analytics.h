// What is reported to the analytics about the ladders, except their matches.
#pragma once

#include <optional>

#include "contracts/analytics/plain_analytic.h"
#include "contracts/cards/card_fwd.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IAnalyticsService;

/// Reports that the player has bought new attempts.
class LadderAttemptsBuyAnalytic : public PlainAnalytic {
public:
    /// `stats` contains the counters of the analytics, and may be null.
    LadderAttemptsBuyAnalytic(const LadderGL& ladder, int gold, DateTime now, const Prefs* stats);
};

struct LadderAnalyticHelper {
    /// Reports that new attempts are bought now.
    static void SendAttemptsPurchaseAnalytic(IAnalyticsService& analytics, const LadderGL& ladder, int gold);
    /// Reports a prize as Ladder_ClaimPrize; for garage slots there is a second event. `name` is the name of the car or
    /// the pack.
    static void SendLadderClaimPrizeAnalytic(const LadderGL& ladder, const LadderPrize& prize,
                                             const std::string& name = "");
};

class LadderRequirementAnalytic : public PlainAnalytic {
public:
    using PlainAnalytic::PlainAnalytic;

    /// Reports that a popup tells the player what is missing for that round. Rounds count from 1.
    static std::shared_ptr<LadderRequirementAnalytic> RequirementPopup(const std::string& ladderName, int round);
    /// Reports that the player has followed a requirement to its ladder.
    static std::shared_ptr<LadderRequirementAnalytic> ChallengeLinkPressed(const std::string& ladderName, int round);
};

inline constexpr const char* kLadderPrizeSource = "LadderPrize";

}  // namespace gridlane
