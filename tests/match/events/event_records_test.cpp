/*
 * Reads records written as JSON, refreshes the event types with them, and checks what these then
 * answer about prize tiers, tickets, criteria, ghosts and the leaderboard. The tests of the
 * criteria and of the leaderboard refresh the same object again, since later news may bring just
 * some of the fields or lines. Tickets need no record: they are worked out from a count and a
 * time.
 */
#include "network/records/event_records.h"

#include "engine/core/json.h"
#include "match/events/event_gl.h"
#include "match/events/event_tickets.h"
#include "match/prizes/percentage_prize_tier_data_provider.h"
#include "network/formatters/record_formatter.h"
#include "network/records/match_records.h"
#include "spare/match/event_ghost_data.h"

namespace gridlane {

namespace {

using testing::ElementsAre;

TieredEventPrizeData Table(const std::string& json) {
    TieredEventPrizeData table;
    table.OnNetworkRefresh(*ReadRecord<TieredPrizeDto>(json));
    return table;
}

TEST(EventPrizeTable, GivesTheTierOfAPlaceAndALowerOneForTooFewTickets) {
    TieredEventPrizeData table = Table(R"({"tiers": [
        {"numPeopleInTier": 3, "minTicketsForTier": 10, "prizes": [{"prizeType": 2, "prizeValue": "50"}]},
        {"numPeopleInTier": 7, "minTicketsForTier": 5}], "defaultPrizes": [{"prizeType": 1, "prizeValue": "1,500"}]})");
    // These ranges count tiers from 1 and follow on from each other: 3 places, then 7 more, 4 to
    // 10. The places after them have the default prizes, open-ended with -1. GetPrizes counts from
    // 0, and an index past the tiers, such as 9, gives the default prizes.
    EXPECT_EQ(table.GetRankingRangeForTier(2), (PositionRange{4, 10}));
    EXPECT_EQ(table.GetRankingRangeForTier(3), (PositionRange{11, -1}));
    EXPECT_EQ(table.GetPrizes(0).at(0)->IntValue(), 50);
    EXPECT_EQ(table.GetPrizes(9).at(0)->IntValue(), 1500);
    // Place and tickets both limit the tier. First place with 9 tickets misses the 10 of tier 1
    // and falls to tier 2; with 4 it misses the 5 there too and is left with the default, tier 3.
    for (auto [place, tickets, tier] : {std::tuple{3, 10, 1}, {4, 10, 2}, {11, 10, 3}, {1, 9, 2}, {1, 4, 3}}) {
        EXPECT_EQ(table.GetTierEarned(place, tickets), tier) << place << ", " << tickets;
    }
    table.m_defaultPrizes.clear();
    EXPECT_EQ(table.GetTierNumber(11), TieredEventPrizeData::kNumPrizeTiers);
    EXPECT_FALSE(table.GetTierEarned(1, 4));
}

TEST(EventPrizeTable, SharesOfTheLeaderboardBecomePlaces) {
    TieredEventPrizeData table =
        Table(R"({"tiers": [{"percPeopleInTier": 10}, {"percPeopleInTier": 15}, {"percPeopleInTier": 25}]})");
    using Places = PositionRange;
    PercentagePrizeTierDataProvider fifty(table, 50);
    // The ends are running sums of the shares, rounded down: 10% of 50 is 5, 25% is 12.5 and so
    // 12, and 50% is 25.
    EXPECT_THAT(fifty.PlayerPositionRanges(), ElementsAre(Places{1, 5}, Places{6, 12}, Places{13, 25}));
    EXPECT_THAT(fifty.CalculatePercentageTierUnlockedStatus(12), ElementsAre(false, true, true));
    EXPECT_EQ(fifty.CalculatePercentageTierPlayerHighlightIndex(26), -1);
    // Of 4 players, 10% is 0.4, which is rounded down to nobody, so the range is 0 to 0.
    EXPECT_EQ(PercentagePrizeTierDataProvider(table, 4).PlayerPositionRanges()[0], (Places{0, 0}));
    EXPECT_EQ(PercentagePrizeTierDataProvider(table, 0).CalculatePercentageTierPlayerHighlightIndex(0), -1);

    table = Table(R"({"tiers": [{"percPeopleInTier": 50}, {"percPeopleInTier": 10}]})");
    EXPECT_EQ(PercentagePrizeTierDataProvider(table, 100).PlayerPositionRanges()[1], (Places{51, 100}));
}

TEST(EventTickets, ComeBackOneByOneAndAreNeverTakenByTheClock) {
    constexpr int kHalfHour = 1'800'000;
    const DateTime start = DateTime::Of(2026, 1, 1);
    auto after = [&](double minutes) { return start + TimeSpan::FromMinutes(minutes); };
    // Each case has the tickets, the minutes that pass and the milliseconds for a new ticket, and then the tickets
    // afterwards and the minutes by which their clock has moved.
    const std::tuple<int, double, int, int, double> cases[] = {{2, 65, kHalfHour, 4, 60}, {2, 29, kHalfHour, 2, 0},
                                                               {4, 95, kHalfHour, 5, 90}, {2, -1, kHalfHour, 2, 0},
                                                               {2, 65, 0, 2, 0},          {5, 65, kHalfHour, 5, 0}};
    // Whole intervals count, and the clock moves by them: 65 minutes give two tickets and move it
    // by 60, which keeps the 5 minutes left over. From 4 tickets, 95 minutes stop at 5 tickets,
    // yet the clock moves by 90. A time before the start, an interval of 0 and a full stock change
    // nothing.
    for (auto [held, minutes, each, count, moved] : cases) {
        EventTickets tickets{held, start};
        EXPECT_EQ(tickets.Regenerate(after(minutes), each), count != held);
        EXPECT_EQ(tickets.count, count) << minutes;
        EXPECT_EQ(tickets.lastRefresh, after(moved)) << minutes;
    }
}

