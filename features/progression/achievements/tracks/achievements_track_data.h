// A track of the achievements. Its goals give points, and there are prizes at certain numbers of points.
#pragma once

#include "features/progression/achievements/tracks/achievements_goal_group_data.h"
#include "features/progression/achievements/tracks/achievements_track_type.h"

namespace gridlane {

struct AchievementsLevelRewardData {
    int Points = 0;
    EventPrizes Prizes{};
};

/// The selected tabs in the two rows of the screen.
struct AchievementsTabIndexes {
    int group = 0;
    int subGroup = 0;
    friend bool operator==(AchievementsTabIndexes, AchievementsTabIndexes) = default;
};

/// When the server sends the track again, this object stays and only its groups and goals are replaced.
class AchievementsTrackData : public Object {
public:
    using Groups = std::vector<std::shared_ptr<AchievementsGoalGroupData>>;
    static constexpr int64_t kDailyRefreshTimeSecs = 86400;
    static constexpr int64_t kWeeklyRefreshTimeSecs = 604800;

    AchievementsTrackData(const AchievementsTrackDto& record, DateTime now) { Update(record, now); }
    void Update(const AchievementsTrackDto& record, DateTime now);

    const std::string& Id() const { return m_id; }
    const std::string& Name() const { return m_name; }
    const std::string& AnalyticsName() const { return m_analyticsName; }
    AchievementsTrackType Type() const { return m_type; }
    bool IsOnboarding() const { return m_type == AchievementsTrackType::Onboarding; }
    bool IsDaily() const { return Repeats() && m_refreshTimeSecs == kDailyRefreshTimeSecs; }
    bool IsWeekly() const { return Repeats() && m_refreshTimeSecs == kWeeklyRefreshTimeSecs; }

    DateTime StartDate() const { return m_startDate; }
    /// For a repeating track, the end of the current period.
    DateTime EndDate() const { return m_endDate; }
    /// The start of that period.
    DateTime PeriodStart() const {
        return Repeats() ? m_endDate - TimeSpan::FromSeconds(static_cast<double>(m_refreshTimeSecs)) : m_startDate;
    }
    bool HasStarted(DateTime now) const { return m_type == AchievementsTrackType::Permanent || now > m_startDate; }
    bool HasEnded(DateTime now) const { return m_type != AchievementsTrackType::Permanent && now > m_endDate; }
    /// Moves a repeating track on to the period that contains `now`. Returns false for any other track.
    bool CalculateRepeatingEndDateTime(DateTime now);

    /// Sorted by the points that they need.
    const std::vector<AchievementsLevelRewardData>& LevelRewards() const { return m_levelRewards; }
    int MaxLicensePoints() const;

    /// Sorted by their start.
    const Groups& GoalGroups() const { return m_goalGroups; }
    /// These return null when there is nothing that fits.
    std::shared_ptr<AchievementsGoalGroupData> GetGoalGroup(int index) const;
    std::shared_ptr<AchievementsGoalGroupData> GetGoalGroupData(const std::string& groupId) const;
    AchievementsGoal GetGoalData(const std::string& goalId) const;
    const AchievementsGoals& Goals() const { return m_goals; }
    int GoalCount() const { return static_cast<int>(m_goalDatas.size()); }

    // ---- These functions consider only groups that have begun.
    /// The group that has begun last; 0 when none has.
    int CalculateFirstAvailableGroupIndex(DateTime now) const;
    /// The tabs that lead to the first goal whose prize hasn't been claimed.
    AchievementsTabIndexes CalculateFirstUncompleteGroupIndexes(const AchievementsPlayerDatum* datum,
                                                                DateTime now) const;
    int GetOverallClaimablePrizeGoalsCount(DateTime now, const AchievementsPlayerDatum* datum) const;
    /// All goals that the screen would show, whether or not their prizes can be claimed.
    AchievementsGoals GetOverallClaimablePrizeGoals(DateTime now, const AchievementsPlayerDatum* datum) const;

private:
    bool Repeats() const { return m_type == AchievementsTrackType::Repeating && m_refreshTimeSecs > 0; }
    void BuildGoals(const AchievementsTrackDto& record);

    std::string m_id, m_name, m_analyticsName;
    AchievementsTrackType m_type = AchievementsTrackType::Invalid;
    DateTime m_startDate, m_endDate;
    int64_t m_refreshTimeSecs = -1;
    Groups m_goalGroups;
    AchievementsGoals m_goals;
    std::map<std::string, AchievementsGoal> m_goalDatas;
    std::vector<AchievementsLevelRewardData> m_levelRewards;
};

using AchievementsTrack = std::shared_ptr<AchievementsTrackData>;

}  // namespace gridlane
