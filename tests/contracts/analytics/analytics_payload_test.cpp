/*
 * Checks that a payload keeps its entries in the order their keys were first added, with Set
 * overwriting in place and Add throwing on a key already there.
 */
#include "contracts/analytics/analytics_payload.h"

namespace gridlane {
namespace {

TEST(AnalyticsPayload, KeepsTheOrderAndRefusesAKeyTwice) {
    AnalyticsPayload payload;
    payload.Add("Tier", "3");
    payload.Add("Card", "a");
    payload.Set("Tier", "4");
    EXPECT_THROW(payload.Add("Card", "b"), std::invalid_argument);
    std::vector<AnalyticsPayload::Entry> entries(payload.begin(), payload.end());
    EXPECT_EQ(entries, (std::vector<AnalyticsPayload::Entry>{{"Tier", "4"}, {"Card", "a"}}));
    EXPECT_EQ(payload.Find("Gold"), nullptr);
}

}  // namespace
}  // namespace gridlane
