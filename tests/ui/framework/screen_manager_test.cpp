/*
 * Drives a screen manager through switches, ways back and popups, and checks what is on top, what
 * can be seen, which events are told and whether input works again. Tests make a request, run
 * frames until the animations are over and compare names, or look in between to catch the states
 * on the way. Small screens and popups that call the manager from inside its own callbacks test
 * requests that arrive in the middle of another one. The last test compares the manager with a
 * simple model of the way back over random steps. Input given back at the end is the rule that
 * most tests share.
 */
#include "ui/framework/screen_manager.h"

#include <random>

#include "engine/assets/object_template.h"
#include "engine/program/input.h"
#include "engine/ui/control.h"
#include "engine/view/window.h"
#include "tests/support/heard_log.h"
#include "tests/ui/framework/screen_manager_fixture.h"

namespace gridlane {
namespace {

/// Notes events as "will in A", and what the screens' elements hear as "A hears ...".
class Listener : public Object {
public:
    std::vector<std::string> told;

private:
    // Drops the part up to the underscore and adds the screen's name: Screen_WillTransitionOut
    // with A becomes "WillTransitionOut A", and Popup_Closed with Popup becomes "Closed Popup". A
    // parameter that isn't a screen leaves the bare name, as in "Captured".
    void OnEvent(EnumValue code, const Param& parameter) {
        std::string name(code.type->NameOf(code.value));
        auto* screen = parameter.As<ScreenBase>();
        told.push_back(name.substr(name.find('_') + 1) + (screen ? " " + screen->Owner().Name() : ""));
    }
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this,
                                        {UIEventCode::Screen_WillTransitionIn, UIEventCode::Screen_WillTransitionOut,
                                         UIEventCode::Screen_HasTransitionedIn, UIEventCode::Screen_HasTransitionedOut,
                                         UIEventCode::Screen_IsReadyForOverlays, UIEventCode::Popup_Closed,
                                         UIEventCode::Popup_WillBecomeTopPopup, UIEventCode::ScreenShotBlur_Captured},
                                        &Listener::OnEvent);
};

class ScreenManagerTest : public ScreenManagerFixture {
protected:
    void Open(const std::string& popup) {
        manager->OpenPopup(popup);
        Settle();
    }
    // In the order of the manager's list, the top one last. Each name is followed by a space, the
    // last one too, and the expected strings have to match that.
    std::string Popups() const {
        std::string names;
        for (const Ref<PopupBase>& popup : manager->PopupsOpen()) {
            names += NameOf(popup) + " ";
        }
        return names;
    }
};

// Plain has no animation and arrives before A has finished leaving. Being ready for overlays is
// told last, when both are done, not when the new screen has arrived.
TEST_F(ScreenManagerTest, ASwitchTellsOfBothScreensAndGivesInputBackWhenBothAreDone) {
    manager->SwitchTo("A", "first");
    Settle();
    Listener listener;
    manager->SwitchTo("Plain");
    // Checked without a frame in between: input has to stop within the call, or a tap in the same
    // frame could start a second switch.
    EXPECT_FALSE(manager->InputEnabled() || PointerInput::IsEnabled());
    // A was opened with "first"; this makes sure that a switch without a parameter doesn't leave
    // an old one on the new top screen.
    EXPECT_TRUE(ScreenManager::IsScreenParameterNull(manager->TopScreen()->LastParameter()));
    Settle();
    EXPECT_THAT(listener.told,
                testing::ElementsAre("WillTransitionOut A", "WillTransitionIn Plain", "HasTransitionedIn Plain",
                                     "HasTransitionedOut A", "IsReadyForOverlays Plain"));
    EXPECT_TRUE(manager->InputEnabled() && PointerInput::IsEnabled());
    EXPECT_EQ(Shown(), "Plain");
    EXPECT_EQ(manager->TopScreen()->ScreenSpaceCamera(), cameras.RearLayers());
}

// The way is A, B, C, so going back gives B with "for B" and then A with "for A". The parameter is
// checked before any frame runs, so it has to be restored within the call.
TEST_F(ScreenManagerTest, GoingBackFollowsTheWayWithTheParametersOfThen) {
    HeardLog log;
    for (const char* name : {"A", "B", "C"}) {
        manager->SwitchTo(name, std::string("for ") + name);
        Settle();
    }
    for (const char* name : {"B", "A"}) {
        manager->SwitchBack();
        EXPECT_EQ(*manager->TopScreen()->LastParameter().As<std::string>(), std::string("for ") + name);
        Settle();
        EXPECT_EQ(Shown(), name);
    }
    // Nothing lies before A, so this is logged and changes nothing.
    manager->SwitchBack();
    EXPECT_THAT(log.Lines(), testing::ElementsAre("ScreenManager: Unable to switch back from screen A"));
}

// C is the topmost pushed screen, and D takes its place while A and B remain. E then replaces D,
// which must not stay behind half shown although it had hardly begun to come in.
TEST_F(ScreenManagerTest, PushedScreensStayBeneathTheOthers) {
    for (const char* name : {"A", "B", "C"}) {
        manager->PushScreen(name, {}, true);
    }
    Settle();
    manager->SwitchTo("D");
    manager->SwitchTo("E");  // before D has been seen
    Settle();
    EXPECT_EQ(Shown(), "A B E");
}

TEST_F(ScreenManagerTest, WaitsForAScreenThatIsStillBeingLoaded) {
    SceneObject& waitScreen = SceneObject::Create("Wait");
    Assign(*manager, "m_waitScreen", waitScreen);

    // The collection lists neither of these names, so the manager has to wait for them and shows
    // the wait screen.
    manager->SwitchTo("Late");
    manager->SwitchTo("Later");
    EXPECT_TRUE(waitScreen.IsActiveSelf());
    // A is there already, so it is shown at once and the two waiting requests are dropped.
    manager->SwitchTo("A");  // the last request counts
    EXPECT_FALSE(waitScreen.IsActiveSelf());
    EXPECT_EQ(Top(), "A");
    HeardLog log;
    manager->SwitchTo("Later");
    // Long enough for the manager to give up waiting. A remains on top throughout, so a failed
    // switch costs the player nothing but the wait.
    RunSeconds(3.1);
    EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("Unable to switch to screen Later")));
    EXPECT_FALSE(waitScreen.IsActiveSelf());
    EXPECT_EQ(Top(), "A");
    EXPECT_TRUE(manager->InputEnabled());
}

