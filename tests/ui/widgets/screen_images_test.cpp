/*
 * Checks the cache that loads screen pictures by name and the UILoadedImage element that shows
 * them. Tests write small pictures into a folder, ask for them with flags and run frames, because
 * a queued load answers later. The callbacks from Actions note in one shared list what each caller
 * is told, in order. Heard hands that list over and empties it, so each check sees only what is
 * new. The last test gives an element a picture from a generator instead.
 */
#include "ui/widgets/screen_images.h"

#include "tests/ui/framework/screen_manager_fixture.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {
namespace {

class ScreenImagesTest : public ScreenManagerFixture {
protected:
    ScreenImagesTest() {
        folder.WritePicture("Car");
        folder.WritePicture("Track");
        // The cache already exists here, because members are initialised before the constructor's
        // body runs.
        Assign(*manager, "m_screenImages", images);
        // Counting starts after the set-up, so a test sees only the loads it caused.
        loader->loads = 0;
    }
    // This body runs before the members are destroyed, while the callbacks can still write to the
    // list of what was heard.
    ~ScreenImagesTest() override { Scene::Clear(); }  // pictures report their release, so they must go first

    /// Notes "<name> loaded", "<name> failed" and "<name> released".
    ImageActions Actions(std::string name) {
        // Each callback keeps its own copy of the name but only a pointer to the fixture, so none
        // may be called after the fixture is gone.
        return {.imageLoaded = [this, name](const auto&) { heard.push_back(name + " loaded"); },
                .imageReleased = [this, name] { heard.push_back(name + " released"); },
                .imageLoadFailed = [this, name] { heard.push_back(name + " failed"); }};
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
    UILoadedImage& AddImage(bool isActive = true) const {
        // Created inactive so that its services are injected before it can become active. With
        // isActive false it stays that way, as an element that has not yet appeared.
        SceneObject& object = SceneObject::CreateInactive("image");
        object.AddComponent<Image>();
        auto& image = object.AddComponent<UILoadedImage>();
        Scene::InjectBelow(object);
        object.SetActive(isActive);
        return image;
    }

    // The component belongs to an object in the scene; this is only a reference, which
    // Scene::Clear leaves dangling.
    ScreenImages& images = SceneObject::Create("images").AddComponent<ScreenImages>();
    std::vector<std::string> heard;
};

TEST_F(ScreenImagesTest, LoadsAPictureOnceForAllWhoAsk) {
    images.ResourcesLoad("Car", ScreenImageFlags::Card, Actions("first"));
    // Asked for before the first load has finished and with another flag, yet it must share that
    // load. Both callers are answered in the order they asked.
    images.ResourcesLoad("Car", ScreenImageFlags::Home, Actions("second"));
    EXPECT_THAT(Heard(), testing::IsEmpty());
    RunFrames(1);
    EXPECT_THAT(Heard(), testing::ElementsAre("first loaded", "second loaded"));
    // The picture is cached by now, so the answer comes within the call, without a frame.
    images.ResourcesLoad("Car", ScreenImageFlags::Card, Actions("third"));
    EXPECT_THAT(Heard(), testing::ElementsAre("third loaded"));
    EXPECT_EQ(loader->loads, 1);
}

TEST_F(ScreenImagesTest, EverybodyHearsOfAFailureAndMayTryAgain) {
    ExpectException("clumsy");
    // One caller's callback throws. The next one in line must still hear of the failure.
    ImageActions clumsy{.imageLoadFailed = [] { throw std::runtime_error("clumsy"); }};
    images.ResourcesLoad("Missing", ScreenImageFlags::Card, clumsy);
    images.ResourcesLoad("Missing", ScreenImageFlags::Card, Actions("second"));
    RunFrames(1);
    // Immediate needs no frame: the failure is reported before the call returns.
    images.ResourcesLoad("Missing", ScreenImageFlags::Card, Actions("third"), ScreenImages::ImageLoadType::Immediate);
    EXPECT_THAT(Heard(), testing::ElementsAre("second failed", "third failed"));
}

TEST_F(ScreenImagesTest, ClearsWhatIsMeantUnlessItIsPinnedOrNeeded) {
    bool isNeeded = true;
    ImageActions needed = Actions("car");
    needed.canImageBeReleased = [&] { return !isNeeded; };
    // Car carries two flags and may refuse its release through canImageBeReleased. Track carries
    // one flag and is pinned by the last argument.
    images.ResourcesLoad("Car", ScreenImageFlags::Card | ScreenImageFlags::Home, needed);
    images.ResourcesLoad("Track", ScreenImageFlags::Home, Actions("track"), ScreenImages::ImageLoadType::Queued, true);
    RunFrames(1);
    Heard();
    // Nothing goes: Car is still needed and Track is pinned.
    images.ClearAllCachedImages(false, false);
    EXPECT_THAT(Heard(), testing::IsEmpty());
    isNeeded = false;
    // With true, one flag in common is not enough: Car has Home but not Tutorial, so it stays
    // although nobody needs it now.
    images.ClearCachedImagesForFlags(ScreenImageFlags::Home | ScreenImageFlags::Tutorial, true, false);
    EXPECT_THAT(Heard(), testing::IsEmpty());
    // With false, Home alone is enough to release Car, even though it carries Card as well. Track
    // has Home too, but its pin holds.
    images.ClearCachedImagesForFlags(ScreenImageFlags::Home, false, false);
    EXPECT_THAT(Heard(), testing::ElementsAre("car released"));
    // The pin has to go first, or ClearImage would leave the picture in the cache.
    images.SetImageCachedUntilRelease("Track", false);
    images.ClearImage("Track", false);
    EXPECT_THAT(Heard(), testing::ElementsAre("track released"));
}

TEST_F(ScreenImagesTest, AnElementShowsItsPictureAndLetsItGoWhenNobodyNeedsIt) {
    UILoadedImage& first = AddImage();
    UILoadedImage& second = AddImage();
    first.Setup("Car", ScreenImageFlags::Card, false, [&](UILoadedImage&) { heard.emplace_back("shown"); });
    second.Setup("Car", ScreenImageFlags::Card);
    EXPECT_FALSE(first.IsImageLoaded());
    RunFrames(1);
    EXPECT_TRUE(first.IsImageLoaded() && first.LastImageLoadSucceeded() && second.IsImageLoaded());
    EXPECT_EQ(first.InternalImage()->GetColor(), Color(1, 1, 1));
    first.Setup("", ScreenImageFlags::Card);
    EXPECT_TRUE(first.IsImageLoaded());

    first.Clear();
    EXPECT_FALSE(first.IsImageLoaded());
    images.ResourcesLoad("Car", ScreenImageFlags::Card, Actions("still"));  // the second one needs it
    // "still loaded" is there without another frame, so clearing the first element has not thrown
    // the picture out of the cache.
    EXPECT_THAT(Heard(), testing::ElementsAre("shown", "still loaded"));
    // An inactive element no longer holds its picture. The cache may release it, and the element
    // must then know that it shows nothing.
    second.Owner().SetActive(false);
    images.ClearAllCachedImages(false, false);
    EXPECT_FALSE(second.IsImageLoaded());
}

TEST_F(ScreenImagesTest, AnElementMayGetItsPictureBeforeItFirstAppears) {
    UILoadedImage& image = AddImage(false);
    // The load ends while the element is inactive, and its result must still be there when it is
    // switched on.
    image.Setup("Car", ScreenImageFlags::Card);
    RunFrames(1);
    image.Owner().SetActive(true);
    EXPECT_TRUE(image.IsImageLoaded());
}

TEST_F(ScreenImagesTest, AFallbackTakesThePlaceOfAMissingPicture) {
    UILoadedImage& image = AddImage();
    // The failure callback calls Setup again on the same element, so a new request must be
    // possible from inside the report. The two frames leave time for both loads.
    image.Setup("Missing", ScreenImageFlags::Card, false, nullptr,
                [](UILoadedImage& failed) { failed.Setup("Car", ScreenImageFlags::Card); });
    RunFrames(2);
    EXPECT_TRUE(image.IsImageLoaded());

    int tries = 0;
    // The callback captures itself by reference in order to pass itself on, so it must stay alive
    // until the last load has ended.
    UILoadedImage::Callback tryAgain = [&](UILoadedImage& failed) {
        // The first two loads fail. The picture is written during the second report, so the third
        // load finds it.
        if (++tries == 2) {
            folder.WritePicture("Late");
        }
        failed.Setup("Late", ScreenImageFlags::Card, false, nullptr, tryAgain);
    };
    image.Setup("Late", ScreenImageFlags::Card, false, nullptr, tryAgain);
    RunFrames(5);
    EXPECT_TRUE(image.IsImageLoaded() && image.LastImageLoadSucceeded());

    // Track is the fallback for the missing name. The size ends up as the local scale, with 0 for
    // z.
    image.StartRoutine(UIUtils::LoadImageAsync(&image, "Missing", "Track", glm::vec2(2, 3)));
    RunFrames(4);
    EXPECT_TRUE(image.IsImageLoaded());
    EXPECT_EQ(image.GetTransform().LocalScale(), glm::vec3(2, 3, 0));
    image.StartRoutine(UIUtils::LoadImageAsync(&image, "Missing", ""));
    RunFrames(4);
    EXPECT_FALSE(image.IsImageLoaded());
}

/// Makes pictures, and counts how often they are held.
class Generator : public Object, public IDynamicImageGenerator {
public:
    // The handle is counted once on behalf of whoever asked, who has to give it back through
    // ReleaseTexture. It also keeps a pointer to this generator, which must therefore outlive it.
    std::shared_ptr<DynamicImageHandle> GetTextureForObject(const Param&) override {
        auto handle = std::make_shared<DynamicImageHandle>(std::make_shared<Texture>(Picture({2, 2})), this, 0);
        handle->IncrementReferenceCount();
        return handle;
    }
    void ReleaseTexture(DynamicImageHandle& handle) override { handle.DecrementReferenceCount(); }
    void Dispose() override {}
};

TEST_F(ScreenImagesTest, PicturesMadeAtRunTimeAreGivenBackOnce) {
    auto generator = std::make_shared<Generator>();
    SceneObject& object = SceneObject::CreateInactive("image");
    object.AddComponent<RawImage>();
    auto& image = object.AddComponent<UILoadedImage>();
    object.SetActive(true);
    // The test keeps the handle itself, so its count can still be read after the element has let
    // go.
    std::shared_ptr<DynamicImageHandle> handle = generator->GetTextureForObject({});
    image.Setup(handle);
    EXPECT_TRUE(image.LastImageLoadSucceeded());
    EXPECT_EQ(image.InternalRawImage()->GetTexture(), handle->Texture());
    image.BroadCastOnDisable();
    EXPECT_FALSE(image.IsImageLoaded());
    // The picture was already given back when the element was disabled. Clear must not do it
    // again, or the count would fall to -1.
    image.Clear();
    EXPECT_EQ(handle->ReferenceCount(), 0);
}

}  // namespace
}  // namespace gridlane
