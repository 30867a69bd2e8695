/*
 * Checks the design tables around the cards: tiers, grip, upgrades, tags, rankings and the list of
 * cars itself. Most tests build a table from a few lines of text and ask it directly, both for
 * rows it has and for rows it lacks. HeardLog collects the complaints, which separates cells that
 * are only reported from those that stop the import with an exception. The tags are the exception:
 * they are looked up through the shared table, which their test must set and clear.
 */
#include "cards/card_data_utils.h"
#include "cards/card_list.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_ranking_list.h"
#include "cards/tables/card_tags_list.h"
#include "cards/tables/card_upgrade_library.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/sheet.h"
#include "platform/languages/localisation.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;

// The table is returned by value and isn't shared, so nothing has to be cleaned up after a test.
template <class Table>
Table Read(std::string_view text) {
    Table table;
    table.SetEntries(Sheet("Test", text));
    return table;
}

TEST(CardTierList, BuildsStagesFromTheOrderOfColumns) {
    HeardLog log;
    // Stages come from the order of the columns, not from the numbers and letters in their names.
    // Costs a and b fill the first stage, the fuse cost closes it, and cost c opens the second.
    auto tiers = Read<CardTierList>(
        "Tier,Upgrade Fuse Time 0,Upgrade Stage Cost a,Upgrade Stage Cost b,Upgrade Fuse Time 1,Upgrade Fuse Cost 1,"
        "Upgrade Fuse Skip Cost 1,Upgrade Stage Cost c,Upgrade Fuse Time 2,Upgrade Stage Cost d,Remark\n"
        "1,5,10,20,3600,500,50,30,60,much,x\n");
    const CardTierData* tier = tiers.GetTierData(1);
    ASSERT_EQ(tier->NumUpgradeStages(), 2);
    const UpgradeStage& first = tier->UpgradeStages()[0];
    EXPECT_THAT(first.m_subStageCosts, ElementsAre(10, 20));
    EXPECT_EQ(first.m_fuseGateCost, 500);
    EXPECT_EQ(first.m_fuseGateTime, 3600);
    EXPECT_EQ(first.m_fuseSkipCost, 50);
    const UpgradeStage& second = tier->UpgradeStages()[1];
    EXPECT_THAT(second.m_subStageCosts, ElementsAre(30, 0)) << "only a fuse cost closes a stage";
    // The second stage has a fuse time of 60, but without a cost that is no gate.
    EXPECT_FALSE(second.HasFuseGateSet());
    // Neither fault stops the import: the early fuse time is passed over, and the unreadable cost
    // becomes 0.
    EXPECT_THAT(log.Lines(),
                ElementsAre(HasSubstr("Upgrade Fuse Time 0 occurred before any upgrade stage cost columns!"),
                            HasSubstr("Upgrade Stage Cost d: much is NOT an int, assuming 0")));
    // Tiers without a row give null, so callers must check before they use one.
    EXPECT_EQ(tiers.GetTierData(2), nullptr);
    EXPECT_EQ(tiers.GetTierData(0), nullptr);
    EXPECT_EQ(CardTierData::TierToRarityString(1), Localisation::Localise("RARITY_TIER_1"));
    // The second tier's text is wrapped in a colour tag, while the first tier's is plain.
    EXPECT_EQ(CardTierData::TierToRarityString(2),
              "<color=#60E260FF>" + Localisation::Localise("RARITY_TIER_2") + "</color>");
}

TEST(GripTables, ReadSurfaceColumns) {
    HeardLog log;
    // The line break within the quoted header splits its two words just as a blank does.
    auto tyres = Read<CardTyreList>("Tyre Name,Snow Friction,\"Snow\nRR\",Snow,Snow Grip\nSlicks,0.2,0.05,1,2\n");
    EXPECT_EQ(tyres.GetCardTyreData("Slicks")->GetFrictionCoefficient(SurfaceType::Snow), 0.2f);
    EXPECT_EQ(tyres.GetCardTyreData("Slicks")->GetRollingResistanceCoefficient(SurfaceType::Snow), 0.05f);
    EXPECT_EQ(tyres.GetCardTyreData("slicks"), nullptr);
    EXPECT_THAT(log.Lines(),
                ElementsAre("[CardTyreData]::DefaultColumnMethod - Unexpected Column name: 'Snow' Expected "
                            "exactly two tokens",
                            "[CardTyreData]::DefaultColumnMethod - Unexpected Column name: 'Snow Grip' "
                            "Expected second token to be 'Friction' or 'RR'"));
    // A wrong second word is only logged, but a surface that isn't known stops the import, and
    // here its case matters.
    EXPECT_THROW(Read<CardTyreList>("Tyre Name,snow Friction\nSlicks,0.2\n"), DataImportException);
}

