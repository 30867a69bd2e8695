/*
 * Tries out buttons and input widgets by sending pointer, wheel and key events and letting frames
 * pass, then reading scale, colour, values or clicks. The button tests share one button, a count
 * of its clicks and its look at rest, to which it must return after being pressed or switched off.
 * A press plays over several frames, so the moment at which a test looks decides what it should
 * see. The other tests build their own layouts on the fixture's canvas.
 */
#include "platform/phone.h"
#include "spare/ui/pass_on_pointer_event.h"
#include "spare/ui/polygon_area.h"
#include "spare/ui/ui_clickable_collider.h"
#include "spare/ui/ui_pinch_scaler.h"
#include "tests/ui/lists/list_fixture.h"
#include "ui/widgets/input/ui_min_max_slider.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

class ButtonLookTest : public ListFixture {
protected:
    ButtonLookTest() : button(*Make("PlainButton").Find<Button>()), rest(Shown()) {
        button.clicked.Add(&canvas, [this] { ++clicks; });
        RunFrames(1);
    }
    /// The colour on the screen, which includes the engine's tint.
    Color Shown() const { return button.GetGraphic()->GetColor() * button.GetGraphic()->Tint(); }
    float Scale() const { return button.GetTransform().LocalScale().x; }

    Button& button;
    Color rest;
    int clicks = 0;
};

TEST_F(ButtonLookTest, AHeldButtonDipsSettlesAndIsDarkenedOnce) {
    Send(InputKind::PointerDown, Middle(button.Owner()));
    RunFrames(6);
    EXPECT_NEAR(Scale(), 0.9f, 0.001f);
    RunSeconds(0.5);
    EXPECT_FLOAT_EQ(Scale(), 0.95f);
    // Shown multiplies the graphic's colour by the engine's tint, so darkening through both would
    // give about 0.56 of the resting colour instead of 0.749.
    EXPECT_FLOAT_EQ(Shown().b, rest.b * 0.749f);
    Send(InputKind::PointerUp, Middle(button.Owner()));
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(Shown(), rest);
}

TEST_F(ButtonLookTest, AShortTapShowsTheWholePressAndKeepsAColourSetMeanwhile) {
    Tap(button.Owner());
    RunFrames(5);
    EXPECT_LT(Scale(), 0.95f);
    // The end of the press must take back only its own darkening; putting back a colour remembered
    // from the start would overwrite this green.
    button.GetGraphic()->SetColor({0, 1, 0});
    RunSeconds(0.2);
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(Shown(), Color(0, 1, 0));
}

TEST_F(ButtonLookTest, ItIsClickedAlsoWhenItHasShrunkAwayFromUnderTheFinger) {
    // Scaling works around the pivot, here a corner, so the position has to be corrected for the
    // button to shrink about its middle.
    button.Owner().GetRect()->SetPivot({1, 0});
    Rect before = BoundsOnScreen(button.Owner());
    // Two units inside the corner. At a scale of 0.9 each edge moves in by a twentieth of the
    // size, so on a button more than 40 units wide and high the finger ends up outside, and the
    // release still has to count as a click.
    Send(InputKind::PointerDown, before.min + 2.f);
    RunFrames(6);
    EXPECT_NEAR(glm::distance(Middle(button.Owner()), before.Center()), 0, 0.01f);
    Send(InputKind::PointerUp, before.min + 2.f);
    EXPECT_EQ(clicks, 1);
    RunSeconds(0.2);
    EXPECT_EQ(BoundsOnScreen(button.Owner()), before);
}

TEST_F(ButtonLookTest, OneThatIsDisabledOrSwitchedOffWhilePressedComesToRest) {
    Send(InputKind::PointerDown, Middle(button.Owner()));
    RunSeconds(0.3);
    button.SetInteractable(false);
    Send(InputKind::PointerUp, Middle(button.Owner()));
    Tap(button.Owner());
    RunFrames(8);
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(Shown(), rest.WithAlpha(0.5f));

    button.SetInteractable(true);
    Send(InputKind::PointerDown, Middle(button.Owner()));
    RunFrames(4);
    // No frame runs after this, so the look has to be reset at the moment of switching off.
    button.Owner().SetActive(false);
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(Shown(), rest);
}

TEST_F(ButtonLookTest, ATileInAListDoesNotGiveWayUnderADrag) {
    SceneObject& content = *Make("ListDown").FindChild("Content");
    SceneObject& tile = Assets::Get<ObjectTemplate>("SampleTile")->Instantiate(&content);
    tile.AddComponent<LayoutElement>().SetPreferredHeight(900);
    RunFrames(1);
    Send(InputKind::PointerDown, Middle(tile));
    // The drag begins before the press has had time to show, and from then on the touch belongs to
    // the list. The plain tap afterwards does shrink the tile.
    Send(InputKind::PointerMove, Middle(tile) + glm::vec2(0, 40));
    RunSeconds(0.4);
    EXPECT_EQ(tile.GetTransform().LocalScale().x, 1);
    Send(InputKind::PointerUp, Middle(tile));
    Tap(tile);
    RunFrames(3);
    EXPECT_LT(tile.GetTransform().LocalScale().x, 1);
}

using InputWidgetsTest = ListFixture;

