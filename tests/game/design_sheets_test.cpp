/*
 * Checks the real design sheets of the game rather than made-up ones, so a change of data can fail
 * here without any change of code. The sheets are loaded once for the suite, and the tests read
 * them through DesignTable. They look for figures that contradict each other, for cars that are
 * missing or can't be won, and for advice that names the wrong tyres. Each test also fails if
 * anything was logged while it ran.
 */
#include "foundation/sheets/design_sheets.h"

#include "cards/card_list.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_upgrade_library.h"
#include "engine/core/file.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "match/races/challenge_list.h"
#include "platform/languages/language.h"
#include "platform/languages/localisation.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

class DesignSheetsTest : public testing::Test {
protected:
    // Runs before the first test is constructed, so m_log hears what the tests cause and not what
    // loading reports.
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }
    HeardLog m_log;
    ~DesignSheetsTest() override { EXPECT_THAT(m_log.Lines(), ::testing::IsEmpty()); }
};

/// If no curve fitted the figures on a card, the car would race differently from what the card says.
TEST_F(DesignSheetsTest, EveryCarDrivesAsItsCardSays) {
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        SCOPED_TRACE(car->FullDisplayName());
        PerformanceCurve curve = car->Curve();
        // The card states two speeds and the time to reach each; the curve fitted to them may be
        // off by 0.02 and 0.05 seconds.
        EXPECT_NEAR(curve.GetModelCurveTimeFromSpeed(car->AccelPoint1SpeedMPS()), car->AccelPoint1Time(), 0.02f);
        EXPECT_NEAR(curve.GetModelCurveTimeFromSpeed(car->AccelPoint2SpeedMPS()), car->AccelPoint2Time(), 0.05f);
        // From standstill to top speed, the acceleration looked up by speed must match the one
        // computed by way of time, including both ends.
        for (float share : {0.f, 0.3f, 0.7f, 0.95f, 1.f}) {
            float speed = car->TopSpeedMPS() * share;
            EXPECT_NEAR(curve.GetAccelerationAtSpeed(speed),
                        curve.GetModelCurveAcceleration(curve.GetModelCurveTimeFromSpeed(speed)), 0.0001f);
        }
        EXPECT_GT(car->BrakingDecelerationRate(), 4);
        EXPECT_GT(car->GetBrakingTractionModifier(SurfaceType::DirtWet), 0);
        EXPECT_GT(car->GetAccelerationTractionModifier(SurfaceType::DirtWet), 0);
        EXPECT_GT(car->SaleValue(), 0);
        EXPECT_NE(car->Manufacturer(), nullptr);
        // A text that begins like this is the key itself, shown because no translation was found.
        EXPECT_THAT(car->Description(), ::testing::Not(::testing::StartsWith("CARDESCRIPTION")));
    }
}

TEST_F(DesignSheetsTest, EveryKindOfCarExists) {
    const CardList& cars = *DesignTable<CardList>();
    EXPECT_GE(cars.AllCards().size(), 300u);
    for (int tier = 1; tier <= kNumTiers; ++tier) {
        EXPECT_GE(cars.GetNormalCardsForTier(tier).size(), 20u) << "tier " << tier;
        EXPECT_EQ(DesignTable<CardUpgradeLibrary>()->GetMaxUpradeLevel(tier), 9);
        EXPECT_EQ(DesignTable<CardTierList>()->GetTierData(tier)->NumUpgradeStages(), 3);
    }
    // Takes a getter of CardData, deduces its enum E and expects at least one car for each entry
    // of E. Entries with negative values may go without a car.
    auto expectAll = [&]<NamedEnum E>(E (CardData::*kind)() const) {
        for (const EnumType::Entry& entry : TypeOf<E>().Entries()) {
            bool exists = std::ranges::any_of(cars.AllCards(), [&](const CardData* car) {
                return static_cast<int64_t>((car->*kind)()) == entry.value;
            });
            EXPECT_TRUE(exists || entry.value < 0) << TypeOf<E>().Name() << " " << entry.name;
        }
    };
    expectAll(&CardData::DriveTractionType);
    expectAll(&CardData::GroundClearance);
    expectAll(&CardData::Fuel);
    expectAll(&CardData::Engine);
    expectAll(&CardData::Country);
    expectAll(&CardData::Licence);
    std::set<std::string> pictures;
    for (const CardData* car : cars.AllCards()) {
        // insert reports false in second if the path is already there, that is, if two cars share
        // a picture.
        EXPECT_TRUE(pictures.insert(car->GetCardImagePath()).second) << car->FullDisplayName();
    }
}

