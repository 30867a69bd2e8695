// The rules of a match that need no running game: hands, scores, requirements, reasons and random hands.
#include "engine/program/random.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/ai_card_picker.h"
#include "match/engine/match_bonus.h"
#include "match/engine/match_resolver.h"
#include "match/engine/random_hand_generator.h"
#include "match/events/event_gl.h"
#include "match/results/challenge_complete_analytics.h"
#include "match/results/challenge_resolver.h"
#include "match/results/race_result_analyzer.h"
#include "platform/languages/localisation.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::SizeIs;

// Brings a hand of five cars, five races, and short ways to make cards, requirements and results.
// Some results are scored by hand and others come from driving the race, depending on what the
// rule looks at.
class MatchRulesTest : public RaceTest {
protected:
    static std::shared_ptr<CardRecord> Own(std::string_view model, int year) {
        return Card(Stock(model, year)->CardData());
    }
    static std::shared_ptr<MatchEligibilityGroup> Needs(int count, std::string_view group) {
        return MatchEligibilityGroup::Create({Group(group).Guid()}, {count}, *DesignTable<CardGroupList>());
    }
    // Both sides get the same card and no race is set, which is enough for rules that look at
    // points. The winner follows from the points, and equal points, also 0 to 0, are a draw.
    static ChallengeResult Scored(int player, int opponent, std::shared_ptr<CardRecord> card = nullptr) {
        ChallengeResult result(nullptr, card, card);
        result.m_car1Stats.m_score = player;
        result.m_car2Stats.m_score = opponent;
        result.m_winner = player > opponent   ? ChallengeWinner::Car1
                          : player < opponent ? ChallengeWinner::Car2
                                              : ChallengeWinner::Draw;
        return result;
    }
    static std::shared_ptr<ChallengeResult> Drive(std::string_view race, std::shared_ptr<CardRecord> player,
                                                  std::shared_ptr<CardRecord> opponent) {
        // The track has to be loaded before the race is driven. Both calls of Race give the same
        // object, so the resolver finds what was loaded here.
        Race(race)->LoadTrackSplineNow();
        return ChallengeResolver().ResolveChallenge(Race(race), player, opponent, nullptr);
    }

    std::shared_ptr<CardRecord> roadster = Own("Siskin", 1954);
    std::shared_ptr<CardRecord> pickup = Own("Iwana", 1987);
    CardRecordList starters{Own("Dallae", 1987), Own("Pappel", 1977), Own("Erle", 2002), pickup, roadster};
    RandomHandGenerator::Races races{Race("Quarter Mile"), Race("Kart Track"), Race("Hill Climb"), Race("Dunes"),
                                     Race("Top Speed Run")};
};

TEST_F(MatchRulesTest, AHandListsItsCardsByRaceAndThenTheRest) {
    Hand hand;
    hand.SetCards(starters);
    // Cards 1, 3 and 0 are played in races 0, 1 and 2, so they come first in that order; cards 2
    // and 4 follow by slot. Taking back the played marks must not lose the order.
    hand.PlayCard(starters[0], 2);
    hand.PlayCard(starters[1], 0);
    hand.PlayCard(starters[3], 1);
    hand.ResetHasBeenPlayedButKeepPlayOrderIndex();
    auto id = [this](size_t slot) { return starters[slot]->Guid(); };
    EXPECT_THAT(HandUtils::GeneratePlayOrderedHandCardGuids(hand), ElementsAre(id(1), id(3), id(0), id(2), id(4)));

    // Sets two slots and leaves the others: slot 1 becomes empty and is passed over in the list
    // and in the rating. Slot 0 gets its card anew and loses its place in the play order.
    hand.SetCards({starters[0], nullptr});
    EXPECT_THAT(HandUtils::GeneratePickOrderedHandCardGuids(hand), ElementsAre(id(0), id(2), id(3), id(4)));
    EXPECT_EQ(hand.GetPlayOrderIndex(0), Hand::kInvalidIndex);
    EXPECT_FALSE(hand.HoldsCard(nullptr));
    EXPECT_EQ(hand.TotalHandRating(), 19 + 18 + 23 + 22);
}

