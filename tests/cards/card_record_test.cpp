/*
 * Checks how a card takes over what the server sends, as a typed record or as plain JSON, and what
 * it gives back for the hash. Several tests update one card step by step, so later expectations
 * rest on what earlier updates left behind. Times are set relative to the fixed kNow of the
 * fixture, which makes "over" and "still running" exact. The rest covers stock cards, copies and
 * the state of tuner cards.
 */
#include "cards/card_record.h"

#include "engine/core/json.h"
#include "network/formatters/record_formatter.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using enum CardUpgradeType;
using ::testing::HasSubstr;

class CardRecordTest : public DesignCardsTest {};

TEST_F(CardRecordTest, FollowsTheServer) {
    CardRecordDto record = Kept(Car(3));
    record.state = static_cast<int>(CardServerState::kHeld);
    record.holdExpiresAt = After(3600);
    record.engineMajor = 2;
    record.engineMinor = 1;
    record.fuseCompletesAt = After(60);
    record.fusing = "chassis";
    record.legacyTier = 3;
    CardRecord card(record);
    EXPECT_EQ(card.DateTime(), kNow + TimeSpan::FromHours(1));
    EXPECT_FALSE(card.EligableForPicking());
    EXPECT_TRUE(card.FuseRequested());
    EXPECT_EQ(card.FuseUpgradePart(), Chassis);
    EXPECT_EQ(card.GetUpgradeData(Engine).DisplayString(), "2.1");
    // The server's majors count from 1 and each is worth three slots: 2.1 gives (2 - 1) * 3 + 1 =
    // 4.
    EXPECT_EQ(card.UpgradeSlotsUsed(), 4);
    EXPECT_FALSE(card.IsCorrected()) << "the car's own tier is no correction";
    auto hash = card.CreateCardRecordHashDto();
    // The hash must repeat the server's times exactly, so the texts are compared and not the
    // moments they stand for.
    EXPECT_EQ(*hash->holdExpiresAt, *record.holdExpiresAt);
    EXPECT_EQ(*hash->dateStateChanged, *record.dateStateChanged);

    // Kept, its fuse over, and its car has moved to another tier since.
    record.state = static_cast<int>(CardServerState::kKept);
    record.fuseCompletesAt = After(-1);
    record.legacyTier = 5;
    card.UpdateWithServerState(record);
    EXPECT_TRUE(card.EligableForPicking());
    EXPECT_FALSE(card.IsFusing());
    // The part stays known after its fuse is over.
    EXPECT_EQ(card.FuseUpgradePart(), Chassis);
    EXPECT_TRUE(card.IsCorrected());
    EXPECT_EQ(card.EconomicTier(), 5);
    EXPECT_GT(card.SaleValue(), Car(5).SaleValue()) << "the value of its tier and of its upgrades";
    hash = card.CreateCardRecordHashDto();
    EXPECT_EQ(*hash->fuseCompletesAt, *record.fuseCompletesAt);
    // The record still has a hold that ends in an hour, but for a kept card the hash doesn't
    // repeat it.
    EXPECT_EQ(*hash->holdExpiresAt, TimeUtils::BuildJavaScriptTimeString(kNow)) << "a day after the last change";

    // Without a state only the upgrades are meant.
    CardRecordDto upgrades;
    upgrades.weightMajor = 1;
    upgrades.weightMinor = 3;
    card.UpdateWithServerState(upgrades);
    // The missing state isn't skipped: it replaces the one the card had.
    EXPECT_EQ(card.ServerState(), CardServerState::kNone);
    // The weight's 1.3 gives 0 * 3 + 3 = 3. The engine's four slots are gone, as levels that
    // aren't sent fall back to the lowest.
    EXPECT_EQ(card.UpgradeSlotsUsed(), 3);
    // The tier wasn't sent either, but unlike the levels it stays.
    EXPECT_EQ(card.EconomicTier(), 5);
}

