// How the goals of a track are arranged: in groups, such as the days of the first week, and within a group in tabs.
#pragma once

#include "features/progression/achievements/tracks/achievements_goal_data.h"

namespace gridlane {

class AchievementsPlayerDatum;

/// Goals with the same type and parameter form a chain of rising targets, of which the player sees one at a time.
class AchievementsGoalSubGroupData : public AchievementsSubGroupHeading {
public:
    AchievementsGoalSubGroupData(const AchievementsGoalSubGroupDto& record, const AchievementsGroupHeading& group);

    const AchievementsGoals& Goals() const { return m_goals; }
    /// From each chain, the first goal whose prize hasn't been claimed, or else the last goal. Empty when the record
    /// belongs to another track.
    AchievementsGoals GetGoalDataForUI(const AchievementsPlayerDatum* datum) const;
    /// Counts them even if the group hasn't begun yet.
    int GetClaimablePrizeGoalsCount(const AchievementsPlayerDatum* datum) const;

private:
    std::string m_trackId;
    AchievementsGoals m_goals;  // sorted by their end
    std::vector<AchievementsGoals> m_chains;
};

class AchievementsGoalGroupData : public Object, public AchievementsGroupHeading {
public:
    AchievementsGoalGroupData(const AchievementsGoalGroupDto& record, const std::string& trackId, DateTime trackStart);

    const std::vector<AchievementsGoalSubGroupData>& SubGroups() const { return m_subGroups; }
    /// Null when `index` is beyond the last one.
    const AchievementsGoalSubGroupData* GetSubGroup(int index) const;
    int GetClaimablePrizeGoalsCount(const AchievementsPlayerDatum* datum) const;

private:
    std::vector<AchievementsGoalSubGroupData> m_subGroups;
};

}  // namespace gridlane
