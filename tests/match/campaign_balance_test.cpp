// Plays the matches of the campaign's sheets, to check what the lessons and the server rely on.
#include "tools/balancing/campaign/campaign_balance.h"

#include "foundation/containers/lists.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/eligibility/match_eligibility.h"
#include "match/prizes/match_prize_list.h"
#include "match/races/challenge_set_list.h"
#include "platform/languages/localisation.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

using ::testing::IsEmpty;

// Judges single matches of the design tables with one chooser. Of the two leads that it returns
// for a hand, these tests use the second: above zero the hand wins the match, below zero it loses.
class CampaignBalanceTest : public RaceTest {
protected:
    // Counts from 1, so match 4 is at index 3; a number that the location doesn't have throws.
    static const MatchData& FirstLocationMatch(size_t number) {
        return *DesignTable<LocationList>()->Locations().at(0).Matches().at(number - 1);
    }
    /// One hand for each of the packs that a new player may choose.
    static Table<std::shared_ptr<CardRecord>> StarterHands() {
        Table<std::shared_ptr<CardRecord>> hands;
        // The first four cars are the same in the three hands, so differences between their
        // results come from the fifth alone.
        for (auto fifth : {Stock("Qiulu", 2010), Stock("Siskin", 1954), Stock("Iwana", 1987)}) {
            hands.push_back(
                {Stock("Dallae", 1987), Stock("Pappel", 1977), Stock("Erle", 2002), Stock("Suurveld", 1981), fifth});
        }
        return hands;
    }
    std::pair<int, int> Leads(const MatchData& match, const CardRecordList& hand) { return chooser.Leads(match, hand); }

    HandChooser chooser;
};

TEST_F(CampaignBalanceTest, EveryMatchIsCompleteAndRacesTheCarsThatTheServerRaces) {
    // Listens from before the first lookup, so that a fault that is merely logged, not thrown,
    // still fails the test at the end.
    HeardLog log;
    for (const LocationData& location : DesignTable<LocationList>()->Locations()) {
        for (const std::string& key : {location.m_name, location.m_region, location.m_bossShortQuote,
                                       location.m_bossLongQuote, location.m_bossOutroQuote}) {
            EXPECT_TRUE(Localisation::LocaliseKeyExists(key)) << key;
        }
        EXPECT_LE(location.NumMatches(), 10) << "the progress has no room for more";
        for (const MatchData* match : location.Matches()) {
            EXPECT_TRUE(Localisation::LocaliseKeyExists(match->m_quote)) << match->m_quote;
            EXPECT_FALSE(match->GetOpponentData()->m_useAIPicker);
            for (int slot = 0; slot < 5; ++slot) {
                EXPECT_TRUE(match->GetOpponentData()->GetHandCardDataForCampaignMatch(*match, slot));
            }
            EXPECT_EQ(StarsForScore(match->GetMatchPrizeData()->m_starPoints, 1), 1) << "a win without a star is none";
            // A requirement has both a group and a number of cards above zero, or neither.
            EXPECT_EQ(match->EligibilityGroup() != nullptr, match->m_eligibilityCardsRequired > 0);
        }
    }
    EXPECT_THAT(log.Lines(), IsEmpty());
}

TEST_F(CampaignBalanceTest, StarterCardsWinThreeMatchesAndNeedAnUpgradeForTheFourth) {
    // The hand is a copy, since its fourth card is exchanged below. The trace names the fifth car,
    // which tells the packs apart.
    for (CardRecordList hand : StarterHands()) {
        SCOPED_TRACE(hand.back()->CardData().Name());
        for (size_t match : {1, 2, 3}) {
            EXPECT_GT(Leads(FirstLocationMatch(match), hand).second, 0);
        }
        EXPECT_LT(Leads(FirstLocationMatch(4), hand).second, 0);
        // One upgraded car in place of the Suurveld turns the same match from a loss into a win,
        // while the other four cards stay as they were.
        hand[3] = Card(Stock("Girandola", 1957)->CardData(), {0, 3});
        EXPECT_GT(Leads(FirstLocationMatch(4), hand).second, 0);
    }
}

TEST_F(CampaignBalanceTest, NewPlayersGetThroughAndEachLocationAsksMore) {
    constexpr int kPlayers = 10;
    CampaignBalance balance = CampaignBalance::Simulate(kPlayers, DesignTable<LocationList>()->Locations().size());
    SCOPED_TRACE(balance.Table());
    EXPECT_EQ(balance.WinAtOnce(3), kPlayers);
    EXPECT_EQ(balance.locations.front().finishers, kPlayers);
    // With 10 players, 10 * 9 / 10 = 9 must finish the last location, while the first has to be
    // finished by all.
    EXPECT_GE(balance.locations.back().finishers, kPlayers * 9 / 10);
    EXPECT_EQ(balance.passSecondLocationWithFirstCards, 0);
    EXPECT_LE(balance.MatchesToReach(120, 100), 15);
    EXPECT_LE(balance.MatchesToReach(150, 100), 45);
    float attempts = 0, bossAttempts = 0;
    // The exchange hands back the rating of the row before while it stores this one's. The first
    // row is compared with 0; after a row that needs 100, the next must need more than 80.
    for (float neededBefore = 0; const CampaignBalance::Location& row : balance.locations) {
        // A location on snow or sand may need a little less than the one before.
        EXPECT_GT(row.ratingNeeded, 0.8f * std::exchange(neededBefore, row.ratingNeeded)) << row.location->m_name;
        EXPECT_GT(row.shareLostInWorstOrder, 0.5) << row.location->m_name;
        attempts += row.attempts;
        bossAttempts += row.bossAttempts;
    }
    // Compares sums over the locations: against 20 attempts, the bosses must have taken more than
    // 24.
    EXPECT_GT(bossAttempts, 1.2f * attempts);
}

TEST_F(CampaignBalanceTest, WhoeverHasTheGameFillTheirHandPassesTheFirstBosses) {
    CampaignBalance balance = CampaignBalance::Simulate(6, 4, SimulatedPlayer::Style::FillsHand);
    SCOPED_TRACE(balance.Table());
    for (const CampaignBalance::Location& row : balance.locations) {
        EXPECT_LT(row.bossAttempts, 6) << row.location->m_name;
    }
}

}  // namespace
}  // namespace gridlane