TEST(GripTables, AnswerNeutrallyForWhatHasNoRow) {
    HeardLog log;
    // The last row's drive can't be read because of its lower case. The row is kept all the same,
    // under the default drive.
    auto drives =
        Read<CardDriveTractionList>("Drive,Traction Bonus,Drift Multiplier\nRWD,0.05,1.3\n4WD,0.4,0.9\n4wd,7,8\n");
    EXPECT_EQ(drives.GetDriveTractionBonus(DriveType::FourWD), 0.4f);
    EXPECT_EQ(drives.GetSurfaceDriftMulitplier(DriveType::RWD), 1.3f);
    EXPECT_EQ(drives.GetDriveTractionBonus(DriveType::FWD), 7) << "an unreadable drive stays front-wheel drive";
    EXPECT_THAT(log.Lines(), ElementsAre("[CardDriveTractionData]::SetDriveType - Unknown drive type: 4wd"));

    auto surfaces = Read<CardSurfaceTractionList>("Surface,Traction Penalty,Drift Multiplier\nSnow,0.4,2\n");
    EXPECT_EQ(surfaces.GetSurfaceTractionPenalty(SurfaceType::Snow), 0.4f);
    // Without a row nothing is taken off the traction, and the drift is multiplied by 1.
    EXPECT_EQ(surfaces.GetSurfaceTractionPenalty(SurfaceType::Ice), 0);
    EXPECT_EQ(surfaces.GetSurfaceDriftMulitplier(SurfaceType::Ice), 1);

    auto accelerating = Read<CardTyreAccelerationTractionDataList>("Tyre Name,Drive,Ice Friction\nSlicks,RWD,0.1\n");
    EXPECT_EQ(
        accelerating.GetCardTyreAcceerationData("Slicks", DriveType::RWD)->GetFrictionCoefficient(SurfaceType::Ice),
        0.1f);
    // A row is found by tyre and drive together, so the one for RWD doesn't answer for FWD.
    EXPECT_EQ(accelerating.GetCardTyreAcceerationData("Slicks", DriveType::FWD), nullptr);
}

TEST(CardUpgradeLibrary, FindsALevelOfATier) {
    CardUpgradeLibrary library;
    // The numbers are all different in size or sign, so a mix-up of columns or levels would show.
    // An upgrade lowers the mass, hence the minus.
    library.SetUpgradeListForTier(
        2, Sheet("Test", "Upgrade Level,Engine Power,Mass,Handling,Gearing\n1,2,-3,4,5\n2,4,-6,8,10\n"));
    EXPECT_EQ(library.GetUpgradeIncrease(2, CardUpgradeType::Engine, 1), 2);
    EXPECT_EQ(library.GetUpgradeIncrease(2, CardUpgradeType::Weight, 2), -6);
    EXPECT_EQ(library.GetUpgradeIncrease(2, CardUpgradeType::Chassis, 2), 8);
    EXPECT_EQ(library.GetUpgradeIncrease(2, CardUpgradeType::Gearing, 2), 10);
    // Level 0 has no row, and tiers 1 and 8 have no sheet. All of them add nothing, and none of
    // them is an error.
    EXPECT_EQ(library.GetUpgradeIncrease(2, CardUpgradeType::Engine, 0), 0);
    EXPECT_EQ(library.GetUpgradeIncrease(1, CardUpgradeType::Engine, 1), 0);
    EXPECT_EQ(library.GetUpgradeIncrease(8, CardUpgradeType::Engine, 1), 0);
    EXPECT_EQ(library.GetMaxUpradeLevel(2), 2);
}

TEST(CardTags, AreReadFromTheHighestDigit) {
    // CardDataUtils looks tags up in the shared table, so this one has to be set there.
    SetDesignTable(std::make_shared<CardTagsList>(
        Read<CardTagsList>("Tag Name,Bit Value,Visible,Show Priority,Show Date,Hide Date\n"
                           "Low,2,TRUE,1,01/01/2000 00:00:00,01/01/2100 00:00:00\n"
                           "High,30,TRUE,5,01/01/2000 00:00:00,01/01/2100 00:00:00\n"
                           "Past,40,TRUE,9,01/01/2000 00:00:00,01/01/2001 00:00:00\n"
                           "Hidden,100,FALSE,3,01/01/2000 00:00:00,01/01/2100 00:00:00\n"
                           "Shy,8000000000000000,TRUE,-1,01/01/2000 00:00:00,01/01/2100 00:00:00\n"
                           "None,0,TRUE,1,01/01/2000 00:00:00,01/01/2100 00:00:00\n")));
    auto names = [](const std::vector<const CardTagsData*>& tags) {
        std::vector<std::string> names;
        std::ranges::transform(tags, std::back_inserter(names), &CardTagsData::Name);
        return names;
    };
    DateTime now = DateTime::Of(2020, 6, 1);
    // One common bit is enough for a match: 0x12 has 0x10 but not 0x20, and still finds High with
    // its 0x30.
    EXPECT_THAT(names(CardDataUtils::GetAllCardTags("&0x12")), ElementsAre("High", "Low"));
    // In 0x152 the digit 5 is 0x10 and 0x40, which gives High and Past. The digits before and
    // after it give Hidden and Low.
    EXPECT_THAT(names(CardDataUtils::GetAllCardTags("&0x8000000000000152")),
                ElementsAre("Shy", "Hidden", "High", "Past", "Low"));
    // Hidden drops out as it isn't visible, and Past because its hide date lies before 2020.
    EXPECT_THAT(names(CardDataUtils::GetCardTags("&0x8000000000000152", true, now)), ElementsAre("Shy", "High", "Low"));
    // False asks for the tags that aren't visible, not for all of them.
    EXPECT_THAT(names(CardDataUtils::GetCardTags("&0x152", false, now)), ElementsAre("Hidden"));
    // Shy has the priority -1 and is left out. High with 5 comes before Low with 1.
    EXPECT_THAT(names(CardDataUtils::GetPrioritisedCardTags("&0x8000000000000012", true, now)),
                ElementsAre("High", "Low"));
    // No digits at all, or one that isn't hexadecimal, give an empty result. The log is only
    // listened to afterwards, so nothing is said here about their lines.
    EXPECT_TRUE(CardDataUtils::GetAllCardTags("&0x").empty());
    EXPECT_TRUE(CardDataUtils::GetAllCardTags("&0x1g").empty());
    HeardLog log;
    EXPECT_TRUE(CardDataUtils::GetAllCardTags("0x12").empty());
    EXPECT_THAT(log.Lines(), ElementsAre("[static_call]::GetCardTags - Invalid tag bitset! - 0x12"));
    // Without this, tests that run later would find these tags.
    SetDesignTable<CardTagsList>(nullptr);
}

