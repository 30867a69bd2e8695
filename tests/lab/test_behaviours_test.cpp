/*
 * Opens scenes of the lab, taps their controls, and checks what the player then sees or what is
 * left on the disk. Objects and texts are found by their names or paths in the scene. The race
 * kernel is also checked below its scene: the test fetches the data, runs the kernel and reads its
 * output step by step.
 */
#include "cards/card_list.h"
#include "cards/tables/card_grip_tables.h"
#include "contracts/game/game.h"
#include "engine/ui/image.h"
#include "match/races/challenge_list.h"
#include "platform/data_folder.h"
#include "tests/lab/lab_test.h"
#include "tools/test_behaviours/test_data_compression.h"

namespace gridlane {
namespace {

TEST_F(LabTest, BundlesBringTheirPictures) {
    OpenScene("Bundles");
    Tap("Download");
    SeeNo("Wheel");
    EXPECT_TRUE(Find("Raw").Find<RawImage>()->GetTexture());
    EXPECT_TRUE(Find("Sprite").Find<Image>()->GetSprite());
    TakePicture("bundles_loaded");
}

TEST_F(LabTest, ADownloadTellsHowItHasEnded) {
    OpenScene("Download");
    EXPECT_EQ(Read("Bare/State"), "Download Complete!");
    EXPECT_EQ(Read("Cached/State"), "Download Complete!");
    Tap("Bare/Delete");
    EXPECT_FALSE(IsRunning());

    // The scene has two downloads, bare and cached, so the disturbance lasts for two answers. It
    // and the expected error must be set before the scene opens, or the downloads would already
    // have gone through.
    Disturb(R"({"path": "content/*", "times": 2, "status": 503})");
    ExpectError("WWW Error");
    OpenScene("Download");
    EXPECT_EQ(Read("Bare/State"), "WWW Error: HTTP 503");
    EXPECT_EQ(Read("Cached/State"), "WWW Error: HTTP 503");
    Tap("Cached/Delete");
    EXPECT_FALSE(IsRunning());
}

TEST_F(LabTest, AScreenshotIsWrittenAndTheControlsComeBack) {
    OpenScene("Screenshot");
    Tap("Share");
    See("Made in Gridlane");
    EXPECT_TRUE(CanTap("Share"));
    EXPECT_TRUE(std::filesystem::exists(DataFolder::Path() / "Screenshot.png"));
}

TEST_F(LabTest, TheKernelRacesEveryCarOfTheTableAgainAndAgain) {
    OpenScene("RaceKernel");
    if (!ComputeShader::IsSupported()) {
        GTEST_SKIP() << "The driver has no compute shaders";
    }
    auto& bed = The<TestDataCompression>();
    bed.FetchFixedData();
    bed.FetchIterationData(0);
    const size_t points = Game::ChallengeList()->Challenges()[0]->m_spline->SplinePoints().size();
    EXPECT_EQ(bed.GetTotalDataSize(),
              5000 * 112 + Game::CardTyreList()->TyreData().size() * 64 + 144 + 76 + points * 44 + 5000 * 4);
    bed.RunShaderCode();
    bed.ProcessOutput();
    const size_t cars = Game::CardList()->AllCards().size();
    EXPECT_THAT(bed.Output(), testing::Each(testing::AllOf(testing::Gt(6), testing::Lt(60))));
    // The cars repeat in a cycle: with 300 cars, the last run, 4999, would have car 199 again.
    EXPECT_EQ(bed.Output().back(), bed.Output()[4999 % cars]);
    EXPECT_NE(bed.Output()[0], bed.Output()[cars - 1]);
}

}  // namespace
}  // namespace gridlane