// The frame counts are shorter than the animations, so both turns hit a screen in motion. A is
// asked to come back while it leaves and has to end up fully shown, with B gone.
TEST_F(ScreenManagerTest, TurnsBackWhileScreensMove) {
    manager->SwitchTo("A");
    RunFrames(3);
    manager->SwitchTo("B");  // while A is still coming in
    RunFrames(2);
    manager->SwitchBack();  // while A is still leaving
    Settle();
    EXPECT_EQ(Shown(), "A");
    EXPECT_TRUE(manager->InputEnabled());
}

class SlowScreen : public ScreenBase {
    DESCRIBE(SlowScreen, ScreenBase)
public:
    // Static because the screen is created by a template and the test has to set the value before
    // it has the object. It outlives a test, so the test sets it at the start.
    static inline bool isReady = false;
    bool ReadyForTransitionIn() const override { return isReady; }
};
DESCRIBED(SlowScreen)

TEST_F(ScreenManagerTest, AScreenIsNotSeenBeforeItIsReady) {
    folder.Write("Slow", R"({"Canvas": {"mode": "Camera"}, "SlowScreen": {}, "Animator": {"animation": "Screen"}})");
    Ref<ScreenManager> other = AddManager("Other", {"A", "Slow"});
    SlowScreen::isReady = false;
    other->SwitchTo("Slow");
    Settle();
    // Even after a full second the screen is on top but transparent, and input stays off until it
    // is ready.
    EXPECT_EQ(other->TopScreen()->GetCanvasGroup()->Alpha(), 0);
    EXPECT_FALSE(other->InputEnabled());
    other->SwitchTo("A");  // a screen that isn't ready can be left again
    Settle();
    EXPECT_TRUE(other->InputEnabled());
    other->SwitchTo("Slow");
    // Set after the switch was requested: the manager has to keep asking, since a single question
    // at the start would leave the screen hidden if it came too early.
    SlowScreen::isReady = true;
    Settle();
    EXPECT_EQ(other->TopScreen()->GetCanvasGroup()->Alpha(), 1);
}

class SignpostScreen : public ScreenBase {
    DESCRIBE(SignpostScreen, ScreenBase)
public:
    // Asks for another screen while the manager is still filling this one, so the second switch
    // begins inside the first.
    void OnRefreshContent(const Param& parameter) override {
        ScreenBase::OnRefreshContent(parameter);
        m_screenManager->ShowScreen("B");
    }
};
DESCRIBED(SignpostScreen)

