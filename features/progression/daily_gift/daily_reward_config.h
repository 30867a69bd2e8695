// The calendar of daily gifts. After its last day it starts over.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "match/ladders/ladder_prize.h"

namespace gridlane {

struct DailyGiftConfigDto;

struct DailyRewardConfigPrize {
    std::shared_ptr<LadderPrize> prize{};  // null for a mystery gift

    bool IsMysteryGift() const { return !prize; }
};

/// Days are counted from 0. Which day a player is on depends on how many gifts they have claimed, not on the date.
class DailyRewardConfig {
public:
    static constexpr int kDaysOfAWeek = 7;

    struct Focus {
        const DailyRewardConfigPrize* gift = nullptr;
        int numDaysAway = -1;
    };

    /// An empty calendar.
    DailyRewardConfig() = default;
    explicit DailyRewardConfig(const DailyGiftConfigDto& config);

    int DayAfter(int totalGiftsClaimed) const {
        return m_maxConsecutiveDays > 0 ? totalGiftsClaimed % m_maxConsecutiveDays : totalGiftsClaimed;
    }
    static int FirstDayOfWeek(int day) { return day / kDaysOfAWeek * kDaysOfAWeek; }
    /// Null when the calendar has no such day.
    const DailyRewardConfigPrize* PrizeOf(int day) const;
    /// The prize that is worth looking forward to: the next big one if it comes this week, otherwise the next gift.
    Focus GetNextPrizeFocus(int totalGiftsClaimed) const;

private:
    int m_maxConsecutiveDays = 0;
    std::map<int, DailyRewardConfigPrize> m_consecutiveDays;
    std::vector<int> m_bigPrizes;
};

}  // namespace gridlane
