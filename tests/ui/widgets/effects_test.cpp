/*
 * Runs image effects and moving panels through whole frames and checks what comes out: pixels read
 * back from the window, particle positions, sizes and angles. The shader test builds its row of
 * pictures with AddPicture and then looks at single pixels through Drawn. The other tests read the
 * state of the objects instead. The components do their work as frames run, so a test changes a
 * value, lets frames pass and only then compares.
 */
#include "engine/view/particle_emitter.h"
#include "engine/view/window.h"
#include "spare/ui/picture_adjusters.h"
#include "spare/ui/skew_image.h"
#include "spare/ui/tilters.h"
#include "tests/ui/lists/list_fixture.h"
#include "ui/widgets/adjusters/picture_adjusters.h"
#include "ui/widgets/effects/particle_attractor.h"
#include "ui/widgets/effects/shader_controllers.h"

namespace gridlane {
namespace {

class EffectsTest : public ListFixture {
protected:
    /// Adds a white picture at the upper edge of the screen.
    template <class Shown = Image>
    Shown& AddPicture(float left, const char* material) {
        Shown& image = Add("Picture", canvas, left, 0, 100, 100).template AddComponent<Shown>();
        // The sprite is plain white, so a dark place in a picture comes from its material or its
        // shape.
        image.SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(Picture({4, 4}, {255, 255, 255, 255}))));
        image.SetMaterial(material ? Assets::Get<Material>(material) : nullptr);
        return image;
    }
    /// A letter for each place: "x" is light, "." dark.
    static std::string Drawn(std::initializer_list<glm::ivec2> places) {
        // Places are pixels of a window of this size, so it is set before the frames are drawn;
        // the 1079 below is its height less one.
        Window::Get().Resize({1920, 1080});
        Graphics::SetDrawing(true);
        RunFrames(2);
        Picture screen = Window::Get().Read();
        std::string seen;
        for (glm::ivec2 place : places) {
            // Places count y from the top and the picture that was read counts rows from the
            // bottom: y = 2 reads row 1077. Red alone is enough to tell white from black.
            seen += screen.At(place.x, 1079 - place.y).r > 128 ? 'x' : '.';
        }
        return seen;
    }
};

TEST_F(EffectsTest, CashArrivesAtItsPlaceInTimeAtAnyFrameRateAndThenIsGone) {
    constexpr glm::vec3 kPlace(6, 5.3f, 0);
    for (int rate : {15, 30, 60, 144}) {
        Ref<SceneObject> effect = Assets::Get<ObjectTemplate>("CashBoostFX")->Instantiate();
        auto attractor = effect->FindBelow<ParticleAttractor>(Inactive::Skip);
        attractor->SetAttractorPosition(kPlace);
        // A view of the emitter's own list, so size and positions follow the running effect. It
        // must not be read after the last RunSeconds, when the effect is gone.
        const std::vector<Particle>& notes = attractor->Owner().Find<ParticleEmitter>()->Particles();
        auto arrived = [&] {
            return std::ranges::count_if(
                notes, [&](const Particle& note) { return glm::distance(note.position, kPlace) < 0.6f; });
        };
        // 0.4 seconds at each rate, in whole frames: 6 frames at 15 per second, 57 at 144. No note
        // may be there yet. The next 4/3 seconds add 20 or 192 frames, after which all of them
        // must be.
        RunFrames(rate * 2 / 5, 1.0 / rate);
        EXPECT_EQ(arrived(), 0) << rate;
        RunFrames(rate * 4 / 3, 1.0 / rate);
        EXPECT_GT(notes.size(), 15u);
        EXPECT_EQ(arrived(), std::ssize(notes)) << rate;
        RunSeconds(1);
        EXPECT_FALSE(effect);
    }
}

