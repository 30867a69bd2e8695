/*
 * Tests the screen that plays a race with graphs over it. It can get its race from the test match
 * screen, from the current match or from a preview's data, and where it leads afterwards depends
 * on that. The tests read the curves, the playback clock and the result from the running screen,
 * and check what the switches, the quit question and the end of a race do to them.
 */
#include "cards/card_list.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/ui/line_graph.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "tests/tools/test_screens/test_match_fixture.h"
#include "tools/test_screens/test_match_race_data.h"
#include "tools/test_screens/ui_test_match_race_scenario_screen.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

class TestRaceJourney : public TestMatchJourney {
protected:
    // Leaves the race running, so what a test reads next depends on how long it waits. The track
    // has to be loaded before "Play" can be tapped.
    void Play(const std::string& race) {
        Enter();
        Type("Race/Search", race);
        AwaitTrack();
        Tap("Play");
        See("Graphs");
    }
    static UITestMatchRaceScenarioScreen& Screen() {
        return *Game::ScreenManager()->GetScreen("TestMatchRaceScenarioScreen").As<UITestMatchRaceScenarioScreen>();
    }
    // Searches hidden graphs too, as a curve may be switched off. The name has to be that of a
    // graph on the screen, since the result of the search is used at once.
    static const LineGraph& Curve(const std::string& name) {
        auto all = Screen().Owner().FindAllBelow<LineGraph>(Inactive::Include);
        return **std::ranges::find(all, name, [](const Ref<LineGraph>& graph) { return graph->Owner().Name(); });
    }
    static float Lowest(const std::string& name) {
        return std::ranges::min(Curve(name).Points(), {}, [](glm::vec2 point) { return point.y; }).y;
    }
};

TEST_F(TestRaceJourney, TheCarsCurvesGrowAndThoseOfTheTrackStand) {
    Play("hill climb");
    Wait(5s);
    const ChallengeStats& car = Screen().Result()->m_car1Stats;
    const RaceClock& clock = Screen().PlaybackClock();
    float driven = clock.GraphsOf(car).GetDistanceAlongTrack(clock.Time());
    // The curve's x is the share of the distance: 300 of 1200 driven gives 0.25. It has to end
    // where the car is now.
    EXPECT_NEAR(Curve("PlayerOverDistance").Points().back().x, driven / car.m_distanceTravelled, 0.01);
    // These describe the track and not the drive, so they reach the right edge after five seconds
    // already. The low points show that they aren't flat lines at the top.
    for (const char* name : {"Cornering", "Lean", "Penalty", "Slope"}) {
        EXPECT_GT(Curve(name).Points().back().x, 0.99f) << name;
        EXPECT_LT(Lowest(name), 0.4f) << name;
    }

    Hold("@0.5,0.6", 40s);  // until after the finish, so it doesn't count as a tap
    See("Tap to go back");
    TakePicture("hill_climb");
    const auto& speeds = Curve("PlayerOverDistance").Points();
    const auto& limits = Curve("PlayerLimit").Points();
    // Speed and limit are compared point by point, which makes sense only if both curves have the
    // same number of points.
    ASSERT_EQ(speeds.size(), limits.size());
    EXPECT_LT(Lowest("PlayerLimit"), 0.7f);
    for (size_t i = 0; i < speeds.size(); ++i) {
        // A small margin is allowed, in the units of the graph's height.
        ASSERT_LE(speeds[i].y, limits[i].y + 0.05f) << i;
    }
}

TEST_F(TestRaceJourney, TheSwitchesChooseTheCurvesAndNeverSkipTheRace) {
    Play("harbour");
    Wait(10s);
    // The label tells the present state, so pressing [ON] switches off and the label then reads
    // [OFF].
    PressOnPage(*this, "Lean [ON]");
    SeeOnPage(*this, "Lean [OFF]");
    SeeNo("Player's lean");
    PressOnPage(*this, "Speed Limits [ON]");
    SeeNo("Opponent's limit");

    PressOnPage(*this, "Graph Mode [DIST]");
    SeeOnPage(*this, "Graph Mode [TIME]");
    EXPECT_FALSE(ShowsOnPage("Cornering*"));
    SeeNo("Cornering");
    const RaceClock& clock = Screen().PlaybackClock();
    // Over time, x is the share of the duration, as it was of the distance in the other mode.
    EXPECT_NEAR(Curve("OpponentOverTime").Points().back().x, clock.Time() / clock.Duration(), 0.01);
    TakePicture("over_time");

    PressOnPage(*this, "Toggle Graph [ON]");
    SeeNo("Graphs");
    EXPECT_FALSE(ShowsOnPage("Graph Mode*"));
    // At least five seconds remain, so no press on the page was taken for a tap that skips the
    // race.
    EXPECT_LT(clock.Time(), clock.Duration() - 5);
}