TEST_F(MatchRulesTest, MarginsAddUpAndASixthRaceCountsNothing) {
    HighestScoreMatchResolver score;
    // Six races are set up, but the deltas keep five places, so the 500 points at index 5 change
    // neither side's score.
    score.Setup(6);
    score.AddChallengeResult(0, Scored(120, 80));
    score.AddChallengeResult(1, Scored(60, 100));
    EXPECT_EQ(score.OpponentGain(), 40);
    score.AddChallengeResult(2, Scored(0, 0));
    score.AddChallengeResult(5, Scored(500, 0));
    // A side's score is the sum of the margins of its wins: 120 - 80 = 40 for the player and 100 -
    // 60 = 40 for the opponent, hence the draw. In the string, 1 is a win of the player, 0 a loss
    // and 2 a draw.
    EXPECT_EQ(score.PlayerScore(), 40);
    EXPECT_EQ(score.ChallengeResults(), "102");
    EXPECT_THAT(score.ChallengeScoreDeltas(), ElementsAre(40, -40, 0, 0, 0));
    EXPECT_EQ(score.Winner(), ChallengeWinner::Draw);
}

TEST_F(MatchRulesTest, BestOfEndsWhenOneSideCannotBeCaught) {
    // In a best of five, 111 is decided, since the two races left can't make up three wins. In
    // 2200 the opponent leads by two with one left. After 10102 it stands 2 to 2, and the match is
    // not over although five races are run.
    for (auto [races, isOver] :
         {std::pair{"111", true}, {"11", false}, {"110", false}, {"2200", true}, {"10102", false}}) {
        BestOfMatchResolver score;
        score.Setup(5);
        for (char race : std::string_view(races)) {
            // The index is 0 each time, so the resolver has to count the results themselves to
            // know how many races are left.
            score.AddChallengeResult(0, Scored(race == '1' ? 90 : 0, race == '0' ? 70 : 0));
        }
        EXPECT_EQ(score.IsMatchOver(), isOver) << races;
    }
}

TEST_F(MatchRulesTest, TheOpponentPlaysItsBestUnplayedCardForTheRace) {
    Hand hand;
    CardRecordList cards{Own("Toupie", 1949), Own("Sciabola", 2005), Own("Dabchick S", 1989)};
    hand.SetCards(cards);
    // The slots in the order in which their cards should be picked, the best first. Playing a card
    // takes it out of the next choice; after the third none is left, which gives null and a line
    // in the log.
    for (size_t best : {1u, 2u, 0u}) {
        ASSERT_EQ(AICardPicker::PickCard(hand, *Race("Top Speed Run")), cards[best]);
        hand.PlayCard(cards[best], 0);
    }
    HeardLog log;
    EXPECT_EQ(AICardPicker::PickCard(hand, *Race("Top Speed Run")), nullptr);
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("Couldn't find a card to play!")));
}

TEST_F(MatchRulesTest, ARequirementCountsEachCardOnceAndPassesOverEmptySlots) {
    // The roadster is the one card here that fits, so a need of one is met and a need of two
    // fails.
    EXPECT_THAT(Needs(1, "Open Air")->FailedRequirements({nullptr, pickup, roadster}), IsEmpty());
    EXPECT_THAT(Needs(2, "Open Air")->FailedRequirements({nullptr, pickup, roadster}), SizeIs(1));
    EXPECT_THAT(Needs(0, "Open Air")->FailedRequirements({}), SizeIs(1));

    // The group takes cars that fit either condition. The roadster fits both but must count once,
    // so a need of two fails with a list of one.
    CardGroupList groups;
    groups.SetEntries(
        Sheet("CarGroups", "Group GUID,Combiner,Drive Type,Seats\n" + GUID::Generate().ToString() + ",OR,RWD,<=2\n"));
    MatchEligibilityResult either = CardGroupMatchEligibility({}, &groups.Data()[0], 2).IsEligible(starters);
    EXPECT_FALSE(either.isEligible) << "the roadster is both, and still one car";
    EXPECT_THAT(*either.filteredHandCardRecords, ElementsAre(roadster));
}