class DeadEndScreen : public ScreenBase {
    DESCRIBE(DeadEndScreen, ScreenBase)
public:
    // Goes back from within the call that reports the arrival, when the switch that brought it
    // here may not be finished.
    void OnHasTransitionedIn() override {
        ScreenBase::OnHasTransitionedIn();
        m_screenManager->SwitchBack();
    }
};
DESCRIBED(DeadEndScreen)

class DetourScreen : public ScreenBase {
    DESCRIBE(DetourScreen, ScreenBase)
public:
    // Asks for C while the manager is busy replacing this screen with another one.
    void OnWillTransitionOut() override {
        ScreenBase::OnWillTransitionOut();
        m_screenManager->ShowScreen("C");
    }
};
DESCRIBED(DetourScreen)

class NothingToSayPopup : public PopupBase {
    DESCRIBE(NothingToSayPopup, PopupBase)
public:
    // Closes the popup while it is being filled, before it has been shown.
    void OnRefreshContent(const Param& parameter) override {
        PopupBase::OnRefreshContent(parameter);
        ClosePopup();
    }
};
DESCRIBED(NothingToSayPopup)

TEST_F(ScreenManagerTest, AScreenMayLeaveAsSoonAsItHasArrived) {
    manager->SwitchTo("A");
    Settle();
    folder.Write("DeadEnd",
                 R"({"Canvas": {"mode": "Camera"}, "DeadEndScreen": {}, "Animator": {"animation": "Screen"}})");
    // A second manager serves to load the new screen, as the first one's list is fixed by the
    // fixture. Its screen is then handed to the first manager's collection.
    Ref<ScreenManager> other = AddManager("Other", {"DeadEnd"});
    manager->Owner().Find<ScreenCollection>()->AddScreens(*other->Owner().Find<ScreenCollection>());
    manager->SwitchTo("DeadEnd");
    Settle();
    // DeadEnd arrives and at once goes back to A, the screen before it.
    EXPECT_EQ(Shown(), "A");
    EXPECT_TRUE(manager->InputEnabled());
}

TEST_F(ScreenManagerTest, AScreenThatIsLeavingMaySendThePlayerElsewhere) {
    folder.Write("Detour", R"({"Canvas": {"mode": "Camera"}, "DetourScreen": {}})");
    manager->Owner().Find<ScreenCollection>()->AddScreen("Detour", *Assets::Get<ObjectTemplate>("Detour"));
    manager->PushScreen("A", {}, true);
    manager->PushScreen("Detour", {}, true);
    Settle();
    // Leaving for B calls Detour, which asks for C. The later request wins: B must not remain, and
    // A still lies beneath, hence "A C".
    manager->SwitchTo("B");
    Settle();
    EXPECT_EQ(Shown(), "A C");
    EXPECT_TRUE(manager->InputEnabled());
}

TEST_F(ScreenManagerTest, WhatIsBeingFilledMaySendThePlayerOn) {
    manager->PushScreen("A", {}, true);
    manager->PushScreen("C", {}, true);
    Settle();
    folder.Write("Signpost",
                 R"({"Canvas": {"mode": "Camera"}, "SignpostScreen": {}, "Animator": {"animation": "Screen"}})");
    Ref<ScreenManager> other = AddManager("Other", {"Signpost"});
    Ref<ScreenCollection> screens = manager->Owner().Find<ScreenCollection>();
    screens->AddScreens(*other->Owner().Find<ScreenCollection>());
    // Signpost takes the place of C and asks for B while being filled, so B ends up above A.
    // Neither C nor Signpost may still be seen.
    manager->SwitchTo("Signpost");
    Settle();
    EXPECT_EQ(Shown(), "A B");
    EXPECT_TRUE(manager->InputEnabled());

    folder.Write("NothingToSayPopup", R"({"Canvas": {"mode": "Camera"}, "NothingToSayPopup": {}})");
    manager->OpenPopup("NothingToSayPopup");
    Settle();
    EXPECT_FALSE(manager->IsPopupOpen());
    EXPECT_TRUE(manager->InputEnabled());
}

