/*
 * Checks that a null among the chosen cards isn't counted, and that a set without a card to fuse
 * is refused.
 */
#include "cards/card_rules.h"

#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

TEST_F(DesignCardsTest, AFuseCountsOnlyTheSlotsThatAreFilled) {
    std::shared_ptr<CardRecord> card = Card(Car(1));
    CardRecordList chosen{card, nullptr, card};
    EXPECT_TRUE(HasValidCardRecordsSetForFuse(card, chosen, 2));
    EXPECT_FALSE(HasValidCardRecordsSetForFuse(card, chosen, 3));
    EXPECT_FALSE(HasValidCardRecordsSetForFuse(nullptr, chosen, 2));
}

}  // namespace
}  // namespace gridlane
