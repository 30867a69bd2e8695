/*
 * Opens the lab's scenes one after another to see that they run, and checks that the list of
 * scenes agrees with the scene files and that the lab keeps away from saved games. The first test
 * is run once for each entry of the list, so a new entry is covered without a new test.
 */
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "platform/data_folder.h"
#include "tests/lab/lab_test.h"
#include "tools/lab/lab_folder.h"

namespace gridlane {
namespace {

class EveryLabScene : public LabTest, public testing::WithParamInterface<LabScene> {};

// The journey itself fails on an error in the log, and on texts that don't fit.
TEST_P(EveryLabScene, OpensAndRuns) {
    OpenScene(GetParam().name);
    // Scenes that open in the game are not asked to show their description.
    if (!GetParam().openInGame) {
        See(std::string(GetParam().about));
    }
    Wait(2s);
    TakePicture(std::string(GetParam().name));
}

// The test framework accepts only letters, digits and underscores in these names, and no
// duplicates, so scene names must keep to that.
INSTANTIATE_TEST_SUITE_P(Lab, EveryLabScene, testing::ValuesIn(LabScene::All().begin(), LabScene::All().end()),
                         [](const auto& scene) { return std::string(scene.param.name); });

TEST_F(LabTest, TakesNoFolderThatMayHoldASavedGame) {
    const std::filesystem::path folder = DataFolder::Path() / "lab";
    ClaimLabFolder(folder);
    File::Write(folder / "players.db", "");
    // A folder that was claimed before may be claimed again, even with a players.db in it; an
    // unclaimed one that holds such a file is refused.
    ClaimLabFolder(folder);
    File::Write(DataFolder::Path() / "players.db", "");
    EXPECT_THROW(ClaimLabFolder(DataFolder::Path()), std::runtime_error);
}

TEST(LabScenes, EveryFileIsListed) {
    for (const std::string& file : Assets::Names<ObjectTemplate>("scenes/lab/")) {
        // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is used.
        EXPECT_TRUE(LabScene::Find(file.substr(file.rfind('/') + 1))) << file;
    }
}

}  // namespace
}  // namespace gridlane
