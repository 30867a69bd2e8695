// The small components that hold, fit, turn and colour what a layout has.
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/ui/image.h"
#include "engine/view/display.h"
#include "engine/view/window.h"
#include "spare/ui/orientation_enforcer.h"
#include "spare/ui/picture_adjusters.h"
#include "spare/ui/rect_adjusters.h"
#include "spare/ui/ui_image_color_setter.h"
#include "spare/ui/ui_slider_mask.h"
#include "spare/ui/waiting_signs.h"
#include "tests/support/template_folder.h"
#include "ui/widgets/adjusters/picture_adjusters.h"

namespace gridlane {
namespace {

class AdjustersTest : public testing::Test, protected TestFrame {
protected:
    // Each call writes the same template name again, so a test that calls it in a loop relies on
    // getting the text it has just written and not an earlier one.
    SceneObject& Make(std::string_view json) {
        folder.Write("Layout", json);
        return Assets::Get<ObjectTemplate>("Layout")->Instantiate();
    }
    TemplateFolder folder;
};

TEST_F(AdjustersTest, ALockHoldsThePlaceOfItsMoment) {
    // The object is created at 0, has its first frame at 1, and is switched on again at 2.
    for (auto [moment, place] : {std::pair("OnAwake", 0.f), {"OnStart", 1.f}, {"OnEnable", 2.f}}) {
        SceneObject& object =
            Make(fmt::format(R"({{"UIRectTransformLockPosition": {{"m_lockEvent": "{}"}}}})", moment));
        object.GetTransform().SetPosition({1, 0, 0});
        RunFrames(1);
        object.SetActive(false);
        object.GetTransform().SetPosition({2, 0, 0});
        object.SetActive(true);
        // This move comes after the three moments, and the next frame has to undo it. OnAwake and
        // OnStart come once and keep 0 and 1, whereas OnEnable comes again when the object is
        // switched back on, so its place is replaced by 2.
        object.GetTransform().SetPosition({3, 0, 0});
        RunFrames(1);
        EXPECT_EQ(object.GetTransform().Position().x, place) << moment;
    }
}

TEST_F(AdjustersTest, PivotAndOrientationAreHeldAgainstOthers) {
    SceneObject& panel = Make(R"({"size": [100, 100], "OrientationEnforcer": {},
        "AnimationPivotEnforcer": {"m_pivotX": 1, "m_rectTransform": "."}})");
    panel.GetRect()->SetPivot({0.2f, 0.7f});
    Display::SetOrientation(ScreenOrientation::Portrait);
    RunFrames(1);
    EXPECT_EQ(panel.GetRect()->Pivot(), glm::vec2(1, 0));
    EXPECT_EQ(Display::Orientation(), ScreenOrientation::LandscapeLeft);
    // The orientation belongs to the whole display, so it has to be given free once the enforcer
    // is gone.
    panel.Destroy();
    RunFrames(1);
    EXPECT_EQ(Display::Orientation(), ScreenOrientation::AutoRotation);
}

TEST_F(AdjustersTest, ALayoutLiesElsewhereWhileTheScreenIsNarrow) {
    SceneObject& panel = Make(R"({"at": [8, 0], "size": [300, 100],
        "UINarrowScreenPlace": {"m_at": [0, 50], "m_size": [200, 400], "m_scale": 1.5}})");
    const RectTransform& rect = *panel.GetRect();
    // Kept to be restored at the end, as the window outlives the test.
    glm::ivec2 screen = Window::Get().Size();
    glm::vec2 shift(0);
    for (auto [shape, at, size, scale] :
         {std::tuple(glm::ivec2(1024, 768), glm::vec2(0, 50), glm::vec2(200, 400), 1.5f),
          {glm::ivec2(1280, 720), glm::vec2(8, 0), glm::vec2(300, 100), 1.f}}) {
        Window::Get().Resize(shape);
        RunFrames(1);
        EXPECT_EQ(rect.AnchoredPosition(), at + shift) << shape.x;
        EXPECT_EQ(rect.SizeDelta(), size) << shape.x;
        EXPECT_EQ(rect.LocalScale().x, scale) << shape.x;
        shift = {40, 0};  // as while its screen slides in
        // The object is moved by 40 while it has its narrow place, to (40, 50). Going back to the
        // wide shape must then end at (48, 0) and not at (8, 0): the component has to swap its own
        // share of the position and leave what others have added.
        panel.GetRect()->SetAnchoredPosition(at + shift);
    }
    Window::Get().Resize(screen);
}

