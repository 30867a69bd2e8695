/*
 * Checks how a car is read from the text of a sheet, which cells are refused and with what words,
 * and what is computed from the accepted ones. The fixture puts small manufacturer and tag tables
 * in the shared place where cars look them up, and takes them away again. Read builds a sheet of
 * one row and returns its car, and Refusal takes the same path but returns the text of the
 * exception. Upgrade curves and the texts of the types are checked without the fixture.
 */
#include "cards/card_data.h"

#include "cards/car_type_texts.h"
#include "cards/card_list.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_tags_list.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/sheet.h"
#include "platform/languages/localisation.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;

constexpr std::string_view kCar = "11111111-0000-0000-0000-000000000000";
constexpr std::string_view kMaker = "22222222-0000-0000-0000-000000000000";

// The table is filled before it is shared, so a sheet that is refused leaves the former table in
// place.
template <class Table>
void Fill(std::string_view text) {
    auto table = std::make_shared<Table>();
    table->SetEntries(Sheet("Test", text));
    SetDesignTable(std::move(table));
}

class CardDataTest : public testing::Test {
protected:
    CardDataTest() {
        Fill<CardManufacturerList>(
            fmt::format("Manufacturer GUID,Manufacturer Name,Image Name\n{},Old Mill,Mill\n", kMaker));
        // The bit values are hexadecimal. Open Air has two bits, 0x10 and 0x20, and its hide date
        // is long past; Secret isn't visible.
        Fill<CardTagsList>(
            "Tag Name,Bit Value,Visible,Show Priority,Show Date,Hide Date\n"
            "Classic,2,TRUE,1,01/01/2000 00:00:00,01/01/2100 00:00:00\n"
            "Open Air,30,TRUE,5,01/01/2000 00:00:00,01/01/2001 00:00:00\n"
            "Secret,100,FALSE,-1,01/01/2000 00:00:00,01/01/2100 00:00:00\n");
    }
    ~CardDataTest() override {
        // The tables are shared by the whole program, so they must go before the next test. The
        // tyres are filled by one test only, but are cleared here for all.
        SetDesignTable<CardManufacturerList>(nullptr);
        SetDesignTable<CardTagsList>(nullptr);
        SetDesignTable<CardTyreList>(nullptr);
    }

    /// Reads a car with these columns, and with a name and a tier.
    const CardData& Read(std::string_view headers, std::string_view cells) {
        // Both arguments may hold several columns, split by commas, as long as their numbers
        // match. Each call fills the same m_list again, so finish with one car before reading the
        // next.
        m_list.SetEntries(
            Sheet("Cars", fmt::format("Manufacturer GUID,Card GUID,Model,Year,Tier,{}\n{},{},Wren,1961,3,{}\n", headers,
                                      kMaker, kCar, cells)));
        return *m_list.AllCards().front();
    }
    std::string Refusal(std::string_view header, std::string_view cell) {
        try {
            Read(header, cell);
            // An empty text means that the row was accepted. Exceptions of other types aren't
            // caught here and fail the test.
            return "";
        } catch (const DataImportException& refused) {
            return refused.what();
        }
    }

    CardList m_list;
};

