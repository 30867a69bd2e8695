/*
 * Checks which analytics the milestone helper sends and what is written in them, without starting
 * a game. A fake service is injected into the helper and turns every event into one line of text,
 * which the tests compare whole. The helper remembers the tiers it saw last, so the order of the
 * calls within a test matters: each is measured against the one before.
 */
#include <gmock/gmock.h>

#include "features/progression/milestones/milestone_analytic_helper.h"
#include "foundation/dependency_injector.h"
#include "network/records/battle_pass_records.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MilestoneAnalyticsTest : public testing::Test {
protected:
    // Writes an event as its name followed by its values in their order; the keys are dropped. An
    // event that is no PlainAnalytic makes the cast throw, which fails the test. The other calls
    // do nothing.
    struct Analytics : Object, IAnalyticsService {
        void SendAnalytic(IGenericAnalyticsEventPayloadHandlerWithEventName& event) override {
            std::string& line = sent.emplace_back(event.AnalyticsEventName());
            for (const auto& [key, value] : dynamic_cast<PlainAnalytic&>(event).Entries()) {
                line += " " + value;
            }
        }
        void SendAnalytic(const std::string&) override {}
        void UpdateUserProperty(const std::string&, const std::string&) override {}
        void StartRequestContext(RequestAnalyticsContext, const std::string&, const std::string&) override {}
        void EndRequestContext() override {}
        std::shared_ptr<Prefs> Stats() const override { return nullptr; }

        std::vector<std::string> sent;
    };

    MilestoneAnalyticsTest() {
        LightDependencyInjector injector;
        injector.Offer({&analytics});
        // The helper gets the service before a test can use it; without that it would have nowhere
        // to send to.
        injector.Inject(helper);
        Reward cash;
        cash.rewardType = static_cast<int>(PrizeType::Cash);
        cash.rewardId = "500";
        MilestoneData::PrizeTiers tiers;
        for (int tier = 0; tier < 4; ++tier) {
            // Tiers count from 0 here and need 100, 200, 300 and 400 points. In the reports they
            // count from 1.
            tiers.push_back(std::make_shared<MilestonePrizeTierData>(cash, tier, 100 * (tier + 1)));
        }
        data.SetPrizeTierData(tiers);
    }
    // Marks the first so many tiers as claimable and the rest as not earned, then returns what was
    // sent for that. The list is emptied on the way out, so no call sees the events of an earlier
    // one.
    std::vector<std::string> ReportedOnEarning(int tiers) {
        for (const auto& tier : data.PrizeTierData()) {
            tier->SetStatus(tier->PrizeTier() < tiers ? PrizeStatus::Claimable : PrizeStatus::NotEarnt);
        }
        helper.TrySendMilestoneCompleteAnalytic(data);
        return std::exchange(analytics.sent, {});
    }

    Analytics analytics;
    MilestoneAnalyticHelper helper;
    MilestoneData data{"pass", DateTime::Of(2024, 3, 7, 17, 4, 9), DateTime::Of(2024, 3, 21), {}, 120};
};

TEST_F(MilestoneAnalyticsTest, ReportsOnlyTiersThatAreEarnedWhileItListens) {
    // The first call only shows the helper where the player stands, so the tier already earned
    // isn't news. Going from 1 to 3 then reports tiers 2 and 3. Falling to 0 reports nothing but
    // is remembered, which is why tier 1 is reported afterwards.
    EXPECT_THAT(ReportedOnEarning(1), IsEmpty());
    EXPECT_THAT(ReportedOnEarning(3),
                ElementsAre("Milestone.Complete pass 2 500 Cash", "Milestone.Complete pass 3 500 Cash"));
    EXPECT_THAT(ReportedOnEarning(0), IsEmpty());
    EXPECT_THAT(ReportedOnEarning(1), ElementsAre("Milestone.Complete pass 1 500 Cash"));
}

TEST_F(MilestoneAnalyticsTest, WritesDatesInFullAndAnUnknownGoalByItsNumber) {
    Goal goal;
    // No objective type has this number, so it appears in the report where the name would be.
    goal.type = 900;
    goal.targetAmount = 3;
    goal.pointsWorth = 25;
    helper.SendScreenOpenAnalytic(data);
    helper.SendObjectiveCompleteAnalytic(goal, data);
    // Months come first and nothing is padded with zeros: 17:04:09 turns into 5:04:09 PM and
    // midnight into 12:00:00 AM.
    EXPECT_THAT(analytics.sent, ElementsAre("MilestoneScreen.Opened pass 4 3/7/2024 5:04:09 PM 3/21/2024 12:00:00 AM",
                                            "Objective.Complete 900 900 3 25 pass 120 1"));
}

}  // namespace
}  // namespace gridlane
