// One goal of the achievements, and how far the player has come with it.
#pragma once

#include "contracts/progression/objective_type.h"
#include "engine/core/date_time.h"
#include "match/prizes/prize_utils.h"
#include "network/records/progression_records.h"

namespace gridlane {

class CampaignList;

/// Without the gaps that a list of the server may have.
template <class T>
RecordList<T> PresentRecords(const OptionalRecords<T>& records) {
    RecordList<T> present = records ? *records : RecordList<T>();
    std::erase(present, nullptr);
    return present;
}

/// The best first; none for a list that is absent.
EventPrizes CreatePrizeData(const OptionalRecords<PrizeDto>& records);

/// What a goal knows of its group. It is a copy, because goals are kept longer than the groups that they came with.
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
    /// Only orders the goals of a tab: a goal lasts as long as its track.
    DateTime EndTime() const;

    /// With its target filled in or, for three stars in a match, that match's region, location and number.
    std::string GetDescription(const CampaignList* campaignList) const;
    bool HasHitTarget(const AchievementsGoalProgressData& progress) const;
    /// Asked by the button and by the server.
    bool CanClaimPrizes(const AchievementsGoalProgressData* progress, DateTime now) const;

    AchievementsGroupHeading GroupData;
    AchievementsSubGroupHeading SubGroupData;
    std::string Id, AnalyticsName, Description;
    ObjectiveType Type;
    std::string ObjectiveParam;  // the match, lesson, ladder or kind of car that it is about
    int TargetAmount;
    int PointsAwarded;
    int64_t DurationSecs;
    EventPrizes Rewards;
};

using AchievementsGoal = std::shared_ptr<const AchievementsGoalData>;
using AchievementsGoals = std::vector<AchievementsGoal>;

struct AchievementsGoalProgressData {
    void Update(const AchievementsGoalProgressDto& record);
    /// For what the game knows before the server says it. Another goal changes nothing.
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
