/*
 * Tests the plain data behind the milestones without a game: the name of the current tier, the
 * states of an objective and the server calls by which objectives can progress. Objectives are
 * built from a goal record and get their progress separately, as the game learns the two from
 * different places. Tiers are shared objects, so a changed status shows in the data that holds
 * them.
 */
#include "features/progression/milestones/milestone_data.h"

#include "contracts/progression/objective_type.h"
#include "features/progression/milestones/milestone_end_point_collection.h"
#include "network/records/battle_pass_records.h"

namespace gridlane {
namespace {

// The target is 3 throughout, so a progress of 3 is a finished objective, 0 one that isn't begun
// and -1 one whose progress isn't known.
std::shared_ptr<MilestoneObjectivePanelData> Objective(ObjectiveType type, int progress) {
    Goal goal;
    goal.type = static_cast<int>(type);
    goal.targetAmount = 3;
    auto objective = std::make_shared<MilestoneObjectivePanelData>(goal);
    objective->SetProgress(progress);
    return objective;
}

TEST(MilestoneData, NamesTheTierThatThePlayerWorksOn) {
    Reward reward;
    reward.rewardType = static_cast<int>(PrizeType::Cash);
    reward.rewardId = "100";
    MilestoneData data("pass", {}, {}, {}, 0);
    // Even without tiers there is a name, that of the first.
    EXPECT_EQ(data.CurrentAnalyticTierString(), "1");
    MilestoneData::PrizeTiers tiers;
    for (int tier = 0; tier < 3; ++tier) {
        tiers.push_back(std::make_shared<MilestonePrizeTierData>(reward, tier, 100 * tier));
    }
    data.SetPrizeTierData(tiers);
    // Each round reads the name and then earns the first tier that is left. Three tiers need four
    // rounds: in the last one none is found, and the name is Complete.
    for (const char* expected : {"1", "2", "3", "Complete"}) {
        EXPECT_EQ(data.CurrentAnalyticTierString(), expected);
        if (auto next = std::ranges::find(tiers, PrizeStatus::NotEarnt, &MilestonePrizeTierData::Status);
            next != tiers.end()) {
            (*next)->SetStatus(PrizeStatus::Claimable);
        }
    }
}

TEST(MilestoneObjectivePanelData, IsNamedByItsType) {
    auto objective = Objective(ObjectiveType::WinMatchAny, -1);
    EXPECT_EQ(objective->Description(), "WinMatchAny");
    // An unknown progress of -1 counts as none of the three states.
    EXPECT_FALSE(objective->IsStarted() || objective->IsUnstarted() || objective->IsComplete());
}

TEST(MilestoneEndPointCollection, KnowsWhatUnfinishedObjectivesCanProgressBy) {
    MilestoneEndPointCollection endPoints;
    // The sale is already at 3 of 3, so its end point stays inactive below, while the unfinished
    // ones bring theirs.
    endPoints.PrepareActiveEndPoints(
        {Objective(ObjectiveType::WinMatchLadder, 0), Objective(ObjectiveType::CollectCarRare, -1),
         Objective(ObjectiveType::SellCarAny, 3), Objective(ObjectiveType::CompleteFtueFlag, 0)});
    EXPECT_TRUE(endPoints.IsActiveEndPoint("api/game/resolveladdermatch_v2"));
    EXPECT_TRUE(endPoints.IsActiveEndPoint("api/game/resolvecampaignmatch_v3"));
    // Paths are compared whole, so one with a query after it doesn't match.
    EXPECT_FALSE(endPoints.IsActiveEndPoint("api/game/resolveladdermatch_v2?x=1"));
    EXPECT_FALSE(endPoints.IsActiveEndPoint("api/game/sellcard"));
    endPoints.PrepareActiveEndPoints({});
    EXPECT_FALSE(endPoints.IsActiveEndPoint("api/game/resolveladdermatch"));
}

}  // namespace
}  // namespace gridlane
