// The player's record of one track: their points, the levels that they have claimed, and the progress of each goal.
#pragma once

#include <map>
#include <set>

#include "features/progression/achievements/tracks/achievements_goal_data.h"

namespace gridlane {

class AchievementsTrackData;

class AchievementsPlayerDatum {
public:
    explicit AchievementsPlayerDatum(const AchievementsPlayerDatumDto& record);
    /// Goals that the record doesn't mention stay as they are, and so do the claimed levels if it has no list of them.
    void Update(const AchievementsPlayerDatumDto& record);
    /// Starts the next period of a repeating track. Does nothing for any other track, nor if the server has told of
    /// that period already: its news may come before the game's clock has noticed the new day.
    void Reset(const AchievementsTrackData& track);

    const std::string& AchievementTrackId() const { return m_achievementTrackId; }
    bool IsValidTrackData(const AchievementsTrackData& track) const;
    int CurrentPoints() const { return m_currentPoints; }

    /// Null for a goal that the server has never sent. The pointer is valid as long as this object.
    const AchievementsGoalProgressData* GetGoalProgress(const std::string& goalId) const;
    /// Does nothing when there is no progress for that goal yet.
    void SetProgress(const AchievementsGoalData& goal, int progress);

    // A level is an index into the track's LevelRewards.
    bool HasPoints(int level, const AchievementsTrackData& track) const;
    bool CanClaimLevelReward(int level, const AchievementsTrackData& track) const;
    bool HasClaimedLevelReward(int level, const AchievementsTrackData& track) const;
    /// True when the prizes of all goals and all levels have been claimed.
    bool HasClaimedAllPrizes(const AchievementsTrackData& track) const;

private:
    std::string m_achievementTrackId;
    DateTime m_unlockDate;  // when the period began that this is the progress of
    int m_currentPoints = -1;
    std::map<std::string, AchievementsGoalProgressData> m_goalProgressDatas;
    std::set<int> m_prizeLevelsClaimed;
};

}  // namespace gridlane
