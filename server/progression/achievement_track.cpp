/*
 * Runs the achievement tracks of one player: it finds those that are on, counts deeds towards
 * their goals, and checks claims for goals and levels. A track joins rows of the design tables
 * with the progress stored in the player's record. Running builds and loads the tracks; what
 * changes them afterwards ends in Save, which replaces the stored entry whole. So two objects for
 * the same track must not be changed side by side. Describe builds what the game is told, and
 * claims are judged by that same description.
 */
#include "server/progression/achievement_track.h"

#include "engine/core/format.h"
#include "features/progression/achievements/tracks/achievements_player_datum.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"
#include "network/formatters/member_formats.h"
#include "network/records/prize_records.h"
#include "platform/time/time_utils.h"
#include "server/calendar.h"
#include "server/ladders/ladder_run.h"
#include "server/onboarding/openings.h"
#include "server/player_language.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

FORMATTERS(PlayerAchievements)

namespace {

template <class T>
T& Append(RecordList<T>& records) {
    // The record lives behind a shared pointer, so the reference stays valid while the list grows.
    return *records.emplace_back(std::make_shared<T>());
}

}  // namespace

std::vector<AchievementTrack> AchievementTrack::Running(ServerPlayer& player, DateTime now) {
    std::vector<AchievementTrack> tracks;
    for (const AchievementTrackRow& row : RowsOf<AchievementTrackRow>()) {
        // The end is exclusive: at the very moment of m_end the track is over. Only a running
        // track is worth loading.
        if (AchievementTrack track(row, player, now); now < track.m_end) {
            track.Load();
            tracks.push_back(std::move(track));
        }
    }
    return tracks;
}

AchievementTrack AchievementTrack::WithId(const std::string& id, ServerPlayer& player, DateTime now) {
    for (AchievementTrack& track : Running(player, now)) {
        // A date-limited id contains the number of its run, so a request for an earlier run is
        // refused.
        if (track.m_id == id) {
            return std::move(track);
        }
    }
    throw Refusal(400, "That track isn't running");
}

// Only finds the dates. There are no goals and no progress until Load is called.
AchievementTrack::AchievementTrack(const AchievementTrackRow& row, ServerPlayer& player, DateTime now)
    : m_row(row), m_player(player), m_now(now), m_id(row.key) {
    FindDates();
}

void AchievementTrack::FindDates() {
    using enum AchievementsTrackType;
    TimeSpan length = TimeSpan::FromDays(m_row.days);
    // These two kinds count from the player's registration, so their dates differ between players.
    // The others follow the calendar.
    if (m_row.type == Onboarding || m_row.type == Permanent) {
        m_start = TimeUtils::ParseJavaScriptISODateTimeString(m_player.Get<UserDto>().registrationDate.value_or(""));
        m_end = m_row.type == Permanent ? DateTime::Max().Date() : m_start + length;
        return;
    }
    CalendarRun run = Calendar::Every(m_row.key, length).At(m_now);
    m_start = run.start;
    m_end = run.end;
    if (m_row.type == DateLimited) {
        // Run 12 of a track "x" becomes "x-12". A repeating track keeps its plain key in all runs
        // and differs only by its start.
        m_id += "-" + std::to_string(run.number);
    }
}

// ---- Loading and saving

void AchievementTrack::Load() {
    bool takesLessons = OpeningOf(m_player) == Opening::Lessons;
    for (const AchievementGoalRow& goal : RowsOf<AchievementGoalRow>()) {
        // A player whose opening isn't the lessons doesn't get the goals that depend on them,
        // neither to see nor to count.
        if (goal.track == m_row.key && (takesLessons || goal.type != ObjectiveType::CompleteFtueFlag)) {
            m_goals.push_back(&goal);
            // Gives each goal an entry, so that the later calls of at() find one even if nothing
            // was stored.
            m_progress[goal.id] = {goal.id};
        }
    }
    for (const auto& kept : *m_player.Get<PlayerAchievements>().tracks) {
        // An entry with another start belongs to an earlier run. It is skipped, so the new run
        // begins at zero, and the next Save removes it.
        if (*kept->achievementTrackId != m_row.key ||
            *kept->unlockDate != TimeUtils::BuildJavaScriptTimeString(m_start)) {
            continue;
        }
        m_points = kept->currentPoints.value_or(0);
        m_claimedLevels = *kept->prizeLevelsClaimed;
        for (const auto& goal : *kept->goalProgress) {
            // Progress of a goal that has left the table is read too, but Progress() goes by
            // m_goals, so the next Save drops it.
            m_progress[*goal->id].Update(*goal);
        }
    }
}

