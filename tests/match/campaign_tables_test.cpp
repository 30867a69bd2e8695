/*
 * Feeds small made-up sheets and server records to the tables of campaigns, opponents and prize
 * boards, and checks what they make of gaps, duplicates and bad values. Sheets go in through
 * SetEntries and boards through the record reader, so the parsing is tested along with the rules.
 * GUIDs are made from small numbers, which lets one entry refer to another by its number.
 */
#include "engine/program/random.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/prizes/match_prize_list.h"
#include "match/prizes/match_prize_record.h"
#include "network/formatters/record_formatter.h"
#include "network/records/prize_records.h"
#include "tests/cards/test_deck.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::SizeIs;
using ::testing::ThrowsMessage;

class CampaignTablesTest : public RaceTest {
protected:
    static std::string Id(int number) { return fmt::format("{:08}-0000-0000-0000-000000000000", number); }
    // Makes boards that differ in their player, prizes and further fields, while the board's GUID
    // and design entry stay the same. The text in more follows the closed list of prizes, so it
    // has to begin with a comma.
    static MatchPrizeRecord Board(int user, const std::string& prizes, const std::string& more = "") {
        std::string text =
            fmt::format(R"({{"userId": "{}", "prizePicksAwarded": 3, "prizes": [{}]{}}})", Id(user), prizes, more);
        return {GUID(Id(7)), &DesignTable<MatchPrizeList>()->Data().at(0), *ReadRecord<PrizeBoardDto>(text)};
    }
    static std::string Prize(PrizeType type, const std::string& value, bool claimed = false) {
        return fmt::format(R"({{"prizeType": {}, "value": "{}", "claimed": {}}})", static_cast<int>(type), value,
                           claimed);
    }
};

TEST_F(CampaignTablesTest, LocationsAreGroupedIntoCampaignsInUnlockOrder) {
    LocationList locations;
    // Third comes before First and has the same GUID, and Second belongs to another campaign. The
    // default campaign thus holds First and Third by unlock order, which puts Third at index 1 and
    // Second at -1. GUID 5 is Third's second match, and GUID 6 is a match of the other campaign.
    locations.SetEntries(
        Sheet("Locations", "Location GUID,Name,Unlock Order,Campaign Group ID,Match GUID 1,Match GUID 2\n" +
                               fmt::format("{0},Third,3,{1},{3},{4}\n{0},First,1,{1},,\n{2},Second,2,{2},{5},\n", Id(1),
                                           Id(2), Id(3), Id(4), Id(5), Id(6))));
    CampaignList campaigns(locations);
    ASSERT_THAT(campaigns.Campaigns(), SizeIs(2));
    EXPECT_EQ(campaigns.Campaigns()[1].Name(), "HOME_CAMPAIGN_1");
    EXPECT_EQ(campaigns.DefaultCampaign().FindLocationIndex(locations.GetEntryByUnlockOrder(3)), 1)
        << "its GUID was taken";
    EXPECT_EQ(campaigns.DefaultCampaign().FindLocationIndex(locations.GetEntryByUnlockOrder(2)), -1);
    EXPECT_EQ(campaigns.GetObjectiveDescriptionParams(GUID(Id(5))).matchNumber, 2);
    EXPECT_EQ(campaigns.GetLocationData(GUID(Id(6))), nullptr) << "only the first campaign is searched";
}

TEST_F(CampaignTablesTest, AnOpponentFillsTheGapsOfItsHandAndKeepsItForTheMatch) {
    OpponentList opponents;
    // Slot 0 names a car, slot 1 a GUID that belongs to nothing, and slots 2 to 4 are not in the
    // sheet.
    opponents.SetEntries(
        Sheet("Opponents", "Opponent GUID,ModelGroup GUID 0,Hand 0 Upgrades,ModelGroup GUID 1\n" +
                               fmt::format("{},{},E:5 W:1,{}\n", Id(1), Car(1).Guid().ToString(), Id(2))));
    // A copy, so that the new tier stays out of the shared design table.
    MatchData match = DesignTable<MatchList>()->Matches().at(0);
    match.m_tier = 4;
    HeardLog log;
    CardRecordList hand = opponents.Data()[0].PickHandCardsForCampaignMatch(match);
    ASSERT_THAT(hand, SizeIs(5));
    EXPECT_EQ(hand[0]->GetUpgradeData(CardUpgradeType::Engine), (UpgradeData{1, 1}));
    EXPECT_EQ(hand[1]->CardData().Tier(), 4);
    EXPECT_EQ(hand[4]->CardData().Tier(), 4);
    // The unknown GUID is logged once, while the slots that the sheet leaves out are filled in
    // silence. Slots 1 and 4 show that both kinds of gap get a car of the match's tier, 4.
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("can't find a card or card group")));
    EXPECT_EQ(opponents.Data()[0].PickHandCardsForCampaignMatch(match), hand);

    EXPECT_THAT(
        [&] { opponents.SetEntries(Sheet("Opponents", "Opponent Name,ModelGroup GUID 1\nAnn," + Id(2) + "\n")); },
        ThrowsMessage<DataImportException>(HasSubstr("Opponent Ann (index 0): Hand Card 1 has an invalid")));
}