TEST_F(InputWidgetsTest, AnOverlayPassesOnWhatIsAllowedAndNothingToAnEarlierTarget) {
    int clicks = 0;
    int heard = 0;
    SceneObject& list = Make("ListDown");
    SceneObject& button = Assets::Get<ObjectTemplate>("PlainButton")->Instantiate(list.FindChild("Content").Get());
    button.Find<LayoutElement>()->SetMinHeight(2000);
    button.Find<Button>()->clicked.Add(&canvas, [&] { ++clicks; });
    auto& overlay = AddImage("Overlay", canvas, 0, 0, 1920, 1080).AddComponent<PassOnPointerEvent>();
    overlay.AddEventListener(PointerEventKind::Click, &canvas, [&](PointerEvent) { ++heard; });

    Tap(list);
    EXPECT_EQ(clicks + heard, 0);
    overlay.SetMode(true, false);
    Tap(list);
    // Nothing clickable lies under this corner. The overlay hears the touch, but the button from
    // the tap before must not get a second click.
    Touch(5, 5);
    EXPECT_EQ(std::pair(clicks, heard), std::pair(1, 2));

    Drag(Middle(list), {0, 200}, 4);
    EXPECT_EQ(list.Find<ScrollView>()->NormalizedPosition().y, 1);
    overlay.SetMode(true, true);
    Drag(Middle(list), {0, 200}, 4);
    EXPECT_LT(list.Find<ScrollView>()->NormalizedPosition().y, 0.95f);
    RunSeconds(0.3);
    EXPECT_EQ(button.GetTransform().LocalScale().x, 1) << "it isn't left pressed";
}

TEST_F(InputWidgetsTest, APolygonCatchesOnlyWhatIsInsideIt) {
    std::vector<std::string> clicked;
    AddImage("Behind", canvas, 0, 0, 100, 100).AddComponent<Button>().clicked.Add(&canvas, [&] {
        clicked.push_back("behind");
    });
    SceneObject& shape = AddImage("Shape", canvas, 0, 0, 100, 100);
    // A square with a notch in its upper edge.
    shape.AddComponent<PolygonArea>().points = {{0, 0}, {50, -50}, {100, 0}, {100, -100}, {0, -100}};
    shape.AddComponent<UIClickableCollider>().clicked.Add(&canvas, [&] { clicked.push_back("shape"); });
    // Touches count y downwards and the points count it upwards. The notch is 50 deep at x = 50,
    // so a touch at 20 falls through it and one at 80 hits; at x = 5 it is only 5 deep, and 20
    // hits.
    Touch(50, 20);
    Touch(50, 80);
    Touch(5, 20);
    EXPECT_THAT(clicked, ElementsAre("behind", "shape", "shape"));
}

TEST_F(InputWidgetsTest, APinchStopsAtTheLargestScale) {
    auto& scaler = Add("Map", canvas, 0, 0, 500, 500).AddComponent<UIPinchScaler>();
    Input::Push({.kind = InputKind::KeyDown, .key = Key::LeftControl});
    Input::Push({.kind = InputKind::Scroll, .scroll = {0, 9}});
    RunFrames(2);
    EXPECT_EQ(scaler.GetTransform().LocalScale(), glm::vec3(1.5f, 1.5f, 1));
    scaler.ResetScale();
    EXPECT_EQ(scaler.GetTransform().LocalScale(), glm::vec3(1));
}

TEST_F(InputWidgetsTest, ARangeKeepsItsValuesInsideItsLimitsAlsoEqualOnes) {
    using Values = UIMinMaxSlider::MinMaxValues;
    auto& slider = *Make("RangeSlider").Find<UIMinMaxSlider>();
    // Each set reads minimum, maximum, lower limit, upper limit. Values outside are pulled to the
    // limits, and fractions become whole: 2.5 goes to 2, not 3, and 3.5 to 4.
    const std::pair<Values, Values> cases[] = {
        {{-10, 150, 0, 100}, {0, 100, 0, 100}}, {{2.5f, 3.5f, 0, 10}, {2, 4, 0, 10}}, {{1, 9, 5, 5}, {5, 5, 5, 5}}};
    for (const auto& [set, kept] : cases) {
        slider.SetValues(set);
        EXPECT_EQ(slider.Values(), kept) << set.ToString();
    }
    // Equal limits leave a span of 0, in which a position can't be turned into a share; the drag
    // has to leave 5 as it is.
    Drag(Middle(*slider.Owner().FindChild("Way/Min")), {100, 0}, 2);
    EXPECT_EQ(slider.Values(), (Values{5, 5, 5, 5}));
}

TEST_F(InputWidgetsTest, TheNearerHandleOfANarrowRangeMoves) {
    auto& slider = *Make("RangeSlider").Find<UIMinMaxSlider>();
    for (const char* handle : {"Way/Min", "Way/Max"}) {
        slider.SetValues(50, 53, 0, 100);
        RunFrames(1);
        float way = handle == std::string_view("Way/Min") ? -60.f : 60.f;
        // Each handle is pulled away from the other, and its partner must not be drawn along
        // although the two are only 3 apart on a range of 100.
        Drag(Middle(*slider.Owner().FindChild(handle)), {way, 0}, 4);
        EXPECT_EQ(slider.Values().minValue < 50, way < 0) << handle;
        EXPECT_EQ(slider.Values().maxValue > 53, way > 0) << handle;
    }
}

TEST_F(InputWidgetsTest, TheConnectionWarningFadesInAndEndsHidden) {
    SceneObject& object = Make("ConnectionWarning");
    auto shown = [&] { return object.FindChild("Warning")->IsActiveSelf() ? object.Find<CanvasGroup>()->Alpha() : 0; };
    RunSeconds(2);
    EXPECT_EQ(shown(), 0);
    Phone::Current().isConnected = false;
    RunSeconds(1.5);
    EXPECT_EQ(shown(), 1);
    Phone::Current().isConnected = true;
    RunSeconds(1.5);
    // Being transparent isn't enough at the end, the object has to be off; shown() can't tell the
    // two apart, as it gives 0 for both.
    EXPECT_FALSE(object.FindChild("Warning")->IsActiveSelf());
}

}  // namespace
}  // namespace gridlane
