// The first things that a player sees and touches, in the whole game.
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_payload.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/home/i_top_bar.h"
#include "contracts/player/currency_event.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/desktop.h"
#include "engine/program/input.h"
#include "engine/program/program.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/view/window.h"
#include "foundation/events/event_router.h"
#include "platform/audio/audio_manager.h"
#include "platform/system_dialog.h"
#include "player/player_level.h"
#include "tests/server/started_game.h"
#include "tests/support/heard_log.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Remembers the events of some codes: "TopBar_Show", "Play_OneShotSound Currency".
class Ear : public Object {
public:
    // The subscription is declared after the list, so it is destroyed first, while the list that
    // its handler writes to still exists.
    explicit Ear(std::vector<EnumValue> codes)
        : m_subscription(EventRouter::Global().Subscribe(this, std::move(codes), &Ear::OnEvent)) {}
    explicit Ear(const EnumType& type) : m_subscription(EventRouter::Global().Subscribe(this, type, &Ear::OnEvent)) {}
    // Empties the list as it returns it, so each call covers what was heard since the one before.
    std::vector<std::string> Take() { return std::exchange(m_heard, {}); }

private:
    void OnEvent(EnumValue code, const Param& parameter) {
        // Cuts off the type, so "AudioEventCode.Play_OneShotSound" becomes "Play_OneShotSound".
        // Without a dot, npos + 1 wraps to 0 and the whole name stays. A parameter is added in
        // full, with its own type name if it has one.
        std::string name = ToText(code);
        m_heard.push_back(name.substr(name.find('.') + 1) + (parameter ? " " + parameter.ToString() : ""));
    }
    std::vector<std::string> m_heard;
    RouterSubscription m_subscription;
};

// Plays through the interface: objects are named by a path, touched through the input queue, and
// read back after some frames. Most tests begin with ReachHome and wait a second after a touch, so
// that the change of screens is over before the next one.
class ShellTest : public GameTest {
protected:
    /// On the first screen, whose start button can be touched.
    void ReachSplash() {
        StartGame();
        ASSERT_TRUE(RunFramesUntil(HasStarted));
    }
    void ReachHome() {
        ReachSplash();
        Touch("BootSplashScreen/Buttons/Start");
        RunSeconds(1);
        ASSERT_EQ(Top(), "HomeScreen");
    }

    // Top is asked first because At dereferences what it finds, and the button need not exist
    // before the splash is there.
    static bool HasStarted() { return Top() == "BootSplashScreen" && CanBeTouched("BootSplashScreen/Buttons/Start"); }

    // Gives "-" while there is no screen manager or no focused screen, so it can be polled from
    // the very start of the game.
    static std::string Top() {
        Ref<ScreenManager> screens = Game::ScreenManager();
        Ref<ScreenBase> screen = screens ? screens->FocusedScreen() : nullptr;
        return screen ? screen->Owner().Name() : "-";
    }
    /// "HomeScreen/Modes/Events"; popups are found by their name too.
    static SceneObject& At(const std::string& path) {
        // The part before the first slash names the screen, the rest a child of it:
        // "HomeScreen/Modes/Events" looks for "Modes/Events" in HomeScreen. If no screen has that
        // name, the focused one is searched instead. The child must exist, since the result is
        // dereferenced unchecked; use this only for paths that are there.
        size_t slash = path.find('/');
        Ref<ScreenBase> screen = Game::ScreenManager()->GetScreen(path.substr(0, slash));
        Ref<SceneObject> root = screen ? Ref(screen->Owner()) : Game::ScreenManager()->FocusedScreen()->Owner();
        return *root->FindChild(path.substr(slash + 1));
    }
    static std::string TextOf(const std::string& path) { return At(path).Find<Label>()->Text(); }
    static bool IsShown(const std::string& path) { return At(path).IsActiveInHierarchy(); }
    static bool CanBeTouched(const std::string& path) {
        return IsShown(path) && At(path).Find<Button>()->IsInteractable();
    }
    static void Touch(const std::string& path) {
        // The middle between two opposite corners is the centre: (0, 0) and (100, 40) give (50,
        // 20). Down and up get a frame each, so a touch takes two frames and reaches the game as
        // input at a place, not as a call to the button.
        std::array<glm::vec3, 4> corners = At(path).GetRect()->WorldCorners();
        glm::vec2 place = Canvas::Of(At(path))->WorldToScreen((corners[0] + corners[2]) * 0.5f);
        for (InputKind kind : {InputKind::PointerDown, InputKind::PointerUp}) {
            Input::Push({.kind = kind, .position = place});
            RunFrames(1);
        }
    }
};

