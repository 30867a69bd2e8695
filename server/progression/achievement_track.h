// The present run of an achievement track for one player, with their progress in it.
#pragma once

#include <map>

#include "features/progression/achievements/tracks/achievements_goal_data.h"
#include "server/features.h"
#include "server/progression/progression_sheets.h"

namespace gridlane {

struct PlayerAchievements : Record {
    /// Found by the key of the track's row. The unlock date is the start of the run to which the progress belongs.
    OptionalRecords<AchievementsPlayerDatumDto> tracks;
    // What the counting needs to remember.
    OptionalText lastDayPlayed;
    std::optional<int32_t> raceQuota;

    RECORD(PlayerAchievements, Record, tracks, lastDayPlayed, raceQuota)
};

/// Made for each request. Progress that was stored in an earlier run counts as none, so nobody has to reset it.
class AchievementTrack {
public:
    /// The track of the player's first week, until that is over, and the present runs of all other tracks.
    static std::vector<AchievementTrack> Running(ServerPlayer& player, DateTime now);
    /// Refuses a track that isn't running.
    static AchievementTrack WithId(const std::string& id, ServerPlayer& player, DateTime now);

    const std::string& Id() const { return m_id; }
    /// Goals about lessons are left out for a player who takes no lessons.
    const std::vector<const AchievementGoalRow*>& Goals() const { return m_goals; }
    /// The track in the player's language.
    std::shared_ptr<AchievementsTrackDto> Describe() const;
    /// The progress in every goal.
    std::shared_ptr<AchievementsPlayerDatumDto> Progress() const;

    /// Counts the deeds of this request, the player's level, and with `isNewDay` another day of play. Deeds only count
    /// for goals that are open already. Returns false if that changes nothing.
    bool Count(bool isNewDay);
    /// These return the prizes, which the caller must grant. They refuse what the game's own rules don't let the player
    /// claim.
    EventPrizes ClaimGoal(const std::string& goalId);
    EventPrizes ClaimLevel(int level);

    /// For debugging.
    void SetProgress(const AchievementsGoalProgressData& progress);
    void SetPoints(int points);

private:
    AchievementTrack(const AchievementTrackRow& row, ServerPlayer& player, DateTime now);
    void FindDates();
    void Load();
    void Save();

    std::string ParameterOf(const AchievementGoalRow& goal) const;
    int ProgressAfterRequest(const AchievementGoalRow& goal, int before, bool isNewDay) const;
    std::shared_ptr<AchievementsGoalDto> Describe(const AchievementGoalRow& goal) const;
    RecordList<AchievementsGoalGroupDto> DescribeDays() const;
    RecordList<AchievementsLevelRewardDto> DescribeLevels() const;
    void AddPrize(RecordList<PrizeDto>& prizes, const PrizeRow& row) const;

    const AchievementTrackRow& m_row;
    ServerPlayer& m_player;
    DateTime m_now, m_start, m_end;
    std::string m_id;
    std::vector<const AchievementGoalRow*> m_goals;

    int m_points = 0;
    std::map<std::string, AchievementsGoalProgressData> m_progress;  // by the id of the goal
    std::vector<std::optional<int32_t>> m_claimedLevels;
};

}  // namespace gridlane