TEST_F(MatchRulesTest, AnEventsBonusIsForAWinWithItsCarsAgainstOneThatFinished) {
    EventGL event;
    event.m_eventData = {.m_bonusPointRequirement = Group("Open Air").Guid(), .m_bonusPointMultiplier = 150};
    auto scoreOf = [&](ChallengeResult result) {
        MatchBonus::Of(event, nullptr).ApplyTo(result);
        return result.Car1Score();
    };
    // The multiplier is in percent: 37 * 1.5 = 55.5, cut to 55. The opponent's 0 points don't
    // matter as long as it finished; with m_DNF set, the 250 stay as they are.
    EXPECT_EQ(scoreOf(Scored(37, 0, roadster)), 55);
    EXPECT_EQ(scoreOf(Scored(37, 0, pickup)), 37);
    ChallengeResult walkover = Scored(250, 0, roadster);
    walkover.m_car2Stats.m_DNF = true;
    EXPECT_EQ(scoreOf(walkover), 250);
}

TEST_F(MatchRulesTest, TheFirstReasonIsWhatDecidedTheRace) {
    struct Case {
        const char* race;
        std::shared_ptr<CardRecord> winner, loser;
        const char* reason;
        HintType hint;
    };
    for (const Case& one : {Case{"Quarter Mile", roadster, Own("Toupie", 1949), "ADVICE_ZEROTO60", HintType::Zeroto60},
                            Case{"Kart Track", roadster, pickup, "ADVICE_HANDLING", HintType::Handling},
                            Case{"Dunes", pickup, roadster, "ADVICE_TYRES", HintType::Tyres}}) {
        // The same race is seen from both sides. The reasons must be the same for winner and
        // loser, but the hints mark the winner's card alone: the loser's view has them at the
        // opponent and none at the player.
        RaceResultAnalyzer won, lost;
        won.SetChallengeResult(*Drive(one.race, one.winner, one.loser));
        lost.SetChallengeResult(*Drive(one.race, one.loser, one.winner));
        ASSERT_TRUE(won.DidPlayerWin()) << one.race;
        ASSERT_THAT(won.DisplayWinReasonStrings(), SizeIs(testing::AllOf(testing::Ge(1u), testing::Le(3u))));
        EXPECT_EQ(won.DisplayWinReasonStrings()[0], Localisation::Localise(one.reason)) << one.race;
        EXPECT_EQ(won.PlayerCardHighlightHints().at(0), one.hint) << one.race;
        EXPECT_EQ(lost.DisplayWinReasonStrings(), won.DisplayWinReasonStrings());
        EXPECT_EQ(lost.OpponentCardHighlightHints(), won.PlayerCardHighlightHints());
        EXPECT_THAT(lost.PlayerCardHighlightHints(), IsEmpty());
    }
    RaceResultAnalyzer draw;
    draw.SetChallengeResult(*Drive("Kart Track", roadster, roadster));
    EXPECT_THAT(draw.DisplayWinReasonStrings(), IsEmpty());
}

TEST_F(MatchRulesTest, TyresAreOnlyPraisedIfTheyGripBetter) {
    std::map<std::string, std::shared_ptr<CardRecord>> cars;  // by their tyres
    for (const CardData* car : DesignTable<CardList>()->NormalCards()) {
        // Keeps the first car for each type of tyre and skips the rest, which limits the pairs
        // below.
        cars.try_emplace(car->TyreType(), Card(*car));
    }
    int praises = 0;
    for (const std::shared_ptr<ChallengeData>& race : DesignTable<ChallengeList>()->Challenges()) {
        auto grip = [&race](const std::string& tyres) {
            float sum = 0;
            for (SurfaceType surface : race->m_surfaces) {
                sum += ChallengeData::GetFrictionCoefficient(tyres, surface);
            }
            return sum;
        };
        for (const auto& [better, winner] : cars) {
            for (const auto& [worse, loser] : cars) {
                ChallengeResult result(race, winner, loser);
                // No race is driven: the winner is simply set, so each pair of tyres is compared
                // in both directions, also with the worse ones winning.
                result.m_winner = ChallengeWinner::Car1;
                RaceResultAnalyzer why;
                why.SetChallengeResult(result);
                if (std::ranges::count(why.DisplayWinReasonStrings(), Localisation::Localise("ADVICE_TYRES")) > 0) {
                    EXPECT_GT(grip(better), grip(worse)) << race->Name() << ": " << better << ", " << worse;
                    ++praises;
                }
            }
        }
    }
    // Without this, an analyzer that never praised tyres would pass without one comparison.
    EXPECT_GT(praises, 50);
}

