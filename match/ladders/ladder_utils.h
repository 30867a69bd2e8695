// Which ladders the player gets to see, which rungs are worth playing, and the attempts that it takes.
#pragma once

#include "contracts/player/currency_amount.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IPlayerDeckService;

/// Each match takes one. A ladder's attempts are full again every day, or when the player pays.
struct LadderAttempts {
    static constexpr CurrencyAmount kAttemptsRebuyCost{CurrencyType::Gold, 100};
    static constexpr int kDailyTimeForAttemptsRefresh = 10;  // o'clock, UTC

    /// The last one that isn't after `now`, and the one that follows it.
    static DateTime PreviousRefresh(DateTime now);
    static DateTime NextRefresh(DateTime now) { return PreviousRefresh(now) + TimeSpan::FromDays(1); }
};

/// A match under way at the end of its ladder still counts for so long.
inline const TimeSpan kLadderGrace = TimeSpan::FromMinutes(10);

struct LadderUtils {
    /// A ladder is announced less than so many days before it starts.
    static constexpr int kLadderDisplayInAdvanceDaysValue = 3;

    /// The next rung, or a beaten one that still has a prize.
    static bool IsLadderRoundPlayable(const LadderGL& ladder, int round);
    static bool IsLadderRoundFullyClaimed(const LadderGL& ladder, int round);

    /// Whether it is listed; it may still be locked, or yet to start.
    static bool IsAPlayableLadder(const LadderGL& ladder, int level, DateTime now, const IPlayerDeckService& deck);
    static bool IsUserPlaying(const LadderGL& ladder) { return ladder.m_playerData.HasPlayedBefore(); }
    static bool IsWithinRQLevelRequirements(const LadderGL& ladder, int level);
    static bool IsStartedOrInsidePreviewTime(const LadderGL& ladder, DateTime now);
    /// Whether all features that it needs are switched on.
    static bool IsKillSwitchLegal(const LadderGL& ladder);
    static bool HasPrizeCarRequirements(const LadderGL& ladder, const IPlayerDeckService& deck);
};

}  // namespace gridlane