TEST_F(TestRaceJourney, WithoutATestMatchItPlaysTheMatchsRace) {
    ReachHome();
    const LocationData& location = Game::AllLocationsList()->Locations().front();
    Match& match = *Game::Match();
    match.SetSelectedLocation(&location);
    match.SetSelectedMatch(location.Matches().front());
    // Sets up the match anew with one card, loads the track of its first race and shows the screen
    // without data of its own. The screen must then use the match's result, the same object and
    // not an equal one.
    auto race = [&] {
        match.ResetMatch();
        match.SetupMatch({std::make_shared<CardRecord>(*Game::CardList()->AllCards().front())});
        match.SelectCardForChallenge(0, 0, false);
        Route(UIEventCode::Track_Load, match.CurrentChallenge());
        WaitUntil("the track", [&] { return Game::ChallengeRenderer()->HasLoaded(*match.CurrentChallenge()); });
        Game::ScreenManager()->Show<UITestMatchRaceScenarioScreen>();
        See("Graphs");
        EXPECT_EQ(Screen().Result(), match.CurrentChallengeResult());
    };
    race();
    // The first run is broken off and leads back to picking a match. The second is left to finish
    // and leads to the results.
    Back();
    Tap("Yes");
    See("PickMatchScreen");

    match.SetSelectedMatch(location.Matches().front());
    race();
    See("ChallengeResultsScreen");
}

TEST_F(TestRaceJourney, TheQuitQuestionStopsTheRaceAndYesLeadsBack) {
    Play("speedway");
    Wait(2s);
    Back();
    See("Leave this match?");
    float stopped = Screen().PlaybackClock().Time();
    Wait(2s);
    // Exactly equal, since the clock must stand still while the question is open.
    EXPECT_EQ(Screen().PlaybackClock().Time(), stopped);
    Tap("No");
    Wait(2s);
    EXPECT_GT(Screen().PlaybackClock().Time(), stopped);
    // The pause must not spoil the mean frame rate, for instance through a division by zero.
    EXPECT_TRUE(std::isfinite(Screen().Result()->m_meanFrameRate));

    Back();
    Tap("Yes");
    See("TestMatchScreen");
    // The time scale belongs to the whole program, so it has to be normal again after leaving from
    // the question.
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(TestRaceJourney, WhereBothCarsFailTheOneThatGotFurtherShowsItsPoints) {
    Enter();
    Type("Player/Search", "perf rwd");
    Type("Opponent/Search", "slk");
    Type("Race/Search", "hill climb");
    Choose("Surface", "ICE");
    AwaitTrack();
    Tap("Play");
    See("Graphs");
    // Both cars fail on the icy hill, and it can take long until the race is over.
    SetPatience(10min);
    See("Tap to go back");
    const ChallengeResult& result = *Screen().Result();
    // Conditions of the case rather than results: if a car finished or the race were a draw, the
    // check below would prove nothing.
    ASSERT_TRUE(result.m_car1Stats.m_DNF && result.m_car2Stats.m_DNF);
    ASSERT_NE(result.m_winner, ChallengeWinner::Draw);
    // The winner's plate has to show the higher of the two scores, although neither car reached
    // the finish.
    EXPECT_EQ(Figure(result.m_winner == ChallengeWinner::Car1 ? "PlayerCar/Points" : "OpponentCar/Points"),
              std::max(result.Car1Score(), result.Car2Score()));
}

TEST_F(TestRaceJourney, APreviewPlaysOnTheToolsTrackUnlessAPartIsMissing) {
    ReachHome();
    auto race = Game::ChallengeList()->Challenges().front();
    auto car = std::make_shared<CardRecord>(*Game::CardList()->AllCards().front());
    Route(UIEventCode::Track_Load, race);
    WaitUntil("the track", [&] { return Game::ChallengeRenderer()->HasLoaded(*race); });
    auto result = ChallengeResolver().ResolveChallenge(race, car, car, nullptr);
    Ref<TrackData> track = Game::ChallengeRenderer()->Track().Data();

    // The second car is missing here, so the screen opens but must not race.
    Game::ScreenManager()->Show<UITestMatchRaceScenarioScreen>(
        std::make_shared<TestMatchRaceData>(race, result, car, nullptr, track));
    Wait(5s);
    EXPECT_FALSE(Screen().IsRacing());

    // The same screen now gets the complete data through an event and plays it.
    Route(UIEventCode::Screen_RefreshContent, std::make_shared<TestMatchRaceData>(race, result, car, car, track));
    See("The preview is over");
    // The cars should have come about as far as the result says, within 30.
    EXPECT_NEAR(Game::ChallengeRenderer()->MaxCarDist(), result->m_car1Stats.m_distanceTravelled, 30);
    // A tap doesn't end a preview as it ends a race; only going back and confirming leaves it.
    Tap("@0.5,0.6");
    See("The preview is over");
    Back();
    Tap("Yes");
    See("HomeScreen");
}

}  // namespace
}  // namespace gridlane
