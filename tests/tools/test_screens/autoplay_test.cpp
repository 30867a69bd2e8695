/*
 * Tests the helper that plays matches by itself, on the game's real cards, races and locations
 * once the home screen is reached. The campaign's score table is checked for its shape and its
 * falling scores, the best order of cars is checked against a separate calculation over its
 * permutations, and the opponent's choice is checked until no card is left.
 */
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "foundation/containers/lists.h"
#include "foundation/text/split.h"
#include "match/campaign/location_list.h"
#include "match/engine/match.h"
#include "match/races/challenge_list.h"
#include "tests/support/journey_test.h"
#include "tools/test_screens/autoplay_helper.h"

namespace gridlane {
namespace {

class AutoplayTest : public JourneyTest {
protected:
    // Makes a new record for each row, even for a repeated one. Five times row 7 gives five equal
    // cards with different addresses, which the tests can tell apart by pointer.
    static CardRecordList Cars(std::vector<size_t> rows) {
        CardRecordList cards;
        for (size_t row : rows) {
            cards.push_back(std::make_shared<CardRecord>(*Game::CardList()->AllCards().at(row)));
        }
        return cards;
    }
};

TEST_F(AutoplayTest, ScoresEveryMatchOfTheCampaign) {
    ReachHome();
    std::vector<std::string> rows = Split(AutoplayHelper::GetCampaignScores(), '\n');
    const std::vector<LocationData>& locations = Game::AllLocationsList()->Locations();
    int matches = 0;
    for (const LocationData& location : locations) {
        matches += location.NumMatches();
    }
    // The first row is the heading, so match number n stands in rows[n] and the last row carries
    // the number of matches.
    ASSERT_EQ(std::ssize(rows), matches + 1);
    EXPECT_EQ(rows[0], "Index, Location, Match, Score");
    EXPECT_THAT(rows.back(), testing::StartsWith(fmt::format("{}, {}, {}, ", matches, locations.back().Name(),
                                                             locations.back().NumMatches())));
    auto score = [](const std::string& row) { return std::stoi(Split(row, ',').back()); };
    EXPECT_GT(score(rows[1]), score(rows.back()));
}

TEST_F(AutoplayTest, FindsTheOrderThatNoOtherBeats) {
    ReachHome();
    const auto& all = Game::ChallengeList()->Challenges();
    std::vector races{all[0], all[8], all[18], all[5], all[25]};
    CardRecordList own = Cars({3, 60, 120, 200, 300});
    CardRecordList others = Cars({10, 70, 130, 210, 310});
    std::vector<int> order;
    // Fills order with an index into own for each race: order[0] == 2 sends own[2] into the first
    // race. The value returned is the lead over the opponent's cards, which stay in their given
    // order.
    int best = AutoplayHelper::GetMatchScore(races, own, others, false, order);

    // Works out the lead anew from single races, so that the helper's sum isn't checked against
    // itself.
    auto total = [&](const std::vector<int>& cars) {
        int lead = 0;
        for (size_t race = 0; race < races.size(); ++race) {
            auto result = ChallengeResolver().ResolveChallenge(races[race], own[cars[race]], others[race], nullptr);
            lead += result->Car1Score() - result->Car2Score();
        }
        return lead;
    };
    EXPECT_EQ(total(order), best);
    for (const std::vector<int>& other : GetPermutations(order)) {
        ASSERT_LE(total(other), best);
    }
    // With five equal cars no order beats another, so the first one, 0 to 4, has to stay.
    AutoplayHelper::GetMatchScore(races, Cars({3, 3, 3, 3, 3}), others, true, order);
    EXPECT_THAT(order, testing::ElementsAre(0, 1, 2, 3, 4));
}

TEST_F(AutoplayTest, TheOpponentPicksEachCardOnce) {
    ReachHome();
    const ChallengeData& race = *Game::ChallengeList()->Challenges().front();
    CardRecordList cards = Cars({7, 7, 7, 7, 7});
    // Carried from call to call, as it is what keeps a card from being picked again. After five
    // picks nothing is left, and the sixth call reports an error and returns null.
    AutoplayHelper::Picked picked{};
    for (const auto& card : cards) {
        EXPECT_EQ(AutoplayHelper::PickCard(cards, race, picked), card);  // of equal cards it picks the first
    }
    ExpectError("Couldn't find a card to play!");
    EXPECT_EQ(AutoplayHelper::PickCard(cards, race, picked), nullptr);
}

}  // namespace
}  // namespace gridlane
