/*
 * Turns the points of a player into a level, the price of further levels and the prizes still to
 * be claimed. Nothing is cached: every answer is worked out anew from the two records, and the
 * current level is found by walking up the levels. A missing pass counts as one without levels, a
 * missing player as one without points.
 */
#include "player/progress/pass_levels.h"

#include <algorithm>
#include <cmath>

#include "network/records/battle_pass_records.h"

namespace gridlane {

int PassLevels::Count() const {
    return m_pass ? static_cast<int>(m_pass->levels->size()) : 0;
}

const PassLevel* PassLevels::Find(int level) const {
    return level >= 1 && level <= Count() ? (*m_pass->levels)[static_cast<size_t>(level - 1)].get() : nullptr;
}

int PassLevels::PointsOf(int level) const {
    return Find(level) ? Find(level)->points : 0;
}

int PassLevels::ReachedWith(int points) const {
    int reached = 0;
    // A gap in the list doesn't stop the climb, but is never returned as the level reached.
    for (int level = 1; level <= Count() && (!Find(level) || PointsOf(level) <= points); ++level) {
        reached = Find(level) ? level : reached;
    }
    return reached;
}

int PassLevels::Points() const {
    return m_player ? m_player->currentPoints : 0;
}

int PassLevels::CostToSkip(int level) const {
    // A price quoted by the server wins over the formula, but it holds only for the very next
    // level.
    if (m_pass && m_player && level == Current() + 1 && m_player->upgradeToNextLevelCost != 0) {
        return m_player->upgradeToNextLevelCost;
    }
    const PassLevel* entry = Find(level);
    if (!entry) {
        return 0;
    }
    int begin = PointsOf(level - 1);
    // Below the start of the level the full price applies. The second test also keeps the divisor
    // below above zero.
    if (Points() <= begin || entry->points <= begin) {
        return entry->costToSkip;
    }
    float cost = static_cast<float>(entry->costToSkip) * static_cast<float>(entry->points - Points()) /
                 static_cast<float>(entry->points - begin);
    // Rounds up, except for float noise just above a whole number. A price of 50 for the span from
    // 200 to 300 gives 37.5 at 225 points, so 38.
    bool isWhole = std::abs(cost - std::trunc(cost)) <= 1e-6f * std::abs(cost);
    return static_cast<int>(isWhole ? cost : std::ceil(cost));
}

std::optional<int> PassLevels::CostOfNext(int count) const {
    // At level 3 of 5, a count of 2 has a price and a count of 3 has none.
    if (count > Count() - Current()) {
        return std::nullopt;
    }
    int cost = 0;
    for (int step = 1; step <= count; ++step) {
        cost += CostToSkip(Current() + step);
    }
    return cost;
}

std::vector<int> PassLevels::PrizeIndexesLeftToClaim() const {
    std::vector<int> left;
    auto offer = [&](int index) {
        if (std::ranges::count(*m_player->prizeLevelsClaimed, index) == 0) {
            left.push_back(index);
        }
    };
    // Without a player no level is walked, so the lambda never touches a null record. With 10
    // levels, level 3 offers index 2 and, for a pro, 12.
    for (int level = 1, reached = m_player ? Current() : 0; level <= reached; ++level) {
        const PassLevel* entry = Find(level);
        if (entry && !(entry->amateurRewards->empty() && entry->proRewards->empty())) {
            offer(level - 1);
            if (m_player->isPro) {
                offer(Count() + level - 1);
            }
        }
    }
    return left;
}

}  // namespace gridlane
