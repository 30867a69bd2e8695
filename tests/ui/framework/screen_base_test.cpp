/*
 * Checks the base classes of screens and popups directly, mostly without a real screen manager.
 * The fixture offers an inactive root object: tests add canvases and the screen to it, switch it
 * on, and then call the transition and refresh methods themselves in the order a manager would.
 * Closing is checked with a manager that just takes notes, and track events with a listener on the
 * event router. Time moves only through RunSeconds and RunFrames, so fades and delays can be
 * checked at exact moments.
 */
#include "ui/framework/screen_base.h"

#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/ui/label.h"
#include "engine/ui/sliding_content.h"
#include "engine/view/window.h"
#include "foundation/events/event_router.h"
#include "ui/framework/efficient_screen_base.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_screen_with_track.h"

namespace gridlane {
namespace {

class ScreenBaseTest : public testing::Test, protected TestFrame {
protected:
    // The tag is given before the canvas is added, as it can exclude a canvas from the screen's
    // handling.
    static Canvas& AddCanvas(SceneObject& parent, CanvasMode mode, int order, std::string tag = "") {
        SceneObject& object = SceneObject::Create("canvas", &parent);
        object.SetTag(std::move(tag));
        auto& canvas = object.AddComponent<Canvas>();
        canvas.SetMode(mode);
        canvas.SetSortingOrder(order);
        return canvas;
    }
    // Inactive at first, so that a test can add all parts before the screen starts up and gathers
    // them.
    SceneObject& root = SceneObject::CreateInactive("screen");
    Camera& camera = SceneObject::Create("camera").AddComponent<Camera>();
};

TEST_F(ScreenBaseTest, CanvasesGetTheirCameraAndOrderAllTogether) {
    Canvas& first = AddCanvas(root, CanvasMode::Camera, 0);
    Canvas& second = AddCanvas(root, CanvasMode::Camera, 2);
    Canvas& overlay = AddCanvas(root, CanvasMode::Overlay, 7);
    Canvas& excluded = AddCanvas(root, CanvasMode::Camera, 8, "ExcludeCanvas");
    auto& popup = root.AddComponent<PopupBase>();
    // The popup hasn't started yet and knows no canvas, hence -1.
    EXPECT_EQ(popup.GetHighestCanvasSortingOrder(), -1);
    root.SetActive(true);
    popup.SetScreenSpaceCamera(camera, popup.CameraPlaneDistance(), 30);
    // The second call has to replace the first, not add to it. The orders are worked out from the
    // original 0 and 2, so the canvases keep their gap of 2 and end at 14 and 16.
    popup.SetScreenSpaceCamera(camera, popup.CameraPlaneDistance(), 3);
    EXPECT_EQ(first.SortingOrder(), 14);
    EXPECT_EQ(second.SortingOrder(), 16);
    EXPECT_EQ(second.PlaneDistance(), 5);
    EXPECT_EQ(second.GetCamera(), &camera);
    // An overlay canvas needs no camera and keeps its order. The tagged one is left without a
    // camera as well, though its mode would call for one.
    EXPECT_EQ(overlay.SortingOrder(), 7);
    EXPECT_FALSE(overlay.GetCamera() || excluded.GetCamera());
    EXPECT_EQ(popup.GetCanvasWithHighestSortingOrder(), &second);
}

// Hiding works through the canvas group: transparent and deaf to touches, while the object itself
// stays active.
TEST_F(ScreenBaseTest, AHiddenScreenStaysActiveAndCanNotBeTouched) {
    auto& screen = root.AddComponent<ScreenBase>();
    root.SetActive(true);
    screen.SetActive(false);
    EXPECT_TRUE(root.IsActiveInHierarchy());
    CanvasGroup::Effect effect = CanvasGroup::On(root);
    EXPECT_EQ(effect.alpha, 0);
    EXPECT_FALSE(effect.isInteractable || effect.blocksPointer);
    screen.SetActive(true);
    EXPECT_EQ(CanvasGroup::On(root).alpha, 1);
}

// Resting means that the canvas is off. The part is checked for its place after each phase,
// because the animation moves it.
TEST_F(ScreenBaseTest, AnEfficientScreenRestsWithoutItsCanvasAndWithEverythingInPlace) {
    Canvas& canvas = AddCanvas(root, CanvasMode::Camera, 0);
    root.MakeRect();
    root.AddComponent<SlidingContent>();
    root.AddComponent<Animator>().SetAnimation(Assets::Get<Animation>("Screen"));
    RectTransform& part = SceneObject::Create("part", &root).MakeRect();
    part.SetSizeDelta({100, 100});
    auto& screen = root.AddComponent<EfficientScreenBase>();
    root.SetActive(true);
    // The second round starts from the state that a finished exit leaves behind, so it shows
    // whether the screen can be used again.
    for (int i = 0; i < 2; ++i) {
        EXPECT_FALSE(canvas.IsEnabled());
        screen.SetActive(true);  // in the first round as soon as it is made
        screen.PlayTransition("TransIn");
        screen.OnWillTransitionIn();
        // The entry begins with the part shifted by 40, before any time has passed. Without this,
        // the part could flash up in its final place first.
        EXPECT_NEAR(part.AnchoredPosition().x, 40, 0.001);
        RunSeconds(0.5);
        EXPECT_TRUE(canvas.IsEnabled());
        EXPECT_NEAR(part.AnchoredPosition().x, 0, 0.001);
        screen.PlayTransition("TransOut");
        RunSeconds(0.5);
        screen.OnHasTransitionedOut();
        // The exit has moved the part away, but once it is over everything is back in place for
        // the next entry.
        EXPECT_NEAR(part.AnchoredPosition().x, 0, 0.001);
    }
}

/// A screen manager that records which popups it should close.
class ClosingManager : public Object, public IScreenManager {
public:
    std::vector<Ref<PopupBase>> closed;
    // The popup is noted but not closed, so it stays alive and can be asked to close again.
    void ClosePopup(const Ref<PopupBase>& popup, bool) override { closed.push_back(popup); }

