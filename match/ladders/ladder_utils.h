// Which ladders the player sees, which rungs are worth playing, and the attempts that matches cost.
#pragma once

#include "contracts/player/currency_amount.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IPlayerDeckService;

/// Each match costs an attempt. A ladder's attempts are filled up every day, or when the player pays.
struct LadderAttempts {
    static constexpr CurrencyAmount kAttemptsRebuyCost{CurrencyType::Gold, 100};
    static constexpr int kDailyTimeForAttemptsRefresh = 10;  // the hour, UTC

    /// The last refresh up to `now`, and the next one after it.
    static DateTime PreviousRefresh(DateTime now);
    static DateTime NextRefresh(DateTime now) { return PreviousRefresh(now) + TimeSpan::FromDays(1); }
};

/// A match that was started before its ladder ended still counts for this long after the end.
inline const TimeSpan kLadderGrace = TimeSpan::FromMinutes(10);

struct LadderUtils {
    /// A ladder is listed when it starts in fewer days than this.
    static constexpr int kLadderDisplayInAdvanceDaysValue = 3;

    /// Whether it is the next rung, or a beaten one that still has a prize.
    static bool IsLadderRoundPlayable(const LadderGL& ladder, int round);
    static bool IsLadderRoundFullyClaimed(const LadderGL& ladder, int round);

    /// Whether the ladder is listed. It may still be locked, or not have started yet.
    static bool IsAPlayableLadder(const LadderGL& ladder, int level, DateTime now, const IPlayerDeckService& deck);
    static bool IsUserPlaying(const LadderGL& ladder) { return ladder.m_playerData.HasPlayedBefore(); }
    static bool IsWithinRQLevelRequirements(const LadderGL& ladder, int level);
    static bool IsStartedOrInsidePreviewTime(const LadderGL& ladder, DateTime now);
    /// Whether all features that the ladder needs are switched on.
    static bool IsKillSwitchLegal(const LadderGL& ladder);
    static bool HasPrizeCarRequirements(const LadderGL& ladder, const IPlayerDeckService& deck);
};

}  // namespace gridlane