TEST_F(CardDataTest, RefusesBadCellsWithTheirReason) {
    struct Case {
        std::string header, cell, reason;
    };
    // Each case adds one bad column to a row that is otherwise good. The whole text is compared,
    // so a change of wording in the import must be repeated here, down to the double blanks.
    for (const Case& c : std::initializer_list<Case>{
             {"Country", "Atlantis",
              "Old Mill Wren 1961 - Unknown country: Atlantis - Check with client if it exists in country type enum"},
             {"Card Type", "Prise", "Old Mill Wren 1961 - Unknown card type: Prise - Expecting Normal or Prize"},
             {"Car Type", "Super",
              "Old Mill Wren 1961 - Unknown car type: Super - Expecting Standard, Special or Ultimate"},
             {"Drive Type", "4wd", "1961 Wren has unknown drive type: 4wd - Expecting FWD, RWD, 4WD or FourWD"},
             {"Ground Clearance", "7",
              "1961 Wren has unknown ground clearance type: 7 - Expecting Low, Medium, High or VeryLow"},
             {"Engine Position", "Top",
              "1961 Wren has unknown engine position type: Top - Expecting Front, Mid, Rear, Mixed or MidRear"},
             {"Primary Body Style", "Boat",
              "1961 Wren has unknown primary body style type: Boat - check if the value is valid on the sheet, if yes "
              "check with coder on BodyStyleType enum"},
             {"Secondary Body Style", "Boat",
              "1961 Wren has unknown secondary body style type: Boat - check if the value is valid on the sheet, if "
              "yes "
              "check with coder, if yes check with coder on BodyStyleType enum"},
             {"Fuel", "Coal",
              "1961 Wren has unknown fuel type: Coal - check if the value is valid on the sheet, if yes check with "
              "coder, "
              "if yes check with coder on FuelType enum"},
             {"Engine Type", "V3",
              "1961 Wren has unknown engine type: V3 - Expecting Electric, V4, V6, V8 or Motorsport"},
             {"Licence Type", "None",
              "1961 Wren has unknown licence type: None - Expecting Single, StockDual, CompletedDual"},
             {"Game Car Model", "", "Empty game car model name - this shouldn't be empty"},
             {"Image Name", "", "Empty game car image name - this shouldn't be empty"},
             {"Color", "12345",
              "Colour string failed to be cast into color, verify the format of the string is in hexadecimal format "
              "with "
              "either 6 or 8 values example FFFFFF or FFFFFFFF"},
             {"Accel 3", "\"1,2\"",
              "The amount of acceleration points is either below 0 or greater than 3 - expecting a value in between 0 "
              "- 3"},
             {"PF Braking Asphalt Wet", "1",
              "PF column header format invalid! 'PF Braking Asphalt Wet' - Expecting 3 header tokens in the formats PF "
              "Acc. [SurfaceType], PF Braking [SurfaceType], PF Cornering [SurfaceType]"},
             {"PF Braking Lava", "1", "'Lava' is no surface"},
             {"Card GUID", "",
              "Failed to parse  to guid for Card GUID, please verify the format is "
              "00000000-0000-0000-0000-000000000000"},
             {"Seats", "two", "'two' is no whole number"}}) {
        // The headers are row 1, so the only car is in row 2.
        EXPECT_EQ(Refusal(c.header, c.cell), fmt::format("Cars, row 2, column \"{}\": {}", c.header, c.reason));
    }
    // The row has two columns named Tier, the 3 from Read and this 8, and the second one is still
    // checked.
    EXPECT_THAT(Refusal("Tier", "8"), HasSubstr("row 2, column \"Tier\": "));
}

TEST_F(CardDataTest, ChecksTagsAgainstTheirNames) {
    auto refusal = [this](std::string_view names, std::string_view tags) {
        // The quotes keep the commas between the names inside one cell.
        return Refusal("Tag Names,Tags", fmt::format("\"{}\",{}", names, tags));
    };
    // 0x12 has the bits 0x2 for Classic and 0x10, which is enough for Open Air. Neither the order
    // of the names, the empty one between them nor the hide date matters to the check.
    EXPECT_EQ(refusal("Open Air,, Classic", "&0x12"), "");
    EXPECT_EQ(Refusal("Tags", "nonsense"), "") << "without the column nothing is checked";
    EXPECT_THAT(refusal("", "&0x12"), HasSubstr("Invalid tags"));
    EXPECT_THAT(refusal("Classic", "&0x0"), HasSubstr("Car tags are empty, please make sure all cars have valid tags"));
    // 0x112 stands for Secret, Open Air and Classic. The names lack the first two, and Fast has no
    // bit, so the message tells of both sides.
    EXPECT_THAT(
        refusal("Classic, Fast", "&0x112"),
        HasSubstr("Invalid tags, please verify that the tags value matches tag strings.  Tags contains "
                  "more/different tags than the tag names imply Secret, Open Air Tag Names contains more/different "
                  "tags than the tag number implies Fast please try recalculating tags"));
}

