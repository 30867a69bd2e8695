/*
 * Checks how cards are picked: random hands for a level, the card and part that an advert
 * upgrades, and the three-digit notation of a tune. The cards are built from the design cars of
 * the fixture, and those for adverts and tunes come from Raced. Choices that depend on chance are
 * repeated many times, or with fixed seeds, so that the results can be compared.
 */
#include "cards/card_data_utils.h"
#include "cards/card_record_upgrade_utils.h"
#include "cards/card_record_utils.h"
#include "cards/card_stats_helper.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/random.h"
#include "foundation/events/event_router.h"
#include "tests/cards/design_cards.h"
#include "tests/cards/test_deck.h"

namespace gridlane {
namespace {

using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::SizeIs;
using enum CardUpgradeType;

class CardChoicesTest : public DesignCardsTest {
protected:
    // The wins go into the record before the card is built from it, the upgrades are applied
    // afterwards. The fourth part keeps its default.
    static std::shared_ptr<CardRecord> Raced(int races, UpgradeData engine = {}, UpgradeData weight = {},
                                             UpgradeData chassis = {}) {
        CardRecordDto record = Kept(Car(1));
        record.cardWins = races;
        auto card = std::make_shared<CardRecord>(record);
        card->ApplyUpgradesForBatchResolve({engine, weight, chassis, UpgradeData()});
        return card;
    }
};

TEST_F(CardChoicesTest, RandomHandsComeCloseToTheirLevelAndNeverAboveIt) {
    for (int level : {75, 150, 250, 350}) {
        double sum = 0;
        constexpr int kHands = 300;
        for (int i = 0; i < kHands; ++i) {
            CardDataList hand = CardDataUtils::PickRandomHandForLevel(level);
            int total = 0;
            for (const CardData* car : hand) {
                total += car->HandRating();
            }
            EXPECT_THAT(hand, SizeIs(5));
            // The set holds pointers, so five entries mean that no car is in the hand twice.
            EXPECT_THAT(std::set(hand.begin(), hand.end()), SizeIs(5));
            EXPECT_LE(total, level);
            sum += total;
        }
        // A single hand may be weak, so only the average is checked: for level 150 it must be
        // above 112.5.
        EXPECT_GT(sum / kHands, level * 0.75) << "level " << level;
    }
    EXPECT_THAT(CardDataUtils::PickRandomHandForLevel(0), SizeIs(0));
}

TEST_F(CardChoicesTest, APlayersHandHasOnlyCardsThatCanRace) {
    CardRecordList cards;
    for (size_t i = 0; i < 6; ++i) {
        cards.push_back(Card(Car(1, i)));
    }
    // This takes the sixth card out of the choice and leaves exactly five for a hand of five.
    cards[5]->SetServiceInterval(0);
    CardRecordList hand = CardRecordUtils::PickRandomHandForLevel(cards, 100);
    EXPECT_THAT(hand, SizeIs(5));
    EXPECT_FALSE(CardRecordUtils::DoesCardRecordExist(hand, *cards[5]));
    HeardLog log;
    // Leaving out one more card makes the hand short. The four that remain are still returned, and
    // the log tells of it.
    EXPECT_THAT(CardRecordUtils::PickRandomHandForLevel(cards, 100, {cards[0]}), SizeIs(4));
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("Could only find 4 eligable cards for this random hand!")));
    TestDeck deck;
    deck.kept = cards;
    // The second GUID belongs to no card. It keeps its place as a null, and the result is filled
    // up with nulls to five places.
    std::vector<GUID> saved{cards[2]->Guid(), GUID::Generate(), cards[1]->Guid()};
    EXPECT_THAT(CardRecordUtils::CreateCardRecordsArrayFromGuids(deck, saved),
                ElementsAre(cards[2], nullptr, cards[1], nullptr, nullptr));
}

TEST_F(CardChoicesTest, CardsOfUnknownCarsAreLeftOut) {
    auto known = std::make_shared<CardRecordDto>(Kept(Car(1)));
    auto unknown = std::make_shared<CardRecordDto>(*known);
    unknown->cardId = GUID::Generate().ToString();
    auto without = std::make_shared<CardRecordDto>(*known);
    without->cardId.reset();
    HeardLog log;
    // Of the four entries one is kept. The three that are dropped leave two lines in the log.
    EXPECT_THAT(CardDataUtils::CardRecordListFromDtoConvertion({unknown, nullptr, known, without}), SizeIs(1));
    EXPECT_THAT(log.Lines(), SizeIs(2));
}

