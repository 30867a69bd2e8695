/*
 * Plays through the two screens on which any two cars can race, in the way a developer would:
 * search, upgrade, change the surface or variant, look at the result, play the race and come back.
 * The tests compare what is shown with the chosen records, and restart the game to see what is
 * remembered. They use real cars and races, so the searches depend on names in the game's data.
 */
#include "engine/core/format.h"
#include "engine/core/preferences.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/results/challenge_result.h"
#include "tests/tools/test_screens/test_match_fixture.h"
#include "tools/test_screens/ui_test_car_attributes.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(TestMatchJourney, RacesTwoCarsThatWereSearchedAndRemembersThem) {
    Enter();
    // Case doesn't matter to the search, as the name found is "Coneflower Electric".
    Type("Player/Search", "coneflower ELECTRIC");
    Type("Opponent/Search", "perf rwd");
    Type("Race/Search", "kart");
    EXPECT_THAT(OptionsOf("Challenge"), ElementsAre("KART TRACK", "KART TRACK WET"));
    EXPECT_THAT(CardOf("Player")->CardData().Name(), HasSubstr("Coneflower Electric"));
    EXPECT_EQ(CardOf("Opponent")->DriveTractionType(), DriveType::RWD);
    const std::string player = Read("Player/Car/List");
    const std::string opponent = Read("Opponent/Car/List");

    Tap("Player/Engine/Slider");
    EXPECT_TRUE(CardOf("Player")->IsUpgraded());
    Tap("Results");
    const std::string dry = Read("Car1");
    // Another surface makes the shown result stale, so it has to vanish until "Results" is tapped
    // again. The wet score must then differ from the dry one.
    Choose("Surface", "ASPHALTWET");
    SeeNo("Car1");
    Tap("Results");
    EXPECT_NE(Read("Car1"), dry);
    AwaitTrack();
    TakePictureInAllShapes("test_match");

    // Read before the reasons open, so that their headline can be compared with the plate.
    bool hasWon = Read("Result/Plate") == "Won";
    Tap("Reasons");
    See(hasWon ? "Player Won" : "Opponent Won");
    See("LEGACY SYSTEM ADVICE:*");
    EXPECT_NE(Read("Reasons/1"), "");
    TakePicture("reasons");
    Back();
    SeeNo("LEGACY SYSTEM ADVICE:*");
    EXPECT_EQ(Place(), "TestMatchScreen");

    Tap("Play");
    See("TestMatchRaceScenarioScreen");
    See("Graphs");
    Wait(12s);
    TakePictureInAllShapes("race_graphs");
    See("Tap to go back");
    TakePicture("race_over");
    Tap("@0.5,0.6");
    See("TestMatchScreen");
    // The upgrade made before the race has to survive the way there and back.
    EXPECT_TRUE(CardOf("Player")->IsUpgraded());
    AwaitTrack();

    Restart();
    Enter();
    EXPECT_EQ(Read("Player/Car/List"), player);
    EXPECT_EQ(Read("Opponent/Car/List"), opponent);
    EXPECT_EQ(Race()->Name(), "Kart Track");  // the first that the search finds, not the table's first
}

TEST_F(TestMatchJourney, SlidersSkipTheFusesAndNeverAddUp) {
    Enter();
    Slider& engine = *Find("Player/Engine/Slider").Find<Slider>();
    // Three steps make a stage: 7 is two full stages and one step, hence 3.1. Starting at 9 and
    // then going down to 3 shows that a value replaces the one before; if they added up, 1.3 could
    // not appear.
    for (auto [value, stage] : {std::pair{9.f, "3.3"}, {3.f, "1.3"}, {4.f, "2.1"}, {6.f, "2.3"}, {7.f, "3.1"}}) {
        engine.SetValue(value);
        EXPECT_EQ(CardOf("Player")->GetUpgradeData(CardUpgradeType::Engine).DisplayString(), stage);
    }
    // A step on the weight must leave the engine at the 3.1 that the loop ended with.
    Tap("Player/Weight/Step");
    EXPECT_EQ(Read("Player/Weight/Stage"), "Stage 1.1");
    EXPECT_EQ(Read("Player/Engine/Stage"), "Stage 3.1");
    EXPECT_FALSE(CardOf("Opponent")->IsUpgraded());

    Tap("Random all");
    EXPECT_FALSE(CardOf("Player")->IsUpgraded());
    // The slider has to go back along with the card, or it would show an upgrade that the new car
    // doesn't have.
    EXPECT_EQ(engine.Value(), 0);
}

TEST_F(TestMatchJourney, SearchesAndMemoriesThatFindNothingOfferEverything) {
    ReachHome();
    // Both memories are set before Enter, as the screen reads them when it opens. Neither fits an
    // entry, so the first race and the first car have to be chosen.
    Preferences::SetInt("ChallengeIndex", 4000);
    Preferences::SetText("PlayerCardIndex", "No such car");
    Enter();
    const auto& races = Game::ChallengeList()->Challenges();
    EXPECT_EQ(Race(), races.front());
    EXPECT_EQ(Read("Player/Car/List/Caption"), OptionsOf("Player/Car").front());
    // Blanks, an unknown name and the name of a track while tracks aren't searched: none finds a
    // race, so the full list is offered rather than an empty one.
    for (const char* search : {"  ", "no such race", "trackquartermile"}) {
        Type("Race/Search", search);
        EXPECT_EQ(OptionsOf("Challenge").size(), races.size()) << search;
    }
    Tap("Search tracks too");
    Type("Race/Search", "trackQuarterMile");
    EXPECT_THAT(OptionsOf("Challenge"), testing::IsSupersetOf({"QUARTER MILE", "DIRT DRAG"}));
    // Fewer races than before prove that the search found something and didn't fall back to the
    // full list.
    EXPECT_LT(OptionsOf("Challenge").size(), races.size());
    Tap("Player/Car/List");
    // On another layer, no camera would draw the list.
    EXPECT_EQ(Find("Car/List/Options").Layer(), Find("TestMatchScreen").Layer());
    TakePicture("car_list");
    Back();
    SeeNo("Car/List/Options");
    Back();
    See("HomeScreen");
}

