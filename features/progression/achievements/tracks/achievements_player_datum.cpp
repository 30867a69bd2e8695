/*
 * Holds what a player has reached in one track: points, progress per goal and the levels whose
 * prizes are claimed. Server records are merged in through Update, SetProgress moves a single goal
 * ahead, and Reset clears the record for a new period of a repeating track. The level queries take
 * the track as an argument, first check that its id fits this record, and then compare points and
 * claimed levels.
 */
#include "features/progression/achievements/tracks/achievements_player_datum.h"

#include <algorithm>

#include "engine/core/format.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"
#include "foundation/log/debug_utils.h"
#include "platform/time/time_utils.h"

namespace gridlane {

AchievementsPlayerDatum::AchievementsPlayerDatum(const AchievementsPlayerDatumDto& record)
    : m_achievementTrackId(record.achievementTrackId.value_or("")) {
    Update(record);
}

void AchievementsPlayerDatum::Update(const AchievementsPlayerDatumDto& record) {
    m_unlockDate = TimeUtils::ParseJavaScriptISODateTimeString(record.unlockDate.value_or(""));
    // Missing points become -1, which is too few even for a level that needs 0.
    m_currentPoints = record.currentPoints.value_or(-1);
    for (const auto& progress : PresentRecords(record.goalProgress)) {
        // Progress is merged: goals that the record doesn't mention keep their entry.
        m_goalProgressDatas[progress->id.value_or("")].Update(*progress);
    }
    // Claimed levels are replaced as a whole, but only if the record has a list. A null level is
    // stored as -1, which HasPoints rejects, so it never stands for a real level.
    if (record.prizeLevelsClaimed) {
        m_prizeLevelsClaimed.clear();
        for (std::optional<int> level : *record.prizeLevelsClaimed) {
            m_prizeLevelsClaimed.insert(level.value_or(-1));
        }
    }
}

void AchievementsPlayerDatum::Reset(const AchievementsTrackData& track) {
    if (IsValidTrackData(track) && track.Type() == AchievementsTrackType::Repeating &&
        m_unlockDate < track.PeriodStart()) {
        m_prizeLevelsClaimed.clear();
        m_currentPoints = 0;
        for (auto& [id, progress] : m_goalProgressDatas) {
            // The entries stay and keep their ids, because a later SetProgress looks them up and
            // compares the id before it changes anything.
            progress.Reset();
        }
    }
}

bool AchievementsPlayerDatum::IsValidTrackData(const AchievementsTrackData& track) const {
    return track.Id() == m_achievementTrackId;
}

const AchievementsGoalProgressData* AchievementsPlayerDatum::GetGoalProgress(const std::string& goalId) const {
    auto progress = m_goalProgressDatas.find(goalId);
    return progress == m_goalProgressDatas.end() ? nullptr : &progress->second;
}

void AchievementsPlayerDatum::SetProgress(const AchievementsGoalData& goal, int progress) {
    // Uses find so that a goal without an entry is ignored and not added.
    if (auto known = m_goalProgressDatas.find(goal.Id); known != m_goalProgressDatas.end()) {
        known->second.Update(goal, progress);
    }
}

bool AchievementsPlayerDatum::HasPoints(int level, const AchievementsTrackData& track) const {
    // Levels count from 0, so a track with three rewards has levels 0 to 2.
    if (level < 0 || level >= std::ssize(track.LevelRewards())) {
        DebugUtils::LogErrorFromStatic(
            Format("[AchievementsPlayerDatum::HasPoints] Exception no level {0} for achievements track: {1} - {2}",
                   level, track.AnalyticsName(), track.Id()));
        return false;
    }
    // Exactly enough points will do: with rewards at 100 and 250, a player with 250 has reached
    // both levels.
    return m_currentPoints >= track.LevelRewards()[static_cast<size_t>(level)].Points;
}

bool AchievementsPlayerDatum::CanClaimLevelReward(int level, const AchievementsTrackData& track) const {
    // The id is tested first, so that a level of some other track isn't looked up and logged as an
    // error.
    return IsValidTrackData(track) && HasPoints(level, track) && !m_prizeLevelsClaimed.contains(level);
}

bool AchievementsPlayerDatum::HasClaimedLevelReward(int level, const AchievementsTrackData& track) const {
    return IsValidTrackData(track) && HasPoints(level, track) && m_prizeLevelsClaimed.contains(level);
}

bool AchievementsPlayerDatum::HasClaimedAllPrizes(const AchievementsTrackData& track) const {
    for (int level = 0; level < std::ssize(track.LevelRewards()); ++level) {
        if (!HasClaimedLevelReward(level, track)) {
            return false;
        }
    }
    auto isClaimed = [](const auto& entry) { return entry.second.HasClaimedPrize(); };
    // Goals are compared by number: a track with 12 goals needs 12 entries with a claimed prize,
    // and a goal without an entry leaves the count short. The id is tested again because for a
    // track without level rewards the loop above checks nothing.
    return IsValidTrackData(track) && std::ranges::count_if(m_goalProgressDatas, isClaimed) == track.GoalCount();
}

}  // namespace gridlane
