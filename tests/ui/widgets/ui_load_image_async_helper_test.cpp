/*
 * Checks how an image element deals with loads that overlap, fail or arrive late, and how a blend
 * from one picture to another ends. The fixture builds the element from a template and injects an
 * asset manager, which must happen before a picture is asked for by name. Finish then runs frames
 * until the load attempt is over. The number of handles in the manager shows whether the element
 * lets go of pictures it no longer shows. The blend test updates its transitions by hand.
 */
#include "ui/widgets/ui_load_image_async_helper.h"

#include "engine/assets/object_template.h"
#include "foundation/dependency_injector.h"
#include "platform/assets/asset_manager.h"
#include "spare/ui/load_raw_image_async_transition_controller.h"
#include "spare/ui/raw_image_transition.h"
#include "tests/support/frames.h"
#include "tests/support/template_folder.h"

namespace gridlane {
namespace {

class AsyncImageTest : public testing::Test, protected TestFrame {
protected:
    AsyncImageTest() {
        folder.WritePicture("Car");
        folder.WritePicture("Track");
        injector.Bind<IAssetManagementService>(assets);
        injector.Inject(image);
    }
    bool Finish() {
        // An attempt that failed has finished too, so tests ask HasImageLoaded separately.
        return RunFramesUntil([&] { return image.HasLoadAttemptFinished(); });
    }
    Color Shown() const { return image.GetRawImage()->GetColor(); }

    TemplateFolder folder;
    LightDependencyInjector injector;
    std::shared_ptr<AssetManager> assets = std::make_shared<AssetManager>();
    // Must be declared after the folder: members are initialised in this order, and MakeImage
    // writes its template there.
    UILoadRawImageAsyncHelper& image = MakeImage();

private:
    UILoadRawImageAsyncHelper& MakeImage() {
        folder.Write("Frame", R"({"RawImage": {}, "UILoadRawImageAsyncHelper": {"m_rawImage": "."}})");
        return *Assets::Get<ObjectTemplate>("Frame")->Instantiate().Find<UILoadRawImageAsyncHelper>();
    }
};

TEST_F(AsyncImageTest, TheLastNameCountsAndAMissingAssetCanBeSeen) {
    // No frame runs between the three names, so the loads overlap. Only the last may show, and the
    // extra frames after Finish give the others time to disturb it.
    image.SetImageAsync("Missing");
    image.SetImageAsync("Car");
    image.SetImageAsync("Track");
    ASSERT_TRUE(Finish());
    RunFrames(5);
    EXPECT_TRUE(image.HasImageLoaded());
    EXPECT_EQ(image.GetRawImage()->GetTexture(), Assets::Get<Texture>("Track"));
    // One handle is left, so those of the names that were overtaken have been released.
    EXPECT_EQ(assets->AssetHandlesCount(), 1);

    image.SetImageAsync("Missing");
    ASSERT_TRUE(Finish());
    EXPECT_FALSE(image.HasImageLoaded());
    // Magenta marks a missing picture. The next good one must bring the colour back to white.
    EXPECT_EQ(Shown(), Color(1, 0, 1));
    image.SetImageAsync("Car");
    ASSERT_TRUE(Finish());
    EXPECT_EQ(Shown(), Color(1, 1, 1));
    // Leaving the screen makes the image transparent and gives its last handle back.
    image.OnHasTransitionedOut();
    EXPECT_EQ(Shown().a, 0);
    EXPECT_EQ(assets->AssetHandlesCount(), 0);
}

TEST_F(AsyncImageTest, APictureThatIsThereTakesThePlaceOfAMissingOne) {
    AssetHandle<Texture> car = assets->LoadAssetAsync<Texture>("Car");
    // Completes the load without a frame, so SetImage receives a picture that is ready.
    car.ForceComplete();
    image.OnHasTransitionedOut();  // the image can't be seen now
    image.SetImageAsync("Missing");
    // The load of the missing name is still open here. Its failure, which may come in the
    // following frames, must not colour the new picture magenta.
    image.SetImage(car);
    RunFrames(5);
    EXPECT_EQ(image.GetRawImage()->GetTexture(), car.Asset());
    EXPECT_EQ(Shown(), Color(1, 1, 1));
}

TEST_F(AsyncImageTest, ABlendEndsWithTheFinalPictureAndTheOldMaterial) {
    AssetHandle<Texture> track = assets->LoadAssetAsync<Texture>("Track");
    track.ForceComplete();
    const Ref<RawImage>& shown = image.GetRawImage();
    std::vector<bool> ends;
    auto noteEnd = [&](bool isCompleted) { ends.push_back(isCompleted); };

    RawImageBlendTransition blend(Material(), 0.1f);
    blend.Setup(shown, track);
    blend.Start(noteEnd);
    // Kept because the image drops the blend's material at the end, and its last blend value is
    // checked after that.
    auto material = shown->GetMaterial();
    // At most 8 frames, so a blend that doesn't end fails the checks below and doesn't hang the
    // test.
    for (int i = 0; i < 8 && blend.HasStarted(); ++i) {
        RunFrames(1);
        blend.Update();
    }
    EXPECT_EQ(material->Get<float>("_BlendValue"), 1);
    EXPECT_FALSE(shown->GetMaterial());
    EXPECT_EQ(shown->GetTexture(), track.Asset());

    // Without a texture beforehand, a final picture put in by the cancelled blend would be
    // noticed.
    shown->SetTexture(nullptr);
    RawImageBlendTransition cancelled(Material(), 0.1f);
    cancelled.Setup(shown, track);
    cancelled.Start(noteEnd);
    cancelled.Cancel(false);
    EXPECT_FALSE(shown->GetMaterial() || shown->GetTexture());
    // Each blend reports its end once: true when completed, false when cancelled.
    EXPECT_EQ(ends, (std::vector{true, false}));
}

TEST_F(AsyncImageTest, AControllerShowsItsFirstPictureUntilTheFinalOneIsThere) {
    LoadRawImageAsyncTransitionController controller(0.1f);
    controller.Setup(*Assets::Get<Material>("ImageBlend"), Assets::Get<Texture>("Car"), "Track");
    // The first picture must be there at once, before a frame runs. The controller is passed as a
    // plain pointer, so it has to live while the load goes on.
    image.Setup(&controller);
    EXPECT_EQ(image.GetRawImage()->GetTexture(), Assets::Get<Texture>("Car"));
    ASSERT_TRUE(Finish());
    EXPECT_EQ(image.GetRawImage()->GetTexture(), Assets::Get<Texture>("Track"));
}

}  // namespace
}  // namespace gridlane
