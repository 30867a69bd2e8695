/*
 * Imports edited sheets into a copy of the game's data and checks the sheets, the change logs and
 * what is left after a failure. Each test puts changed copies into the folder "new" with Edit, and
 * Import takes them over into "game". Several tests combine a good sheet with one that has to
 * fail, because an import must replace either all sheets or none.
 */
#include "tools/data_import/sheet_import.h"

#include <sys/resource.h>

#include <csignal>

#include "engine/core/file.h"
#include "foundation/data_import_exception.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;
using ::testing::HasSubstr;

class SheetImportTest : public testing::Test {
protected:
    SheetImportTest() {
        fs::create_directories(m_root / "new");
        // Works on a copy, so no test changes the sheets in the source folder.
        fs::copy(GRIDLANE_SOURCE_DIR "/data/sheets", m_root / "game");
    }
    ~SheetImportTest() override { fs::remove_all(m_root); }

    /// Puts an edited copy of one of the game's sheets into the folder of new ones.
    void Edit(const std::string& file, std::string_view from, std::string_view to) {
        std::string text = File::Read(m_root / "game" / file).value();
        size_t at = text.find(from);
        ASSERT_NE(at, text.npos);
        File::Write(m_root / "new" / file, text.replace(at, from.size(), to));
    }
    void Import() { SheetImport{.from = m_root / "new", .into = m_root / "game", .assetFolder = m_root}.Run(); }
    /// The texts of the change logs, by their file names without the time.
    std::map<std::string, std::string> ChangeLogs() {
        std::map<std::string, std::string> logs;
        for (const fs::path& file : fs::directory_iterator(m_root / "Data/ChangeLogs")) {
            std::string name = file.filename().string();
            // The time contains one underscore itself, so the last but one in the name is where it
            // begins. In "Festivals_26-12-31_23-59-59.txt" that is index 9, and 9 + 1 + 21 gives
            // the length of 31. The key in the map keeps its underscore: "Festivals_".
            EXPECT_EQ(name.size(),
                      name.rfind('_', name.rfind('_') - 1) + 1 + std::string("26-12-31_23-59-59.txt").size());
            logs[name.substr(0, name.size() - std::string("26-12-31_23-59-59.txt").size())] = File::Read(file).value();
        }
        return logs;
    }

    fs::path m_root = fs::path(testing::TempDir()) / fmt::format("gridlane-import-{}", ::getpid());
};

TEST_F(SheetImportTest, TakesSheetsOverAndLogsWhatChanged) {
    Edit("CarManufacturers.csv", "Pellworth,Pellworth", "Pellworth,Wheatsheaf");
    Edit("CarTags.csv", "Pocket Rocket,80,TRUE", "Pocket Rocket,80,FALSE");
    Edit("CarEnums.csv", "Austria", "Utopia");
    Edit("Festivals.csv", "FestivalCoast,5", "FestivalCoast,6");
    Edit("FestivalPrizes.csv", ",CardPack,", ",FlexibleCardPack,");
    Import();
    EXPECT_THAT(File::Read(m_root / "game/CarTags.csv").value(), HasSubstr("Pocket Rocket,80,FALSE"));
    auto logs = ChangeLogs();
    // Has to come before the lookups below, as operator[] adds an entry for each name that is
    // missing.
    EXPECT_EQ(logs.size(), 5u);
    EXPECT_EQ(logs["Festivals_"], "FESTIVAL_COAST: PASSES TO UNLOCK 5 -> 6\n\n");
    EXPECT_THAT(logs["FestivalPrizes_"], HasSubstr("CardPack -> FlexibleCardPack"));
    // There is no log of this name: the lookup itself creates the empty text. The changes are
    // logged under CardManufacturers.
    EXPECT_EQ(logs["CarManufacturers_"], "");
    EXPECT_EQ(logs["CardManufacturers_"], "Pellworth: IMAGE NAME Pellworth -> Wheatsheaf\n\n");
    EXPECT_EQ(logs["CardTags_"], "Pocket Rocket: VISIBLE True -> False\n\n");
    // A renamed entry isn't recognized as such; it is logged as one that is gone and one that is
    // new.
    EXPECT_EQ(logs["Enums_CountryTypes_"], "PREVIOUS ENTRY Austria CAN NOT BE FOUND!\n\n\nUtopia NEW!\n");
}

