// The player on one track: points, claimed levels, and the progress of each goal.
#pragma once

#include <map>
#include <set>

#include "features/progression/achievements/tracks/achievements_goal_data.h"

namespace gridlane {

class AchievementsTrackData;

class AchievementsPlayerDatum {
public:
    explicit AchievementsPlayerDatum(const AchievementsPlayerDatumDto& record);
    /// Goals that the record doesn't name stay as they are, and so do the claimed levels when it has no list of them.
    void Update(const AchievementsPlayerDatumDto& record);
    /// For the next period of its own track, if that repeats.
    void Reset(const AchievementsTrackData& track);

    const std::string& AchievementTrackId() const { return m_achievementTrackId; }
    bool IsValidTrackData(const AchievementsTrackData& track) const;
    int CurrentPoints() const { return m_currentPoints; }

    /// Null for a goal that the server has never named. Good as long as this record.
    const AchievementsGoalProgressData* GetGoalProgress(const std::string& goalId) const;
    /// Only of a goal that it knows.
    void SetProgress(const AchievementsGoalData& goal, int progress);

    // A level is an index among the track's LevelRewards.
    bool HasPoints(int level, const AchievementsTrackData& track) const;
    bool CanClaimLevelReward(int level, const AchievementsTrackData& track) const;
    bool HasClaimedLevelReward(int level, const AchievementsTrackData& track) const;
    /// Of all goals and all levels.
    bool HasClaimedAllPrizes(const AchievementsTrackData& track) const;

private:
    std::string m_achievementTrackId;
    int m_currentPoints = -1;
    std::map<std::string, AchievementsGoalProgressData> m_goalProgressDatas;
    std::set<int> m_prizeLevelsClaimed;
};

}  // namespace gridlane
