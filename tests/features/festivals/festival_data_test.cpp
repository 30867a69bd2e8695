// The festivals' sheets, the progress in them, and what the server makes of a match.
#include <gmock/gmock.h>

#include "features/festivals/tiles/ui_festival_tile_badges.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/sheet.h"
#include "match/festivals/festival_prizes_data_list.h"
#include "match/festivals/festivals_data_list.h"
#include "network/requests/festival_requests.h"
#include "server/matches/prizes.h"
#include "spare/features/mock_festival_main_player_data.h"
#include "tests/server/asking_player.h"
#include "tools/balancing/winning_hand.h"
#include "tools/play/features/festivals.h"

namespace gridlane {

namespace {

using ::testing::HasSubstr;
using ::testing::ThrowsMessage;

class FestivalDataTest : public testing::Test {
protected:
    // Runs once per suite, before its first test. FestivalServerTest inherits it, so its tests
    // find the sheets loaded as well.
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }
    static const FestivalData& First() { return DesignTable<FestivalsDataList>()->Data().front(); }
};

TEST_F(FestivalDataTest, EveryMatchAllowsThreeStarsWithinItsLimitAndHasItsPrizes) {
    constexpr int kUpgrades = 2;  // about as many as players and their opponents have by then
    HandChooser chooser;
    for (const FestivalMatchData& match : *DesignTable<FestivalMatchDataList>()) {
        SCOPED_TRACE(match.Name());
        const FestivalPrizeData& prizes = *match.GetPrizeData();
        // The lead of the best hand within the match's limit must earn all three stars, while a
        // lead of 1 is still a win with one star. If a sheet change breaks this, the trace names
        // the match and the message shows the lead.
        int lead = WinningHand(match, chooser, kUpgrades).lead;
        EXPECT_EQ(prizes.GetStarAwardForScore(lead), 3) << lead;
        EXPECT_EQ(prizes.GetStarAwardForScore(1), 1);
        // A first prize may be a card or a pack, but the chance prizes must all be cards.
        EXPECT_TRUE(prizes.m_initialPrizeData.Card() || prizes.m_initialPrizeData.CardPack());
        EXPECT_TRUE(std::ranges::all_of(prizes.m_prizeEntries, &FestivalPrizeData::PrizeEntryData::Card));
    }
    const FestivalAreaData& firstArea =
        *DesignTable<FestivalAreaDataList>()->GetEntryByGuid(First().m_festivalAreaGuids.at(0));
    // Ties the index used by the helpers to the sheets: index 0 is the first match in the first
    // area of the first festival. Other tests rely on this when they take FestivalMatch(0) for the
    // opening match.
    EXPECT_EQ(FestivalMatch(0).Guid(), firstArea.m_matchGuids.at(0));
}

TEST_F(FestivalDataTest, APrizeSheetSaysWhatIsWrongWithIt) {
    // Each pair holds a small sheet with one mistake and a part of the message it must cause. The
    // element type of the list is deduced from the entry that spells out std::pair, so at least
    // one entry has to keep that name.
    for (auto [text, complaint] :
         {std::pair("Initial Prize GUID,Initial Prize Type\n,Card", "before \"Initial Prize GUID\""),
          {"Prize Type 0\nCardPack", "of type CARD. Found: CardPack"},
          {"Prize Type 0\nTrophy", "not part of PrizeType"},
          {"Prize Type 0,Prize Chance 0\nCard,often", "of type int"},
          {"Prize Chance 0\n5", "Are there any Prize Type columns"},
          {"Name,Star Points 1\nOne,", "The column value is empty"}}) {
        // A new list for each sheet keeps the rows of one case out of the next.
        EXPECT_THAT([&] { FestivalPrizesDataList().SetEntries(Sheet("FestivalPrizes", text)); },
                    ThrowsMessage<DataImportException>(HasSubstr(complaint)));
    }
}

TEST_F(FestivalDataTest, EachChanceCarHasItsShareOfTheThrows) {
    const FestivalPrizeData& prizes = *FestivalMatch(0).GetPrizeData();
    std::map<const void*, int> throws;
    // Goes through the throws 0 to 99 once each instead of drawing at random, so the shares can be
    // compared exactly: a car with a chance of 25 must come up for 25 of the 100 throws. Entries
    // are told apart by address, and a car that never comes up counts as 0.
    for (int thrown = 0; thrown < 100; ++thrown) {
        ++throws[prizes.ChancePrizeAt(thrown)];
    }
    for (const auto& car : prizes.m_prizeEntries) {
        EXPECT_EQ(throws[&car], car.m_chance);
    }
}

TEST_F(FestivalDataTest, TheBossWaitsForTheLastStarUnlessNobodyComesBefore) {
    MockFestivalMainPlayerData progress;
    for (int match = 0; match < 16; ++match) {
        // Match 9 lacks one star. With four matches to an area it is match 1 of area 2, counted
        // from zero (9 = 2 * 4 + 1), so three of the four areas before the boss are complete.
        progress.FetchPlayerData(FestivalMatch(match).Guid())->match.m_starsWon = match == 9 ? 2 : 3;
    }
    const GUID& boss = First().m_festivalAreaGuids.back();
    FestivalPlayerData festival(First());
    festival.DeserializeFromServer(progress.Serialise("somebody").at(0));
    EXPECT_EQ(festival.AreasCompletedCount(), 3);
    EXPECT_FALSE(festival.IsAreaOpen(boss));
    // Adds the missing star in place; the boss must open without the data being read again.
    festival.m_festivalAreasPlayerData[2].m_festivalMatchesPlayerData[1].m_starsWon = 3;
    EXPECT_TRUE(festival.IsAreaOpen(boss));
    LocationProgressDto record;
    FestivalAreaPlayerData& area = festival.m_festivalAreasPlayerData[0];
    record.matchUnlocked = 1;
    // Match 0 comes with all its figures, so its 3 stars are overwritten with 1. Match 1 gets
    // stars but no attempts, so it keeps its 3 instead of taking the 2.
    record.SetMatch(0, {.stars = 1, .attempts = 4, .wins = 2});
    record.match1StarsWon = 2;
    area.DeserializeFromServer(record);
    EXPECT_EQ(area.m_festivalMatchesPlayerData[0].m_starsWon, 1);
    EXPECT_EQ(area.m_festivalMatchesPlayerData[1].m_starsWon, 3)
        << "its attempts are missing, which doesn't make them 0";
    // The match exists, but it doesn't belong to the boss's area, and such a mismatched path must
    // throw rather than return some other match's data.
    EXPECT_THROW(progress.GetMatchPlayerData(First().Guid(), boss, FestivalMatch(0).Guid()),
                 FestivalPlayerDataException);

    FestivalData onlyBoss;
    // Without areas there are no stars to win, and the ratio must come out as 0 instead of a
    // division by zero.
    EXPECT_EQ(FestivalPlayerData(onlyBoss).EntireFestivalStarsProgressRatio(), 0);
    onlyBoss.m_festivalAreaGuids = {boss};
    EXPECT_TRUE(FestivalPlayerData(onlyBoss).IsAreaOpen(boss));
}

TEST(FestivalTileTest, PercentageIsNeitherEmptyNorFullTooEarly) {
    // 1 of 300 is a third of a percent and shows as 1, and 299 of 300 is 99.67 percent and shows
    // as 99. So 0 is kept for no stars and 100 for all of them.
    for (auto [stars, most, percent] :
         {std::tuple(0, 30, 0), {1, 300, 1}, {299, 300, 99}, {15, 30, 50}, {30, 30, 100}}) {
        EXPECT_EQ(UIFestivalTileProgression::Percentage(stars, most), percent);
    }
}

// Puts requests to a GameServer directly, as one player. The server is declared before the player,
// because the player is constructed from it.
class FestivalServerTest : public FestivalDataTest {
protected:
    // Applies the gifts from left to right within one call, so a later gift can build on an
    // earlier one.
    template <class... Gifts>
    void Give(Gifts... gifts) {
        player.Do([&](Call& call) { (gifts(*call.player, server), ...); });
    }
    // Gives the player the cards of the best hand and lists the ids of these new records in the
    // request. Calling it therefore changes the player's garage too, even if the request is never
    // sent.
    ResolveFestivalMatchRequest WithWinningHand(int match) {
        ResolveFestivalMatchRequest request{FestivalMatch(match).Guid()};
        for (const auto& card : WinningHand(FestivalMatch(match), chooser).hand) {
            request.cardRecordIds.push_back(player.Give(card->CardData()));
        }
        return request;
    }
    // A refusal must name its reason and leave the passes as they were; the balance is read before
    // and after the request.
    void ExpectRefused(const ResolveFestivalMatchRequest& request, const char* reason) {
        int passes = Passes();
        EXPECT_THAT([&] { player.Ask(request); }, ThrowsMessage<Refusal>(HasSubstr(reason)));
        EXPECT_EQ(Passes(), passes);
    }
    // Passes are stored in hardCurrency2, and a missing value counts as none.
    int Passes() { return player->Get<UserDto>().hardCurrency2.value_or(0); }