TEST_F(SheetImportTest, SortsTheChangesOfCars) {
    Edit("Cars.csv", ",Dabchick,1961,", ",Dabchick,1962,");
    Edit("Cars.csv", ",Dabchick,1961,", ",Dabchick,1962,");
    Import();
    auto logs = ChangeLogs();
    EXPECT_EQ(logs.size(), 1u);
    // The year doesn't influence how a car drives, so the change appears in this log alone.
    EXPECT_EQ(logs["CardList_NON_PERFORMANCE_"], "Pellworth Dabchick: YEAR 1961 -> 1962\n");
}

TEST_F(SheetImportTest, ChangesNothingWhenTheGameWouldRefuseASheet) {
    const std::string tiers = File::Read(m_root / "game/CarTiers.csv").value();
    const std::string factions = File::Read(m_root / "game/ClubFactions.csv").value();
    const std::string eventPrizes = File::Read(m_root / "game/EventPrizes.csv").value();
    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"Cars.csv", "RWD", "Sideways"},
        {"Cars.csv", ",Dallae,1987,", ",Dallae,1988,"},  // a lesson hands out this car
        {"ClubFactions.csv", factions.substr(factions.rfind('\n', factions.size() - 2)), "\n"},
        {"DualLicenceCarMappings.csv", "134c62ee-1cc6-5cdd-a35c-779b2ad0c4c4", "6ab3d349-aaa8-52a7-89ee-45e03f55ba7f"},
        {"PlayerDefaultUserProfile.csv", "Cash,", "Cash ,"},
        {"CarTiers.csv", tiers.substr(tiers.find("\n4,")), "\n"},  // there are cars of these tiers
        {"CarGroups.csv", "dae962d2-", "dae962d3-"},               // prizes of the campaign are drawn from this group
        {"EventPrizes.csv", eventPrizes.substr(eventPrizes.find("\nMasters,")), "\n"},  // not all events name them
    };
    // This sheet is fine and stays in the folder during all cases, to show that it isn't taken
    // over together with a refused one.
    Edit("CarManufacturers.csv", "Pellworth,Pellworth", "Pellworth,Wheatsheaf");
    for (const auto& [file, from, to] : cases) {
        Edit(file, from, to);
        EXPECT_THROW(Import(), DataImportException) << from;
        // Without this, the next case could fail because of the previous sheet instead of its own.
        fs::remove(m_root / "new" / file);
    }
    EXPECT_THAT(File::Read(m_root / "game/CarManufacturers.csv").value(), ::testing::Not(HasSubstr("Wheatsheaf")));
    // A refused import writes no change logs either.
    EXPECT_FALSE(fs::exists(m_root / "Data"));
}

TEST_F(SheetImportTest, RepairsASheetAndChecksTheColumnsOfTheOthers) {
    const std::string factions = File::Read(m_root / "game/ClubFactions.csv").value();
    File::Write(m_root / "new/ClubFactions.csv", factions);
    // The game's own sheet now begins with the marker of a merge conflict. An intact new sheet has
    // to be able to replace it, while a bad sheet beside it is still refused.
    File::Write(m_root / "game/ClubFactions.csv", "<<<<<<< HEAD\n" + factions);
    Edit("PlayerDefaultUserProfile.csv", "Cash,", "Cash ,");
    EXPECT_THROW(Import(), DataImportException);
    fs::remove(m_root / "new/PlayerDefaultUserProfile.csv");
    Import();
    EXPECT_EQ(File::Read(m_root / "game/ClubFactions.csv"), factions);
}

TEST_F(SheetImportTest, ReplacesNothingWhenTheDiskIsFull) {
    Edit("CarManufacturers.csv", "Pellworth,Pellworth", "Pellworth,Wheatsheaf");
    Edit("Cars.csv", ",Dabchick,1961,", ",Dabchick,1962,");
    // Writing past the size limit raises this signal, which would end the process. When it is
    // ignored, the write fails with an error instead, and that arrives as std::system_error.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Half the size of the new Cars.csv, so that this sheet can't be written completely. Only the
    // soft limit is lowered; the hard one stays, so the old value can be restored.
    rlimit withoutRoomForAllCars{fs::file_size(m_root / "new/Cars.csv") / 2, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &withoutRoomForAllCars);
    EXPECT_THROW(Import(), std::system_error);
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_THAT(File::Read(m_root / "game/CarManufacturers.csv").value(), ::testing::Not(HasSubstr("Wheatsheaf")));
    // The same import succeeds once there is room, so the failed one has left nothing behind that
    // stops it.
    Import();
    EXPECT_THAT(File::Read(m_root / "game/CarManufacturers.csv").value(), HasSubstr("Wheatsheaf"));
}

}  // namespace
}  // namespace gridlane