TEST_F(MatchRulesTest, ACarIsNotCalledFasterThanOneWhoseCardShowsTheSameSpeed) {
    auto winner = Card(Stock("Gillie Diesel", 1992)->CardData(), {0, 1});
    auto loser = Card(Stock("Pappel Diesel", 1994)->CardData(), {0, 1});
    // Makes sure that the cars still fit the case: the winner has to be faster, even though the
    // cards show the same speed.
    ASSERT_GT(winner->TopSpeed(), loser->TopSpeed());
    RaceResultAnalyzer why;
    why.SetChallengeResult(*Drive("Top Speed Run", winner, loser));
    ASSERT_TRUE(why.DidPlayerWin());
    EXPECT_THAT(why.DisplayWinReasonStrings(), Contains(Localisation::Localise("ADVICE_ZEROTO100")));
    EXPECT_THAT(why.DisplayWinReasonStrings(), testing::Not(Contains(Localisation::Localise("ADVICE_TOP_SPEED"))));
    EXPECT_THAT(why.PlayerCardHighlightHints(), testing::Not(Contains(HintType::TopSpeed)));
}

TEST_F(MatchRulesTest, NoDragRaceIsAboutBrakesOrCorners) {
    for (const char* race : {"Quarter Mile", "Quarter Mile Wet", "Dirt Drag", "Kilometre", "Speed Trap"}) {
        std::shared_ptr<ChallengeResult> result = Drive(race, roadster, Own("Toupie", 1949));
        RaceResultAnalyzer why;
        why.SetChallengeResult(*result);
        for (const char* reason : {"ADVICE_BRAKING", "ADVICE_HANDLING", "ADVICE_ABS"}) {
            EXPECT_EQ(std::ranges::count(why.DisplayWinReasonStrings(), Localisation::Localise(reason)), 0) << race;
        }
        // The race's own hints have to agree with the reasons, so handling is looked for there
        // too.
        for (const ChallengeData::StatHint& hint : result->ChallengeData()->GetStatHints()) {
            EXPECT_NE(hint.m_hintType, HintType::Handling) << race;
        }
    }
}

TEST_F(MatchRulesTest, ARaceIsReportedWithItsCardsAndPoints) {
    // Without a race the ID is reported as Unknown, and without an event there is None. The margin
    // is 0 - 120 = -120, and 2.25, exactly halfway, becomes 2.2 with the even last digit.
    ChallengeResult lost = Scored(0, 120, Card(Car(1), {1, 2}));
    lost.m_meanFrameRate = 2.25f;
    AnalyticsPayload payload;
    ChallengeCompleteAnalyticsEventDataHandler(lost).AddTo(payload);
    for (auto [key, value] : {std::pair{"RoundWon", "False"},
                              {"PointsDiff", "-120"},
                              {"Player.Engine", "5"},
                              {"MeanFPS", "2.2"},
                              {"ChallengeID", "Unknown"},
                              {"Event", "None"},
                              {"Tag", "null"}}) {
        EXPECT_THAT(std::vector(payload.begin(), payload.end()), Contains(AnalyticsPayload::Entry(key, value)));
    }
}

