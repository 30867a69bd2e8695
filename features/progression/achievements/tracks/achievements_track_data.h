// A track: goals that give points, and prizes at certain levels of points.
#pragma once

#include "features/progression/achievements/tracks/achievements_goal_group_data.h"
#include "features/progression/achievements/tracks/achievements_track_type.h"

namespace gridlane {

struct AchievementsLevelRewardData {
    int Points = 0;
    EventPrizes Prizes{};
};

/// The place of a tab in the two rows of the screen.
struct AchievementsTabIndexes {
    int group = 0;
    int subGroup = 0;
    friend bool operator==(AchievementsTabIndexes, AchievementsTabIndexes) = default;
};

/// An update keeps the track, and replaces its groups and goals.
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
    /// Of a repeating track: the end of its period.
    DateTime EndDate() const { return m_endDate; }
    bool HasStarted(DateTime now) const { return m_type == AchievementsTrackType::Permanent || now > m_startDate; }
    bool HasEnded(DateTime now) const { return m_type != AchievementsTrackType::Permanent && now > m_endDate; }
    /// Moves on to the period of that moment. False for a track that doesn't repeat.
    bool CalculateRepeatingEndDateTime(DateTime now);

    /// In the order of their points.
    const std::vector<AchievementsLevelRewardData>& LevelRewards() const { return m_levelRewards; }
    int MaxLicensePoints() const;

    /// In the order of their start.
    const Groups& GoalGroups() const { return m_goalGroups; }
    /// These give null for what isn't there.
    std::shared_ptr<AchievementsGoalGroupData> GetGoalGroup(int index) const;
    std::shared_ptr<AchievementsGoalGroupData> GetGoalGroupData(const std::string& groupId) const;
    AchievementsGoal GetGoalData(const std::string& goalId) const;
    const AchievementsGoals& Goals() const { return m_goals; }
    int GoalCount() const { return static_cast<int>(m_goalDatas.size()); }

    // ---- These look only at the groups that have begun.
    /// The newest; 0 without any.
    int CalculateFirstAvailableGroupIndex(DateTime now) const;
    /// Where the first goal stands that isn't claimed.
    AchievementsTabIndexes CalculateFirstUncompleteGroupIndexes(const AchievementsPlayerDatum* datum,
                                                                DateTime now) const;
    int GetOverallClaimablePrizeGoalsCount(DateTime now, const AchievementsPlayerDatum* datum) const;
    /// All goals that the screen would show, claimable or not.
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