TEST_F(EffectsTest, ShadersCutAndShadeOnlyTheirOwnImage) {
    // The black background makes every place that a shader cuts away read as dark.
    AddImage("Black", canvas, 0, 0, 1920, 1080).Find<Image>()->SetColor({0, 0, 0});
    auto& cut = AddPicture(0, "SliderMask").Owner().AddComponent<SpriteHorizontalSliderMaskController>();
    cut.SetLeftCutoffValue(0.2f);
    // The right cutoff counts from the right edge: 0.4 of 100 pixels hides what lies beyond x =
    // 60, so 55 is light and 65 dark. The left one hides what lies before 20.
    cut.SetRightCutoffValue(0.4f);
    // Uses the same material asset without a controller. It must stay light near both edges, at
    // 105 and 195, or the cutoffs have leaked into it.
    AddPicture(100, "SliderMask");
    AddPicture(200, "RoundCorners").Owner().AddComponent<UICardRoundCorners>();
    AddPicture(300, "RoundCorners").Owner().AddComponent<UICardVignette>();
    EXPECT_TRUE(AddPicture(400, "SliderMask").Owner().AddComponent<UICardRoundCorners>().IsError());
    auto& skewed = AddPicture<SkewImage>(600, nullptr);
    // The left edge leans by 20 to either side: at the top it moves right, so 610 is dark, and at
    // the bottom left, so 590 is light. The right edge stays at 700.
    Author(skewed, "m_skewVectorLeft", glm::vec2(20, 0));

    EXPECT_EQ(Drawn({{15, 50}, {25, 50}, {55, 50}, {65, 50}, {105, 50}, {195, 50}}), ".xx.xx");
    EXPECT_EQ(Drawn({{202, 2}, {250, 2}, {302, 2}, {350, 50}}), ".x.x");
    EXPECT_EQ(Drawn({{610, 2}, {590, 97}, {697, 2}, {703, 2}}), ".xx.");
}

TEST_F(EffectsTest, ARawImageIsFittedToItsPictureOnce) {
    SceneObject& object = SceneObject::Create("Picture", &Add("Frame", canvas, 0, 0, 400, 600));
    object.GetRect()->SetAnchors({0, 0.5f}, {1, 0.5f});
    object.GetRect()->SetSizeDelta({0, 0});
    auto& image = object.AddComponent<RawImage>();
    auto& fitter = object.AddComponent<UIRawImageAspectRatioFitter>();
    // The width stays at the frame's 400 and the height follows the picture: 20 by 10 gives 200. A
    // second picture changes nothing unless the fit is forced; then 10 by 10 gives 400.
    Author(fitter, "m_matchToRectTransform", UIRawImageAspectRatioFitter::MatchToRectTransform::Width);
    auto heightFor = [&](glm::ivec2 picture, bool force) {
        image.SetTexture(std::make_shared<Texture>(Picture(picture)));
        fitter.Fit(force);
        RunFrames(1);
        return object.GetRect()->Size().y;
    };
    EXPECT_EQ(heightFor({20, 10}, false), 200);
    EXPECT_EQ(heightFor({10, 10}, false), 200);
    EXPECT_EQ(heightFor({10, 10}, true), 400);
}

TEST_F(EffectsTest, AParallaxWindowSlidesWithTheImageAndStaysInThePicture) {
    SceneObject& object = SceneObject::Create("Picture", &canvas);
    auto& image = object.AddComponent<RawImage>();
    object.AddComponent<UIRawImageParallax>();
    // The window covers 0.8 of the picture, so its left side may lie between 0 and 0.2. Far
    // positions stop at these ends, and the middle gives 0.1.
    for (auto [x, left] : {std::pair(0.f, 0.1f), {5000, 0.2f}, {-5000, 0}}) {
        object.GetRect()->SetAnchoredPosition({x, 0});
        RunFrames(1);
        EXPECT_EQ(image.Window(), (Rect{{left, 0.1f}, {0.8f, 0.8f}}));
    }
}

TEST_F(EffectsTest, AMovedPanelLeansIntoItsWayAndRightsItself) {
    canvas.Find<Canvas>()->SetMode(CanvasMode::Camera);
    RectTransform& panel = *SceneObject::Create("Panel", &canvas).GetRect();
    RunFrames(1);
    panel.Owner().AddComponent<UIMoveTilter>();
    for (int frame = 0; frame < 20; ++frame) {
        panel.SetAnchoredPosition(panel.AnchoredPosition() - glm::vec2(16, 0));
        RunFrames(1);
    }
    EXPECT_NEAR(panel.LocalAngles().y, 11, 1);
    RunSeconds(5);
    EXPECT_NEAR(panel.LocalAngles().y, 0, 0.1f);
}

}  // namespace
}  // namespace gridlane
