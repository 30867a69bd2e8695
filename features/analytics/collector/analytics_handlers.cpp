/*
 * Holds the arithmetic that the handlers share: rounding, scores, counters, percentages and
 * remaining time. The counters live in the collector's Prefs, so they outlast the run.
 */
#include "features/analytics/collector/analytics_handlers.h"

#include "cards/card_record.h"
#include "cards/tables/card_ranking_list.h"
#include "contracts/game/game.h"
#include "features/accounts/social/corvex_social.h"

namespace gridlane {

DESCRIBED(AnalyticsHandlers)

std::string AnalyticsHandlers::PPString(float points) {
    // 12.34567 becomes 12346 and then 12.346.
    return ToText(static_cast<float>(RoundToInt(points * 1000)) / 1000);
}

float AnalyticsHandlers::RankingScore(const CardRecord& card) {
    using enum CardUpgradeType;
    // Only whole stages count; a step within a stage leaves the score as it is.
    return Game::CardRankingList()->GetScoreForCard(card.CardData().Guid(), card.GetUpgradeData(Engine).m_stageIndex,
                                                    card.GetUpgradeData(Weight).m_stageIndex,
                                                    card.GetUpgradeData(Chassis).m_stageIndex);
}

int AnalyticsHandlers::IncrementIntStat(const std::string& key) const {
    int count = Stats().GetInt(key, 0) + 1;
    Stats().SetInt(key, count);
    return count;
}

void AnalyticsHandlers::ReportProgress(const std::string& achievement, int count, int goal) {
    // With a goal of 5, a count of 2 reports 40 and a count of 6 nothing. Multiplying first
    // matters, as 2 / 5 is 0 in integers.
    if (count <= goal) {
        CorvexSocial::Get()->ReportAchievement(achievement, static_cast<float>(count * 100 / goal));
    }
}

int AnalyticsHandlers::MinutesUntil(DateTime end) {
    // Half a minute after the end gives -1; the cast alone would give 0.
    return static_cast<int>(std::floor((end - Game::ServerTime()).TotalMinutes()));
}

}  // namespace gridlane
