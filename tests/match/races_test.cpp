/*
 * Checks what is derived from a race's row in the sheet: hints, weather, surfaces, the races of a
 * set and the advice after a match. MakeRace reads a row from column names and values, and throws
 * for content it can't use. Hints and advice also depend on the global StatCoeffList, which
 * HintsOf replaces and the fixture puts back. The test of sets changes the global feature
 * collection too, and clears it at its end.
 */
#include "foundation/data_import_exception.h"
#include "match/races/challenge_advice_generator.h"
#include "match/races/challenge_set_list.h"
#include "match/races/stat_coeff_list.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

using Hints = std::vector<std::pair<HintType, float>>;

class RacesTest : public RaceTest {
protected:
    // The pointer to the global table is saved when the fixture is built, before a test can
    // replace it. Putting it back here keeps one test's coefficients out of the next.
    ~RacesTest() override { SetDesignTable(m_coefficients); }

    /// The hints of a race with these coefficients: drive traction, 0-60, 0-100, top speed, 60-0, handling and mass.
    static Hints HintsOf(const ChallengeData& race, const std::string& coefficients) {
        // The table gets a single row under the race's own GUID, so GetStatHints finds these
        // coefficients and no others. It stays in place after the return, until the next call or
        // the end of the test.
        auto table = std::make_shared<StatCoeffList>();
        table->SetEntries(
            Sheet("StatCoeffs", "ChallengeGuid,DriveInt,ZeroTo60,ZeroTo100,TopSpeed,SixtyTo0Distance,Handling,Mass\n" +
                                    race.Guid().ToString() + "," + coefficients + "\n"));
        SetDesignTable(table);
        Hints hints;
        for (const ChallengeData::StatHint& hint : race.GetStatHints()) {
            hints.emplace_back(hint.m_hintType, hint.m_hintValue);
        }
        return hints;
    }

private:
    std::shared_ptr<StatCoeffList> m_coefficients = detail::g_designTable<StatCoeffList>;
};

TEST_F(RacesTest, HintsAreTheFiguresThatCount) {
    using enum HintType;
    auto race = [](const std::string& surface, const std::string& name = "", const std::string& handler = "",
                   const std::string& forced = "") {
        return MakeRace("SurfaceType 0,Challenge Name,SpeedHandler 0,Forced Hints",
                        surface + "," + name + "," + handler + "," + forced);
    };
    // The sign is dropped, so -0.5 counts as 0.5, and the hints run from the largest down. The
    // 0.34 for 0-60, the 2 for 0-100 and the 0.9 for mass give no hint.
    EXPECT_EQ(HintsOf(*race("AsphaltDry"), "-0.5,0.34,2,1,0,0.27,0.9"),
              (Hints{{TopSpeed, 1}, {DriveTraction, 0.5f}, {Handling, 0.27f}}));
    // Handling at 0.26 is left out here, where 0.27 was enough in the case above.
    EXPECT_EQ(HintsOf(*race("AsphaltDry", "", "GoFasterThan"), "0.5,0.34,2,1,0,0.26,0.9"),
              (Hints{{TopSpeed, 1}, {DriveTraction, 0.5f}}));
    // When top speed is the only figure, GoFasterThan adds 0-60 with the same weight. Above, drive
    // traction already stood second and nothing was added.
    EXPECT_EQ(HintsOf(*race("AsphaltDry", "", "GoFasterThan"), "0,0,0,1,0,0,0"), (Hints{{TopSpeed, 1}, {Zeroto60, 1}}));
    // Mass gives no hint of its own even at 1, and on sand drive traction takes the empty place.
    EXPECT_EQ(HintsOf(*race("Sand"), "0,0,0,0,0,0,1"), (Hints{{DriveTraction, 1}}));
    EXPECT_EQ(HintsOf(*race("Gravel", "MX Track 3"), "0,0,0,1,0,0,0"), (Hints{{TopSpeed, 1}, {DriveTraction, 0.1f}}));
    // Forced hints come after the measured one, in the order of their list and with 0.45 each. The
    // drive traction of the gravel race above doesn't appear beside them.
    EXPECT_EQ(HintsOf(*race("Gravel", "", "", "Tyres;RideHeight"), "0,0,0,1,0,0,0"),
              (Hints{{TopSpeed, 1}, {Tyres, 0.45f}, {RideHeight, 0.45f}}));

    auto reused = race("AsphaltDry");
    EXPECT_EQ(HintsOf(*reused, "0,0,0,1,0,0,0"), (Hints{{TopSpeed, 1}}));
    // Nothing of the TopSpeed result may survive the copy; the next hints must come from the new
    // coefficients.
    reused->MakeADodgyCopy(*race("AsphaltDry"));
    EXPECT_EQ(HintsOf(*reused, "0,0,0,0,0,1,0"), (Hints{{Handling, 1}})) << "it is another race now";
}