// Follows two popups from request to close. Each one raises the sorting order by one, 11 and then
// 12, and the modifier falls to 1 and to 0 as they close.
TEST_F(ScreenManagerTest, PopupsStackAboveTheScreenAndItsBlurredPicture) {
    manager->SwitchTo("A");
    Settle();
    Listener listener;
    int loaded = 0;
    int closed = 0;
    manager->OpenPopup("Popup", "hello", [&](PopupBase&) { ++loaded; }, [&] { ++closed; });
    // The same popup is asked for while the first request is still loading. It is dropped, and its
    // callback isn't called either, which is why loaded stays at 1.
    manager->OpenPopup("Popup", "again", [&](PopupBase&) { ++loaded; });
    // After one frame nothing is open yet, but input and the back button are already off.
    // Otherwise the player could act on the screen beneath while the popup is loading.
    RunFrames(1);
    EXPECT_FALSE(manager->IsPopupOpen() || manager->InputEnabled() || manager->IsAndroidBackButtonAvailable());
    Settle();
    EXPECT_EQ(loaded, 1);
    EXPECT_EQ(manager->FocusedScreen(), manager->TopPopup());
    EXPECT_EQ(manager->TopPopup()->GetHighestCanvasSortingOrder(), 11);
    EXPECT_TRUE(cameras.PopupLayers()->IsEnabled());

    Ref<PopupBase> first = manager->TopPopup();
    Open("Popup2");
    EXPECT_EQ(manager->TopPopup()->GetHighestCanvasSortingOrder(), 12);
    // The lower popup moves to another camera while a second one lies above it, and returns to the
    // popup camera when it is on top again.
    EXPECT_EQ(first->Canvases()[0]->GetCamera(), cameras.FrontLayers());
    EXPECT_EQ(std::ranges::count(listener.told, "Captured"), 1);  // the second shows the same picture
    // Emptied so that front() below is the first event of the closing. The popup beneath hears of
    // its new place before anything else is told.
    listener.told.clear();
    manager->TopPopup()->ClosePopup();
    RunFrames(2);
    EXPECT_FALSE(manager->IsAndroidBackButtonAvailable());  // a second press would leave the other one as well
    Settle();
    EXPECT_TRUE(manager->IsAndroidBackButtonAvailable());
    EXPECT_EQ(listener.told.front(), "WillBecomeTopPopup Popup");
    EXPECT_EQ(first->Canvases()[0]->GetCamera(), cameras.PopupLayers());
    EXPECT_EQ(manager->PopupSortingOrderModifier(), 1);
    first->ClosePopup();
    Settle();
    EXPECT_EQ(closed, 1);
    // The popup object is destroyed after closing, so the reference held here has turned empty.
    EXPECT_FALSE(first || manager->IsPopupOpen() || cameras.PopupLayers()->IsEnabled());
    EXPECT_EQ(manager->PopupSortingOrderModifier(), 0);
}

// A second request for the popup that is already on top is dropped. With CardUpgradePopup above
// it, one more CardInfoPopup may open, but the request after that finds it on top again and is
// dropped, which leaves three.
TEST_F(ScreenManagerTest, OnlyTheViewOfACardOpensTwice) {
    Open("CardInfoPopup");
    Open("CardInfoPopup");
    EXPECT_EQ(Popups(), "CardInfoPopup ");
    Open("CardUpgradePopup");
    Open("CardInfoPopup");
    Open("CardInfoPopup");
    EXPECT_EQ(Popups(), "CardInfoPopup CardUpgradePopup CardInfoPopup ");
}

// PlainPopup needs no blurred picture and could come in first, yet it has to queue behind the two
// that wait for one.
TEST_F(ScreenManagerTest, PopupsThatWaitForThePictureComeInTheirOrder) {
    manager->OpenPopup("Popup");
    manager->OpenPopup("Popup2");
    manager->OpenPopup("PlainPopup");
    Settle();
    EXPECT_EQ(Popups(), "Popup Popup2 PlainPopup ");
    EXPECT_TRUE(manager->InputEnabled());
}