TEST_F(TestMatchJourney, AnOverrideIsAWholeCopyAndEndsWithItsRace) {
    Enter();
    Type("Race/Search", "old town");
    // Keeps the race as the table has it, to compare with the changed copy. The copy keeps the
    // Guid and the other fields, while the table's own surface must stay as it was.
    std::shared_ptr<ChallengeData> row = Race();
    Choose("Surface", "GRAVEL");
    Choose("Variant", "HOT");
    EXPECT_EQ(Race()->Guid(), row->Guid());
    EXPECT_TRUE(Race()->m_includeInCardRanking);  // MakeADodgyCopy would leave this out
    EXPECT_EQ(Race()->GetSurface(0), SurfaceType::Gravel);
    EXPECT_EQ(Race()->m_variant, TrackModelVariant::Hot);
    EXPECT_NE(row->GetSurface(0), SurfaceType::Gravel);
    AwaitTrack();
    TakePicture("override");

    // Another race is chosen while the track of the first is still loading.
    TextField& search = *Find("Race/Search").Find<TextField>();
    search.SetText("dunes");
    // Without this wait the second choice could come before the first track begins to load, and
    // the case would not be tested.
    WaitUntil("it loads", [] { return Game::ChallengeRenderer()->TrackLoading(); });
    search.SetText("quarry");
    // Waits for the quarry, as Race() is asked again here. The surface and variant chosen for the
    // old race must be back at their defaults by then.
    AwaitTrack();
    EXPECT_EQ(Race()->Name(), "Quarry");
    EXPECT_EQ(Read("Surface/List/Caption"), "DEFAULT");
    EXPECT_EQ(Read("Variant/List/Caption"), "NONE");

    Back();
    See("HomeScreen");
    // Leaving the screen has to let go of the track as well.
    EXPECT_FALSE(Game::ChallengeRenderer()->Track().Data());
}

TEST_F(TestMatchJourney, TheFrankenCarsScreenShowsAttributesAndPlaysItsOwnRace) {
    Enter();  // first the usual screen, which has a race of its own
    Tap("Results");
    // Enter goes by way of the home screen, so it can be called again from the first test screen.
    Enter("Franken Cars Mode");
    Type("Player/Search", "off 4wd");
    Type("Race/Search", "dirt drag");
    const CardData& car = CardOf("Player")->CardData();
    EXPECT_EQ(Read("Player/Attributes/Drive/List/Caption"), "FOURWD");
    EXPECT_EQ(Read("Player/Attributes/Tyres/List/Caption"), "OFFROAD");
    EXPECT_EQ(Read("Player/Hill/Text"), fmt::format("Hill Ability: {}%", RoundToInt(car.HillAbility())));
    EXPECT_THAT(OptionsOf("Player/Clearance"), ElementsAre("LOW", "MEDIUM", "HIGH", "VERYLOW", "UNKNOWN"));
    Tap("Results");
    const std::string plain = Read("Car1");
    AwaitTrack();
    TakePictureInAllShapes("franken_cars");

    Choose("Player/Attributes/Tyres", "SLICKS");
    Tap("Player/Acceleration/Slider");
    Tap("Results");
    // Neither the other tyres nor the acceleration slider may change the score, so it equals the
    // one read before.
    EXPECT_EQ(Read("Car1"), plain);

    Tap("Play");
    See("Tap to go back");
    // The screen is two levels above its graphs. Its result must belong to this screen's race and
    // not to that of the usual screen, which was opened first.
    EXPECT_EQ(Find("Graphs").Parent()->Parent()->Find<UIRaceScenarioScreen>()->Result()->ChallengeData()->Name(),
              "Dirt Drag");
    Tap("@0.5,0.6");
    See("TestFrankenCarsScreen");

    CardData unknown;
    unknown.SetTestData({.drive = DriveType::Unknown,
                         .groundClearance = GroundClearanceType::Unknown,
                         .zeroTo60Time = 3,
                         .accelPoint2Time = 8,
                         .accelPoint2Speed = 100,
                         .timeToTopSpeed = 30,
                         .topSpeed = 150,
                         .sixtyTo0Distance = 36});
    // Shown directly, since the attributes of a car found by search are known. Unknown values need
    // an entry of their own in the lists.
    Find("Player/Attributes").Find<UITestCarAttributes>()->Show(unknown);
    EXPECT_EQ(Read("Player/Attributes/Drive/List/Caption"), "UNKNOWN");
    EXPECT_EQ(Read("Player/Attributes/Clearance/List/Caption"), "UNKNOWN");

    // Copied into a string before the restart, so that the comparison doesn't lean on the old
    // card.
    const std::string name = car.FullDisplayName();
    Restart();
    Enter("Franken Cars Mode");
    EXPECT_EQ(CardOf("Player")->CardData().FullDisplayName(), name);
    EXPECT_EQ(Race()->Name(), "Dirt Drag");
}

}  // namespace
}  // namespace gridlane
