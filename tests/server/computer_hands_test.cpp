/*
 * Tests how ComputerHands picks five cars for the computer's side of a match, on one fixed set of
 * races from the design tables. A test builds it with races, a rating limit and optional
 * requirements, then asks Choose for a hand by strength and seed. One test checks the rules that a
 * hand must keep, the other compares hands of unequal strength and repeats a seed.
 */
#include "server/matches/computer_hands.h"

#include <set>

#include "cards/query/card_filtering_manager.h"
#include "contracts/match/flexible_criteria_data.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/races/challenge_set_list.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

class ComputerHandsTest : public RaceTest {
protected:
    // Queries and counts go into two parallel lists, so both are added in the same step to keep
    // their order equal.
    std::shared_ptr<MatchEligibilityGroup> Requirements(std::vector<std::pair<std::string, int>> criteria) {
        FlexibleCriteriaData data;
        for (const auto& [query, count] : criteria) {
            data.AddCriteria(query);
            data.AddCount(count);
        }
        return MatchEligibilityGroup::Create(&data, filtering);
    }

    CardFilteringManager filtering;
    std::vector<std::shared_ptr<ChallengeData>> races =
        DesignTable<ChallengeSetList>()->ChallengeSets().at(1).Challenges();
};

TEST_F(ComputerHandsTest, KeepToLimitAndRequirements) {
    auto requirements =
        Requirements({{R"("drivetype"="FWD")", 3}, {R"("drivetype"="FourWD")", 2}, {R"("year">"1979")", 5}});
    for (int limit : {150, 300, 500}) {
        ComputerHands hands(races, limit, requirements.get());
        for (int seed = 0; seed <= 10; ++seed) {
            CardRecordList hand = hands.Choose(seed / 10.f, seed);
            // Two cards of one car share their CardData, so a set size of 5 proves that no car is
            // in the hand twice.
            std::set<const CardData*> cars;
            for (const auto& card : hand) {
                cars.insert(&card->CardData());
            }
            EXPECT_EQ(cars.size(), 5u);
            EXPECT_LE(HandUtils::TotalRating(hand), limit);
            EXPECT_TRUE(requirements->FailedRequirements(hand).empty());
        }
    }
    EXPECT_THROW(ComputerHands(races, 20, nullptr).Choose(1, 0), std::invalid_argument);
}

TEST_F(ComputerHandsTest, TheStrongerWinsAndASeedRepeats) {
    ComputerHands hands(races, 300, nullptr);
    for (int seed = 0; seed < 7; ++seed) {
        CardRecordList weaker = hands.Choose(seed / 10.f, seed);
        // The seeds differ too, so 0.4 more strength has to outweigh the chance in both hands. The
        // last round compares 0.6 with 1.0.
        CardRecordList stronger = hands.Choose(seed / 10.f + 0.4f, seed + 100);
        int lead = 0;
        for (size_t race = 0; race < races.size(); ++race) {
            lead += ComputerHands::Runs().Lead(races[race], stronger[race], weaker[race]);
        }
        EXPECT_GT(lead, 0) << seed;

        CardRecord again(*Stripped(*hands.Choose(seed / 10.f, seed)[4]));
        EXPECT_EQ(again.Guid(), weaker[4]->Guid());
        EXPECT_EQ(&again.CardData(), &weaker[4]->CardData());
        EXPECT_EQ(again.Upgrades(), weaker[4]->Upgrades());
    }
}

}  // namespace
}  // namespace gridlane
