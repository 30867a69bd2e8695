// One goal of the achievements, and how far the player has come with it.
#pragma once

#include "contracts/progression/objective_type.h"
#include "engine/core/date_time.h"
#include "match/prizes/prize_utils.h"
#include "network/records/progression_records.h"

namespace gridlane {

class CampaignList;

/// The records without the null entries that a list from the server may have.
template <class T>
RecordList<T> PresentRecords(const OptionalRecords<T>& records) {
    RecordList<T> present = records ? *records : RecordList<T>();
    std::erase(present, nullptr);
    return present;
}

/// Sorted, with the best prize first. Empty when there is no list.
EventPrizes CreatePrizeData(const OptionalRecords<PrizeDto>& records);

/// What a goal knows about its group. It is a copy, because goals are kept longer than the groups that they came with.
struct AchievementsGroupHeading {
    std::string TrackId{}, Id{}, Name{}, AnalyticsName{};
    int64_t UnlockDelaySecs = -1;  // -1: it is always open
    DateTime StartTime{};

    bool HasStarted(DateTime now) const { return UnlockDelaySecs == -1 || now > StartTime; }
};

struct AchievementsSubGroupHeading {
    std::string Id{}, Name{}, AnalyticsName{};
};

struct AchievementsGoalProgressData;

struct AchievementsGoalData {
    AchievementsGoalData(const AchievementsGoalDto& record, AchievementsGroupHeading group,
                         AchievementsSubGroupHeading subGroup);

    const std::string& AchievementsTrackId() const { return GroupData.TrackId; }
    DateTime StartTime() const { return GroupData.StartTime; }
    /// Only used to sort the goals of a tab. The goal itself lasts as long as its track.
    DateTime EndTime() const;

    /// With the target filled in or, for three stars in a match, the region, location and number of that match.
    std::string GetDescription(const CampaignList* campaignList) const;
    bool HasHitTarget(const AchievementsGoalProgressData& progress) const;
    /// Both the button and the server use this rule.
    bool CanClaimPrizes(const AchievementsGoalProgressData* progress, DateTime now) const;

    AchievementsGroupHeading GroupData;
    AchievementsSubGroupHeading SubGroupData;
    std::string Id, AnalyticsName, Description;
    ObjectiveType Type;
    std::string ObjectiveParam;  // the id of the match, lesson, ladder or kind of car that the goal is about
    int TargetAmount;
    int PointsAwarded;
    int64_t DurationSecs;
    EventPrizes Rewards;
};

using AchievementsGoal = std::shared_ptr<const AchievementsGoalData>;
using AchievementsGoals = std::vector<AchievementsGoal>;

struct AchievementsGoalProgressData {
    void Update(const AchievementsGoalProgressDto& record);
    /// For progress that the game knows before the server reports it. That of another goal changes nothing.
    void Update(const AchievementsGoalData& goal, int progress);
    void Reset() { *this = {Id}; }

    bool HasClaimablePrize() const { return IsComplete && !IsCollected; }
    bool HasClaimedPrize() const { return IsComplete && IsCollected; }

    std::string Id{};
    int Progression = 0;
    bool IsComplete = false;
    bool IsCollected = false;
};

}  // namespace gridlane