TEST_F(CardRecordTest, ReadsUntypedAnswers) {
    const CardData& car = Car(2);
    CardRecord card(Json{{"cardRecordId", "11111111-2222-3333-4444-555555555555"},
                         {"cardId", car.Guid().ToString()},
                         {"state", 1},
                         {"serviceCompletesAt", nullptr},
                         {"fuseCompletesAt", nullptr},
                         {"dateTimeAdded", After(-50)},
                         {"lastRetunedAt", After(-40)},
                         {"chassisMajor", 3},
                         {"weightMajor", 0},
                         {"engineMinor", -7},
                         {"blueprintId", nullptr}});
    EXPECT_EQ(&card.CardData(), &car);
    // The chassis at 3 gives (3 - 1) * 3 = 6. The weight's 0 counts as 1 and the engine's -7 as 0,
    // so neither adds anything.
    EXPECT_EQ(card.UpgradeSlotsUsed(), 6) << "levels that don't exist count as the nearest";
    // A minor level of 0 isn't shown.
    EXPECT_EQ(card.GetUpgradeData(Chassis).DisplayString(), "3");
    EXPECT_EQ(card.GetUpgradeData(Gearing).DisplayString(), "1");
    // Flags may come as numbers and whole numbers as fractions, and a null tier means no
    // correction.
    card.UpdateWithServerState(Json{{"state", 1}, {"locked", 1}, {"cardWins", 2.0}, {"legacyTier", nullptr}});
    EXPECT_TRUE(card.IsLocked());
    EXPECT_EQ(card.ChallengesWon(), 2);
    EXPECT_FALSE(card.IsCorrected());
    EXPECT_EQ(card.DateTimeAdded(), kNow - TimeSpan::FromSeconds(50)) << "what isn't sent stays";
    EXPECT_EQ(card.LastRetunedAtDateTime(), kNow - TimeSpan::FromSeconds(40));
    // A card can't exist without its car, so an unknown one is refused at once.
    EXPECT_THROW(CardRecord(Json{{"cardId", GUID::Generate().ToString()}}), std::invalid_argument);
}

TEST_F(CardRecordTest, TheHashKnowsOfTunerCardsWhileTheFeatureIsOn) {
    std::string text = WriteRecord(*Card(Car(1))->CreateCardRecordHashDto());
    // The expected text follows the switch, so the test holds in both settings. A field without a
    // value is written as null and not left out.
    EXPECT_THAT(text, HasSubstr(FeatureSetManager::DualLicenceCards() ? R"("tuneState":0)" : R"("tuneState":null)"));
    EXPECT_THAT(text, HasSubstr(R"("blueprintComponentId":null)"));
}

TEST_F(CardRecordTest, EveryCarHasAStockCard) {
    const CardList& cars = *DesignTable<CardList>();
    // The cards must stand in the same order as the cars and be equal in number. Addresses are
    // compared, so a card must point to the very car in the list.
    EXPECT_TRUE(std::ranges::equal(cars.AllCardRecords(), cars.AllCards(), [](const auto& card, const CardData* car) {
        return card->IsStockCard() && !card->Guid().IsValid() && &card->CardData() == car;
    }));
}

TEST_F(CardRecordTest, ACopyIsAsStrongAndAsFarUpgraded) {
    auto card = Card(Car(6), {2, 3}, {1, 3}, {0, 1});
    // The copy starts with another car, so equal speeds show that the car's values were taken over
    // too.
    CardRecord copy(Car(1), true);
    copy.Copy(*card);
    EXPECT_EQ(copy.Guid(), card->Guid());
    EXPECT_EQ(copy.TopSpeed(), card->TopSpeed());
    EXPECT_EQ(copy.AccelPoint2Time(), card->AccelPoint2Time());
    // The slots are 2 * 3 + 3 = 9, 1 * 3 + 3 = 6 and 1, together 16.
    EXPECT_EQ(copy.UpgradeSlotsUsed(), 16);
    EXPECT_EQ(copy.SaleValue(), card->SaleValue());
}

TEST_F(CardRecordTest, TunerCardsTellWhatTheyWaitFor) {
    using enum DualLicenceComponentType;
    auto state = static_cast<CompletedCardState>(1 | 2 | 32);
    DualLicenceCardData tune(GUID::Generate(), state, kNow + TimeSpan::FromSeconds(1));
    EXPECT_TRUE(tune.IsTuning());
    EXPECT_TRUE(tune.IsComponentComplete(Blueprint));
    EXPECT_EQ(tune.GetLastFulfilledComponent(), DualLicenceComponentType::Engine);
    // 992 is 32 + 64 + 128 + 256 + 512. The end of the tuning is now, and that already counts as
    // over.
    tune.UpdateData(static_cast<CompletedCardState>(992), kNow);
    EXPECT_FALSE(tune.IsTuning());
    EXPECT_TRUE(tune.AreAllComponentsComplete());
    EXPECT_EQ(tune.GetLastFulfilledComponent(), std::nullopt);
}

}  // namespace
}  // namespace gridlane
