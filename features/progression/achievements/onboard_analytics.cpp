/*
 * Builds the analytics events for goals and track prizes, and keeps a per-player record of the
 * completions already reported. The goal events share the fields from NamesOf, passed to the base
 * constructor, and then add their own. ReportedCompletions loads its set from the player's file
 * when it is constructed. After that, Add changes memory alone, so a caller has to call Save for a
 * new completion to outlast the object.
 */
#include "features/progression/achievements/onboard_analytics.h"

#include <algorithm>

#include "engine/core/members.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/player_file.h"

namespace gridlane {

namespace {

GenericAnalyticDataPackage NamesOf(const AchievementsGoalData& goal) {
    return {{"Objective_Name", goal.AnalyticsName},
            {"Onboarding_ID", goal.AchievementsTrackId()},
            {"Goal_Group", goal.GroupData.AnalyticsName},
            {"Sub_Group", goal.SubGroupData.AnalyticsName}};
}

std::string StartOf(const AchievementsGoalData& goal) {
    return goal.StartTime().ToText("MM/dd/yyyy HH:mm:ss");
}

// Currency and inventory items are reported by amount, so 500 coins give "500", while cards and
// packs are reported by their GUID. Another type is logged and gives an empty text, so the event
// can still be built.
std::string ValueOf(const EventPrizeData& prize) {
    if (prize.IsCurrencyType() || prize.Type() == PrizeType::InventoryItems) {
        return std::to_string(prize.IntValue());
    }
    if (prize.IsSingleCardType() || prize.IsCardPackType()) {
        return prize.Guid().ToString();
    }
    DebugUtils::LogErrorFromStatic("EventPrizeData: Unrecognised prize type: " + ToText(prize.Type()), "SetData");
    return "";
}

struct OnboardCompleteDto {
    // The owner's id is stored beside the goals so that Load can tell whether the file belongs to
    // this player.
    std::vector<std::string> CompletedAchievements{};
    std::string UserId{};
    MEMBERS(OnboardCompleteDto, CompletedAchievements, UserId)
};
using CompletionsFile = ObjectFileSerialiser<OnboardCompleteDto>;
// Keep this pattern in step with the file name that the ReportedCompletions constructor builds.
const PlayerFile s_completions("OnboardComplete_*");

}  // namespace

OnboardClaimedAnalytic::OnboardClaimedAnalytic(const AchievementsGoalData& goal)
    : PlainAnalytic("Onboarding.Claimed", NamesOf(goal)) {
    Add({{"Reward_Points", std::to_string(goal.PointsAwarded)}});
}

OnboardClaimPrizeAnalytic::OnboardClaimPrizeAnalytic(const AchievementsTrackData& track, int pointsRequired,
                                                     const EventPrizeData& prize)
    : PlainAnalytic("Onboarding.ClaimPrize", {{"RewardType", ToText(prize.Type())},
                                              {"RewardAmount", ValueOf(prize)},
                                              {"Onboarding_ID", track.Id()},
                                              {"Onboarding_Name", track.AnalyticsName()},
                                              {"PointsRequired", std::to_string(pointsRequired)}}) {}

OnboardExpiredAnalytic::OnboardExpiredAnalytic(const AchievementsGoalData& goal)
    : PlainAnalytic("Onboarding.Expired", NamesOf(goal)) {
    Add({{"ObjectiveType", ToText(goal.Type)},
         {"Amount", std::to_string(goal.TargetAmount)},
         {"Start_Date", StartOf(goal)}});
}

OnboardCompleteAnalytic::OnboardCompleteAnalytic(const AchievementsGoalData& goal)
    : PlainAnalytic("Onboarding.Complete", NamesOf(goal)) {
    Add({{"Objective_Type", ToText(goal.Type)},
         {"Amount", std::to_string(goal.TargetAmount)},
         {"Reward_Points", std::to_string(goal.PointsAwarded)},
         {"Start_Date", StartOf(goal)}});
}

// The check reads m_userId because the parameter has already been moved from. If the id is
// refused, m_file stays empty: Save and DeleteFile then do nothing, and Add still catches repeats
// for the life of this object.
ReportedCompletions::ReportedCompletions(std::string userId) : m_userId(std::move(userId)) {
    if (PlayerFile::MayHold(m_userId)) {
        m_file = DataFolder::Path() / ("OnboardComplete_" + m_userId + ".dat");
        Load();
    }
}

// No saved data leaves the set empty, and a file with another user's id is deleted without taking
// over its goals. An exception is logged here, so the constructor still completes, but goals
// reported earlier may then be reported again.
void ReportedCompletions::Load() {
    try {
        std::optional<OnboardCompleteDto> saved = CompletionsFile::LoadData(m_file);
        if (saved && saved->UserId == m_userId) {
            m_completedAchievements.insert(saved->CompletedAchievements.begin(), saved->CompletedAchievements.end());
        } else if (saved) {
            DeleteFile();
        }
    } catch (const std::exception& error) {
        DebugUtils::LogErrorFromStatic(
            std::string(
                "Couldn't load completion achievements data. This could affect completion analytics. Reason: ") +
                error.what(),
            "Init");
    }
}

void ReportedCompletions::Save() const {
    try {
        if (!m_file.empty()) {
            // Writes the whole set, including what was loaded, and not just the goals added since.
            CompletionsFile::SaveData(m_file,
                                      {{m_completedAchievements.begin(), m_completedAchievements.end()}, m_userId});
        }
    } catch (const std::exception& error) {
        DebugUtils::LogErrorFromStatic(
            std::string(
                "Couldn't save completion achievements data. This could affect completion analytics. Reason: ") +
            error.what());
    }
}

// Load calls this inside its own try block. Catching here keeps a failed deletion from being
// logged as a failed load.
void ReportedCompletions::DeleteFile() const {
    try {
        if (!m_file.empty()) {
            CompletionsFile::DeleteData(m_file);
        }
    } catch (const std::exception& error) {
        DebugUtils::LogErrorFromStatic(error.what(), "Dispose");
    }
}

}  // namespace gridlane
