// The calendar of daily gifts, which begins anew after its last day.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "match/ladders/ladder_prize.h"

namespace gridlane {

struct DailyGiftConfigDto;

struct DailyRewardConfigPrize {
    std::shared_ptr<LadderPrize> prize{};  // none for a mystery

    bool IsMysteryGift() const { return !prize; }
};

/// Its days count from 0. A player's day follows from the gifts that they have claimed, not from the date.
class DailyRewardConfig {
public:
    static constexpr int kDaysOfAWeek = 7;

    struct Focus {
        const DailyRewardConfigPrize* gift = nullptr;
        int numDaysAway = -1;
    };

    /// An empty one.
    DailyRewardConfig() = default;
    explicit DailyRewardConfig(const DailyGiftConfigDto& config);

    int DayAfter(int totalGiftsClaimed) const {
        return m_maxConsecutiveDays > 0 ? totalGiftsClaimed % m_maxConsecutiveDays : totalGiftsClaimed;
    }
    static int FirstDayOfWeek(int day) { return day / kDaysOfAWeek * kDaysOfAWeek; }
    /// Null for a day that the calendar lacks.
    const DailyRewardConfigPrize* PrizeOf(int day) const;
    /// What is worth looking forward to: this week's big prize, or else the next gift.
    Focus GetNextPrizeFocus(int totalGiftsClaimed) const;

private:
    int m_maxConsecutiveDays = 0;
    std::map<int, DailyRewardConfigPrize> m_consecutiveDays;
    std::vector<int> m_bigPrizes;
};

}  // namespace gridlane