TEST_F(CampaignTablesTest, AnotherPlayerBringsUpgradedCarsAndThisOneCardsOfTheDeck) {
    auto playerWith = [](const std::string& id, const GUID& card) {
        Json entry = {{"cardId", card.ToString()},
                      {"upgrades", ParseJson(R"({"Weight": {"stageIndex": 1, "subStageIndex": 2}})")}};
        OpponentData player;
        player.SetData(Json{{"corvexId", id}, {"displayName", "Ann"}, {"cards", Json(5, entry)}});
        return player;
    };
    TestDeck deck;
    deck.kept = {std::make_shared<CardRecord>(Car(2))};
    CardRecordList other = playerWith(Id(1), Car(1).Guid()).PickHandCardsForMPMatch(deck);
    EXPECT_EQ(&other.at(4)->CardData(), &Car(1));
    EXPECT_EQ(other.at(4)->GetUpgradeData(CardUpgradeType::Weight), (UpgradeData{1, 2}));
    // Under this player's ID the hand has the very record of the deck, compared by pointer. Under
    // the other ID above, the car and its upgrades came from the entry.
    EXPECT_EQ(playerWith(Id(0), deck.kept[0]->Guid()).PickHandCardsForMPMatch(deck).at(0), deck.kept[0]);
}

TEST_F(CampaignTablesTest, ABoardLiesTheSameForOnePlayerAndLeavesChanceAlone) {
    std::string prizes = Prize(PrizeType::Gold, "5", true);
    for (int cash = 1; cash < 10; ++cash) {
        prizes += "," + Prize(PrizeType::Cash, std::to_string(cash));
    }
    auto order = [&](int user) {
        std::vector<int> indexes;
        MatchPrizeRecord board = Board(user, prizes);
        std::ranges::transform(board.PrizeEntries(), std::back_inserter(indexes),
                               &MatchPrizeRecord::PrizeEntryRecord::m_prizeBoardIndex);
        return indexes;
    };
    Random::State before = Random::Save();
    // With ten prizes, two players would share an order by chance once in 10! = 3,628,800 times.
    // The random state is compared because laying out a board must not shift the draws that come
    // after it.
    EXPECT_EQ(order(1), order(1));
    EXPECT_NE(order(1), order(2));
    EXPECT_EQ(Random::Save(), before);

    MatchPrizeRecord board = Board(1, prizes, R"(, "starPoints": [100, 200, 300])");
    // Three picks were awarded and one prize is claimed, which leaves 3 - 1 = 2.
    EXPECT_EQ(board.GetNumOutstandingPrizePicks(), 2);
    EXPECT_FALSE(board.HasUnclaimedPrizesOfType(PrizeType::Gold));
    // A threshold counts once it is reached: 99 is below 100 and earns nothing, 200 earns two
    // stars, and 1000 no more than the three there are.
    for (auto [score, stars] : {std::pair{99, 0}, {200, 2}, {1000, 3}}) {
        EXPECT_EQ(board.GetStarAwardForScore(score), stars);
    }
    EXPECT_EQ(Board(1, prizes).GetStarAwardForScore(99), 1) << "by the designers' thresholds";
    EXPECT_ANY_THROW(Board(1, Prize(PrizeType::Cash, "plenty")));
}

TEST_F(CampaignTablesTest, ABoardNamesTheBestCarOfEachMaker) {
    auto car = [](std::string_view model, int year, bool claimed = false) {
        return Prize(PrizeType::Card, Stock(model, year)->CardData().Guid().ToString(), claimed);
    };
    MatchPrizeRecord board = Board(1, car("Dabchick", 1961) + "," + car("Erle", 2002) + "," + car("Dabchick S", 1989) +
                                          "," + car("Sciabola", 2005, true));
    // Of the two Dabchicks the S stays, and the Sciabola is left out since it is claimed.
    EXPECT_THAT(board.GetHighestTierUnclaimedManufacturerCards(),
                ElementsAre(&Stock("Dabchick S", 1989)->CardData(), &Stock("Erle", 2002)->CardData()));
    EXPECT_EQ(board.GetHighestUnclaimedCardPrizeTier(), 4);
    EXPECT_TRUE(board.HasUnclaimedCardPrizeForFuseCardTier(5));
    EXPECT_FALSE(board.HasUnclaimedCardPrizeForFuseCardTier(7));
}

}  // namespace
}  // namespace gridlane