    HandChooser chooser;
    GameServer server{{.tokenLife = TimeSpan::FromDays(30)}};
    AskingPlayer player{server};
};

// Takes the obstacles away one by one, so that each request meets the next reason: first the
// level, then the passes, then the match and the hand themselves.
TEST_F(FestivalServerTest, RefusesWhatIsLockedAndChargesNothingForIt) {
    ResolveFestivalMatchRequest first = WithWinningHand(0);
    ExpectRefused(first, "higher level");
    Give(gifts::Level(500), gifts::FestivalPasses(0));
    ExpectRefused(first, "afford");
    Give(gifts::FestivalPasses(10));
    // The cards are the ones from the valid request, so the unknown match id is all that can be
    // refused.
    ExpectRefused({GUID::Generate(), first.cardRecordIds}, "no such match");
    ExpectRefused(WithWinningHand(1), "still locked");
    ExpectRefused(WithWinningHand(20), "more stars");
    // A hand chosen under the limit of match 59 is sent to match 0, where its rating is too high.
    ExpectRefused({first.matchId, WithWinningHand(59).cardRecordIds}, "rating");
    Give(gifts::FestivalAreasWon(3));
    // Match 16 belongs to the boss. Three areas won leave it locked, and the fourth opens it.
    ExpectRefused(WithWinningHand(16), "still locked");
    Give(gifts::FestivalAreasWon(4));
    EXPECT_TRUE(player.Ask(WithWinningHand(16))->prize);
}

TEST_F(FestivalServerTest, TheFirstPrizeComesOnceAndALossCostsPassesButNoStars) {
    Give(gifts::Level(150), gifts::FestivalPasses(10));
    const std::string firstPrize = FestivalMatch(0).GetPrizeData()->m_initialPrizeData.m_guid.ToString();
    EXPECT_EQ(*player.Ask(WithWinningHand(0))->prize->newCard->cardId, firstPrize);
    auto again = player.Ask(WithWinningHand(0));
    // A repeated win may bring a chance prize or nothing, so the test rules out just the first
    // prize coming again.
    EXPECT_TRUE(!again->prize || *again->prize->prize->value != firstPrize);
    EXPECT_FALSE(player.Ask(WithWinningHand(1))->prize->cardPackCards->empty());

    ResolveFestivalMatchRequest hopeless{FestivalMatch(0).Guid()};
    for (const char* car : {"Toupie (1949)", "Toupie (1949)", "Toupie (1949)", "Toupie (1949)", "Dallae (1987)"}) {
        hopeless.cardRecordIds.push_back(player.Give(gifts::CarNamed(car)));
    }
    EXPECT_FALSE(player.Ask(hopeless)->prize);
    auto match = player.Ask(FestivalSyncRequest{})->progress->at(0)->locations->at(0)->GetMatch(0);
    // Match 0 was raced three times, with two wins and then a loss that leaves its 3 stars alone.
    // The race on match 1 cost a pass as well, so four of the 10 are gone and 6 remain.
    EXPECT_EQ(std::tuple(match.stars, match.attempts, match.wins, Passes()), std::tuple(3, 3, 2, 6));
}

TEST_F(FestivalServerTest, PassesStopAtTheirCap) {
    int cap = player.Ask(FestivalConfigSyncRequest{})->festivalsConfig->festivalPassesCap.value();
    // Starts two below the cap and grants five, which would end at cap + 3 if the grant weren't
    // cut.
    Give(gifts::FestivalPasses(cap - 2));
    player.Do([](Call& call) { GrantPrize(call, {PrizeType::FestivalPasses, 5, GUID::Invalid}); });
    EXPECT_EQ(Passes(), cap);
}

}  // namespace

}  // namespace gridlane
