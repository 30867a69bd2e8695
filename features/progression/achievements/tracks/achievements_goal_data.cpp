/*
 * Builds goals from server records, words their descriptions and decides when their prizes can be
 * claimed. The goal itself is fixed data, while the player's state lives in a separate progress
 * object that is matched to it by id. That progress is overwritten by a server record or moved
 * ahead locally, and CanClaimPrizes brings the two together.
 */
#include "features/progression/achievements/tracks/achievements_goal_data.h"

#include "engine/core/format.h"
#include "foundation/text/local_text.h"
#include "match/campaign/campaign_list.h"

namespace gridlane {

namespace {

std::string DescribeThreeStars(const AchievementsGoalData& goal, const CampaignList& campaignList) {
    // Declared outside the try so that the handler can tell the errors apart: if the id is already
    // valid, the description's format failed, otherwise the parameter did.
    GUID match;
    try {
        match.Set(goal.ObjectiveParam);
        if (match.IsValid()) {
            auto [region, location, number] = campaignList.GetObjectiveDescriptionParams(match);
            return Format(goal.Description, region, location, number);
        }
    } catch (const FormatError&) {
        if (match.IsValid()) {
            return "Description Error. Invalid description format. CompleteCampaignMatchThreeStars " + goal.Id;
        }
    }
    return "Description Error. Invalid param. CompleteCampaignMatchThreeStars " + goal.Id;
}

}  // namespace

EventPrizes CreatePrizeData(const OptionalRecords<PrizeDto>& records) {
    EventPrizes prizes = records ? PrizeUtils::ConvertToPrizeDto(*records) : EventPrizes();
    PrizeUtils::SortPrizes(prizes);
    return prizes;
}

AchievementsGoalData::AchievementsGoalData(const AchievementsGoalDto& record, AchievementsGroupHeading group,
                                           AchievementsSubGroupHeading subGroup)
    : GroupData(std::move(group)),
      SubGroupData(std::move(subGroup)),
      Id(record.id.value_or("")),
      AnalyticsName(record.analyticsName.value_or("")),
      Description(record.goalString.value_or("")),
      Type(static_cast<ObjectiveType>(record.objectiveType.value_or(0))),
      ObjectiveParam(record.objectiveParam.value_or("")),
      TargetAmount(record.targetAmount.value_or(-1)),
      PointsAwarded(record.pointsAwarded.value_or(0)),
      DurationSecs(record.duration.value_or(-1)),
      Rewards(CreatePrizeData(record.rewards)) {}

DateTime AchievementsGoalData::EndTime() const {
    // A goal without a duration gets the earliest possible date and so sorts before those that
    // have one.
    return DurationSecs == -1 ? DateTime::Min()
                              : StartTime() + TimeSpan::FromSeconds(static_cast<double>(DurationSecs));
}

std::string AchievementsGoalData::GetDescription(const CampaignList* campaignList) const {
    // Without a campaign list, a three-star goal takes the ordinary path below and gets only its
    // target filled in.
    if (Type == ObjectiveType::CompleteCampaignMatchThreeStars && campaignList) {
        return DescribeThreeStars(*this, *campaignList);
    }
    try {
        return LocalText::Format(Description, TargetAmount);
    } catch (const FormatError&) {
        // A description with broken placeholders is shown as it is.
        return Description;
    }
}

bool AchievementsGoalData::HasHitTarget(const AchievementsGoalProgressData& progress) const {
    return progress.Id == Id && progress.Progression >= TargetAmount;
}

bool AchievementsGoalData::CanClaimPrizes(const AchievementsGoalProgressData* progress, DateTime now) const {
    // Progress and flags must agree: the amount has to reach the target, and the goal has to be
    // marked complete and not collected. Null progress fails before it is dereferenced.
    return GroupData.HasStarted(now) && progress && HasHitTarget(*progress) && progress->HasClaimablePrize();
}

void AchievementsGoalProgressData::Update(const AchievementsGoalProgressDto& record) {
    *this = {record.id.value_or(""), record.progression.value_or(0), record.isComplete.value_or(false),
             record.isCollected.value_or(false)};
}

void AchievementsGoalProgressData::Update(const AchievementsGoalData& goal, int progress) {
    if (goal.Id == Id) {
        Progression = progress;
        // Reaching the target is enough: with a target of 10, progress 10 completes the goal and 9
        // doesn't. A lower value can also take completion back, while IsCollected stays as it was.
        IsComplete = progress >= goal.TargetAmount;
    }
}

}  // namespace gridlane