    void ShowScreen(const std::string&, const Param&) override {}
    void OpenPopup(const std::string&, const Param&, std::function<void(PopupBase&)>, std::function<void()>) override {}
    void SwitchBack() override {}
    bool HasScreen(const std::string&) const override { return false; }
    Ref<ScreenBase> GetScreen(const std::string&) const override { return nullptr; }
    Ref<ScreenBase> TopScreen() const override { return nullptr; }
    Ref<ScreenBase> FocusedScreen() const override { return nullptr; }
    Ref<PopupBase> TopPopup() const override { return nullptr; }
    // A reference has to be returned, so it needs a list that lives as long as the manager.
    const std::vector<Ref<PopupBase>>& PopupsOpen() const override { return closed; }
    bool IsPopupOpen() const override { return false; }
    int NumPopupsOpen() const override { return 0; }
    int PopupSortingOrderModifier() const override { return 0; }
    bool IsScreenOrPopupTransitioning() const override { return false; }
    Ref<ScreenImages> GetScreenImages() const override { return nullptr; }
    Ref<ScreenMaterials> GetScreenMaterials() const override { return nullptr; }
    bool IsAnyPopupLoadingOrActive() const override { return false; }
    bool IsAndroidBackButtonAvailable() const override { return false; }
    std::shared_ptr<RenderTexture> GetRenderTexture() const override { return nullptr; }
    void ClearResourcesCacheNextFrame() override {}
};

// Makes two inherited members public, so that a test can put in its own manager and background
// without a template.
class TestPopup : public PopupBase {
    DESCRIBE(TestPopup, PopupBase, message)
public:
    Ref<Label> message;
    using PopupBase::m_blurredBackground;
    using PopupBase::m_screenManager;
};
DESCRIBED(TestPopup)

TEST_F(ScreenBaseTest, APopupThatNobodyHasLaidOutCanBeSeen) {
    Ref<TestPopup> popup = Assets::Get<ObjectTemplate>("TestPopup")->Instantiate().Find<TestPopup>();
    RunFrames(1);
    // The popup ends up with a single canvas and a background, and the message sits on that canvas
    // with enough width to be read.
    EXPECT_EQ(popup->Canvases().size(), 1);
    EXPECT_TRUE(popup->BlurredBackground());
    EXPECT_EQ(Canvas::Of(popup->message->Owner()), popup->Canvases()[0]);
    EXPECT_GT(popup->message->GetRectTransform().Size().x, 100);
}

// A delayed close is refused before the popup has come in and for a while after: still at 0.4 s,
// no longer at 0.6 s. ClosePopup knows no such delay.
TEST_F(ScreenBaseTest, APopupCanBeReadBeforeItIsClosedAndTellsItsOpenerOnce) {
    auto manager = std::make_shared<ClosingManager>();
    auto& popup = root.AddComponent<TestPopup>();
    popup.m_screenManager = manager;
    root.SetActive(true);
    int told = 0;
    popup.OnCloseAction = [&] { ++told; };
    popup.DelayedClosePopup();
    RunFrames(1);
    popup.OnHasTransitionedIn();
    RunSeconds(0.4);
    popup.DelayedClosePopup();
    EXPECT_EQ(manager->closed.size(), 0);
    RunSeconds(0.2);
    popup.DelayedClosePopup();
    popup.ClosePopup();
    // Both accepted requests reach the manager, but the opener's callback runs just once.
    EXPECT_EQ(manager->closed.size(), 2);
    EXPECT_EQ(told, 1);
}

// Follows the opacity through fade in, a second refresh, fade out and reuse.
TEST_F(ScreenBaseTest, TheBlurredBackgroundFadesInOnceAndIsReusedAtOnce) {
    auto& popup = root.AddComponent<TestPopup>();
    auto& background = SceneObject::Create("background", &root).AddComponent<RawImage>();
    popup.m_blurredBackground = background;
    popup.m_screenManager = std::make_shared<ClosingManager>();
    root.SetActive(true);
    EXPECT_FALSE(background.IsEnabled());
    popup.OnRefreshContent({});
    EXPECT_EQ(background.GetColor().a, 0);
    RunSeconds(0.125);
    // 0.125 s is about half of the fade. The tolerance of 0.1 allows for the length of the frames.
    EXPECT_NEAR(background.GetColor().a, 0.5f, 0.1f);
    RunSeconds(0.2);
    EXPECT_EQ(background.GetColor().a, 1);
    // A refresh while the popup is open must not start the fade again, or the background would
    // blink.
    popup.OnRefreshContent({});
    EXPECT_EQ(background.GetColor().a, 1);
    popup.FadeOutBlurredBackground();
    RunSeconds(0.3);
    EXPECT_FALSE(background.IsEnabled());
    // With reuse the background is there at full opacity in the same call, with no time passing.
    popup.SetReuseBlurredBackground(true);
    popup.OnRefreshContent({});
    EXPECT_TRUE(background.IsEnabled());
    EXPECT_EQ(background.GetColor().a, 1);
}

// The picture was taken in the old shape of the window, so a part of it is shown instead of
// squeezing the whole.
TEST_F(ScreenBaseTest, TheBlurredBackgroundIsCutNotStretchedWhenTheWindowChangesItsShape) {
    auto& popup = root.AddComponent<TestPopup>();
    auto& background = SceneObject::Create("background", &root).AddComponent<RawImage>();
    popup.m_blurredBackground = background;
    popup.m_screenManager = std::make_shared<ClosingManager>();
    root.SetActive(true);
    glm::ivec2 size = Window::Get().Size();
    popup.OnRefreshContent({});
    Window::Get().Resize({size.x / 2, size.y});
    RunFrames(1);
    // At half the width the middle half is shown: it starts at 0.25 and is 0.5 wide.
    EXPECT_EQ(background.Window(), (Rect{.min = {0.25f, 0}, .size = {0.5f, 1}}));
    Window::Get().Resize({size.x, size.y / 2});
    RunFrames(1);
    // Worked out from the original picture again, not from the previous cut: the width is back to
    // 1 and the height is halved.
    EXPECT_EQ(background.Window(), (Rect{.min = {0, 0.25f}, .size = {1, 0.5f}}));
    // The window is shared with other tests, so it gets its size back.
    Window::Get().Resize(size);
}

// Makes UnloadTrack public, so that the test can call it as a derived screen would.
class TestTrackScreen : public UIScreenWithTrack {
    DESCRIBE(TestTrackScreen, UIScreenWithTrack)
public:
    using UIScreenWithTrack::UnloadTrack;
};
DESCRIBED(TestTrackScreen)

/// Writes down all events of the interface.
class EventList : public Object {
public:
    std::vector<std::string> events;

private:
    void OnEvent(EnumValue code, const Param& parameter) {
        // Name and parameter are joined by a space. An event without a parameter still has the
        // text of an empty Param after it.
        events.push_back(std::string(code.type->NameOf(code.value)) + " " + parameter.ToString());
    }
    // Subscribes to all codes of the interface, so unexpected events show up too. It is declared
    // after the list, so it ends before the list is destroyed.
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this, TypeOf<UIEventCode>(), &EventList::OnEvent);
};

TEST_F(ScreenBaseTest, TheTrackIsInViewOnlyWhileItsScreenIsShown) {
    auto& screen = root.AddComponent<TestTrackScreen>();
    root.SetActive(true);
    // Made after the screen has started, so events from its start aren't in the list.
    EventList list;
    screen.OnWillTransitionIn();
    Route(EnumValue(UIEventCode::Track_Loaded));
    screen.OnWillTransitionOut();
    // This track arrives when the screen is already leaving. It must not switch the camera to the
    // track again, so TrackView appears once in the result.
    Route(EnumValue(UIEventCode::Track_Loaded));
    screen.UnloadTrack();
    // The test sent these events itself; what counts is what the screen answers, and in which
    // order.
    std::erase_if(list.events, [](const std::string& event) { return event.starts_with("Track_Loaded"); });
    std::string mode = "TrackCamera_SetMode " + Param(TrackCameraMode::TrackView).ToString();
    std::string background = "TrackCamera_SetMode " + Param(TrackCameraMode::UIBackground).ToString();
    std::string none = " " + Param().ToString();
    EXPECT_THAT(list.events, testing::ElementsAre("BackgroundVFX_Stop" + none, mode, "Track_Unload" + none,
                                                  "BackgroundVFX_Play" + none, background));
}

}  // namespace
}  // namespace gridlane