TEST_F(ScreenManagerTest, WhatLeavesBeforeItHasArrivedGivesInputBack) {
    Listener listener;
    // Runs in the callback that reports the loading, so the popup is closed before its way in has
    // ended. Each one still has to tell of its closing exactly once.
    auto closeAtOnce = [](PopupBase& popup) { popup.ClosePopup(); };
    manager->OpenPopup("Popup", {}, closeAtOnce);
    manager->OpenPopup("PlainPopup", {}, closeAtOnce);
    Settle();
    EXPECT_EQ(std::ranges::count(listener.told, "Closed Popup"), 1);
    EXPECT_EQ(std::ranges::count(listener.told, "Closed PlainPopup"), 1);
    EXPECT_EQ(Shown(), "");
    EXPECT_TRUE(manager->InputEnabled());

    manager->OpenPopup("Popup");
    RunFramesUntil([&] { return manager->IsPopupOpen(); });
    // The forced close comes as soon as the popup is in the list, while its animation is still
    // running. What was counted as coming in mustn't keep input off.
    manager->ClosePopup(manager->TopPopup(), true);
    Settle();
    EXPECT_TRUE(manager->InputEnabled());
}

TEST_F(ScreenManagerTest, AClosingPopupTakesNoSecondTap) {
    folder.Write("Question", R"({"RectTransform": {}, "Canvas": {"mode": "Camera"}, "CanvasInput": {},
        "PopupBase": {}, "Animator": {"animation": "Screen"}, "children": {"Yes": {"Image": {}, "Button": {"clicked": "ClosePopup"}}}})");
    Open("Question");
    int taps = 0;
    auto yes = manager->TopPopup()->Owner().FindBelow<Button>(Inactive::Skip);
    // A second listener beside the template's ClosePopup, so the count shows how often the button
    // reacted.
    yes->clicked.Add(manager.Get(), std::function<void()>([&] { ++taps; }));
    // Two full taps in the middle of the screen, one event in each frame. The first starts the
    // closing; the second falls into the closing animation and must not reach the button.
    for (InputKind kind :
         {InputKind::PointerDown, InputKind::PointerUp, InputKind::PointerDown, InputKind::PointerUp}) {
        Input::Push({.kind = kind, .position = glm::vec2(Window::ScreenSize()) / 2.0f});
        RunFrames(1);
    }
    EXPECT_EQ(taps, 1);
    Settle();
    EXPECT_FALSE(manager->IsPopupOpen());
}

// Three ways to fail: an empty name, a name without a template, and a template without a popup.
// Each logs one line and has to undo the input stop that began with the request.
TEST_F(ScreenManagerTest, APopupThatCantBeOpenedIsToldAndGivesInputBack) {
    HeardLog log;
    manager->OpenPopup("");
    Open("Missing");
    Open("NoPopup");
    EXPECT_THAT(log.Lines(), testing::ElementsAre("Unable to load popup named: ", "Unable to load popup named: Missing",
                                                  "NoPopup does not have a PopupBase derived behaviour at its root."));
    EXPECT_TRUE(manager->InputEnabled());
    EXPECT_FALSE(manager->IsAnyPopupLoadingOrActive());
}

// Both managers share the cameras and hear the same global events. Closing one popup must be told
// once, not once for each manager, and the manager without popups must not switch off the popup
// camera while Popup is still open.
TEST_F(ScreenManagerTest, EachManagerMindsItsOwnPopups) {
    Ref<ScreenManager> boot = AddManager("Boot", {"A"});
    Settle();
    Listener listener;
    Open("Popup");
    Open("Popup2");
    EXPECT_EQ(boot->NumPopupsOpen(), 0);
    manager->TopPopup()->ClosePopup();
    Settle();
    EXPECT_EQ(std::ranges::count(listener.told, "Closed Popup2"), 1);
    EXPECT_TRUE(cameras.PopupLayers()->IsEnabled());
}

TEST_F(ScreenManagerTest, InputIsGivenBackOnlyWhenNothingComesOrGoes) {
    // Goes through the global router, as code without access to the manager would ask.
    auto ask = [](bool enable) { Route(UIEventCode::Screen_EnableInput, enable); };
    ask(false);
    EXPECT_FALSE(manager->InputEnabled());
    ask(true);
    EXPECT_TRUE(manager->InputEnabled());
    manager->OpenPopup("Popup");
    // The popup is still loading, so the wish to enable input isn't granted yet.
    ask(true);
    EXPECT_FALSE(manager->InputEnabled());
    Settle();
    // With the lock set, a switch no longer touches input: it was on and stays on although A is
    // coming in.
    manager->SetInputLocked(true);
    manager->SwitchTo("A");
    EXPECT_TRUE(manager->InputEnabled());
}

