/*
 * Drives controls as a user would, by pushing pointer, key and text events and running frames, and
 * also sets their values from code. Listen appends what a control's signal tells to one string,
 * and Told returns that string and empties it, so an expectation covers just what was told since
 * the last call and in which order. The scroll tests keep their own list of positions instead. A
 * touch hits what lies at its place, so elements sit apart or are destroyed before others take
 * their place.
 */
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/careful_button.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_field.h"
#include "engine/ui/toggle.h"
#include "tests/engine/ui/canvas_fixture.h"

namespace engine {
namespace {

struct ControlsTest : CanvasTest {
    std::string told;

    template <class Control, class Value>
    void Listen(Control& control, Signal<Value>& signal) {
        signal.Add(&control, [this](Value value) { told += Param(value).ToString() + " "; });
    }
    std::string Told() { return std::exchange(told, {}); }
    void Press(Key key) {
        Input::Push({.kind = InputKind::KeyDown, .key = key});
        RunFrames(1);
        Input::Push({.kind = InputKind::KeyUp, .key = key});
        RunFrames(1);
    }
    /// Within one frame, as a program that pastes does.
    void PressWithControl(Key key) {
        for (InputKind kind : {InputKind::KeyDown, InputKind::KeyUp}) {
            // The order is Control down, key down, Control up, key up. By the time the frame runs
            // Control is up again, so the field has to go by the order of events.
            for (Key each : {Key::LeftControl, key}) {
                Input::Push({.kind = kind, .key = each});
            }
        }
        RunFrames(1);
    }
    void Write(std::string text) {
        Input::Push({.kind = InputKind::Text, .text = std::move(text)});
        RunFrames(1);
    }
};

TEST_F(ControlsTest, ValuesSetByCodeAreToldOnceAndOnlyWhenTheyReallyChange) {
    Toggle& toggle = AddImage("toggle", canvas, 0, 0, 100, 100).AddComponent<Toggle>();
    Listen(toggle, toggle.changed);
    toggle.SetOn(true);
    toggle.SetOn(true);
    toggle.SetOnSilently(false);
    // It is already off since the silent call, so this tells nothing.
    toggle.SetOn(false);
    EXPECT_EQ(Told(), Param(true).ToString() + " ");

    Slider& slider = AddImage("slider", canvas, 0, 100, 100, 100).AddComponent<Slider>();
    Listen(slider, slider.changed);
    slider.SetRange(0, 10);
    slider.SetWholeNumbers(true);
    slider.SetValue(2.5f);  // a half is rounded to the even number
    slider.SetValue(2);
    slider.SetValue(99);
    // 99 was cut to 10, and so is 12: no change.
    slider.SetValue(12);
    slider.SetValueSilently(3);
    EXPECT_EQ(Told(), Param(2.f).ToString() + " " + Param(10.f).ToString() + " ");

    DropDown& dropDown = AddImage("drop", canvas, 0, 200, 100, 50).AddComponent<DropDown>();
    Listen(dropDown, dropDown.changed);
    dropDown.AddOptions({"a", "b", "c"});
    dropDown.SetValue(2);
    // There is no option 7. The value stays 2 and nothing is told.
    dropDown.SetValue(7);
    dropDown.ClearOptions();
    EXPECT_EQ(dropDown.Value(), 0);
    dropDown.AddOptions({"a", "b"});
    dropDown.SetValue(1);
    EXPECT_EQ(Told(), "2 1 ");
}

TEST_F(ControlsTest, AGroupHasOneToggleOnAndTellsBothHalvesOfAChange) {
    ToggleGroup& group = canvas.AddComponent<ToggleGroup>();
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) {
        toggles[i] = &AddImage("t", canvas, 100.f * static_cast<float>(i), 0, 100, 100).AddComponent<Toggle>();
        toggles[i]->SetGroup(group);
        Listen(*toggles[i], toggles[i]->changed);
    }
    toggles[0]->SetOn(true);
    Told();
    Touch(150, 50);
    EXPECT_EQ(group.Active(), toggles[1]);
    // The old toggle goes off before the new one goes on.
    EXPECT_EQ(Told(), Param(false).ToString() + " " + Param(true).ToString() + " ");
    // Touching the toggle that is on can't turn it off as long as the group doesn't allow none.
    Touch(150, 50);
    EXPECT_TRUE(toggles[1]->IsOn());
    group.allowsNone = true;
    Touch(150, 50);
    EXPECT_FALSE(group.Active());
}

TEST_F(ControlsTest, SlidersAndBarsFollowThePointer) {
    for (SlideDirection direction : {SlideDirection::LeftToRight, SlideDirection::RightToLeft}) {
        SceneObject& object = AddImage("slider", canvas, 0, 0, 200, 50);
        Slider& slider = object.AddComponent<Slider>();
        slider.SetDirection(direction);
        Point(InputKind::PointerDown, 50, 25);
        // 50 of 200 pixels is 0.25 from the left and 0.75 from the right.
        EXPECT_NEAR(slider.Value(), direction == SlideDirection::LeftToRight ? 0.25f : 0.75f, 0.001f);
        Point(InputKind::PointerMove, 150, 25);
        Point(InputKind::PointerUp, 150, 25);
        EXPECT_NEAR(slider.Value(), direction == SlideDirection::LeftToRight ? 0.75f : 0.25f, 0.001f);
        object.Destroy();
        RunFrames(1);
    }
}

TEST_F(ControlsTest, ATouchOnAnOptionChoosesItAndOneElsewhereCloses) {
    SceneObject& object = AddImage("drop", canvas, 100, 100, 200, 50);
    DropDown& dropDown = object.AddComponent<DropDown>();
    Listen(dropDown, dropDown.changed);
    dropDown.AddOptions({"a", "b", "c"});
    Touch(150, 125);
    ASSERT_TRUE(dropDown.IsOpen());
    Touch(900, 900);
    EXPECT_FALSE(dropDown.IsOpen());
    Touch(150, 125);
    RunFrames(1);
    Touch(150, 235);  // the second option of the list below the control
    EXPECT_FALSE(dropDown.IsOpen());
    EXPECT_EQ(Told(), "1 ");
}

TEST_F(ControlsTest, ATextFieldTooLowForALineIsWrittenAllTheSame) {
    SceneObject& object = Assets::Get<ObjectTemplate>("TextInput")->Instantiate(&canvas);
    TextField& field = *object.Find<TextField>();
    Label& content = *object.FindChild("Content")->Find<Label>();
    content.SetCutsOff(true);
    // Two units are lower than a line of text, and the label cuts off what doesn't fit. The field
    // must take the letters anyway.
    content.GetRectTransform().SetSize({500, 2});
    field.Activate();
    // The last byte is no UTF-8 and is dropped.
    Input::Push({.kind = InputKind::Text, .text = "ab\xff"});
    RunFrames(1);
    EXPECT_EQ(field.Text(), "ab");
}

TEST_F(ControlsTest, TheCaretOfAFieldThatIsActivatedBeforeItsLayoutIsInTheMiddle) {
    SceneObject& object = Assets::Get<ObjectTemplate>("TextInput")->Instantiate(&canvas);
    object.Find<TextField>()->Activate();
    // Resized after activation, so the caret has to be placed anew. The middle of 300 units is at
    // -150.
    object.GetRect()->SetSize({400, 300});
    RunFrames(2);
    const RectTransform& caret = *object.FindChild("Content/Caret")->GetRect();
    EXPECT_NEAR(caret.AnchoredPosition().y + caret.Size().y / 2, -150, 5);
}

TEST_F(ControlsTest, ATextFieldIsWrittenWithTheKeyboard) {
    SceneObject& object = AddImage("field", canvas, 0, 0, 400, 50);
    SceneObject& inner = SceneObject::CreateInactive("content", &object);
    inner.GetRect()->Stretch();
    Label& label = inner.AddComponent<Label>();
    inner.SetActive(true);
    TextField& field = object.AddComponent<TextField>();
    field.SetContent(label);
    Listen(field, field.changed);
    int ends = 0;
    field.ended.Add(&field, [&](const std::string&) { ++ends; });
    std::string entered;
    field.entered.Add(&field, [&](const std::string& text) { entered += text; });
    field.SetText("Gar");
    field.SetText("Gar");
    EXPECT_EQ(Told(), "Gar ");

    Write("lost");  // the field has no focus yet
    // Right of the short text, so the caret goes to its end.
    Touch(300, 25);
    Write("äg\U0001F697\u8ECAé");  // the font has no emoji and no Japanese
    Press(Key::Backspace);
    EXPECT_EQ(Told(), "Garägé Garäg ");
    Press(Key::Home);
    Press(Key::Delete);
    Write("<b>");
    EXPECT_EQ(field.Text(), "<b>aräg");
    EXPECT_EQ(label.LaidOut().characters, 7);  // tags count as plain text
    Touch(900, 900);
    EXPECT_EQ(ends, 1);

    field.SetText("a text that is surely longer than the field that shows it");
    field.Activate();
    Press(Key::End);
    // The content's own origin tells how far the text has been shifted; at the end of a long text
    // it is further left than at its start.
    glm::vec3 end = inner.GetRect()->PointToWorld({0, 0, 0});
    Press(Key::Home);
    EXPECT_GT(inner.GetRect()->PointToWorld({0, 0, 0}).x, end.x);  // the text moves so that the caret stays in view
    field.Deactivate();

    field.SetCharacterLimit(4);
    field.SetAccepts(TextField::Accepts::DecimalNumber);
    field.SetText("");
    field.Activate();
    // The letter a and the second point are refused, and -1.5 fills the limit of four, so 6 and 7
    // are refused too.
    Write("-1a.5.67");
    EXPECT_EQ(field.Text(), "-1.5");
    PressWithControl(Key::A);
    PressWithControl(Key::X);
    EXPECT_EQ(field.Text(), "");
    PressWithControl(Key::C);  // with nothing selected it must not empty the clipboard
    PressWithControl(Key::V);
    EXPECT_EQ(field.Text(), "-1.5");
    // Neither leaving the field nor editing it counts as entering; only the Enter key below does.
    EXPECT_EQ(entered, "");
    Press(Key::Enter);
    EXPECT_FALSE(field.IsActive());
    EXPECT_EQ(entered, "-1.5");
}

TEST_F(ControlsTest, ANumberStaysANumberHoweverItIsWritten) {
    SceneObject& object = Assets::Get<ObjectTemplate>("TextInput")->Instantiate(&canvas);
    TextField& field = *object.Find<TextField>();
    field.SetAccepts(TextField::Accepts::DecimalNumber);
    field.Activate();
    Write("1.2.3");
    EXPECT_EQ(field.Text(), "1.23");
    PressWithControl(Key::A);
    // Replaces the selected 1.23. Its point goes with it and doesn't stand in the way of the new
    // one.
    Write(".5");
    EXPECT_EQ(field.Text(), ".5");
    // The first round puts a minus in front. In the second nothing may stand before that minus, so
    // both characters are refused.
    for (const char* inFront : {"-", "-7"}) {
        Press(Key::Home);
        Write(inFront);
        EXPECT_EQ(field.Text(), "-.5");
    }
    field.SetText("");
    field.SetAccepts(TextField::Accepts::Digits);
    Write("-1.2");
    EXPECT_EQ(field.Text(), "12");
}

TEST_F(ControlsTest, ACarefulButtonTakesOnlyTapsThatAreMeantForWhatItDoes) {
    SceneObject& entry = Add("entry", canvas, 0, 0, 100, 100);
    SceneObject& object = AddImage("button", entry, 0, 0, 100, 100);
    CarefulButton& button = object.AddComponent<CarefulButton>();
    int taps = 0;
    button.clicked.Add(&button, [&] { ++taps; });
    auto expectPause = [&](const char* after) {
        Touch(50, 50);
        EXPECT_EQ(taps, 0) << after;
        // This press begins during the pause and ends after it. It must not count, yet the touches
        // right after it must, so the pause is over within about half a second.
        Point(InputKind::PointerDown, 50, 50);
        RunSeconds(0.5);
        Point(InputKind::PointerUp, 50, 50);
        EXPECT_EQ(taps, 0) << "it counts when a tap begins";
        Touch(50, 50);
        Touch(50, 50);
        EXPECT_EQ(std::exchange(taps, 0), 2) << after;
    };
    expectPause("it has just appeared");
    // Off and on without a frame between still counts as a new appearance, though only the parent
    // is switched.
    entry.SetActive(false);
    entry.SetActive(true);
    expectPause("it has come back");
    CarefulButton::NoteNewMeaning(entry);
    expectPause("it does something else");
}

struct ScrollTest : ControlsTest {
    ScrollTest() : view(AddImage("view", canvas, 0, 0, 200, 400).AddComponent<ScrollView>()) {
        content = Add("content", view.Owner(), 0, 0, 200, 1400).GetRect();
        view.SetContent(content);
        view.changed.Add(&view, [this](glm::vec2 position) { positions.push_back(position.y); });
        // The first frame settles the layout. What it told is cleared, so the tests see only their
        // own changes.
        RunFrames(1);
        positions.clear();
    }
    ScrollView& view;
    Ref<RectTransform> content;
    std::vector<float> positions;
};

TEST_F(ScrollTest, EveryChangeOfThePositionIsToldAlsoThoseByCodeAndLayout) {
    EXPECT_FLOAT_EQ(view.NormalizedPosition().y, 1);
    view.SetVerticalPosition(0.5f);
    // 1400 units of content in a view of 400 leave 1000 to scroll, and half of that is 500.
    EXPECT_FLOAT_EQ(content->AnchoredPosition().y, 500);
    ASSERT_EQ(positions.size(), 1u);
    EXPECT_FLOAT_EQ(positions[0], 0.5f);
    RunFrames(2);
    EXPECT_EQ(positions.size(), 1u);
    // Now 2000 can be scrolled. The content keeps its offset of 500, so the position becomes 1 -
    // 500 / 2000 = 0.75.
    content->SetSizeDelta({200, 2400});
    RunFrames(2);
    ASSERT_EQ(positions.size(), 2u);
    EXPECT_FLOAT_EQ(positions[1], 0.75f);
}

TEST_F(ScrollTest, ADragMovesItItGlidesOnAndSpringsBackFromItsEnds) {
    Point(InputKind::PointerDown, 100, 300);
    Point(InputKind::PointerMove, 100, 250);
    // The move to 250 only starts the drag; from there to 200 makes 50.
    Point(InputKind::PointerMove, 100, 200);
    EXPECT_FLOAT_EQ(content->AnchoredPosition().y, 50);  // counted from where the drag began
    Point(InputKind::PointerMove, 100, 150);
    Point(InputKind::PointerUp, 100, 150);
    float released = content->AnchoredPosition().y;
    RunFrames(5);
    EXPECT_GT(content->AnchoredPosition().y, released + 10);
    // Ends the glide, which would otherwise carry on into the next drag.
    view.StopMovement();

    view.SetVerticalPosition(1);
    Point(InputKind::PointerDown, 100, 100);
    Point(InputKind::PointerMove, 100, 120);
    // 200 units below the drag's start at 120, of which the content may follow between 50 and 150.
    Point(InputKind::PointerMove, 100, 320);
    EXPECT_LT(content->AnchoredPosition().y, -50);   // the content follows beyond its end
    EXPECT_GT(content->AnchoredPosition().y, -150);  // but less far than the finger
    Point(InputKind::PointerUp, 100, 320);
    RunSeconds(1);
    EXPECT_NEAR(content->AnchoredPosition().y, 0, 0.001f);
    EXPECT_EQ(view.Velocity(), glm::vec2(0));
}

TEST_F(ScrollTest, TheBarShowsAndSetsThePosition) {
    SceneObject& object = AddImage("bar", canvas, 300, 0, 20, 400);
    Scrollbar& bar = object.AddComponent<Scrollbar>();
    bar.SetDirection(SlideDirection::BottomToTop);
    bar.SetHandle(*AddImage("handle", object, 0, 0, 20, 0).GetRect());
    view.SetBars(nullptr, bar);
    RunFrames(1);
    EXPECT_FLOAT_EQ(bar.Value(), 1);
    EXPECT_FLOAT_EQ(bar.Size(), 400.f / 1400);
    bar.SetValue(0.25f);
    EXPECT_FLOAT_EQ(view.NormalizedPosition().y, 0.25f);
    // Raw events count from the bottom, so 1000 is 80 below the top and over the view.
    Input::Push({.kind = InputKind::Scroll, .position = {100, 1000}, .scroll = {0, -1}});
    RunFrames(1);
    EXPECT_LT(bar.Value(), 0.25f);
    // Three steps are 0, 0.5 and 1. The value is below 0.25, so 0 is nearest.
    bar.SetSteps(3);
    EXPECT_FLOAT_EQ(bar.Value(), 0);
}

}  // namespace
}  // namespace engine