TEST_F(AdjustersTest, APictureKeepsItsShapeWhileTheScreenIsNarrow) {
    SceneObject& tile = Make(R"({"size": [300, 100], "UINarrowScreenPlace": {"m_size": [200, 100]}, "children": {
        "Picture": {"RectTransform": {"anchorMin": [0, 0.5], "anchorMax": [1, 0.5]}, "size": [0, 100],
            "RawImage": {}, "UIRawImageAspectRatioFitter": {"m_matchToRectTransform": "Width"}}}})");
    SceneObject& picture = *tile.FindChild("Picture");
    // The texture is square and the picture is as wide as its tile, so its height has to follow
    // the tile's width, 300 and then 200.
    picture.Find<RawImage>()->SetTexture(std::make_shared<Texture>(Picture({16, 16})));
    picture.Find<UIRawImageAspectRatioFitter>()->Fit(false);
    glm::ivec2 screen = Window::Get().Size();
    for (auto [shape, size] : {std::pair(glm::ivec2(1280, 720), 300.f), {glm::ivec2(1024, 768), 200.f}}) {
        Window::Get().Resize(shape);
        RunFrames(2);
        EXPECT_EQ(picture.GetRect()->Size().y, size) << shape.x;
    }
    Window::Get().Resize(screen);
}

TEST_F(AdjustersTest, SignsOfWaitingFitTheirPlaceAndTurnByTimeOrByFrames) {
    SceneObject& frame = Make(R"({"size": [400, 200], "UILoadingSpinner": {"m_iconTransformFitter": "."},
        "TransformFitter": {"m_parentRectTransform": ".", "m_childTransform": "Ring"}, "children": {
        "Ring": {"size": [50, 50], "SpinningTween": {"m_rectTransform": ".", "m_speed": 30}},
        "Dots": {"Image": {}, "Throbber": {"Image": ".", "UpdateSpeed": 2}}}})");
    frame.Find<UILoadingSpinner>()->Fit();
    EXPECT_EQ(frame.FindChild("Ring")->GetRect()->Size(), glm::vec2(200));
    // Fifteen frames of 1/15 second make one second. The ring turns by time, 30 degrees a second,
    // and the dots by frames, 2 degrees in each, so both arrive at 30. The y of the right-hand
    // axis is then the sine, 0.5, and its sign tells the direction.
    RunFrames(15, 1.0 / 15);
    EXPECT_NEAR(frame.FindChild("Ring")->GetTransform().Right().y, -0.5f, 0.001f) << "30 degrees clockwise";
    EXPECT_NEAR(frame.FindChild("Dots")->GetTransform().Right().y, 0.5f, 0.001f) << "and 30 the other way";
}

TEST_F(AdjustersTest, AMaskOpensToAShareOfItsFirstSize) {
    SceneObject& object = Make(R"({"size": [400, 200], "UISliderMask": {"m_slideDirection": "VERTICAL"}})");
    UISliderMask& mask = *object.Find<UISliderMask>();
    // Shares are cut to the range from 0 to 1 and refer to the height of 200 at the start, not to
    // the current one: after -1 has closed the mask to 0, 1.5 still opens it to 200.
    for (auto [share, height] : {std::pair(0.25f, 50.f), {-1.f, 0.f}, {1.5f, 200.f}}) {
        mask.SetValue(share);
        EXPECT_EQ(object.GetRect()->Size(), glm::vec2(400, height));
        EXPECT_EQ(mask.Value(), height / 200);
    }
}

TEST_F(AdjustersTest, ASharedColourReachesHiddenImagesAndOutlivesOnesThatAreGone) {
    SceneObject& group = Make(R"({"UIImageColorSetter": {}, "children": {
        "Gone": {"Image": {}}, "Hidden": {"active": false, "Image": {}}}})");
    group.FindChild("Gone")->Destroy();
    RunFrames(1);
    group.Find<UIImageColorSetter>()->SetSharedColor({1, 0, 0});
    EXPECT_EQ(group.FindChild("Hidden")->Find<Image>()->GetColor(), Color(1, 0, 0));
}

TEST_F(AdjustersTest, ATrimmedSpriteLosesItsBorderForOneImageOnly) {
    auto framed = std::make_shared<Sprite>(std::make_shared<Texture>(Picture({16, 16})));
    framed->border = {1, 2, 3, 4};
    Image& image = *Make(R"({"Image": {"type": "Sliced"}, "UITrimSprite": {}})").Find<Image>();
    image.SetSprite(framed);
    RunFrames(1);
    EXPECT_EQ(image.Type(), ImageType::Simple);
    EXPECT_EQ(image.GetSprite()->corner, glm::vec2(1, 2));
    // 1 and 3 come off the width, 2 and 4 off the height: 16 - 4 is 12 and 16 - 6 is 10. Other
    // images can share the framed sprite, so the trimming has to work on a copy.
    EXPECT_EQ(image.GetSprite()->size, glm::vec2(12, 10));
    EXPECT_EQ(framed->size, glm::vec2(16));
}

}  // namespace
}  // namespace gridlane