TEST(EventData, ReadsItsCriteriaAndKeepsWhatLaterNewsLeaveOut) {
    EventData event;
    event.OnNetworkRefresh(
        *ReadRecord<EventDto>(R"({"id": "00112233-4455-6677-8899-aabbccddeeff", "name": "Cup", "maxHQ": 200,
        "filteringQueryStrings": ["[\"A\", \"B\"]", "[\"C\", \"D\"]"], "flexibleCriteriaRequired": [5, 1, 5, 5],
        "flexibleCriteriaAnalyticsNames": ["a", "", "c", "d"], "bonusPointFilteringQueryString": "[\"E\"]"})"));
    // Brings no more than the ID and a name; the limit and the criteria must survive it.
    event.OnNetworkRefresh(
        *ReadRecord<EventDto>(R"({"id": "00112233-4455-6677-8899-aabbccddeeff", "name": "Trophy"})"));
    EXPECT_EQ(event.AnalyticsName(), "Trophy");
    EXPECT_EQ(event.m_maxHandRQ, 200);
    // The strings of both lists form one row, A to D, beside the numbers 5, 1, 5, 5. Strings with
    // the same number are joined with &, and B, whose name is empty, is reported as None.
    EXPECT_THAT(event.m_flexibleCriteria->CriteriaQuery(), ElementsAre("A&D&C", "B"));
    EXPECT_THAT(event.m_flexibleCriteria->AnalyticNameStrings(), ElementsAre("a & d & c", "None"));
    EXPECT_THAT(event.m_bonusFlexibleCriteria->CriteriaQuery(), ElementsAre("E"));
    EXPECT_ANY_THROW(EventData::FromJson(Json{{"name", "A club's event without its limit"}}));
}

TEST(EventGhostData, HasOneCardForEachSetOfTracks) {
    const GUID car = GUID::Generate();
    Json lists{{"cardIds", Json::array({GUID::Generate().ToString(), car.ToString()})}};
    for (int level = 0; const char* key : {"engineMajor", "engineMinor", "chassisMajor", "chassisMinor", "weightMajor",
                                           "weightMinor", "gearingMajor", "gearingMinor"}) {
        // The levels rise from 1 to 8 along the keys, so a mix-up of two tracks shows: engineMinor
        // is 2 and weightMinor 6.
        lists[key] = {0, ++level};
    }
    EventGhostData ghosts;
    ghosts.OnNetworkRefresh(lists);
    EventGhostData::Ghost second = ghosts.GetItem(1);
    EXPECT_EQ(
        std::tuple(second.cardId, second.engineMinor, second.chassisMajor, second.weightMinor, second.gearingMajor),
        std::tuple(car, 2, 3, 6, 7));
    EXPECT_FALSE(ghosts.GetItem(2).cardId.IsValid());
}

TEST(EventLeaderboard, RanksItsLinesAndKnowsTheComputersDriversByName) {
    EventLeaderboardData board = EventGL().m_leaderboardData;
    auto names = [&board] {
        std::string all;
        for (const auto& entry : board.Entries()) {
            all += std::to_string(entry->m_position) + entry->m_socialDisplayName;
        }
        return all;
    };
    board.OnSocketRefreshEntries({});
    EXPECT_FALSE(board.IsValid());
    board.OnNetworkRefresh(
        *ReadRecord<LeaderboardV2ResponseDto>(R"({"leaderboard": [{"socialName": "a", "eventScore": 30, "numWins": 2},
        {"socialName": "b", "eventScore": 30, "numWins": 3}, {"socialName": "c", "eventScore": 10}]})")
             ->leaderboard);
    EXPECT_EQ(names(), "1b2a3c");

    board.OnNetworkRefreshEntryOpponent(
        *ReadRecord<PlayerLeaderboardEntryDto>(R"({"socialName": "c", "eventScore": 40})"), 30);
    board.OnNetworkRefreshEntryPlayer(
        *ReadRecord<PlayerLeaderboardEntryDto>(
            R"({"corvexId": "00112233-4455-6677-8899-aabbccddeeff", "socialName": "a", "eventScore": 35, "eventScoreDelta": 12})"),
        7);
    // The line of c has no ID, so it is found by its name and replaced. The player's a has an ID
    // and gets a line of its own beside the other a.
    EXPECT_EQ(names(), "1c2a3b4a");
    EXPECT_TRUE(board.IsOpponent(*board.Entries()[0]));
    board.OnNetworkRefreshEntry(
        *ReadRecord<PlayerLeaderboardEntryDto>(R"({"socialName": "b", "eventScore": 35, "numWins": 4})"));
    EXPECT_EQ(names(), "1c2b3a4a") << "more wins break a tie, as on the server";
    EXPECT_EQ(board.GetPreviousOpponentScoreDelta(), 30);
    // The player's record brings its own delta of 12, which goes before the 7 passed with it. The
    // opponent's record has none, so the 30 passed with it is kept.
    EXPECT_EQ(board.GetPreviousPlayerScoreDelta(), 12);
}

}  // namespace

}  // namespace gridlane