/// Does whatever players, answers of the server and impatient code may do, in any order.
TEST_F(ScreenManagerTest, SurvivesTenThousandRandomSteps) {
    std::mt19937 random(7);  // NOLINT: the same steps each time
    auto pick = [&](const std::vector<std::string>& names) { return names[random() % names.size()]; };
    manager->PushScreen("E", {}, true);
    Settle();
    // The model's idea of the top screen, changed only by the steps that the manager should obey.
    std::string expected = "E";
    // For each screen, the one that going back leads to. E is never switched to by name, so it has
    // no entry and the way back ends there.
    std::map<std::string, std::string> wayBack;
    for (int step = 0; step < 10'000; ++step) {
        switch (random() % 8) {
            case 0: {
                std::string name = pick({"A", "B", "C", "D", "Plain", "Missing"});
                Ref<ScreenBase> screen = manager->GetScreen(name);
                // Asked before SwitchTo, which itself sets the screen in motion. A switch counts
                // when the screen is loaded, at rest and not already on top. Going from E to A
                // notes wayBack["A"] = "E" and makes A the expected one. The manager gets the
                // other requests too and has to ignore them.
                if (screen && !screen->IsTransitioning() && name != expected) {
                    wayBack[name] = std::exchange(expected, name);
                }
                manager->SwitchTo(name);
                break;
            }
            case 1:
                if (!wayBack[expected].empty()) {
                    // The exchange empties the entry of the screen being left before expected
                    // changes. From A this gives E and clears the way of A, so the same step isn't
                    // taken back twice.
                    expected = std::exchange(wayBack[expected], "");
                    manager->SwitchBack();
                }
                break;
            case 2:
            case 3:
                // One to five frames, chosen anew for each request, so a later popup may be
                // answered before an earlier one.
                loader->framesToWait = 1 + static_cast<int>(random() % 5);
                manager->OpenPopup(pick({"Popup", "Popup2", "PlainPopup", "CardInfoPopup", "NoPopup", "Missing"}));
                break;
            case 4:
            case 5:
                if (manager->NumPopupsOpen() > 0) {
                    bool force = random() % 8 == 0;
                    // Takes any open popup, not just the top one, and about one in eight is closed
                    // by force. It may already be closing from an earlier step.
                    manager->ClosePopup(manager->PopupsOpen()[random() % manager->PopupsOpen().size()], force);
                }
                break;
            case 6:
                // May ask for input while something is moving, or leave it switched off.
                Route(UIEventCode::Screen_EnableInput, random() % 2 == 0);
                break;
            case 7:
                // Between 0 and 19 frames; with 0 the next step falls into the same frame as the
                // last.
                RunFrames(static_cast<int>(random() % 20));
                break;
        }
        // Holds after every step, in mid-animation too, because the top screen changes with the
        // request and not when the movement ends.
        ASSERT_EQ(Top(), expected) << step;
        // True at steps 499, 999 and so on, 20 times in all. What can only be said of a manager at
        // rest is checked here.
        if (step % 500 == 499) {
            Settle();
            // The last random wish may have been to disable input, so it is asked for again before
            // the check.
            Route(UIEventCode::Screen_EnableInput, true);
            ASSERT_TRUE(manager->InputEnabled() && PointerInput::IsEnabled()) << step;
            ASSERT_FALSE(manager->IsScreenOrPopupTransitioning()) << step;
            ASSERT_TRUE(manager->TopScreen()->HasTransitionedIn()) << step;
            // Built and joined in the same way as Shown() does it, so the texts match whatever the
            // order. The screen counts as seen even with popups above it, and popups of the same
            // name are counted singly.
            std::multiset<std::string> wanted = {expected};
            for (const Ref<PopupBase>& popup : manager->PopupsOpen()) {
                ASSERT_TRUE(popup && popup->HasTransitionedIn()) << step;
                wanted.insert(NameOf(popup));
            }
            ASSERT_EQ(Shown(), fmt::format("{}", fmt::join(wanted, " "))) << step;
            ASSERT_EQ(manager->TopPopup(), manager->NumPopupsOpen() ? manager->PopupsOpen().back() : nullptr);
            // Checks one direction only: an open popup needs the camera, but nothing is said about
            // the camera when no popup is open.
            ASSERT_TRUE(cameras.PopupLayers()->IsEnabled() || !manager->IsPopupOpen()) << step;
        }
    }
}

}  // namespace
}  // namespace gridlane
