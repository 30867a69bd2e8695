/*
 * Checks the balancing tools at two levels. The ranking formula and the colour table are called
 * directly with small made-up values, while the scenes are worked by taps and drags and judged by
 * their rows, their texts or the CSV files that they write into the data folder. The exact text of
 * those files is part of what is tested, so a change of format has to be made here too.
 */
#include "cards/card_list.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/game.h"
#include "engine/core/file.h"
#include "platform/data_folder.h"
#include "tests/lab/lab_test.h"
#include "tools/balancing/review/car_colour_table.h"
#include "tools/balancing/review/ranking_curves.h"

namespace gridlane {
namespace {

using testing::HasSubstr;

TEST(RankingCurves, SurfacesGiveAMeanAndPrimaryWeightsGoFromHighToLow) {
    // The mean is weighted: (10 * 3 + 40 * 1 + 20 * 0) / (3 + 1 + 0) = 17.5.
    EXPECT_FLOAT_EQ(RankingCurves::FinalRanking({10, 40, 20}, {0, 0, 0}, {3, 1, 0}), 17.5);
    // The primary weights go to the values sorted from high to low: 40 * 1 + 20 * 0.5 + 10 * 0.1 =
    // 51, where the given order would make 32. The surface weights add up to zero, and the mean
    // must then add nothing instead of dividing by zero.
    EXPECT_FLOAT_EQ(RankingCurves::FinalRanking({10, 40, 20}, {1, 0.5, 0.1f}, {0, 0, 0}), 51);
}

TEST(RankingCurves, SkipsLinesWithoutACarAndItsValue) {
    const GUID car = GUID::Generate();
    // Skipped are the heading, a line without a GUID, an empty line and a car whose value is no
    // number.
    auto table = RankingCurves::ParseTable("GUID,Ranking\naverage,50\n\n" + GUID::Generate().ToString() + ",high\n" +
                                           car.ToString() + ",7.5\n");
    EXPECT_THAT(table, testing::ElementsAre(std::pair(car, 7.5f)));
}

TEST_F(LabTest, RankingsPutFastCarsFirstInTheRarestColour) {
    OpenScene("Rankings");
    Tap("Calculate");
    TakePicture("rankings_calculated");
    const auto& rows = The<RankingCurves>().Rows();
    ASSERT_EQ(rows.size(), Game::CardList()->AllCards().size());
    // The index of the first row beyond the top 9.9 percent. With 101 rows it is floor(0.099 *
    // 100) + 1 = 10, so row 9 still has the colour of tier 5 and row 10 that of tier 4.
    const auto firstOfSecondBand = static_cast<size_t>(0.099 * static_cast<double>(rows.size() - 1)) + 1;
    for (auto [row, tier] : {std::pair(firstOfSecondBand - 1, 5), {firstOfSecondBand, 4}, {rows.size() - 1, 1}}) {
        EXPECT_THAT(rows[row].m_cardRanking, HasSubstr(CardTierData::TierToRarityHexColor(tier))) << row;
    }
    // A row holds only the text shown for its car, so the car is found by building that text
    // again. Both formats must agree, or the search ends without a car to dereference.
    auto isFirst = [&](const CardData* car) {
        return fmt::format("{} ({})", car->Name(), car->Year()) == rows[0].m_cardName;
    };
    EXPECT_GE((*std::ranges::find_if(Game::CardList()->AllCards(), isFirst))->Tier(), 5);
}

TEST(CarColourTable, KeepsEveryColourThatWasApplied) {
    const GUID listed = GUID::Generate(), first = GUID::Generate(), second = GUID::Generate();
    CarColourTable table("Name, Colour, GUID\nOLD, #ff0000, " + listed.ToString());
    EXPECT_EQ(table.ColourOf(listed), Color(1, 0, 0));
    table.Apply("FIRST", {0, 1, 0}, first);
    table.Apply("SECOND", {0, 0, 1}, second);
    // A car that is already listed keeps its line and gets the new colour, while new cars are
    // added at the end in the order in which they were applied.
    table.Apply("OLD", {0, 0, 0}, listed);
    EXPECT_EQ(table.Text(),
              fmt::format("Name, Colour, GUID\nOLD, 000000ff, {}\nFIRST, 00ff00ff, {}\nSECOND, 0000ffff, {}",
                          listed.ToString(), first.ToString(), second.ToString()));
}

TEST_F(LabTest, AColourIsChosenForTheLastCarAndExported) {
    OpenScene("CarModels");
    Tap("Previous card");
    Type("Code", "ffc043");
    DragBy("@0.6,0.55", {0.2, 0});
    Tap("Apply");
    Tap("Export");
    TakePicture("car_models_coloured");
    // The file has to begin with the coloured car itself, with no heading before it, and the
    // six-digit code is written with its alpha, ff.
    EXPECT_THAT(*File::Read(DataFolder::Path() / "car_colours.csv"),
                testing::StartsWith(Read("Cards/Caption") + ", ffc043ff, "));
}

TEST_F(LabTest, RampsAreExported) {
    OpenScene("Ramps");
    Tap("Export all races");
    const std::string table = *File::Read(DataFolder::Path() / "ramps.csv");
    // The straight race must have a row of zeros, while OldTown must have a count that doesn't
    // start with 0.
    EXPECT_THAT(table, HasSubstr(",QuarterMile,0,0,0.0000,0.0000\n"));
    EXPECT_THAT(table, testing::ContainsRegex(",OldTown,[1-9]"));
}

TEST_F(LabTest, UpgradeSettingsChangeTheFigures) {
    OpenScene("UpgradeTuning");
    const std::string before = Read("Figures");
    DragBy("TopSpeed/Bar", {0.1, 0});
    EXPECT_NE(Read("Figures"), before);
}

}  // namespace
}  // namespace gridlane