TEST_F(ShellTest, LeadsFromTheSplashHomeToTheOptionsAndBack) {
    HeardLog log;
    ReachHome();
    // The one line that a new installation may log on the way; anything else would point to
    // trouble. An empty log passes too.
    EXPECT_THAT(log.Lines(), testing::Each("CorvexCore: stored new device id to file."));
    EXPECT_EQ(TextOf("TopBarScreen/Bar/Title"), "Paddock");
    EXPECT_FALSE(CanBeTouched("TopBarScreen/Bar/Left/Home"));
    EXPECT_FALSE(IsShown("TopBarScreen/Bar/Left/BackButtonCircle"));

    Touch("TopBarScreen/Bar/Right/Options");
    RunSeconds(1);
    EXPECT_EQ(Top(), "OptionsScreen");
    EXPECT_EQ(TextOf("TopBarScreen/Bar/Title"), "Options");
    EXPECT_TRUE(CanBeTouched("TopBarScreen/Bar/Left/Home"));
    Touch("TopBarScreen/Bar/Left/BackButtonCircle");
    RunSeconds(1);
    EXPECT_EQ(Top(), "HomeScreen");
    EXPECT_EQ(TextOf("TopBarScreen/Bar/Title"), "Paddock");
    EXPECT_LE(log.Lines().size(), 1u);
}

TEST_F(ShellTest, AsksBeforeTheGameEnds) {
    ReachHome();
    auto press = [] {
        Input::Push({.kind = InputKind::KeyDown, .key = Key::Escape});
        RunSeconds(1);
    };
    press();
    EXPECT_TRUE(RunFramesUntil([] { return Top() == "YesNoPopup"; }));
    RunSeconds(1);
    EXPECT_TRUE(IsShown("TopBarScreen/Bar/Left/BackButtonCircle")) << "the top bar leads out of a popup";
    EXPECT_FALSE(IsShown("TopBarScreen/Bar/Right/Options"));
    Touch("TopBarScreen/Bar/Left/BackButtonCircle");
    Touch("TopBarScreen/Bar/Left/BackButtonCircle");  // a double tap leaves the popup, not the screen
    RunSeconds(1);
    EXPECT_EQ(Top(), "HomeScreen");
    press();
    RunSeconds(1);
    // The first press opens the question again and this one closes it, so pressing twice neither
    // leaves the home screen nor quits.
    press();
    EXPECT_EQ(Top(), "HomeScreen");
    EXPECT_FALSE(IsShown("TopBarScreen/Bar/Left/BackButtonCircle"));
    EXPECT_TRUE(IsShown("TopBarScreen/Bar/Right/Options"));
    EXPECT_FALSE(Program::IsQuitting());
}

TEST_F(ShellTest, WaysThatAreNotOpenSaySo) {
    ReachHome();
    Ear ear({AudioEventCode::Play_OneShotSound});
    for (const char* way : {"HomeScreen/Modes/SinglePlayerModeSelectButton/Race", "HomeScreen/Modes/DailyReward"}) {
        // Drops the sounds made while leaving the popup of the round before.
        ear.Take();
        Touch(way);
        EXPECT_TRUE(RunFramesUntil([] { return Top() == "ConfirmationPopup"; })) << way;
        EXPECT_THAT(ear.Take(), testing::Contains(testing::HasSubstr("ButtonGoLocked"))) << way;
        RunSeconds(1);
        Touch("TopBarScreen/Bar/Left/BackButtonCircle");
        RunSeconds(1);
    }
}

