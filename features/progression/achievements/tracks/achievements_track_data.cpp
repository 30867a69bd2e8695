/*
 * Turns the server's record of one track into sorted lists and answers questions about them for a
 * given time and player. Update takes in a whole record: it works out the period's end, sorts the
 * levels and has BuildGoals replace the groups, from which the goal list and the id map are
 * derived. The queries then read those lists, skip groups that haven't begun, and take progress
 * and claims from the datum that the caller passes in.
 */
#include "features/progression/achievements/tracks/achievements_track_data.h"

#include <algorithm>
#include <cmath>

#include "features/progression/achievements/tracks/achievements_player_datum.h"
#include "platform/time/time_utils.h"

namespace gridlane {

void AchievementsTrackData::Update(const AchievementsTrackDto& record, DateTime now) {
    m_id = record.id.value_or("");
    m_name = record.name.value_or("");
    m_analyticsName = record.analyticsName.value_or("");
    m_type = static_cast<AchievementsTrackType>(record.type.value_or(0));
    m_startDate = TimeUtils::ParseJavaScriptISODateTimeString(record.startDate.value_or(""));
    m_endDate = TimeUtils::ParseJavaScriptISODateTimeString(record.endDate.value_or(""));
    m_refreshTimeSecs = record.refreshTime.value_or(-1);
    // Needs the type, start and refresh time set above. For a repeating track the result replaces
    // the end date from the record.
    CalculateRepeatingEndDateTime(now);

    m_levelRewards.clear();
    for (const auto& level : PresentRecords(record.rewards)) {
        m_levelRewards.push_back({level->points.value_or(0), CreatePrizeData(level->prizes)});
    }
    // MaxLicensePoints takes the last level as the highest, so it relies on this order. Levels
    // with equal points keep the server's order.
    std::ranges::stable_sort(m_levelRewards, {}, &AchievementsLevelRewardData::Points);
    BuildGoals(record);
}

void AchievementsTrackData::BuildGoals(const AchievementsTrackDto& record) {
    m_goalGroups.clear();
    for (const auto& group : PresentRecords(record.goalGroups)) {
        m_goalGroups.push_back(std::make_shared<AchievementsGoalGroupData>(*group, m_id, m_startDate));
    }
    std::ranges::stable_sort(m_goalGroups, {}, &AchievementsGoalGroupData::StartTime);

    m_goals.clear();
    m_goalDatas.clear();
    for (const auto& group : m_goalGroups) {
        for (const AchievementsGoalSubGroupData& subGroup : group->SubGroups()) {
            for (const AchievementsGoal& goal : subGroup.Goals()) {
                m_goals.push_back(goal);
                // If two goals share an id, m_goals holds both but the map only the later one, so
                // GoalCount counts them once.
                m_goalDatas[goal->Id] = goal;
            }
        }
    }
}

bool AchievementsTrackData::CalculateRepeatingEndDateTime(DateTime now) {
    if (Repeats()) {
        auto period = static_cast<double>(m_refreshTimeSecs);
        // With a period of 86400 and 90000 seconds since the start, this gives floor(1.04) + 1 =
        // 2, so the end is 172800 seconds after the start. Exactly on a boundary the new period
        // has already begun.
        double periods = std::floor((now - m_startDate).TotalSeconds() / period) + 1;
        m_endDate = m_startDate + TimeSpan::FromSeconds(periods * period);
    }
    return Repeats();
}

int AchievementsTrackData::MaxLicensePoints() const {
    // Without levels the limit is the largest int, so no number of points exceeds it.
    return m_levelRewards.empty() ? std::numeric_limits<int>::max() : m_levelRewards.back().Points;
}

std::shared_ptr<AchievementsGoalGroupData> AchievementsTrackData::GetGoalGroup(int index) const {
    return index >= 0 && index < std::ssize(m_goalGroups) ? m_goalGroups[static_cast<size_t>(index)] : nullptr;
}

std::shared_ptr<AchievementsGoalGroupData> AchievementsTrackData::GetGoalGroupData(const std::string& groupId) const {
    auto group = std::ranges::find(m_goalGroups, groupId, &AchievementsGoalGroupData::Id);
    return group == m_goalGroups.end() ? nullptr : *group;
}

AchievementsGoal AchievementsTrackData::GetGoalData(const std::string& goalId) const {
    auto goal = m_goalDatas.find(goalId);
    return goal == m_goalDatas.end() ? nullptr : goal->second;
}

int AchievementsTrackData::CalculateFirstAvailableGroupIndex(DateTime now) const {
    // Searches back from the group that starts last. With three groups of which two have begun,
    // index 2 fails and 1 is returned. An empty list starts at -1, which the max below turns into
    // 0.
    int index = static_cast<int>(m_goalGroups.size()) - 1;
    while (index > 0 && !GetGoalGroup(index)->HasStarted(now)) {
        --index;
    }
    return std::max(index, 0);
}

AchievementsTabIndexes AchievementsTrackData::CalculateFirstUncompleteGroupIndexes(const AchievementsPlayerDatum* datum,
                                                                                   DateTime now) const {
    if (!datum || !datum->IsValidTrackData(*this)) {
        return {};
    }
    // GetGoalGroup returns null past the last index, which ends this loop. A group that hasn't
    // begun fails the inner condition at once and is passed over.
    for (int group = 0; auto found = GetGoalGroup(group); ++group) {
        for (int tab = 0; found->HasStarted(now) && found->GetSubGroup(tab); ++tab) {
            for (const AchievementsGoal& goal : found->GetSubGroup(tab)->Goals()) {
                const AchievementsGoalProgressData* progress = datum->GetGoalProgress(goal->Id);
                // Without progress for a goal the search gives up and selects the first tabs, the
                // same result as when every prize has been claimed.
                if (!progress) {
                    return {};
                }
                if (!progress->HasClaimedPrize()) {
                    return {group, tab};
                }
            }
        }
    }
    return {};
}

int AchievementsTrackData::GetOverallClaimablePrizeGoalsCount(DateTime now,
                                                              const AchievementsPlayerDatum* datum) const {
    int count = 0;
    for (const auto& group : m_goalGroups) {
        count += group->HasStarted(now) ? group->GetClaimablePrizeGoalsCount(datum) : 0;
    }
    return count;
}

AchievementsGoals AchievementsTrackData::GetOverallClaimablePrizeGoals(DateTime now,
                                                                       const AchievementsPlayerDatum* datum) const {
    AchievementsGoals shown;
    for (const auto& group : m_goalGroups) {
        if (group->HasStarted(now)) {
            for (const AchievementsGoalSubGroupData& subGroup : group->SubGroups()) {
                std::ranges::copy(subGroup.GetGoalDataForUI(datum), std::back_inserter(shown));
            }
        }
    }
    return shown;
}

}  // namespace gridlane
