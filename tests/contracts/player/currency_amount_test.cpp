/*
 * Checks how an amount is shown, that multiplying rounds up (10 * 1.01 gives 11), and that zero or
 * the Free type counts as free.
 */
#include "contracts/player/currency_amount.h"

namespace gridlane {
namespace {

TEST(CurrencyAmount, ShowsItsIconAndRoundsFractionsUp) {
    CurrencyAmount cash{CurrencyType::Cash, 10};
    EXPECT_EQ(cash.ToString(), "[10");
    EXPECT_EQ(cash.ToHtmlString(), "<font color='#37EBAC'>[10</font>");
    EXPECT_EQ((cash * 1.01f).quantity, 11);
    EXPECT_EQ((cash * 3).quantity, 30);
    EXPECT_FALSE(cash.IsFree());
    EXPECT_TRUE((cash * 0).IsFree());
    EXPECT_TRUE((CurrencyAmount{CurrencyType::Free, 5}).IsFree());
}

}  // namespace
}  // namespace gridlane