TEST_F(MatchRulesTest, ARandomHandIsFoundWheneverThereIsOne) {
    // A fixed seed gives the same 300 garages in each run, so a failure can be repeated.
    Random::Seed(1);
    RandomHandGenerator generator;
    MatchEligibilityGroup requirements(
        {Needs(2, "Front Wheel Drive")->GetEligiblity(0), Needs(1, "Classics")->GetEligiblity(0)});
    for (int attempt = 0; attempt < 300; ++attempt) {
        CardRecordList garage = starters;  // rated 100, and together they meet both requirements
        for (int more = Random::Range(0, 30); more > 0; --more) {
            garage.push_back(Card(*Random::Pick(DesignTable<CardList>()->NormalCards())));
        }
        // The budget doesn't go below 100, the rating of the starters. They are in every garage
        // and include the pickup, so a valid hand exists each time and an error is always wrong.
        int budget = Random::Range(100, 300);
        // The empty first slot is free to fill, while the pickup in the second has to be kept.
        auto [hand, error] = generator.Build({races, budget, &requirements, {nullptr, pickup}}, garage);
        ASSERT_EQ(error, "");
        EXPECT_EQ(std::set(hand.begin(), hand.end()).size(), 5u);
        EXPECT_LE(HandUtils::TotalRating(hand), budget);
        EXPECT_THAT(requirements.FailedRequirements(hand), IsEmpty());
        EXPECT_THAT(hand, Contains(pickup)) << "the player has chosen it";
    }
}

TEST_F(MatchRulesTest, ARandomHandSuitsTheRacesAndUsesTheRating) {
    Random::Seed(1);
    RandomHandGenerator generator;
    CardRecordList everything;
    std::ranges::transform(DesignTable<CardList>()->NormalCards(), std::back_inserter(everything),
                           [](auto* car) { return Card(*car); });
    // The inner braces make a list of three times the same race. Three races fill three slots, so
    // two of the five stay empty.
    auto handFor = [&](const char* race) { return generator.Build({{3, Race(race)}, 90}, everything).hand; };
    CardRecordList forSand = handFor("Dunes");
    CardRecordList forAsphalt = handFor("Kart Track");
    for (const CardRecordList& hand : {forSand, forAsphalt}) {
        EXPECT_THAT(HandUtils::TotalRating(hand), testing::AllOf(testing::Ge(80), testing::Le(90)));
        EXPECT_EQ(std::ranges::count(hand, nullptr), 2);
    }
    // Adds up the leads of three runs, card against card in the same slot, so one lucky pair
    // weighs less.
    auto lead = [](const char* race, const CardRecordList& hand, const CardRecordList& other) {
        int total = 0;
        for (size_t i = 0; i < 3; ++i) {
            total += RememberedRuns().Lead(Race(race), hand[i], other[i]);
        }
        return total;
    };
    EXPECT_GT(lead("Dunes", forSand, forAsphalt), 100);
    EXPECT_GT(lead("Kart Track", forAsphalt, forSand), 100);
}

TEST_F(MatchRulesTest, WithoutARandomHandThePlayerHearsWhy) {
    // Reads starters at each call, so the changes made to them between the calls count.
    auto why = [this](const MatchEligibilityGroup* requirements, int budget) {
        return RandomHandGenerator().Build({races, budget, requirements}, starters).error;
    };
    // The five starters are the one possible hand and are rated 100, so a budget of 99 is one too
    // few.
    EXPECT_EQ(why(nullptr, 99), "HAND_SELECT_ERROR_TOO_EXPENSIVE");
    EXPECT_EQ(why(Needs(2, "Open Air").get(), 100), "HAND_SELECT_ERROR_ELIGIBLE_CARS");
    starters.push_back(Own("Toupie", 1949));
    starters.push_back(Own("Moorman", 1951));
    // Seven cards are there now, and each requirement could be met alone; together they need 3 + 3
    // = 6 cards for five slots.
    MatchEligibilityGroup six(
        {Needs(3, "Classics")->GetEligiblity(0), Needs(3, "Front Wheel Drive")->GetEligiblity(0)});
    EXPECT_EQ(why(&six, 1000), "HAND_SELECT_ERROR_GENERIC") << "only one hand of six cards would do";
    starters.resize(5);

    CardRecordDto fusing = Kept(Car(1));
    // One of the five cars is still being fused, so four are left. Below, a second one drops out
    // for its service, and the message has to name both causes.
    fusing.fuseCompletesAt = After(60);
    starters[0] = std::make_shared<CardRecord>(fusing);
    EXPECT_EQ(why(nullptr, 100), "HAND_SELECT_ERROR_SMALL_HAND_FUSING");
    starters[1]->SetServiceInterval(0);
    EXPECT_EQ(why(nullptr, 100), "HAND_SELECT_ERROR_SMALL_HAND_SERVICING_AND_FUSING");
}

}  // namespace
}  // namespace gridlane
