// How a track's goals are laid out: in groups, such as the days of the first week, and there in tabs.
#pragma once

#include "features/progression/achievements/tracks/achievements_goal_data.h"

namespace gridlane {

class AchievementsPlayerDatum;

/// Its goals of one type and parameter are a chain of rising targets, of which the player sees one at a time.
class AchievementsGoalSubGroupData : public AchievementsSubGroupHeading {
public:
    AchievementsGoalSubGroupData(const AchievementsGoalSubGroupDto& record, const AchievementsGroupHeading& group);

    const AchievementsGoals& Goals() const { return m_goals; }
    /// Of each chain the first goal that isn't claimed, or its last. None for the record of another track.
    AchievementsGoals GetGoalDataForUI(const AchievementsPlayerDatum* datum) const;
    /// Whether or not its group has begun.
    int GetClaimablePrizeGoalsCount(const AchievementsPlayerDatum* datum) const;

private:
    std::string m_trackId;
    AchievementsGoals m_goals;  // by their end
    std::vector<AchievementsGoals> m_chains;
};

class AchievementsGoalGroupData : public Object, public AchievementsGroupHeading {
public:
    AchievementsGoalGroupData(const AchievementsGoalGroupDto& record, const std::string& trackId, DateTime trackStart);

    const std::vector<AchievementsGoalSubGroupData>& SubGroups() const { return m_subGroups; }
    /// Null beyond the last.
    const AchievementsGoalSubGroupData* GetSubGroup(int index) const;
    int GetClaimablePrizeGoalsCount(const AchievementsPlayerDatum* datum) const;

private:
    std::vector<AchievementsGoalSubGroupData> m_subGroups;
};

}  // namespace gridlane
