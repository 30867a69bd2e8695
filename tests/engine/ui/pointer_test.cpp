/*
 * Checks which objects a pointer hits and which events they hear in return. The tests push raw
 * input through the canvas fixture, and triggers append what they get to one shared text, so that
 * a single comparison covers the receiver, the kind and the order of events. Other tests ask for
 * the hits at a point directly, or look at pinching and at a button's clicks. Places given to the
 * fixture count from the top, while hits are asked for from the bottom of a screen 1080 high.
 */
#include "engine/ui/pointer.h"

#include "engine/program/program.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"
#include "engine/ui/mask.h"
#include "tests/engine/ui/canvas_fixture.h"

namespace engine {
namespace {

/// Records the pointer events that each object gets.
struct PointerTest : CanvasTest {
    // Grows by one "object.Kind " for each event heard, in the order of arrival.
    std::string heard;

    void Listen(SceneObject& object, std::initializer_list<PointerEventKind> kinds) {
        PointerTrigger& trigger = object.AddComponent<PointerTrigger>();
        for (PointerEventKind kind : kinds) {
            trigger.Add(kind, &object,
                        [this, kind, &object](PointerEvent&) { heard += object.Name() + "." + ToText(kind) + " "; });
        }
    }
    // Empties the record as it returns it, so each check sees just the events since the last one.
    std::string Heard() { return std::exchange(heard, {}); }
};

using enum PointerEventKind;

TEST_F(PointerTest, ADragFromOneWidgetToAnotherRaisesEachEventOnceInOrder) {
    SceneObject& card = AddImage("card", canvas, 100, 100, 100, 100);
    SceneObject& slot = AddImage("slot", canvas, 300, 100, 100, 100);
    for (SceneObject* object : {&card, &slot}) {
        Listen(*object, {Down, Up, Click, BeginDrag, Drag, EndDrag, Drop});
    }
    Point(InputKind::PointerDown, 150, 150);
    EXPECT_EQ(Heard(), "card.Down ");
    Point(InputKind::PointerMove, 155, 150);
    EXPECT_EQ(Heard(), "");  // not far enough for a drag
    Point(InputKind::PointerMove, 200, 150);
    EXPECT_EQ(Heard(), "card.BeginDrag card.Drag ");
    // The pointer is over the slot now, but the drag still belongs to the card where it began.
    Point(InputKind::PointerMove, 350, 150);
    EXPECT_EQ(Heard(), "card.Drag ");
    // The drop goes to what lies under the pointer and comes before the card's EndDrag, so a
    // dragged object can still learn there that it was dropped. There is no Click after a drag.
    Point(InputKind::PointerUp, 350, 150);
    EXPECT_EQ(Heard(), "card.Up slot.Drop card.EndDrag ");

    Touch(150, 150);
    EXPECT_EQ(Heard(), "card.Down card.Up card.Click ");
    // No move is sent between the two, so no drag begins and the slot hears of no drop.
    Point(InputKind::PointerDown, 150, 150);
    Point(InputKind::PointerUp, 350, 150);
    EXPECT_EQ(Heard(), "card.Down card.Up ");  // no click, because the finger left the card
}

TEST_F(PointerTest, WhatIsHeldWhileTheWindowIsMinimisedIsLetGoWithoutAClick) {
    SceneObject& button = AddImage("button", canvas, 0, 0, 100, 100);
    Listen(button, {Down, Up, Click});
    Input::Push({.kind = InputKind::KeyDown, .key = Key::LeftShift});
    Point(InputKind::PointerDown, 50, 50);
    // Pausing stands in for minimising the window. The release of the finger and the key may never
    // arrive then, so both must count as let go afterwards.
    Program::SetPaused(true);
    Program::SetPaused(false);
    RunFrames(2);
    EXPECT_EQ(Heard(), "button.Down button.Up ");
    EXPECT_TRUE(Input::Touches().empty());
    EXPECT_FALSE(Input::IsHeld(Key::LeftShift));
    // A later touch is a whole click again, so nothing of the broken one may linger.
    Touch(50, 50);
    EXPECT_EQ(Heard(), "button.Down button.Up button.Click ");
}

TEST_F(PointerTest, EventsGoToTheNearestObjectThatHandlesTheirKind) {
    SceneObject& list = AddImage("list", canvas, 0, 0, 400, 400);
    SceneObject& entry = AddImage("entry", list, 0, 0, 400, 100);
    // The icon is hit first but has no trigger. The click climbs to the entry, and the drag climbs
    // past the entry to the list, because each kind looks for its own handler.
    AddImage("icon", entry, 0, 0, 50, 50);
    Listen(list, {BeginDrag, Drag, EndDrag, Scroll});
    Listen(entry, {Click});
    Touch(25, 25);
    EXPECT_EQ(Heard(), "entry.Click ");
    Point(InputKind::PointerDown, 25, 25);
    Point(InputKind::PointerMove, 25, 75);
    Point(InputKind::PointerUp, 25, 75);
    EXPECT_EQ(Heard(), "list.BeginDrag list.Drag list.EndDrag ");  // no click, although the drag ends on the entry
}

TEST_F(PointerTest, OnlyWhatCatchesThePointerIsHitTheForemostFirst) {
    SceneObject& back = AddImage("back", canvas, 0, 0, 200, 200);
    SceneObject& window = Add("window", canvas, 0, 0, 100, 100);
    window.AddComponent<Mask>();
    // The image is larger than the masked window, so its right half sticks out of the mask. The
    // point at 150 lies on that half and the point at 50 does not.
    SceneObject& inside = AddImage("inside", window, 0, 0, 200, 200);
    SceneObject& glass = AddImage("glass", canvas, 0, 0, 200, 200);
    auto hits = [&](float left, float top) {
        std::string names;
        for (const PointerInput::Hit& hit : PointerInput::HitsAt({left, 1080 - top})) {
            names += hit.object->Name() + " ";
        }
        return names;
    };
    EXPECT_EQ(hits(50, 50), "glass inside back ");
    EXPECT_EQ(hits(150, 50), "glass back ");  // the mask hides `inside` here
    glass.Find<Image>()->SetCatchesPointer(false);
    EXPECT_EQ(hits(50, 50), "inside back ");
    // The group speaks for what is below it, so `inside` is no longer hit although its own image
    // still catches the pointer.
    window.AddComponent<CanvasGroup>().SetBlocksPointer(false);
    EXPECT_EQ(hits(50, 50), "back ");
    inside.Destroy();

    SceneObject& popup = Add("popup", back, 0, 0, 100, 100);
    Canvas& own = popup.AddComponent<Canvas>();
    popup.AddComponent<CanvasInput>();
    own.SetOverridesSorting(true);
    // A canvas with its own sorting leaves the order of the tree: at -1 the popup's content lies
    // behind `back`, although it is a descendant of it, and at 1 it lies in front.
    own.SetSortingOrder(-1);
    AddImage("content", popup, 0, 0, 100, 100);
    EXPECT_EQ(hits(50, 50), "back content ");
    own.SetSortingOrder(1);
    EXPECT_EQ(hits(50, 50), "content back ");
    // Without a working CanvasInput nothing on that canvas is hit, while the outer canvas goes on
    // as before.
    popup.Find<CanvasInput>()->SetEnabled(false);
    EXPECT_EQ(hits(50, 50), "back ");
    back.SetActive(false);
    EXPECT_EQ(hits(50, 50), "");
}

TEST_F(PointerTest, SwitchedOffInputEndsADragWithoutADrop) {
    SceneObject& card = AddImage("card", canvas, 0, 0, 200, 100);
    Listen(card, {Up, Click, Drag, EndDrag, Drop});
    Point(InputKind::PointerDown, 50, 50);
    Point(InputKind::PointerMove, 150, 50);
    // Drops the record of the drag so far, so that the next check sees just what switching off
    // causes.
    Heard();
    PointerInput::Enable(false);
    // The events come within the call, without a frame. The card also listens for Drop and lies
    // under the pointer, so the missing Drop shows that the drag was broken off.
    EXPECT_EQ(Heard(), "card.Up card.EndDrag ");
    Point(InputKind::PointerUp, 150, 50);
    Touch(50, 50);
    EXPECT_EQ(Heard(), "");
    PointerInput::Enable(true);
    Touch(50, 50);
    // Down is missing just because the card doesn't listen for it here.
    EXPECT_EQ(Heard(), "card.Up card.Click ");
}

TEST_F(PointerTest, NothingIsDroppedOnceTheDraggedObjectIsGone) {
    SceneObject& card = AddImage("card", canvas, 0, 0, 100, 100);
    SceneObject& slot = AddImage("slot", canvas, 300, 0, 100, 100);
    Listen(card, {Drag});
    Listen(slot, {Drop});
    Point(InputKind::PointerDown, 50, 50);
    Point(InputKind::PointerMove, 350, 50);
    card.Destroy();
    // Lets the destruction take effect before the pointer moves on. The release at 351 is on the
    // slot, which must still hear nothing.
    RunFrames(1);
    Point(InputKind::PointerMove, 351, 50);
    Point(InputKind::PointerUp, 351, 50);
    EXPECT_EQ(Heard(), "card.Drag ");
}

TEST_F(PointerTest, AnImageThatReplacesAnotherIsFoundThere) {
    SceneObject& object = AddImage("card", canvas, 0, 0, 100, 100);
    RunFrames(1);
    object.Find<Image>()->Destroy();
    RunFrames(1);
    object.AddComponent<Image>();  // usually gets the address of the old one
    // No frame runs after the new image is added, so the search must know of it at once. The
    // height 1030 is 50 below the upper edge.
    EXPECT_EQ(PointerInput::HitsAt({50, 1030}).size(), 1);
}

TEST_F(PointerTest, TwoFingersOrTheWheelWithControlPinch) {
    Point(InputKind::PointerDown, 100, 100, 0);
    Point(InputKind::PointerDown, 200, 100, 1);
    EXPECT_EQ(PointerInput::Pinch(), 0);
    Point(InputKind::PointerMove, 220, 100, 1);
    // The fingers were 100 apart and are now 120 apart, which is a change of 20 / 100 = 0.2.
    EXPECT_NEAR(PointerInput::Pinch(), 0.2f, 0.001f);
    Point(InputKind::PointerUp, 220, 100, 1);
    Point(InputKind::PointerUp, 100, 100, 0);
    // Begins a new frame, so that the fingers' pinch doesn't count towards the wheel's.
    RunFrames(1);
    Input::Push({.kind = InputKind::KeyDown, .key = Key::LeftControl});
    Input::Push({.kind = InputKind::Scroll, .scroll = {0, -1}});
    RunFrames(1);
    EXPECT_LT(PointerInput::Pinch(), 0);
}

TEST_F(PointerTest, AButtonAnswersOnlyWhileItIsInteractable) {
    SceneObject& panel = Add("panel", canvas, 0, 0, 400, 400);
    CanvasGroup& group = panel.AddComponent<CanvasGroup>();
    SceneObject& object = AddImage("button", panel, 0, 0, 100, 100);
    Button& button = object.AddComponent<Button>();
    int clicks = 0;
    button.clicked.Add(&object, [&] { ++clicks; });
    Touch(50, 50);
    EXPECT_EQ(clicks, 1);
    // The group disables the button from above, without touching the button's own switch. Either
    // one is enough to swallow a touch, as the next steps show.
    group.SetInteractable(false);
    EXPECT_EQ(button.State(), ControlState::Disabled);
    Touch(50, 50);
    EXPECT_EQ(clicks, 1);
    group.SetInteractable(true);
    button.SetInteractable(false);
    Touch(50, 50);
    button.SetInteractable(true);
    Touch(50, 50);
    EXPECT_EQ(clicks, 2);
    Point(InputKind::PointerDown, 50, 50);
    // Read without a frame in between, so the pressed colour must be set within the event itself.
    EXPECT_EQ(object.Find<Image>()->Tint(), button.Colors().pressed);  // without a fade
}

}  // namespace
}  // namespace engine
