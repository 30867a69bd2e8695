/*
 * Checks that criteria which need all five cards are joined into one entry, while the others stay
 * apart.
 */
#include "contracts/match/flexible_criteria_data.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

TEST(FlexibleCriteriaData, JoinsWhatTheWholeHandMustMatch) {
    FlexibleCriteriaData criteria;
    for (auto [query, count] : {std::pair("A", 5), {"B", 1}, {"C", 5}, {"D", 5}}) {
        criteria.AddCriteria(query);
        criteria.AddCount(count);
        criteria.AddAnalyticNameString(query);
    }
    // A, C and D need 5 cards each and become one entry in A's place, with D ahead of C. B needs 1
    // and keeps its own.
    criteria.CondenseCriteria();
    EXPECT_THAT(criteria.CriteriaQuery(), ElementsAre("A&D&C", "B"));
    EXPECT_THAT(criteria.AnalyticNameStrings(), ElementsAre("A & D & C", "B"));
    EXPECT_THAT(criteria.CardsRequired(), ElementsAre(5, 1));
}

TEST(FlexibleCriteriaData, BearsListsOfDifferentLength) {
    FlexibleCriteriaData criteria;
    criteria.AddCriteria("A");
    // One query with two counts: the surplus count must not upset the joining.
    criteria.AddCount(5);
    criteria.AddCount(5);
    criteria.AddAnalyticNameString("");
    criteria.CondenseCriteria();
    EXPECT_THAT(criteria.CriteriaQuery(), ElementsAre("A"));
    EXPECT_THAT(criteria.AnalyticNameStrings(), ElementsAre("None"));
}

}  // namespace
}  // namespace gridlane