TEST_F(ShellTest, AButtonClicksOnceUnlessItAnswersWithASoundOfItsOwn) {
    ReachHome();
    Ear ear({AudioEventCode::Play_OneShotSound});
    // The order matters: Options opens the screen that Home then leaves, and Race is a button of
    // the home screen reached by that. Each touch must give exactly one sound, so what is heard
    // during the following second is thrown away before the next.
    for (auto [button, sound] : {std::pair("TopBarScreen/Bar/Right/Options", "ButtonForward"),
                                 {"TopBarScreen/Bar/Left/Home", "ButtonBack"},
                                 {"HomeScreen/Modes/SinglePlayerModeSelectButton/Race", "ButtonGoLocked"}}) {
        Touch(button);
        EXPECT_THAT(ear.Take(), ElementsAre(testing::EndsWith(sound))) << button;
        RunSeconds(1);
        ear.Take();
    }
}

// ---- The splash

TEST_F(ShellTest, TheSplashTriesAgainUntilTheServerAnswers) {
    Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
    // Three refused syncs match the three times that the dialog is awaited below; the sync after
    // them succeeds.
    Disturb(R"([{"path": "api/game/v3/sync/*", "times": 3, "status": 503}])");
    StartGame();
    auto isAsking = [] { return Scene::Find<SystemDialog>(Inactive::Skip) != nullptr; };
    ASSERT_TRUE(RunFramesUntil(isAsking));
    Scene::Find<SystemDialog>(Inactive::Skip)->OnTrueClicked();
    // Lets the answered dialog go first, or the wait below could end at once by finding the old
    // one.
    RunFrames(1);
    ASSERT_TRUE(RunFramesUntil(isAsking));

    // Without a browser there are no help pages to come back from.
    Desktop::SetOpener([](const std::string&) { return false; });
    Scene::Find<SystemDialog>(Inactive::Skip)->OnFalseClicked();
    RunFrames(1);
    ASSERT_TRUE(RunFramesUntil(isAsking));

    // Who goes to the help pages tries again on coming back.
    std::vector<std::string> opened;
    Desktop::SetOpener([&](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    Scene::Find<SystemDialog>(Inactive::Skip)->OnFalseClicked();
    // The opener refers to the local list, so it must not outlive this test.
    Desktop::SetOpener(nullptr);
    EXPECT_THAT(opened, ElementsAre("https://help.gridlane.example/"));
    RunSeconds(2);
    EXPECT_FALSE(HasStarted());
    // Pausing and resuming stands for leaving the game for the browser and coming back. Until then
    // the splash just waits, as the check above shows.
    Program::SetPaused(true);
    Program::SetPaused(false);
    EXPECT_TRUE(RunFramesUntil(HasStarted));
}

// ---- Requests

TEST_F(ShellTest, ARequestCoversTheScreenUntilItIsAnswered) {
    ReachHome();
    const std::string overlay = "NetworkRequestScreen/Root";
    auto start = [](bool isQuiet) {
        Route(GameEventCode::Network_RequestStarted, Param::Of(NetworkRequestStartedData{"api/game/example", isQuiet}));
    };
    start(true);
    EXPECT_FALSE(IsShown(overlay));
    start(false);
    EXPECT_TRUE(IsShown(overlay));
    Route(GameEventCode::Network_RequestSucceeded);
    EXPECT_FALSE(IsShown(overlay));

    start(false);
    // The closing brace is missing, so this is not valid JSON, yet both ids are found in it. The
    // time has a blank after its colon and comes out empty, which leaves "Server: eu-2 @ " without
    // one.
    std::string answer = R"({"requestId":"8f21","serverId":"eu-2","serverTime": "spaced")";
    Route(GameEventCode::Network_RequestFailed, Param::Of(NetworkRequestFailedData{503, answer, false}));
    EXPECT_EQ(TextOf(overlay + "/Message/Error2"), "Status: 503");
    EXPECT_EQ(TextOf(overlay + "/Message/Error3"), "Request: 8f21");
    EXPECT_EQ(TextOf(overlay + "/Message/Error4"), "Server: eu-2 @ ");
    Route(GameEventCode::Network_RequestSucceeded);  // of another one
    EXPECT_TRUE(IsShown(overlay + "/Message")) << "the player has yet to read it";

    RunSeconds(1);
    Touch(overlay + "/Touch");
    EXPECT_TRUE(RunFramesUntil(HasStarted)) << "the state is fetched anew";
    EXPECT_FALSE(IsShown(overlay));
}

TEST_F(ShellTest, LongRequestsAreReported) {
    ReachHome();
    class Reports : public Object {
    public:
        std::vector<std::string> seen;
        void OnReport(EnumValue code, const Param& parameter) {
            std::string line(ToText(code));
            for (const auto& [key, value] : *parameter.As<AnalyticsPayload>()) {
                line += fmt::format(" {}={}", key, value);
            }
            seen.push_back(line);
        }
    } heard;
    RouterSubscription subscription = EventRouter::Global().Subscribe(
        &heard, {AnalyticsEventCode::Network_Request_InProgress, AnalyticsEventCode::Network_Request_Fail},
        &Reports::OnReport);
    Route(GameEventCode::Network_RequestStarted, "api/game/example");
    // The first report comes after 15 seconds and a second one before the 40 are over; with the
    // failure that makes three. The check leaves the decimals of the duration open, as a frame
    // seldom ends exactly on the second.
    RunSeconds(40);
    // With true as the last field no message covers the screen, unlike the failure with false in
    // the test above.
    Route(GameEventCode::Network_RequestFailed, Param::Of(NetworkRequestFailedData{400, "", true}));
    EXPECT_FALSE(IsShown("NetworkRequestScreen/Root"));
    ASSERT_EQ(heard.seen.size(), 3u);
    EXPECT_THAT(
        heard.seen[0],
        testing::StartsWith("AnalyticsEventCode.Network_Request_InProgress Endpoint=api/game/example Duration=15."));
    EXPECT_THAT(heard.seen[2], testing::HasSubstr("StatusCode=400 ServerId=NA ConnectionType=Wifi"));
}

// ---- The top bar

TEST_F(ShellTest, BalancesCountToTheirNewFigures) {
    ReachHome();
    const std::string cash = "TopBarScreen/Bar/Right/Cash/Value";
    auto change = [](int balance) {
        Route(CurrencyEvent::BalanceChanged, Param::Of(CurrencyChangeEventData{CurrencyType::Cash, balance, 0}));
    };
    auto count = [&](int to) {
        change(to);
        std::vector<int> steps;
        // Runs at least one frame before looking at the last step, and gives up after 100 if the
        // figure never arrives.
        while (steps.size() < 100 && (steps.empty() || steps.back() != to)) {
            RunFrames(1);
            steps.push_back(std::stoi(TextOf(cash)));
        }
        return steps;
    };
    Ear ear({AudioEventCode::Play_OneShotSound});
    count(0);
    EXPECT_THAT(ear.Take(), IsEmpty()) << "going down is silent";
    // Each frame adds an eighth of what is left, rounded up: 100 / 8 gives 13, then 87 / 8 gives
    // 11 and the figure is 24. The last eight steps are 1 each, so the count ends exactly on the
    // target.
    EXPECT_THAT(count(100), ElementsAre(13, 24, 34, 43, 51, 58, 64, 69, 73, 77, 80, 83, 86, 88, 90, 92, 93, 94, 95, 96,
                                        97, 98, 99, 100));
    EXPECT_THAT(ear.Take(), testing::Each("Play_OneShotSound SoundClipName.Currency"));

    // Locked until the prizes have arrived.
    Route(UIEventCode::TopBar_LockAnimations, true);
    change(500);
    RunSeconds(1);
    EXPECT_EQ(TextOf(cash), "100");
    // The time lies half a second ahead, so the three seconds below cover both the wait and the
    // counting.
    At("TopBarScreen/Bar").Find<ITopBar>()->UnlockUpdateAnimsAt(Clock::GameTime() + 0.5);
    RunSeconds(3);
    EXPECT_EQ(TextOf(cash), "500");
}

TEST_F(ShellTest, ANewLevelBeginsWithAnEmptyBar) {
    ReachHome();
    Ref<Image> fill = At("TopBarScreen/Bar/Left/Player/XP/Fill").Find<Image>();
    const std::string level = "TopBarScreen/Bar/Left/Player/Figures/Level";
    int needed = Game::Find<PlayerLevel>()->XPRequiredToLevelUp();
    // Multiplied before it is divided, because 9 / 10 alone would be 0 in integers.
    Route(UIEventCode::TopBar_SetXP, needed * 9 / 10);
    RunSeconds(5);
    EXPECT_NEAR(fill->FillAmount(), 0.9f, 0.01f);

    Route(GameEventCode::PlayerLevel_SetLevel, 105);
    needed = Game::Find<PlayerLevel>()->XPRequiredToLevelUp();
    Route(UIEventCode::TopBar_SetXP, needed / 5);
    EXPECT_EQ(TextOf(level), "100 ") << "until the bar is full";
    RunSeconds(0.2);
    // The bar first runs full from 0.9 under the old level. By 0.6 seconds it has started again
    // from empty and the label shows 105; then it climbs to the new fifth.
    EXPECT_GT(fill->FillAmount(), 0.9f);
    RunSeconds(0.4);
    EXPECT_LT(fill->FillAmount(), 0.2f);
    EXPECT_EQ(TextOf(level), "105 ");
    RunSeconds(2);
    EXPECT_NEAR(fill->FillAmount(), 0.2f, 0.01f);
}

TEST_F(ShellTest, BackFirstLeavesTheViewOfAllCars) {
    ReachHome();
    Touch("TopBarScreen/Bar/Right/Options");
    RunSeconds(1);
    Ear ear({UIEventCode::CardFilterQuery_SwitchToMyCars, UIEventCode::TopBar_BackButtonClicked});
    // The text becomes the title. While this view is open, the back button switches to the
    // player's own cars and sends no BackButtonClicked, so the screen below stays.
    Route(UIEventCode::CardFilterQuery_SwitchToAllCars, "All cars");
    EXPECT_EQ(TextOf("TopBarScreen/Bar/Title"), "All cars");
    Touch("TopBarScreen/Bar/Left/BackButtonCircle");
    EXPECT_THAT(ear.Take(), ElementsAre("CardFilterQuery_SwitchToMyCars My cars"));
    EXPECT_EQ(Top(), "OptionsScreen");

    // Who leaves it by the home button has left it for good.
    Route(UIEventCode::CardFilterQuery_SwitchToAllCars);
    Touch("TopBarScreen/Bar/Left/Home");
    RunSeconds(1);
    Touch("TopBarScreen/Bar/Right/Options");
    RunSeconds(1);
    ear.Take();
    Touch("TopBarScreen/Bar/Left/BackButtonCircle");
    RunSeconds(1);
    EXPECT_EQ(Top(), "HomeScreen");
}

// ---- Home

TEST_F(ShellTest, DoorsOpenWithTheLevel) {
    ReachHome();
    const std::string challenges = "HomeScreen/Modes/Challenges";
    // 149 and 150 lie on both sides of the limit; the picture of the lock must show exactly when
    // the button can't be touched.
    for (auto [level, isOpen] : {std::pair(149, false), {150, true}}) {
        Route(GameEventCode::PlayerLevel_SetLevel, level);
        EXPECT_EQ(CanBeTouched(challenges), isOpen) << level;
        EXPECT_EQ(IsShown(challenges + "/Pictures/Locked"), !isOpen) << level;
    }
    Route(GameEventCode::Network_Available);  // every sync ends with it
    EXPECT_FALSE(CanBeTouched("HomeScreen/Modes/Events"));
    EXPECT_EQ(TextOf("HomeScreen/Modes/Events/Pictures/Locked/Reason"), "120");
}

// ---- The bottom bars

TEST_F(ShellTest, OneBottomBarIsShownAtATime) {
    ReachHome();
    auto shown = [] {
        std::string names;
        for (const char* bar : {"BottomBarHomeButtons", "BottomBarCardButtons"}) {
            // A bar is hidden by disabling the canvas above it, so the canvas is asked and not
            // IsShown. The pattern gives "BottomBarHomeButtonsCanvas/BottomBarHomeButtons". The
            // names are joined, so two bars shown at once would fail the comparison.
            SceneObject& object = At(fmt::format("BottomBarScreen/{0}Canvas/{0}", bar));
            names += object.FindAbove<Canvas>(Inactive::Include)->IsEnabled() ? object.Name() + " " : "";
        }
        return names;
    };
    EXPECT_EQ(shown(), "BottomBarHomeButtons ");
    Route(UIEventCode::BottomBar_Show, "BottomBarCardButtons");
    RunSeconds(1);
    EXPECT_EQ(shown(), "BottomBarCardButtons ");
    {
        HeardLog log;
        // An unknown name and a number in place of a name are logged, one line each, and leave the
        // bar as it was.
        Route(UIEventCode::BottomBar_Show, "NoSuchBar");
        Route(UIEventCode::BottomBar_Show, 3);
        EXPECT_EQ(log.Lines().size(), 2u);
    }
    EXPECT_EQ(shown(), "BottomBarCardButtons ");
    Route(UIEventCode::BottomBar_Hide);
    RunSeconds(1);
    EXPECT_EQ(shown(), "");
}

// ---- Options

TEST_F(ShellTest, SwitchesTakeEffectAtOnce) {
    ReachHome();
    Touch("TopBarScreen/Bar/Right/Options");
    RunSeconds(1);
    const std::string game = "OptionsScreen/List/Window/Content/Columns/Game/";
    Ear ear(TypeOf<AudioEventCode>());
    Touch(game + "Music");
    EXPECT_EQ(AudioManager::MusicVolume(), 0);
    Touch(game + "Music");
    EXPECT_EQ(AudioManager::MusicVolume(), 1);
    // One list for both touches: the click comes first, then the volume, then the music stops or
    // starts. Any further audio event would fail this, as the ear hears the whole type.
    EXPECT_THAT(ear.Take(), ElementsAre("Play_OneShotSound SoundClipName.ButtonForward", "Set_Music_Volume 0",
                                        "Stop_Music FrontendMusic", "Play_OneShotSound SoundClipName.ButtonForward",
                                        "Set_Music_Volume 1", "Play_Music FrontendMusic"));
    Touch(game + "Sounds");
    EXPECT_EQ(AudioManager::SFXVolume(), 0);

    Touch(game + "SmoothPictures");
    EXPECT_EQ(Program::TargetFrameRate(), 30);
    RunSeconds(1);
    Touch(game + "SmoothPictures");
    EXPECT_EQ(Program::TargetFrameRate(), 60);
    EXPECT_TRUE(RunFramesUntil([] { return Top() == "ConfirmationPopup"; }));
}

}  // namespace
}  // namespace gridlane