void AchievementTrack::Save() {
    RecordList<AchievementsPlayerDatumDto>& tracks = m_player.Change<PlayerAchievements>().tracks.Edit();
    std::erase_if(tracks, [this](const auto& track) { return *track->achievementTrackId == m_row.key; });
    // Progress() carries the id with the run's number. It is stored under the plain key instead,
    // so that run 13 replaces run 12 and Load finds it.
    tracks.emplace_back(Progress())->achievementTrackId = m_row.key;
}

std::shared_ptr<AchievementsPlayerDatumDto> AchievementTrack::Progress() const {
    auto datum = std::make_shared<AchievementsPlayerDatumDto>();
    datum->achievementTrackId = m_id;
    datum->unlockDate = TimeUtils::BuildJavaScriptTimeString(m_start);
    datum->currentPoints = m_points;
    datum->prizeLevelsClaimed = m_claimedLevels;
    RecordList<AchievementsGoalProgressDto>& goals = datum->goalProgress.emplace();
    for (const AchievementGoalRow* goal : m_goals) {
        const AchievementsGoalProgressData& progress = m_progress.at(goal->id);
        AchievementsGoalProgressDto& record = Append(goals);
        record.id = goal->id;
        record.progression = progress.Progression;
        record.isComplete = progress.IsComplete;
        record.isCollected = progress.IsCollected;
    }
    return datum;
}

void AchievementTrack::SetProgress(const AchievementsGoalProgressData& progress) {
    // at() throws for a goal without an entry, instead of adding one.
    m_progress.at(progress.Id) = progress;
    Save();
}

// Levels that were claimed stay claimed, even if the points drop below them.
void AchievementTrack::SetPoints(int points) {
    m_points = points;
    Save();
}

// ---- Counting

std::string AchievementTrack::ParameterOf(const AchievementGoalRow& goal) const {
    // The table names a ladder by its key, but deeds and the game use the id of the current run.
    // Describe and the counting both ask here, so they agree. If no such ladder is running, the
    // key stays.
    bool isLadder = goal.type == ObjectiveType::CompleteSpecificLadder || goal.type == ObjectiveType::WinSpecificLadder;
    std::optional<LadderRun> ladder = isLadder ? LadderRun::Running(goal.parameter, m_now) : std::nullopt;
    return ladder ? ladder->id.ToString() : goal.parameter;
}

int AchievementTrack::ProgressAfterRequest(const AchievementGoalRow& goal, int before, bool isNewDay) const {
    if (goal.type == ObjectiveType::ReachRaceQuota) {
        // The quota is a total, not a step, so it replaces the earlier progress instead of adding
        // to it.
        return m_player.Get<UserDto>().raceQuota.value_or(0);
    }
    if (goal.type == ObjectiveType::CollectDailyLogin) {
        return before + (isNewDay ? 1 : 0);
    }
    std::string parameter = ParameterOf(goal);
    for (const Deed& deed : m_player.Deeds()) {
        // One deed adds at most the target, which keeps huge amounts from overflowing the sum.
        // With 3 of 10 reached, a deed of 50 gives 13, and Count cuts that to 10.
        before += std::min(ProgressBy(deed, goal.type, parameter), goal.target);
    }
    return before;
}

// Call it once per request, before the changes are kept: the deeds stay in the list until then,
// and a second call would add them again.
bool AchievementTrack::Count(bool isNewDay) {
    bool hasChanged = false;
    for (const AchievementGoalRow* goal : m_goals) {
        AchievementsGoalProgressData& progress = m_progress.at(goal->id);
        // Day 1 is open from the start, day 3 from 48 hours later. Deeds done before that don't
        // count for the goal.
        bool isOpen = m_now >= m_start + TimeSpan::FromDays(goal->day - 1);
        if (!progress.IsComplete && (isOpen || goal->type == ObjectiveType::ReachRaceQuota)) {
            // Progress stops at the target, because the game announces a goal only if its target is hit exactly.
            int after = std::min(ProgressAfterRequest(*goal, progress.Progression, isNewDay), goal->target);
            progress.IsComplete = after == goal->target;
            // Unlike ||, |= evaluates its right side each time, so progress is stored for the
            // later goals as well.
            hasChanged |= std::exchange(progress.Progression, after) != after;
        }
    }
    if (hasChanged) {
        Save();
    }
    return hasChanged;
}

// ---- Claims

EventPrizes AchievementTrack::ClaimGoal(const std::string& goalId) {
    AchievementsGoal goal = AchievementsTrackData(*Describe(), m_now).GetGoalData(goalId);
    // An unknown goal must be caught first, because at() would throw something other than a
    // refusal.
    if (!goal || !goal->CanClaimPrizes(&m_progress.at(goalId), m_now)) {
        throw Refusal(400, "That goal isn't reached, or has been claimed already");
    }
    m_progress.at(goalId).IsCollected = true;
    m_points += goal->PointsAwarded;
    Save();
    // The prizes are only returned; giving them to the player is left to the caller.
    return goal->Rewards;
}

