/*
 * Feeds a picture with a black left and a white right half through the blur, and checks that the
 * shown picture stays equal to the input pixel by pixel, while the manager's texture holds a
 * softer, darker one of the same size.
 */
#include "ui/framework/ui_screen_shot_blur.h"

#include "tests/ui/framework/screen_manager_fixture.h"

namespace gridlane {
namespace {

using UIScreenShotBlurTest = ScreenManagerFixture;

TEST_F(UIScreenShotBlurTest, SoftensAndDarkensItsPictureWhileTheScreenStaysSharp) {
    Graphics::SetDrawing(true);
    Picture halves({512, 288}, {0, 0, 0, 255});
    for (int y = 0; y < halves.Size().y; ++y) {
        for (int x = 256; x < 512; ++x) {
            halves.At(x, y) = {255, 255, 255, 255};
        }
    }
    auto screen = std::make_shared<RenderTexture>(halves.Size());
    Graphics::Blit(std::make_shared<Texture>(halves), screen);
    auto shown = std::make_shared<RenderTexture>(halves.Size());
    auto& blur = SceneObject::Create("Camera").AddComponent<UIScreenShotBlur>();
    blur.OnPicture(screen, shown);

    EXPECT_TRUE(std::ranges::equal(shown->Read().Pixels(), halves.Pixels()));
    Picture blurred = manager->GetRenderTexture()->Read();
    EXPECT_EQ(blurred.Size(), glm::ivec2(512, 288));
    // Column 256 lies on the edge between the halves, so blurring must give it a grey well between
    // both. Column 500 lies deep in the white half, so a value under 200 there comes from
    // darkening.
    int middle = blurred.At(256, 144).r;
    int light = blurred.At(500, 144).r;
    EXPECT_LT(light, 200);
    EXPECT_GT(light, 150);
    EXPECT_LT(middle, light - 40);
    EXPECT_GT(middle, 40);
}

}  // namespace
}  // namespace gridlane
