/*
 * Checks what the Android back key does, using a real AndroidBackButton in a small scene with one
 * screen. The screen says what it wants, a press goes in as keyboard input, and a listener on the
 * event router notes which of three interface events comes out. The tutorial and a running network
 * request can each block the key. Where the player has to be asked before leaving, the answer
 * shows in a popup instead of an event.
 */
#include "ui/framework/android_back_button.h"

#include "contracts/game/game_event_code.h"
#include "engine/program/input.h"
#include "tests/ui/framework/screen_manager_fixture.h"

namespace gridlane {
namespace {

/// A screen that decides what the back key does.
class KeyScreen : public ScreenBase {
    DESCRIBE(KeyScreen, ScreenBase)
public:
    // Static, because the screen is made from a template and the test holds no pointer to it. The
    // value outlives a test, so each test sets it before pressing.
    static inline BackKeyAction action = BackKeyAction::GoBack;
    BackKeyAction OnBackKey() const override { return action; }
};
DESCRIBED(KeyScreen)

class OpenTutorial : public Object, public ITutorialManager {
public:
    // The one answer that the tests change; the rest stay fixed, with every story completed.
    bool isBackKeyAllowed = true;
    bool IsAndroidBackButtonAvailable() const override { return isBackKeyAllowed; }

    bool IsStoryNone(TutorialStory) const override { return false; }
    bool IsStoryStarted(TutorialStory) const override { return false; }
    bool IsStoryCompleted(TutorialStory) const override { return true; }
    void ClearAllCachedStories() override {}
    Routine CompleteStory(TutorialStory) override { co_return; }
    bool HasReceivedDataFromServer() const override { return true; }
    Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const override { return nullptr; }
    Ref<PopupBase> ActiveParentPopup() const override { return nullptr; }
};

class AndroidBackButtonTest : public ScreenManagerFixture {
protected:
    AndroidBackButtonTest() {
        injector.Bind<ITutorialManager>(tutorial);
        // The templates are written before the manager is made. The popup isn't among its screens;
        // it is there for the question before quitting.
        folder.Write("Key", R"({"Canvas": {"mode": "Camera"}, "KeyScreen": {}})");
        folder.Write("YesNoPopup", R"({"Canvas": {"mode": "Camera"}, "PopupBase": {}})");
        main = AddManager("Keys", {"Key"});
        // The manager can be bound only after it has been made, but both bindings are in place
        // before the back button is added.
        injector.Bind<IScreenManager>(main.Get());
        SceneObject::Create("Back").AddComponent<AndroidBackButton>();
        main->SwitchTo("Key");
        Settle();
    }
    /// Presses the key, and returns what it has done.
    std::string Press(double secondsBefore = 0.3) {
        // Time passes first, because a press too soon after another is ignored. The default of 0.3
        // s is long enough.
        RunSeconds(secondsBefore);
        // Cleared after the waiting, so that the result belongs to this press alone and stays
        // empty if nothing is sent.
        m_heard.clear();
        Input::Push({.kind = InputKind::KeyDown, .key = Key::Escape});
        // The key goes up again within the same frame, so that the next press counts as a new one.
        Input::Push({.kind = InputKind::KeyUp, .key = Key::Escape});
        RunFrames(1);
        return m_heard;
    }

    std::shared_ptr<OpenTutorial> tutorial = std::make_shared<OpenTutorial>();
    Ref<ScreenManager> main;

private:
    // Writes the name of the last event into the test's own string. It holds a reference, so the
    // string has to be declared first and outlive it.
    class Ear : public Object {
    public:
        explicit Ear(std::string& told) : heard(told) {}
        std::string& heard;

    private:
        void OnEvent(EnumValue code) { heard = code.type->NameOf(code.value); }
        RouterSubscription m_subscription = EventRouter::Global().Subscribe(
            this,
            {UIEventCode::TopBar_BackButtonClicked, UIEventCode::Match_QuitClicked, UIEventCode::Match_SkipClicked},
            &Ear::OnEvent);
    };
    std::string m_heard;
    Ear m_ear{m_heard};
};

TEST_F(AndroidBackButtonTest, DoesWhatTheTopScreenWants) {
    const std::pair<BackKeyAction, const char*> cases[] = {{BackKeyAction::GoBack, "TopBar_BackButtonClicked"},
                                                           {BackKeyAction::QuitMatch, "Match_QuitClicked"},
                                                           {BackKeyAction::SkipMatch, "Match_SkipClicked"},
                                                           {BackKeyAction::Ignore, ""}};
    for (const auto& [action, event] : cases) {
        KeyScreen::action = action;
        EXPECT_EQ(Press(), event);
    }
    KeyScreen::action = BackKeyAction::GoBack;
    EXPECT_EQ(Press(0.1), "");  // too soon after the last one
    // 0.2 s after the refused press and 0.3 s after the one before it, the key works again.
    EXPECT_EQ(Press(0.2), "TopBar_BackButtonClicked");
    tutorial->isBackKeyAllowed = false;
    EXPECT_EQ(Press(), "");
    tutorial->isBackKeyAllowed = true;
    // A request under way blocks the key. Its failure has to free it too, or the key would stay
    // dead after a lost connection.
    Route(EnumValue(GameEventCode::Network_RequestStarted));
    EXPECT_EQ(Press(), "");
    Route(GameEventCode::Network_RequestFailed);
    EXPECT_EQ(Press(), "TopBar_BackButtonClicked");
}

// The question appears as a popup, so the text returned by Press isn't looked at. Settling in
// between keeps the second press from falling into the popup's opening.
TEST_F(AndroidBackButtonTest, AsksBeforeThePlayerLeavesTheGame) {
    KeyScreen::action = BackKeyAction::AskToQuit;
    Press();
    Settle();
    ASSERT_TRUE(main->IsNamedPopupOpen("YesNoPopup"));
    Press();  // a second press takes the question back
    Settle();
    EXPECT_FALSE(main->IsPopupOpen());
}

}  // namespace
}  // namespace gridlane
