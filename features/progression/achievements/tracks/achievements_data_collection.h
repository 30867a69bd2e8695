// All tracks that the server has sent during this run, with the player's record of each.
#pragma once

#include "features/progression/achievements/tracks/achievements_player_datum.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"

namespace gridlane {

class AchievementsDataCollection {
public:
    /// Tracks for which there is no new record stay as they are. Without the feature DailyObjectivesAchievements only
    /// the first week is taken.
    void UpdateAchievementsData(const RecordList<AchievementsTrackDto>& records, DateTime now);
    void UpdatePlayerData(const RecordList<AchievementsPlayerDatumDto>& records);
    /// Removes the first track of that type.
    void RemoveAchievementTrack(AchievementsTrackType type);
    /// From now on, records of the first week are ignored.
    void SetRemoveOnboardingTrackOnDeserialisation() { m_doRemoveOnboardingTrack = true; }

    /// Sorted by their end, as it was at the last update.
    const std::vector<AchievementsTrack>& Tracks() const { return m_trackDataList; }
    /// These return null when there is nothing that fits.
    AchievementsTrack GetAchievementsTrackData(const std::string& trackId) const;
    AchievementsTrack GetAchievementsTrackData(AchievementsTrackType type) const;
    std::shared_ptr<AchievementsPlayerDatum> GetAchievementsPlayerDatum(const std::string& trackId) const;

    AchievementsGoals GetCompletedGoals(const AchievementsTrackData& track) const { return GetGoals(track, true); }
    AchievementsGoals GetUncompletedGoals(const AchievementsTrackData& track) const { return GetGoals(track, false); }

private:
    void CreateOrUpdate(const AchievementsTrackDto& record, DateTime now);
    AchievementsGoals GetGoals(const AchievementsTrackData& track, bool areComplete) const;

    std::vector<AchievementsTrack> m_trackDataList;
    std::map<std::string, std::shared_ptr<AchievementsPlayerDatum>> m_playerDatums;  // by the id of the track
    bool m_doRemoveOnboardingTrack = false;
};

}  // namespace gridlane
