#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "tests/lab/lab_test.h"

namespace gridlane {
namespace {

class EveryLabScene : public LabTest, public testing::WithParamInterface<LabScene> {};

// The journey itself fails on an error in the log, and on texts that don't fit.
TEST_P(EveryLabScene, OpensAndRuns) {
    OpenScene(GetParam().name);
    if (!GetParam().openInGame) {
        See(std::string(GetParam().about));
    }
    Wait(2s);
    TakePicture(std::string(GetParam().name));
}

INSTANTIATE_TEST_SUITE_P(Lab, EveryLabScene, testing::ValuesIn(LabScene::All().begin(), LabScene::All().end()),
                         [](const auto& scene) { return std::string(scene.param.name); });

TEST(LabScenes, EveryFileIsListed) {
    for (const std::string& file : Assets::Names<ObjectTemplate>("scenes/lab/")) {
        EXPECT_TRUE(LabScene::Find(file.substr(file.rfind('/') + 1))) << file;
    }
}

}  // namespace
}  // namespace gridlane
