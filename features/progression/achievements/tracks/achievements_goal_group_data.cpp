/*
 * Arranges the goals of a track into groups and tabs, and picks the ones to show or count for a
 * player. Construction runs from the outside in: a group settles its start time, then builds its
 * subgroups, and these build their goals, handing down copies of their headings. Each subgroup
 * keeps its goals twice, as a flat list for counting and as chains for display. The queries take
 * the player's record as an argument and change nothing.
 */
#include "features/progression/achievements/tracks/achievements_goal_group_data.h"

#include <algorithm>

#include "features/progression/achievements/tracks/achievements_player_datum.h"

namespace gridlane {

AchievementsGoalSubGroupData::AchievementsGoalSubGroupData(const AchievementsGoalSubGroupDto& record,
                                                           const AchievementsGroupHeading& group)
    : AchievementsSubGroupHeading{record.id.value_or(""), record.name.value_or(""), record.analyticsName.value_or("")},
      m_trackId(group.TrackId) {
    for (const auto& goal : PresentRecords(record.goals)) {
        // The base class is already initialised here, so the goal can copy this subgroup's heading
        // from *this.
        m_goals.push_back(std::make_shared<AchievementsGoalData>(*goal, group, *this));
    }
    // Sorted before the chains are made, because a chain takes its place when its first goal turns
    // up. The chains, and so the goals on display, are therefore ordered by their earliest end.
    std::ranges::stable_sort(m_goals, {}, &AchievementsGoalData::EndTime);
    for (const AchievementsGoal& goal : m_goals) {
        auto chain = std::ranges::find_if(m_chains, [&](const AchievementsGoals& goals) {
            return goals.front()->Type == goal->Type && goals.front()->ObjectiveParam == goal->ObjectiveParam;
        });
        (chain == m_chains.end() ? m_chains.emplace_back() : *chain).push_back(goal);
    }
    for (AchievementsGoals& chain : m_chains) {
        // Targets of 20, 5 and 10 become 5, 10, 20. Equal targets stay in order of their end.
        std::ranges::stable_sort(chain, {}, &AchievementsGoalData::TargetAmount);
    }
}

AchievementsGoals AchievementsGoalSubGroupData::GetGoalDataForUI(const AchievementsPlayerDatum* datum) const {
    if (datum && datum->AchievementTrackId() != m_trackId) {
        return {};
    }
    auto isOpen = [datum](const AchievementsGoal& goal) {
        const AchievementsGoalProgressData* progress = datum ? datum->GetGoalProgress(goal->Id) : nullptr;
        // Without a player record each goal is open, so the first of the chain is shown. With one,
        // a goal needs a progress entry to be open.
        return !datum || (progress && !progress->HasClaimedPrize());
    };
    AchievementsGoals shown;
    for (const AchievementsGoals& chain : m_chains) {
        // The search leaves out the last goal, so finding nothing yields an iterator to that goal
        // and not the end. In a chain of 5, 10, 20 with only the prize for 5 claimed this gives
        // 10, and with all claimed it gives 20.
        shown.push_back(*std::find_if(chain.begin(), chain.end() - 1, isOpen));
    }
    return shown;
}

int AchievementsGoalSubGroupData::GetClaimablePrizeGoalsCount(const AchievementsPlayerDatum* datum) const {
    if (!datum || datum->AchievementTrackId() != m_trackId) {
        return 0;
    }
    // Counts over all goals and not over the chains, so two claimable goals of one chain count as
    // 2 although only one is shown.
    return static_cast<int>(std::ranges::count_if(m_goals, [datum](const AchievementsGoal& goal) {
        const AchievementsGoalProgressData* progress = datum->GetGoalProgress(goal->Id);
        return progress && progress->HasClaimablePrize();
    }));
}

AchievementsGoalGroupData::AchievementsGoalGroupData(const AchievementsGoalGroupDto& record, const std::string& trackId,
                                                     DateTime trackStart)
    : AchievementsGroupHeading{trackId,
                               record.id.value_or(""),
                               record.name.value_or(""),
                               record.analyticsName.value_or(""),
                               record.unlockDelay.value_or(-1),
                               trackStart} {
    // A delay of 86400 opens the group one day after the track starts. With 0 or -1 the start
    // stays that of the track, but only -1 makes HasStarted ignore it. This must come before the
    // subgroups are built, because their goals copy StartTime.
    if (UnlockDelaySecs > 0) {
        StartTime = trackStart + TimeSpan::FromSeconds(static_cast<double>(UnlockDelaySecs));
    }
    for (const auto& subGroup : PresentRecords(record.subgroups)) {
        m_subGroups.emplace_back(*subGroup, *this);
    }
}

const AchievementsGoalSubGroupData* AchievementsGoalGroupData::GetSubGroup(int index) const {
    // The pointer leads into m_subGroups, so it must not be used after the group is gone.
    return index >= 0 && index < std::ssize(m_subGroups) ? &m_subGroups[static_cast<size_t>(index)] : nullptr;
}

int AchievementsGoalGroupData::GetClaimablePrizeGoalsCount(const AchievementsPlayerDatum* datum) const {
    int count = 0;
    for (const AchievementsGoalSubGroupData& subGroup : m_subGroups) {
        count += subGroup.GetClaimablePrizeGoalsCount(datum);
    }
    return count;
}

}  // namespace gridlane
