/*
 * Builds the gift calendar from the server's config and picks the gift to point the player to.
 */
#include "features/progression/daily_gift/daily_reward_config.h"

#include <algorithm>

#include "network/records/prize_records.h"
#include "network/records/progression_records.h"

namespace gridlane {

DailyRewardConfig::DailyRewardConfig(const DailyGiftConfigDto& config)
    : m_maxConsecutiveDays(config.maxConsecutiveDays.value_or(0)) {
    constexpr int kCertain = 100;
    for (const std::shared_ptr<ConsecutiveDayDto>& day : *config.consecutiveDays) {
        if (!day) {
            continue;
        }
        PrizeDto prize;
        prize.type = day->type;
        prize.value = day->value;
        // A day without a probability counts as certain. With 40, say, the prize is left out and
        // the day becomes a mystery gift.
        bool isMystery = day->probability.value_or(kCertain) < kCertain;
        m_consecutiveDays[day->day.value_or(0)] = {isMystery ? nullptr : std::make_shared<LadderPrize>(prize)};
    }
    // A missing day becomes -1, which the search for the next big prize never matches.
    for (std::optional<int32_t> day : *config.bigPrizes) {
        m_bigPrizes.push_back(day.value_or(-1));
    }
}

const DailyRewardConfigPrize* DailyRewardConfig::PrizeOf(int day) const {
    auto entry = m_consecutiveDays.find(day);
    return entry == m_consecutiveDays.end() ? nullptr : &entry->second;
}

DailyRewardConfig::Focus DailyRewardConfig::GetNextPrizeFocus(int totalGiftsClaimed) const {
    int day = DayAfter(totalGiftsClaimed);
    // Takes the first match, so the big days must be in ascending order. On day 9 the week ends
    // before day 14: a big day 13 is shown as 5 days away, but with 14 the focus stays on day 9, 1
    // day away.
    auto big = std::ranges::find_if(m_bigPrizes, [day](int bigDay) { return bigDay >= day; });
    int shown = big != m_bigPrizes.end() && *big < FirstDayOfWeek(day) + kDaysOfAWeek ? *big : day;
    return PrizeOf(shown) ? Focus{PrizeOf(shown), shown - day + 1} : Focus{};
}

}  // namespace gridlane
