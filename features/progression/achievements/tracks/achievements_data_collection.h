// All tracks that the server has ever named in this run, and the player's record of each.
#pragma once

#include "features/progression/achievements/tracks/achievements_player_datum.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"

namespace gridlane {

class AchievementsDataCollection {
public:
    /// Tracks that the records don't name stay. Without the daily objectives only the first week counts.
    void UpdateAchievementsData(const RecordList<AchievementsTrackDto>& records, DateTime now);
    void UpdatePlayerData(const RecordList<AchievementsPlayerDatumDto>& records);
    /// The first of that type.
    void RemoveAchievementTrack(AchievementsTrackType type);
    /// From now on the records of a first week are passed over.
    void SetRemoveOnboardingTrackOnDeserialisation() { m_doRemoveOnboardingTrack = true; }

    /// In the order of their end, as it was at the last update.
    const std::vector<AchievementsTrack>& Tracks() const { return m_trackDataList; }
    /// These give null for what isn't there.
    AchievementsTrack GetAchievementsTrackData(const std::string& trackId) const;
    AchievementsTrack GetAchievementsTrackData(AchievementsTrackType type) const;
    std::shared_ptr<AchievementsPlayerDatum> GetAchievementsPlayerDatum(const std::string& trackId) const;

    AchievementsGoals GetCompletedGoals(const AchievementsTrackData& track) const { return GetGoals(track, true); }
    AchievementsGoals GetUncompletedGoals(const AchievementsTrackData& track) const { return GetGoals(track, false); }

private:
    void CreateOrUpdate(const AchievementsTrackDto& record, DateTime now);
    AchievementsGoals GetGoals(const AchievementsTrackData& track, bool areComplete) const;

    std::vector<AchievementsTrack> m_trackDataList;
    std::map<std::string, std::shared_ptr<AchievementsPlayerDatum>> m_playerDatums;  // by track
    bool m_doRemoveOnboardingTrack = false;
};

}  // namespace gridlane