TEST_F(RacesTest, WeatherFollowsFromTheSurfaces) {
    auto race = MakeRace("SurfaceType 0,SurfaceType 1,Track Loops", "AsphaltDry,Gravel,TRUE");
    EXPECT_EQ(race->GetWeatherType(), WeatherType::Dry);
    EXPECT_TRUE(race->HasMixedSurfaces());
    ChallengeData copy;
    // Set before the copy on purpose: the source has two surfaces, and the count of 3 below shows
    // that copying doesn't shorten the list.
    copy.SetSurface(2, SurfaceType::Ice);
    copy.MakeADodgyCopy(*race);
    copy.SetSurface(0, ChallengeData::GetWetVariant(copy.GetSurface(0)));
    EXPECT_EQ(copy.GetWeatherType(), WeatherType::Wet);
    EXPECT_EQ(copy.NumSurfaces(), 3);
    EXPECT_EQ(copy.m_spline, race->m_spline);
    EXPECT_TRUE(copy.m_doesTrackLoop);
    // Making the copy wet must leave the race it came from as it was.
    EXPECT_EQ(race->GetSurface(0), SurfaceType::AsphaltDry);

    HeardLog log;
    // An index outside the list, below or above, still gives a surface, and each such call writes
    // one line to the log.
    EXPECT_EQ(race->GetSurface(-1), SurfaceType::AsphaltDry);
    EXPECT_EQ(race->GetSurface(2), SurfaceType::AsphaltDry);
    EXPECT_EQ(log.Lines().size(), 2u);
}

TEST_F(RacesTest, RefusesWhatCantBeRaced) {
    EXPECT_THROW(MakeRace("SurfaceType 0,Spline Data Filename", "AsphaltDry,NoSuchTrack"), DataImportException);
    EXPECT_THROW(MakeRace("SurfaceType 0,Spline Data Filename", "DirtDry,ForestStage"), DataImportException)
        << "it has two surfaces";
    EXPECT_THROW(MakeRace("SurfaceType 0", "Custard"), DataImportException);
    EXPECT_THROW(MakeRace("Win Condition", "Beauty"), DataImportException);
}

TEST_F(RacesTest, SetsHaveAsManyRacesAsTheMatchNeeds) {
    std::string race = Race("Kilometre")->Guid().ToString();
    auto setOf = [](const std::string& races) {
        ChallengeSetList list;
        list.SetEntries(Sheet("ChallengeSets",
                              "Challenge Set GUID,Challenge GUID 1,Challenge GUID 2,Challenge GUID 3,Challenge GUID 4,"
                              "Challenge GUID 5,Challenge GUID 6\n" +
                                  GUID::Generate().ToString() + "," + races + "\n"));
        // Returns a copy of the set, as the list is gone when the lambda ends.
        return list.ChallengeSets().front();
    };
    std::string six = race + "," + race + "," + race + "," + race + "," + race + "," + race;
    EXPECT_EQ(setOf(race + "," + race).Challenges().size(), 2u);
    EXPECT_THROW(setOf(GUID::Generate().ToString()), DataImportException);

    // An empty collection turns the feature off. Two races are then filled up to five, none of
    // them null, while a set of six keeps its length but has null in the sixth place. Before this
    // line two races stayed two.
    FeatureSetManager::SetCollection(std::make_shared<FeatureSetCollection>(), nullptr);  // with NewFTUE off
    ChallengeSetData shortSet = setOf(race + "," + race);
    EXPECT_EQ(shortSet.Challenges().size(), 5u);
    EXPECT_THAT(shortSet.Challenges(), testing::Each(testing::NotNull()));
    ChallengeSetData longSet = setOf(six);
    EXPECT_EQ(longSet.Challenges().size(), 6u);
    EXPECT_EQ(longSet.Challenges()[5], nullptr);
    // The collection is global, so later tests would otherwise run with the feature still off.
    FeatureSetManager::SetCollection(nullptr, nullptr);
}

TEST_F(RacesTest, AdviceNamesWhatTheWinnerIsBetterAt) {
    using Advice = LegacyChallengeAdviceGenerator;
    using enum Advice::AdviceHint;
    auto fast = Stock("Havskum Turbo", 2009);
    auto slow = Stock("Toupie", 1949);
    auto race = MakeRace("SurfaceType 0,Drag Race,SpeedHandler 0,Target 0", "AsphaltDry,TRUE,GoFasterThan,120");
    // Called for its effect on the global table, not for its hints: from here on only top speed
    // counts in this race.
    HintsOf(*race, "0,0,0,1,0,0,0");
    EXPECT_THAT(Advice(*race, *fast, *slow, true, false).AdviceHints(), testing::ElementsAre(TopSpeed, ZeroTo60));
    // The cards and the first flag are both swapped, so the winner is still the fast car and the
    // advice must be the same.
    EXPECT_THAT(Advice(*race, *slow, *fast, false, false).AdviceHints(), testing::ElementsAre(TopSpeed, ZeroTo60));
    EXPECT_THAT(Advice(*race, *fast, *slow, false, true).AdviceHints(), testing::ElementsAre(RanOutOfRoad));
    // Both cards say 114, though one of the cars is a little faster.
    auto tuned = [](std::string_view model, int year) { return Card(Stock(model, year)->CardData(), {0, 1}); };
    // Equal figures on the cards give the player nothing to compare, so TopSpeed is left out and
    // only ZeroTo60 remains.
    EXPECT_THAT(Advice(*race, *tuned("Gillie Diesel", 1992), *tuned("Pappel Diesel", 1994), true, false).AdviceHints(),
                testing::ElementsAre(ZeroTo60));
    // A win that no figure explains.
    EXPECT_THAT(Advice(*race, *fast, *fast, true, false).AdviceHints(), testing::ElementsAre(ZeroTo100));
}

}  // namespace
}  // namespace gridlane
