// What the server keeps of the stories and gives for them, and that the lent match can't be lost.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/new_car_time.h"
#include "engine/program/clock.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/races/challenge_set_list.h"
#include "match/results/remembered_runs.h"
#include "network/records/story_flags.h"
#include "network/requests/deck_requests.h"
#include "network/requests/match_requests.h"
#include "network/requests/store_requests.h"
#include "network/requests/story_requests.h"
#include "server/matches/computer_hands.h"
#include "server/player_cards.h"
#include "tests/server/asking_player.h"

namespace gridlane {

namespace {

using enum TutorialStoryState;

// Each test gets its own server and player, since googletest builds the fixture anew for each.
// They talk through requests alone, and the tests read the story states from the progress that
// comes back with the answers.
class ServerStoriesTest : public testing::Test {
protected:
    // Runs once, before the first fixture is built, so the sheets are already loaded when the
    // server member is constructed.
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    std::shared_ptr<FtueProgressDto> Report(const std::string& story, const std::string& state) {
        return player.Ask(SetStoryStateRequest{story, state})->ftueProgress;
    }

    // Declared before the server, whose clock reads it through the lambda. A test makes time pass
    // by assigning to it; nothing else moves it.
    DateTime now = Clock::UtcNow();
    GameServer server{{.tokenLife = TimeSpan::FromDays(100),
                       .now = [this] { return now; },
                       .opening = Opening::Stories,
                       .isDebugging = true}};
    // Takes the server, so it has to stay below it: members are built in the order of their
    // declaration.
    AskingPlayer player{server};
};

TEST_F(ServerStoriesTest, FlagsOnlyRiseAndACompletionStartsTheSequel) {
    // Pins the number of stories, so adding or removing one has to be matched here.
    EXPECT_EQ(AllStories().size(), 74u);
    // Refused are a name that is no story, a report of None, and two names with a single state.
    // Names and states are paired by position, so the lists must be equally long.
    EXPECT_THROW(Report("Juggling", "Started"), Refusal);
    EXPECT_THROW(Report("FirstHand", "None"), Refusal);
    EXPECT_THROW(player.Ask(SetStoryStatesRequest{{"FirstHand", "HoldingPool"}, {"Started"}}), Refusal);
    // The report names only FirstMatch, yet the answer shows its sequel FirstHand as started.
    EXPECT_EQ(StateIn(*Report("FirstMatch", "Completed"), TutorialStory::FirstHand), Started);
    // A late "Started" after "Completed" is accepted without an error but changes nothing.
    EXPECT_EQ(StateIn(*Report("FirstMatch", "Started"), TutorialStory::FirstMatch), Completed);
    auto both = player.Ask(SetStoryStatesRequest{{"FirstHand", "FirstLocation"}, {"Completed", "Completed"}});
    EXPECT_EQ(StateIn(*both->ftueProgress, TutorialStory::SecondMatch), Started);
    // The debug request is the one way down, and it goes a single step: taking Completed away
    // leaves Started.
    auto reset = player.Ask(DebugUnsetStoryStateRequest{"FirstHand", "Completed"});
    EXPECT_EQ(StateIn(*reset->ftueProgress, TutorialStory::FirstHand), Started);
}

TEST_F(ServerStoriesTest, AStoryIsOverOnceThePlayerIsAtItsSequelEvenIfTheReportOfItsEndWasLost) {
    // No story has been reported so far. Claiming the pack is itself the proof that FirstMatch is
    // over, so the server completes it and starts FirstHand.
    auto claim = player.Ask(ClaimStarterPackRequest{});
    EXPECT_EQ(StateIn(*claim->ftueProgress, TutorialStory::FirstMatch), Completed)
        << "the lent match isn't played again";
    EXPECT_EQ(StateIn(*claim->ftueProgress, TutorialStory::FirstHand), Started);
    // FirstLocation was never reported either; the start of SecondMatch completes it.
    EXPECT_EQ(StateIn(*Report("SecondMatch", "Started"), TutorialStory::FirstLocation), Completed);
}

TEST_F(ServerStoriesTest, EachPresentIsGivenOnce) {
    RecordList<CardRecordDto> cards = *player.Ask(ClaimStarterPackRequest{})->newCards;
    ASSERT_EQ(cards.size(), 5u);
    // The repeated claim answers with the five cards again, so a player who missed the first
    // answer still sees them, but the next line shows that the player still owns five and not ten.
    EXPECT_EQ(player.Ask(ClaimStarterPackRequest{})->newCards->size(), 5u) << "they are shown again";
    EXPECT_EQ(player->Get<PlayerCards>().cards->size(), 5u);
    Report("FirstHand", "Completed");
    // The end of FirstHand closes the starter pack for good. The second pack behaves otherwise:
    // its repeated claim isn't refused but brings an empty list.
    EXPECT_THROW(player.Ask(ClaimStarterPackRequest{}), Refusal);
    EXPECT_EQ(player.Ask(ClaimSecondMatchPackRequest{})->newCards->size(), 4u);
    EXPECT_EQ(player.Ask(ClaimSecondMatchPackRequest{})->newCards->size(), 0u);

    GUID one(*cards[0]->cardRecordId);
    GUID other(*cards[1]->cardRecordId);
    // The first upgrade binds the present to its card: engineMinor goes 1, 2, 3 on that card, and
    // the other is refused after each step. A fourth upgrade is refused even for the chosen card.
    for (int step = 1; step <= 3; ++step) {
        EXPECT_EQ(player.Ask(ClaimFreeUpgradeRequest{one})->upgradedCard->engineMinor, step);
        EXPECT_THROW(player.Ask(ClaimFreeUpgradeRequest{other}), Refusal);
    }
    EXPECT_THROW(player.Ask(ClaimFreeUpgradeRequest{one}), Refusal);
    // The free service follows the same rule but is counted apart from the upgrades, which are
    // used up by now.
    EXPECT_NO_THROW(player.Ask(ClaimFreeServiceRequest{one}));
    EXPECT_THROW(player.Ask(ClaimFreeServiceRequest{other}), Refusal);
}

TEST_F(ServerStoriesTest, TheConvertibleComesBackWhenItHasExpiredButIsNotSoldMeanwhile) {
    player.Ask(ClaimSecondMatchPackRequest{});
    // Exactly the car's time is enough for it to expire. Of the four cards in the pack only one is
    // given again.
    now = now + kNewCarTime;
    RecordList<CardRecordDto> again = *player.Ask(ClaimSecondMatchPackRequest{})->newCards;
    ASSERT_EQ(again.size(), 1u);
    SellCardRequest sale{GUID(*again[0]->cardRecordId)};
    // While SecondMatch isn't completed the card can't be sold. The same request is sent again
    // after the report, so the story's state is all that differs between refusal and success.
    EXPECT_THROW(player.Ask(sale), Refusal);

    Report("SecondMatch", "Completed");
    EXPECT_NO_THROW(player.Ask(sale));
    // With the story over, the missing card is no longer replaced, so selling it can't be repeated
    // for gain.
    EXPECT_EQ(player.Ask(ClaimSecondMatchPackRequest{})->newCards->size(), 0u);
}

TEST_F(ServerStoriesTest, TheConvertibleMayBeSoldAfterItsMatchEvenIfTheReportOfTheStorysEndWasLost) {
    RecordList<CardRecordDto> cards = *player.Ask(ClaimStarterPackRequest{})->newCards;
    std::vector<GUID> hand;
    std::ranges::transform(cards, std::back_inserter(hand), [](const auto& card) { return GUID(*card->cardRecordId); });
    Report("SecondMatch", "Started");
    // Relies on the convertible being the first card of the second pack.
    GUID convertible(*player.Ask(ClaimSecondMatchPackRequest{})->newCards->at(0)->cardRecordId);
    player.Ask(KeepCardRequest{convertible});
    // Takes the place of the last starter card, so the hand keeps its five cards.
    hand.back() = convertible;
    // The second match of the first location is the one that frees the card. SecondMatch has only
    // been reported as started, so the sale below rests on this match and not on the story's end.
    player.Ask(StartCampaignMatchRequest{DesignTable<LocationList>()->Locations().at(0).m_matchGuids.at(1), hand});
    EXPECT_NO_THROW(player.Ask(SellCardRequest{convertible}));
}

TEST_F(ServerStoriesTest, TheLentCarsWinEveryRaceThatTheyMayDrive) {
    // The opponent's hand comes from the tutorial's match, the lent hand from the last match of
    // the default campaign's last location.
    const MatchData& match = *DesignTable<MatchList>()->GetEntryByGuid(TutorialManager::kFtueMatchId);
    const MatchData& lastBoss = *CampaignList().DefaultCampaign().Locations().back()->Matches().back();
    // The id in a hand may by its name stand for a group, but here it is looked up as a card and
    // dereferenced at once, so both hands must list single cards.
    auto cardOf = [](const MatchData& owner, size_t index) {
        const GUID& car = owner.GetOpponentData()->m_handCards.at(index).m_modelOrGroupGuid;
        return std::make_shared<CardRecord>(*DesignTable<CardList>()->GetEntryByGuid(car));
    };
    // Entry n holds the positions in the lent hand that may drive race n: only car 0 in race 0,
    // only car 1 in race 2, and any of 2, 3 and 4 in the other three. That makes 11 pairings.
    const std::vector<std::vector<size_t>> kAllowed = {{0}, {2, 3, 4}, {1}, {2, 3, 4}, {2, 3, 4}};
    for (size_t race = 0; race < kAllowed.size(); ++race) {
        for (size_t lent : kAllowed[race]) {
            // The opponent's card at the race's own position drives against the lent one. The lead
            // has to be above zero, so a tie fails too.
            EXPECT_GT(ComputerHands::Runs().Lead(match.GetChallengeSetData()->Challenges().at(race),
                                                 cardOf(lastBoss, lent), cardOf(match, race)),
                      0)
                << race << " " << lent;
        }
    }
}

}  // namespace

}  // namespace gridlane
