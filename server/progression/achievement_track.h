// A track of the achievements as it runs for one player now, with their progress in this run of it.
#pragma once

#include <map>

#include "features/progression/achievements/tracks/achievements_goal_data.h"
#include "server/features.h"
#include "server/progression/progression_sheets.h"

namespace gridlane {

struct PlayerAchievements : Record {
    /// By the key of the track's row. The unlock date is the start of the run that it belongs to.
    OptionalRecords<AchievementsPlayerDatumDto> tracks;
    // What has been counted
    OptionalText lastDayPlayed;
    std::optional<int32_t> raceQuota;

    RECORD(PlayerAchievements, Record, tracks, lastDayPlayed, raceQuota)
};

/// Made anew for each request. What was stored of an earlier run reads as nothing done, so nobody has to reset it.
class AchievementTrack {
public:
    /// The first week until it is over, and the present run of each other track.
    static std::vector<AchievementTrack> Running(ServerPlayer& player, DateTime now);
    /// Refuses one that isn't running.
    static AchievementTrack WithId(const std::string& id, ServerPlayer& player, DateTime now);

    const std::string& Id() const { return m_id; }
    /// Those of the lessons only for a player who takes lessons.
    const std::vector<const AchievementGoalRow*>& Goals() const { return m_goals; }
    /// In the player's language.
    std::shared_ptr<AchievementsTrackDto> Describe() const;
    /// With every goal.
    std::shared_ptr<AchievementsPlayerDatumDto> Progress() const;

    /// The deeds of this request, the player's level, and a day on which they play. False when that changes nothing.
    bool Count(bool isNewDay);
    /// Both give the prizes to be granted, and refuse what the game's own rules don't let the player claim.
    EventPrizes ClaimGoal(const std::string& goalId);
    EventPrizes ClaimLevel(int level);

    /// For the tools.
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

    const AchievementTrackRow& m_row;
    ServerPlayer& m_player;
    DateTime m_now, m_start, m_end;
    std::string m_id;
    std::vector<const AchievementGoalRow*> m_goals;

    int m_points = 0;
    std::map<std::string, AchievementsGoalProgressData> m_progress;  // of each of the goals
    std::vector<std::optional<int32_t>> m_claimedLevels;
};

}  // namespace gridlane