/// Other data, tools and the server refer to these cars by their GUIDs.
TEST_F(DesignSheetsTest, CarsThatOthersNameExist) {
    for (std::string_view guid : {"0023ce9f-f176-4b5b-b2dd-caa6332d0c91", "ada5edda-e125-428c-8ea3-165c50dd056f",
                                  "6cb72d64-e471-458a-a38d-eed3fd78a23d", "9778a5ca-165b-47c5-89af-eeeb9e5ea58f",
                                  "1a0c9030-1e3c-4d3b-936b-cc0d67ada1cd", "470dae28-c346-4775-82b0-11ba121081d1",
                                  "36593190-1cf7-4be9-83d7-43211e24bdcd", "f1008acd-59af-4dd2-86dd-ba998910bf27",
                                  "3ac4343e-9821-48fb-b2e7-72ed8b0d0aa2", "44863515-a98e-423c-899c-44f697478974"}) {
        EXPECT_TRUE(DesignTable<CardList>()->HasEntryForGuid(GUID(guid))) << guid;
    }
}

TEST_F(DesignSheetsTest, EveryCarThatCanOnlyBeWonIsAPrizeSomewhere) {
    std::string prizes;
    for (const char* sheet :
         {"AchievementGoals", "AchievementLevels", "EventPrizes", "LadderPrizes", "Locations", "MilestoneTiers"}) {
        // The sheets are searched as plain text, so a GUID counts in whatever column it stands.
        // value() throws if a sheet is missing, which fails the test instead of searching less.
        prizes += File::Read(fmt::format("{}/data/sheets/{}.csv", GRIDLANE_SOURCE_DIR, sheet)).value();
    }
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        if (car->IsPrizeCar()) {
            EXPECT_THAT(prizes, ::testing::HasSubstr(car->Guid().ToString())) << car->FullDisplayName();
        }
    }
}

/// The player reads this advice after a race, and buys and upgrades cars by it.
TEST_F(DesignSheetsTest, TheAdviceBeginsWithTheTyresThatDecide) {
    // English comes last and so stays the language afterwards.
    for (LanguageCode language : {LanguageCode::DE, LanguageCode::EN}) {
        ASSERT_TRUE(Language::SwitchLanguage(language));
        for (const std::shared_ptr<ChallengeData>& race : DesignTable<ChallengeList>()->Challenges()) {
            if (race->NumSurfaces() == 1 && race->GetSurface(0) == SurfaceType::AsphaltDry) {
                continue;  // all tyres grip alike
            }
            // The sum over all surfaces ranks the tyres as the mean would, since each tyre is
            // measured on the same race.
            auto grip = [&](const CardTyreData& tyre) {
                float sum = 0;
                for (int i = 0; i < race->NumSurfaces(); ++i) {
                    sum += tyre.GetFrictionCoefficient(race->GetSurface(i));
                }
                return sum;
            };
            std::string advice = ToLower(Localisation::Localise(race->m_adviceLocalisationKey));
            // Where in the advice the tyre is first named. A tyre that isn't named gives npos, the
            // largest value, and so never wins the search for the earliest one below.
            auto place = [&](const CardTyreData& tyre) {
                return advice.find(ToLower(Localisation::Localise(tyre.DisplayName())));
            };
            const std::vector<CardTyreData>& tyres = DesignTable<CardTyreList>()->TyreData();
            // Among equals this gives the first of the worst and the last of the best.
            auto [worst, best] = std::ranges::minmax_element(tyres, {}, grip);
            // On a straight road all get away but the worst.
            const CardTyreData& decide = race->m_isDragRace && race->IsAsphaltChallenge() ? *worst : *best;
            // Needed besides the next check: if no tyre were named at all, all places would be
            // npos and the first tyre would count as the earliest.
            EXPECT_NE(place(decide), std::string::npos) << race->Name() << ": " << decide.TyreName() << "\n" << advice;
            EXPECT_EQ(std::ranges::min_element(tyres, {}, place)->TyreName(), decide.TyreName()) << advice;
        }
    }
}

}  // namespace
}  // namespace gridlane