TEST_F(CardDataTest, ReadsItsCells) {
    HeardLog log;
    // The cells are untidy on purpose: lower case in "hybrid" and "snow", a number for the
    // country, blanks around the image name, and columns that no car knows.
    const CardData& car = Read(
        "Drive Type,Fuel,Country,Color,Image Name,Accel x,Accel 1,Accel 2,PF Braking AsphaltWet,PF Braking,PF Brake "
        "Ice,"
        "PF Cornering snow,Primary Body Style,Secondary Body Style,60-0 Time,Remarks",
        "4WD,hybrid,4,#a0B1c2,  Wren_1961 ,\"3,60\",\"8,100\",\"30,150\",0.9,2,3,1.25,Coupe,Roadster,3,whatever");
    EXPECT_EQ(car.DriveTractionType(), DriveType::FourWD);
    EXPECT_EQ(car.Fuel(), FuelType::Hybrid);
    EXPECT_EQ(car.Country(), CountryType::USA);
    // Six digits leave out the alpha, which then is 255.
    EXPECT_EQ(car.Color().ToBytes(), (Color32{0xA0, 0xB1, 0xC2, 255}));
    EXPECT_EQ(car.GetCardImagePath(), "Wren_1961_CARD");
    EXPECT_EQ(car.GetPerformanceFingerprintModifier(DrivingState::Braking, SurfaceType::AsphaltWet), 0.9f);
    EXPECT_EQ(car.GetPerformanceFingerprintModifier(DrivingState::Cornering, SurfaceType::Snow), 1.25f);
    // No column sets this pair, so the modifier is the neutral 1.
    EXPECT_EQ(car.GetPerformanceFingerprintModifier(DrivingState::Coasting, SurfaceType::Snow), 1);
    // The roadster is the secondary style here, while the primary one is a coupe.
    EXPECT_TRUE(car.IsOpenTopBody());
    // Of the odd columns only "PF Brake Ice" is reported. "Accel x", "Remarks" and "PF Braking"
    // without a surface pass silently.
    EXPECT_THAT(log.Lines(), ElementsAre("[CardData]::DefaultColumnMethod - Invalid PF drive state: Brake"));

    EXPECT_EQ(car.FullDisplayNameYearInBrackets(), "Old Mill Wren (1961)");
    EXPECT_EQ(car.GetCardManufacturerImagePath(), "Mill");
    EXPECT_EQ(Read("Manufacturer Display Name", "New Mill").Name(), "New Mill Wren");
    // The display name takes the place of the table's image name, with its blank turned into an
    // underscore.
    EXPECT_EQ(Read("Manufacturer Display Name", "New Mill").GetCardManufacturerImagePath(), "New_Mill");
    EXPECT_EQ(Read("Image Name,Use Default Image", "Wren,TRUE").GetCardThumbnailPath(), "MissingCarImage_Thumb");
}

TEST_F(CardDataTest, ComputesWhatTheRaceNeeds) {
    const CardData& car = Read("Accel 0,Accel 1,Accel 2,60-0 Time,Width,Height,Cd,Speed Limiter,Tyres",
                               "\"3,60\",\"8,100\",\"30,150\",3,2,1.5,0.3,0,Offroad");
    // 60 miles per hour are 26.8224 metres per second. Braking evenly for 3 seconds takes half of
    // 26.8224 * 3, which is 40.2336 metres.
    EXPECT_FLOAT_EQ(car.SixtyTo0Distance(), 40.2336f);
    // The same speed divided by the 3 seconds: 26.8224 / 3 = 8.9408.
    EXPECT_NEAR(car.BrakingDecelerationRate(), 8.94f, 0.005f);
    // Width, height and Cd multiply to 2 * 1.5 * 0.3 = 0.9, and 0.645 times that is 0.5805.
    EXPECT_FLOAT_EQ(car.DragMultiplier(), 0.5805f);
    PerformanceCurve stock = car.Curve();
    EXPECT_NEAR(stock.A, 1.489f, 1e-5f);
    // The time is taken from the fitted curve, not straight from the cell that says 3 seconds.
    EXPECT_FLOAT_EQ(car.ZeroTo60Time(), stock.GetModelCurveTimeFromSpeed(kSixtyMilesPerHour));

    std::array gpu = car.GetGPUData();
    EXPECT_EQ(gpu[0], 1) << "off-road tyres";
    // A limiter of 0 means none, so a speed out of reach is passed on instead of 0.
    EXPECT_EQ(gpu[12], 5000) << "no speed limiter";
    EXPECT_EQ(gpu[22], stock.A);

    // The last point is a speed of 45 after 55 seconds. As 60 is never reached, those 55 seconds
    // stand in for the time.
    EXPECT_EQ(Read("Accel 0,Accel 1,Accel 2,60-0 Time", "\"9,27\",\"20,38\",\"55,45\",4").ZeroTo60Time(), 55)
        << "a car that never gets there";
}