TEST_F(CardChoicesTest, AnAdvertUpgradesACardThatIsUsed) {
    TestDeck deck;
    // Wins alone don't make a card suitable: the second and the last have nine and five, but no
    // upgrades, and aren't chosen.
    deck.kept = {Raced(0), Raced(9), Raced(1, {0, 1}), Raced(0, {0, 2}), Raced(5)};
    Random::Seed(7);
    int next = Random::Range(0, 1'000'000);
    // Seeding again puts the generator back, so its next number must still be the one just drawn,
    // unless the search draws from it.
    Random::Seed(7);
    std::set<std::shared_ptr<CardRecord>> chosen;
    // Equal seeds must give the same card, while fifty different ones are enough for both
    // candidates to turn up.
    for (int seed = 0; seed < 50; ++seed) {
        auto card = CardRecordUpgradeUtils::FindSuitableCarForRewardedAd(deck, 1000, true, seed);
        EXPECT_EQ(card, CardRecordUpgradeUtils::FindSuitableCarForRewardedAd(deck, 1000, true, seed));
        chosen.insert(card);
    }
    EXPECT_EQ(chosen, std::set({deck.kept[2], deck.kept[3]}));
    EXPECT_EQ(Random::Range(0, 1'000'000), next) << "the shared generator wasn't disturbed";
    EXPECT_EQ(CardRecordUpgradeUtils::FindSuitableCarForRewardedAd(deck, 10, true, 0), nullptr) << "too dear";

    // Steps cost more and more: 50, 75, 100.
    std::shared_ptr<CardRecord> card = Raced(0, {0, 1}, {0, 0}, {0, 0});
    EXPECT_EQ(CardRecordUpgradeUtils::AvailableUpgradeTypeForRewardedAdUpgrade(*card, 100, true), Chassis);
    // With three equal parts the flag decides: true gives the engine, false the chassis.
    EXPECT_EQ(CardRecordUpgradeUtils::AvailableUpgradeTypeForRewardedAdUpgrade(*Raced(0), 100, true), Engine);
    EXPECT_EQ(CardRecordUpgradeUtils::AvailableUpgradeTypeForRewardedAdUpgrade(*Raced(0), 100, false), Chassis);
}

TEST_F(CardChoicesTest, TheLadderOfAdvertsStopsBeforeAPartIsFarAlong) {
    TestDeck deck;
    deck.kept = {Raced(9), Raced(0, {1, 1}, {0, 1}, {0, 2})};
    auto choice = CardRecordUpgradeUtils::FindSuitableCarForProgressiveAds(deck, 1000, true, 3);
    ASSERT_TRUE(choice);
    EXPECT_EQ(choice->card, deck.kept[1]);
    // At 0.1 the weight is the least upgraded part, behind the chassis at 0.2 and the engine at
    // 1.1.
    EXPECT_EQ(choice->part, Weight);
    // Money isn't the obstacle here: the budget is a hundred times the one above.
    deck.kept = {Raced(0, {2, 0}, {1, 3}, {2, 1})};
    EXPECT_FALSE(CardRecordUpgradeUtils::FindSuitableCarForProgressiveAds(deck, 100'000, true, 3));
}

TEST_F(CardChoicesTest, ATuneIsThreeDigits) {
    CardStatsHelper tune(*Raced(0, {1, 3}, {0, 3}, {0, 0}));
    // A digit is three times the major level plus the minor one: 1.3 gives 6, 0.3 gives 3 and 0.0
    // gives 0.
    EXPECT_EQ(tune.Full9NotationStats(), "630");
    EXPECT_TRUE(tune.CanBeMade996() && tune.CanBeMade969() && tune.CanBeMade699());
    EXPECT_EQ(tune.UpgradesRequiredToReachStage(Engine, 9), 3);
    EXPECT_EQ(tune.FusesRequiredToReachStage(Engine, 9), 1);
    // The engine is already past stage 0, which is answered with -1 and not with 0 fuses.
    EXPECT_EQ(tune.FusesRequiredToReachStage(Engine, 0), -1);
    EXPECT_EQ(tune.GetTotalUpgradePoints(), 8);
    // Majors count from 1 for the server, so the engine's 1.3 is sent as 2, 3.
    EXPECT_THAT(tune.GetServerUpgradesArray(), ElementsAre(2, 3, 1, 3, 1, 0));
    CardStatsHelper finished(*Raced(0, {2, 3}, {2, 3}, {1, 3}));
    EXPECT_EQ(finished.Full9NotationStats(), "996");
    EXPECT_FALSE(finished.CanBeMade996() || finished.CanBeMade969() || finished.CanBeMade699());
}

}  // namespace
}  // namespace gridlane