TEST(CardRankingList, ScoresACarByItsFirstRow) {
    auto ranking = Read<CardRankingList>(
        "CarGUID,BaseScore,EngineCoefficient,WeightCoefficient,ChassisCoefficient\n"
        "11111111-0000-0000-0000-000000000000,10,2,3,4\n11111111-0000-0000-0000-000000000000,99,0,0,0\n");
    // The base score plus the engine's level times its coefficient: 10 + 2 * 2 = 14. The second
    // row for the same car would give 99.
    EXPECT_EQ(ranking.GetScoreForCard(GUID("11111111-0000-0000-0000-000000000000"), 2, 0, 0), 14);
    // A car without a row scores -1, which can't be mistaken for a score of 0.
    EXPECT_EQ(ranking.GetScoreForCard(GUID("22222222-0000-0000-0000-000000000000"), 2, 0, 0), -1);
}

TEST(CardList, SortsCarsIntoTheirPlaces) {
    auto car = [](int number, std::string_view rest) {
        // The number becomes the first digit of the GUID, so it must have one digit. M is the
        // manufacturer's display name, and the 3 is the time from 60 to 0.
        return fmt::format("{0}0000000-0000-0000-0000-000000000000,f0000000-0000-0000-0000-000000000000,M,3,{1}\n",
                           number, rest);
    };
    std::string headers =
        "Card GUID,Manufacturer GUID,Manufacturer Display Name,60-0 Time,Model,Tier,Hand Rating,Card Type\n";
    auto list = Read<CardList>(headers + car(1, "B,2,50,Normal") + car(2, "A,2,50,Prize") + car(3, "C,2,70,Normal") +
                               car(4, "D,1,20,Normal"));
    auto models = [](const CardDataList& cards) {
        std::vector<std::string> models;
        std::ranges::transform(cards, std::back_inserter(models), &CardData::Model);
        return models;
    };
    EXPECT_THAT(models(list.AllCards()), ElementsAre("B", "A", "C", "D"));
    EXPECT_THAT(models(list.PrizeCards()), ElementsAre("A"));
    // A is of this tier too, but is a prize card, and D belongs to tier 1.
    EXPECT_THAT(models(list.GetNormalCardsForTier(2)), ElementsAre("B", "C"));
    EXPECT_TRUE(list.GetNormalCardsForTier(7).empty());
    // The strongest come first: 70, 50, 50, 20. A and B are equal, and A is first although its row
    // comes later.
    EXPECT_THAT(models(list.GetCardsForManufacturer(list.AllCards()[0]->ManufacturerGuid())),
                ElementsAre("C", "A", "B", "D"));
    EXPECT_EQ(list.MinCardHandRating(), 20);
    EXPECT_EQ(list.MaxCardHandRating(), 70);
    // Two rows with the same GUID stop the import, even if the models differ.
    EXPECT_THROW(Read<CardList>(headers + car(1, "A,1,1,Normal") + car(1, "B,1,1,Normal")), DataImportException);
}

TEST(CardManufacturerPrizeData, KnowsPrizesByTheirExactNames) {
    EXPECT_EQ(CardManufacturerPrizeData::PrizeTypeFromString("Gold"), CardManufacturerPrizeData::Prize::Gold);
    // Another case isn't forgiven, and there is no default prize to fall back on.
    EXPECT_THROW(CardManufacturerPrizeData::PrizeTypeFromString("gold"), FormatError);
}

}  // namespace
}  // namespace gridlane
