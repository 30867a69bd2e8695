/*
 * Builds prizes from PrizeDto, EventPrizeDto and Reward records and checks the type, number, GUID
 * and text that EventPrizeData makes of them. The kind of record picks the rules for reading, so
 * the same type number and text can give different prizes. One test goes through values of a
 * PrizeDto, the other sets the kinds of record side by side.
 */
#include "match/prizes/event_prize_data.h"

#include "network/records/battle_pass_records.h"
#include "network/records/prize_records.h"

namespace gridlane {
namespace {

constexpr const char* kItem = "00112233-4455-6677-8899-aabbccddeeff";

PrizeDto Prize(PrizeType type, const std::string& value, std::optional<int> amount = {}) {
    PrizeDto prize;
    prize.prizeType = static_cast<int>(type);
    prize.prizeValue = value;
    prize.prizeAmount = amount;
    return prize;
}

TEST(EventPrizeData, ReadsAmountsIdentitiesAndItems) {
    EventPrizeData cash(Prize(PrizeType::Cash, "1,500"));
    EXPECT_EQ(cash.IntValue(), 1500);
    EXPECT_EQ(cash.GetPrizeValueAsString(), "1500");
    EXPECT_TRUE(cash.IsCurrencyType());

    EventPrizeData pack(Prize(PrizeType::FlexibleCardPack, kItem));
    EXPECT_EQ(pack.IntValue(), -1);
    EXPECT_EQ(pack.Guid(), GUID(kItem));
    EXPECT_TRUE(pack.IsCardPackType());

    EXPECT_EQ(EventPrizeData(Prize(PrizeType::InventoryItems, kItem)).GetPrizeValueAsString(), kItem);
    EXPECT_EQ(EventPrizeData(Prize(PrizeType::InventoryItems, kItem, 2)).GetPrizeValueAsString(),
              std::string("2x ") + kItem);
    // The value is a good number, but this type has no text of its own and gets a fixed one
    // instead of an exception.
    EXPECT_EQ(EventPrizeData(Prize(PrizeType::FactionPoints, "5")).GetPrizeValueAsString(), "INVALID TYPE");
}

TEST(EventPrizeData, EachRecordHasItsOwnRules) {
    PrizeDto old;
    old.type = static_cast<int>(PrizeType::Gold);
    old.value = "7";
    EXPECT_EQ(EventPrizeData(old).IntValue(), 7);

    EventPrizeDto event;
    event.type = old.type;
    event.value = "7";
    // The same type number and value gave 7 through the old fields of a PrizeDto, while an
    // EventPrizeDto makes NULL_ of them.
    EXPECT_EQ(EventPrizeData(event).Type(), PrizeType::NULL_);

    EXPECT_THROW(EventPrizeData(Prize(PrizeType::Cash, " 5")), FormatError);
    EXPECT_THROW(EventPrizeData(Prize(PrizeType::Cash, "-5")), FormatError);
    Reward reward;
    reward.rewardType = static_cast<int>(PrizeType::Cash);
    reward.rewardId = " 5";
    // A Reward accepts the leading space that a PrizeDto has just refused.
    EXPECT_EQ(EventPrizeData(reward).IntValue(), 5);
}

}  // namespace
}  // namespace gridlane