TEST(CardData, MovesItsCurveTowardsTheUpgradeLimits) {
    CardData car;
    car.SetTestData({.model = "Mule",
                     .zeroTo60Time = 3,
                     .accelPoint2Time = 8,
                     .accelPoint2Speed = 100,
                     .timeToTopSpeed = 30,
                     .topSpeed = 150,
                     .sixtyTo0Distance = 36});
    PerformanceCurve stock = car.Curve();
    // The factor stops at the ends of its range: 1.7 gives no more than twice A and 1.1 times V,
    // and -0.3 below leaves A as it was. B doesn't depend on the engine.
    PerformanceCurve best = car.CurveWithEngine(1.7f);
    EXPECT_FLOAT_EQ(best.A, 2 * stock.A);
    EXPECT_FLOAT_EQ(best.B, stock.B);
    EXPECT_FLOAT_EQ(best.V, 1.1f * stock.V);
    EXPECT_EQ(car.CurveWithEngine(-0.3f).A, stock.A);
    // This modifier is added to B, not multiplied with it.
    car.SetCurveFactorModifierB(2);
    EXPECT_EQ(car.Curve().B, stock.B + 2);
}

TEST_F(CardDataTest, GripIsThatOfItsTyresAndDrive) {
    // The name is there twice, and the first row counts.
    Fill<CardTyreList>("Tyre Name,AsphaltWet Friction,AsphaltWet RR\nSlicks,0.5,0.02\nSlicks,9,9\n");
    auto grip = [this](std::string_view tyre) {
        return Read("Tyres,PF Braking AsphaltWet,60-0 Time", fmt::format("{},0.8,3", tyre))
            .GetBrakingTractionModifier(SurfaceType::AsphaltWet);
    };
    // The tyre's friction times the car's own modifier: 0.5 * 0.8 = 0.4. The second row would give
    // 7.2.
    EXPECT_FLOAT_EQ(grip("Slicks"), 0.4f);
    HeardLog log;
    // Names of tyres are compared with their case. Without a row the answer is 1, and the car's
    // 0.8 isn't applied either.
    EXPECT_EQ(grip("slicks"), 1);
    EXPECT_THAT(
        log.Lines(),
        ::testing::Contains("[CardData]::GetBrakingTractionModifier - Couldn't find tyre data for car tyre: slicks"));
    // This is the car of the last grip call, whose row has no column for the drive.
    EXPECT_FLOAT_EQ(m_list.AllCards().front()->GetAccelerationAdvantage(), 0) << "front-wheel drive, without a table";
}

TEST(CarTypeTexts, KnowEveryValueAndSayWhenTheyDoNot) {
    EXPECT_EQ(CountryTypeToAbbreviation(CountryType::Denmark), "DK");
    // A value without a text gives a marker that can be seen on the screen, not an exception.
    EXPECT_EQ(CountryTypeToAbbreviation(CountryType::Unknown), "UNKNOWN COUNTRY TYPE ABBREVIATION!");
    EXPECT_EQ(CountryTypeToString(CountryType::GreatBritain), Localisation::Localise("COUNTRYTYPE_GREATBRITAIN"));
    EXPECT_EQ(GroundClearanceTypeToString(GroundClearanceType::VeryLow),
              Localisation::Localise("GROUNDCLEARANCETYPE_VERYLOW"));
    EXPECT_EQ(FuelTypeToString(FuelType::Unknown), Localisation::Localise("FUELTYPE_MISCELLANEOUS"));
    EXPECT_EQ(DriveTypeToString(DriveType::Unknown), "UNKNOWN TYRE TYPE");
}

}  // namespace
}  // namespace gridlane