EventPrizes AchievementTrack::ClaimLevel(int level) {
    AchievementsTrackData track(*Describe(), m_now);
    // The level is a position counted from 0: with five levels, 0 to 4 pass. The range must be
    // checked before the list is indexed.
    if (level < 0 || level >= std::ssize(track.LevelRewards()) ||
        !AchievementsPlayerDatum(*Progress()).CanClaimLevelReward(level, track)) {
        throw Refusal(400, "That prize isn't earned, or has been claimed already");
    }
    m_claimedLevels.push_back(level);
    Save();
    return track.LevelRewards()[static_cast<size_t>(level)].Prizes;
}

// ---- What the game is told

std::shared_ptr<AchievementsTrackDto> AchievementTrack::Describe() const {
    auto track = std::make_shared<AchievementsTrackDto>();
    track->id = m_id;
    track->name = InLanguageOf(m_player, m_row.english, m_row.german);
    track->analyticsName = m_row.key;
    track->type = static_cast<int>(m_row.type);
    track->startDate = TimeUtils::BuildJavaScriptTimeString(m_start);
    track->endDate = TimeUtils::BuildJavaScriptTimeString(m_end);
    if (m_row.type == AchievementsTrackType::Repeating) {
        track->refreshTime = TimeUtils::SecondsInADay(m_row.days);
    }
    track->goalGroups = DescribeDays();
    track->rewards = DescribeLevels();
    return track;
}

// Expects the goals sorted by day and, within a day, by tab. Goals of day 1 in tabs A, A, B and of
// day 2 in B give a first day with two tabs and a second with one.
RecordList<AchievementsGoalGroupDto> AchievementTrack::DescribeDays() const {
    RecordList<AchievementsGoalGroupDto> days;
    RecordList<AchievementsGoalSubGroupDto>* tabs = nullptr;
    RecordList<AchievementsGoalDto>* goals = nullptr;
    const AchievementGoalRow* previous = nullptr;
    for (const AchievementGoalRow* goal : m_goals) {
        bool isNewDay = !previous || goal->day != previous->day;
        if (isNewDay) {
            AchievementsGoalGroupDto& day = Append(days);
            day.id = day.analyticsName = Format("Day{0}", goal->day);
            day.name = Format(InLanguageOf(m_player, "Day {0}", "Tag {0}"), goal->day);
            if (goal->day > 1) {
                // Day 3 gets a delay of two days, in step with the opening that Count applies.
                day.unlockDelay = TimeUtils::SecondsInADay(goal->day - 1);
            }
            tabs = &day.subgroups.emplace();
        }
        // A new day needs a new tab even if the name is the same, since the old one belongs to the
        // day before.
        if (isNewDay || goal->tabEnglish != previous->tabEnglish) {
            AchievementsGoalSubGroupDto& tab = Append(*tabs);
            tab.id = tab.analyticsName = goal->tabEnglish;
            tab.name = InLanguageOf(m_player, goal->tabEnglish, goal->tabGerman);
            goals = &tab.goals.emplace();
        }
        goals->push_back(Describe(*goal));
        previous = goal;
    }
    return days;
}

std::shared_ptr<AchievementsGoalDto> AchievementTrack::Describe(const AchievementGoalRow& goal) const {
    auto record = std::make_shared<AchievementsGoalDto>();
    record->id = record->analyticsName = goal.id;
    record->objectiveType = static_cast<int>(goal.type);
    record->objectiveParam = ParameterOf(goal);
    record->targetAmount = goal.target;
    record->pointsAwarded = goal.points;
    record->goalString = InLanguageOf(m_player, goal.english, goal.german);
    AddPrize(record->rewards.emplace(), goal);
    return record;
}

void AchievementTrack::AddPrize(RecordList<PrizeDto>& prizes, const PrizeRow& row) const {
    PrizeDto& prize = Append(prizes);
    prize.prizeType = static_cast<int>(row.prizeType);
    // Worked out anew for each description, so a claim pays what the prize is worth at that time.
    prize.prizeValue = PrizeGrowth(m_player, m_now).Of(row.prizeType, row.prizeValue);
}

RecordList<AchievementsLevelRewardDto> AchievementTrack::DescribeLevels() const {
    RecordList<AchievementsLevelRewardDto> levels;
    RecordList<PrizeDto>* prizes = nullptr;
    for (const AchievementLevelRow& row : RowsOf<AchievementLevelRow>()) {
        if (row.track != m_row.key) {
            continue;
        }
        // Neighbouring rows with equal points form one level: 10, 10, 25 give two levels, the
        // first with two prizes. Claimed levels are stored by position, so inserting or reordering
        // levels would shift the claims of a track in progress.
        if (levels.empty() || levels.back()->points != row.points) {
            Append(levels).points = row.points;
            prizes = &levels.back()->prizes.emplace();
        }
        AddPrize(*prizes, row);
    }
    return levels;
}

}  // namespace gridlane
