// What the analytics hear of the ladders, apart from their matches.
#pragma once

#include <optional>

#include "contracts/analytics/plain_analytic.h"
#include "contracts/cards/card_fwd.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IAnalyticsService;

/// The player has bought a refill.
class LadderAttemptsBuyAnalytic : public PlainAnalytic {
public:
    /// `stats` are the analytics' counters, and may be null.
    LadderAttemptsBuyAnalytic(const LadderGL& ladder, int gold, DateTime now, const Prefs* stats);
};

struct LadderAnalyticHelper {
    /// Of a refill that is bought now.
    static void SendAttemptsPurchaseAnalytic(IAnalyticsService& analytics, const LadderGL& ladder, int gold);
    /// Ladder_ClaimPrize, and with garage slots their own event. `name` is that of the car or the pack.
    static void SendLadderClaimPrizeAnalytic(const LadderGL& ladder, const LadderPrize& prize,
                                             const std::string& name = "");
};

class LadderRequirementAnalytic : public PlainAnalytic {
public:
    using PlainAnalytic::PlainAnalytic;

    /// The player is told what is missing for that round, which counts from 1.
    static std::shared_ptr<LadderRequirementAnalytic> RequirementPopup(const std::string& ladderName, int round);
    /// The player follows a requirement to its ladder.
    static std::shared_ptr<LadderRequirementAnalytic> ChallengeLinkPressed(const std::string& ladderName, int round);
};

inline constexpr const char* kLadderPrizeSource = "LadderPrize";

}  // namespace gridlane
