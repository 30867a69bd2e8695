/*
 * Checks the order and grouping of prizes, the text for an RQ limit and the text for the time that
 * remains. The sort works in place on shared pointers, and its result is compared by type.
 * Expected texts are mostly built from localisation keys, so they don't depend on the wording of a
 * language.
 */
#include "match/prizes/prize_utils.h"

#include "platform/languages/localisation.h"
#include "spare/platform/localisation_utils.h"
#include "spare/platform/tickers_helper.h"

namespace gridlane {
namespace {

TEST(PrizeUtilsTest, TheBestPrizesComeFirst) {
    using enum PrizeType;
    EventPrizes prizes;
    // Amounts and GUIDs are equal for these prizes, so the type alone decides the order.
    for (PrizeType type : {FestivalPasses, XP, NULL_, GroupCard, Card, FlexibleCardPack, Gold, CardPack, Cash}) {
        prizes.push_back(std::make_shared<EventPrizeData>(type, 1, GUID()));
    }
    PrizeUtils::SortPrizes(prizes);
    std::vector<PrizeType> order;
    std::ranges::transform(prizes, std::back_inserter(order), &EventPrizeData::Type);
    EXPECT_THAT(order, ::testing::ElementsAre(FlexibleCardPack, CardPack, Card, Gold, Cash, XP, NULL_, GroupCard,
                                              FestivalPasses));
    // A group card counts as a card pack here, though the sort puts it behind even NULL_.
    EXPECT_TRUE(PrizeUtils::IsCardPackPrize(GroupCard));
    EXPECT_TRUE(PrizeUtils::IsBigPrize(InventoryItems));
    EXPECT_FALSE(PrizeUtils::IsBigPrize(Gold));
}

TEST(LocalisationUtilsTest, SaysWhatAHandMayBeWorth) {
    EXPECT_EQ(LocalisationUtils::LocaliseComparitorWithRQ("=", 450), "450");
    EXPECT_EQ(LocalisationUtils::LocaliseComparitorWithRQ("<=", 450),
              Localisation::LocaliseFormat("ELIGIBILITY_RQ_LESS_THAN_EQUAL_TO", 450));
    EXPECT_EQ(LocalisationUtils::LocaliseComparitorWithRQ("~", 450), Localisation::Localise("ELIGIBILITY_RQ_NO_LIMIT"));
}

TEST(TickersHelperTest, LeavesOutTheLargestUnitsWhileTheyAreZero) {
    auto message = [](int64_t seconds) {
        return TickersHelper::GetTimeRemainingMessage({}, DateTime{seconds * TimeSpan::kTicksPerSecond});
    };
    std::string s = Localisation::Localise("TIME_SECOND");
    EXPECT_EQ(message(0), "0" + s);
    EXPECT_EQ(message(59), "59 " + s);
    // 3600 seconds are one hour. Once a unit isn't zero the smaller ones follow even at 0, whereas
    // 59 seconds show neither hours nor minutes.
    EXPECT_EQ(message(3600),
              "1 " + Localisation::Localise("TIME_HOUR") + "0 " + Localisation::Localise("TIME_MINUTE") + "0 " + s);
}

}  // namespace
}  // namespace gridlane
