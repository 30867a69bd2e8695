// The first things that a player sees and touches, in the whole game.
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_payload.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/home/i_top_bar.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/currency_event.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/program/program.h"
#include "engine/view/draw_list.h"
#include "engine/view/window.h"
#include "features/accounts/social/local_accounts.h"
#include "foundation/events/event_router.h"
#include "network/requests/campaign_progress_requests.h"
#include "platform/audio/audio_manager.h"
#include "platform/system_dialog.h"
#include "player/player_level.h"
#include "tests/support/ear.h"
#include "tests/support/heard_log.h"
#include "tests/support/journey_test.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using ShellTest = JourneyTest;

constexpr const char* kBack = "TopBarScreen/BackButtonCircle";

TEST_F(ShellTest, LeadsFromTheSplashHomeToTheOptionsAndBack) {
    // The log is heard from before the start, so errors and warnings on the way home count too.
    HeardLog log;
    ReachHome();
    // Each also holds for an empty list. A start may therefore log nothing, or only this line.
    EXPECT_THAT(log.Lines(), testing::Each("CorvexCore: stored new device id to file."));
    See("TopBarScreen/Paddock");
    EXPECT_FALSE(CanTap("TopBarScreen/Home"));
    SeeNo(kBack);
    TakePictureInAllShapes("home");

    Tap("Options");
    See("OptionsScreen");
    EXPECT_TRUE(Shows("TopBarScreen/Title/Options"));
    EXPECT_TRUE(CanTap("TopBarScreen/Home"));
    TakePictureInAllShapes("options");
    Tap(kBack);
    See("HomeScreen");
    See("TopBarScreen/Paddock");
    EXPECT_LE(log.Lines().size(), 1u);
}

TEST_F(ShellTest, LinksOneAccountAtATimeAndThenOffersTheOthers) {
    // Facebook accepts and the other provider cancels, so one test sees both a link that stays and
    // one that can be tried again.
    LocalAccounts::Current().facebook.answer = "Accept";
    LocalAccounts::Current().playGames = {.people = {{"g1", "Sam"}}, .answer = "Cancel"};
    ReachHome();
    Tap("Options");
    QuickTap("OptionsScreen/Facebook");
    Wait(0.1s);
    // A tenth of a second after the tap the link is still under way, and neither button may start
    // a second one.
    EXPECT_FALSE(CanTap("OptionsScreen/PlayGames") || CanTap("OptionsScreen/Facebook"));
    SeeNo("OptionsScreen/Facebook");
    // An expected error must be announced before the tap that causes it, since a journey fails at
    // an error it doesn't expect.
    ExpectError("OnSocialLoginFailed");
    Tap("OptionsScreen/PlayGames");
    WaitUntil("it can be tried again", [this] { return CanTap("OptionsScreen/PlayGames"); });
    Back();
    Tap("Options");
    See("(FB: *)");
}

TEST_F(ShellTest, ALateRefusalOfALinkWaitsUntilThePlayerHasFinished) {
    LocalAccounts::Current().facebook.answer = "Accept";
    ReachHome();
    // The refusal arrives after three seconds, when the question about deleting is already open.
    // After five seconds it must still be held back, and it appears once the player has answered.
    Disturb(R"({"path": "api/game/associate", "late": 3, "status": 400})");
    Tap("Options");
    QuickTap("OptionsScreen/Facebook");
    Tap("DeleteSave");
    Wait(5s);
    SeeNo("MessagePopup");
    Tap("YesNoPopup/No");
    Tap("MessagePopup/OK");
}

TEST_F(ShellTest, AsksBeforeTheGameEnds) {
    ReachHome();
    Back();
    See("Leave the game?");
    SeeNo("Options");
    QuickTap(kBack);
    // The second tap lands where the first one did. The popup has closed by then and the button
    // must not act again.
    Tap(FingerPlace());  // a double tap leaves the popup, not the screen
    EXPECT_EQ(Place(), "HomeScreen");
    Back();
    // The first Back opens the question and the second closes it, so the player is home again.
    Back();
    EXPECT_EQ(Place(), "HomeScreen");
    SeeNo(kBack);
    See("Options");
    Back();
    Tap("Yes");
    EXPECT_FALSE(IsRunning());
}

TEST_F(ShellTest, AButtonClicksOnceUnlessItAnswersWithASoundOfItsOwn) {
    ReachHome();
    Ear ear({AudioEventCode::Play_OneShotSound});
    for (auto [button, sound] : {std::pair("Options", "ButtonForward"),
                                 {"TopBarScreen/Home", "ButtonBack"},
                                 {"HomeScreen/Race", "ButtonForward"}}) {
        // The sound is taken right after the tap, before the next screen can add its own.
        QuickTap(button);
        EXPECT_THAT(ear.Take(), ElementsAre(testing::EndsWith(sound))) << button;
        Wait(1s);
        // What the new screen has played in the meantime is thrown away, so the next button starts
        // with an empty ear.
        ear.Take();
    }
}

// ---- The splash

TEST_F(ShellTest, TheSplashTriesAgainUntilTheServerAnswers) {
    Disturb(R"({"path": "api/game/v3/sync/*", "times": 3, "status": 503})");
    Start();
    Tap("Try again");

    // After a look at the help, the player can still try again.
    Tap("Help and support");
    See("HELP_ANSWER_NO_SERVER");
    Tap("Close");
    Tap("Try again");
    Tap("Start");
}

TEST_F(ShellTest, AMessageOfTheServerDuringASlowStartLeadsOn) {
    Disturb(R"([{"path": "api/game/v3/sync/*", "status": 442}, {"path": "api/game/v3/sync/*", "late": 5}])");
    Start();
    Tap("MessagePopup/OK");
    // The delayed sync takes five seconds, so after six the start is complete.
    Wait(6s);
    Tap("Start");
    See("HomeScreen");
}

TEST_F(ShellTest, AStartThatSucceedsBehindTheHelpIsCompleteOnce) {
    // Only the opening with lessons leads to the character's message and the choice of a starter
    // pack, where a start that was completed twice would show.
    SetOpening(Opening::Lessons);
    Disturb(R"({"path": "api/game/register", "status": 400})");
    ExpectError("Received status code: 400");
    Start();
    Tap("Help and support");
    Wait(5s);  // the game has tried again by itself
    // The ear opens only after the game has recovered behind the help. Closing the help may
    // announce that the splash is ready once more at most.
    Ear ear({UIEventCode::BootSplashScreen_Ready});
    Tap("Close");
    Wait(500ms);
    QuickTap("Start");
    Wait(3s);
    EXPECT_LE(ear.Take().size(), 1u);
    Tap("CharacterMessagePopup");
    Tap("FTUEChooseStarterPackScreen/Choice1");
    See("FTUEChoosePackPrizeConfirmationPopup");
}

TEST_F(ShellTest, TheBackKeyWhileItLoadsAndACancelledSignInChangeNothing) {
    Disturb(R"({"path": "api/game/v3/sync/*", "status": 503})");
    Start();
    See("Try again");
    Back();  // closes the dialog like its second answer, which is the help
    Back();
    Back();
    // One cancelled sign-in logs two errors, and each needs its own announcement.
    ExpectError("Cancelled Login");
    ExpectError("OnSocialLoginFailed - provider");
    Tap("Sign in with Facebook");
    Tap("SystemDialog/False");
    Tap("Start");
    See("HomeScreen");
}

TEST_F(ShellTest, ASignInOnTheSplashKeepsNobodyWaitingForASilentServer) {
    LocalAccounts::Current().facebook.answer = "Accept";
    // The link never gets an answer, so the splash must offer Start without it. Only the sign-in
    // button stays locked.
    Disturb(R"({"path": "api/game/associate", "never": true, "times": 0})");
    Start();
    Tap("Sign in with Facebook");
    See("LONG_WAIT_STILL_TRYING");
    TakePictureInAllShapes("slow_sign_in");
    EXPECT_FALSE(CanTap("Sign in with Facebook"));
    Tap("Start");
    See("HomeScreen");
    Tap("MessagePopup/OK");  // the sign-in has failed
}

TEST_F(ShellTest, WhoSignsInBehindAnotherQuestionIsAskedAfterIt) {
    Start();
    QuickTap("Sign in with Facebook");
    // This dialog opens in front while the sign-in is on its way. The sign-in's own question must
    // neither replace it nor get lost, but follow once it is answered.
    SystemDialog::ShowSystemDialog("Another question", "", "Yes", "", nullptr);
    Wait(5s);
    Tap("SystemDialog/True");
    SetPatience(5s);
    Tap("SOCIAL_SIGN_IN");
    See("Start");
}

// ---- Requests

TEST_F(ShellTest, ARequestCoversTheScreenUntilItIsAnswered) {
    ReachHome();
    const char* veil = "NetworkRequestScreen/Root";
    // Only the event is sent and no request is made, so the test decides how long the request
    // seems to last and how it ends.
    auto start = [](bool isQuiet) {
        Route(GameEventCode::Network_RequestStarted, NetworkRequestStartedData{"api/game/example", isQuiet});
    };
    Tap("Options");
    // A quiet request leaves the screen free, so Back works. The next one isn't quiet, and it
    // blocks both the button and the key.
    start(true);
    Back();
    EXPECT_EQ(Place(), "HomeScreen");
    start(false);
    EXPECT_FALSE(CanTap("Options"));
    Back();
    EXPECT_FALSE(Shows("YesNoPopup"));
    See(veil);
    // 110 frames of 0.1 seconds make 11 seconds, enough for the message about a long wait.
    GetLookout().RunFrames(110, 0.1);
    See("LONG_WAIT_STILL_TRYING");
    TakePicture("long_request");
    Route(GameEventCode::Network_RequestSucceeded);
    EXPECT_FALSE(Shows(veil));

    start(false);
    // The closing brace is missing, so the ids must be found even in an answer that isn't valid
    // JSON.
    std::string answer = R"({"requestId":"8f21","serverId":"eu-2","serverTime": "spaced")";
    // With false as the last value the player sees the failure. The test of the reports passes
    // true, and there the screen stays away.
    Route(GameEventCode::Network_RequestFailed, NetworkRequestFailedData{503, answer, false});
    Route(GameEventCode::Network_RequestSucceeded);  // another request has succeeded, but this message stays
    QuickTap("@0.5,0.5");                            // the second half of a double tap on what has failed
    for (const char* line : {"NETWORK_REQUEST_REFUSED", "Status: 503", "Request: 8f21", "Server: eu-2 @"}) {
        See(line);
    }
    Wait(1s);
    TakePicture("failed_request");
    Tap("NETWORK_REQUEST_TAP_TO_CONTINUE");
    See("Start");  // the game fetches its state again
    SeeNo(veil);
}

TEST_F(ShellTest, LongRequestsAreReported) {
    ReachHome();
    // Turns each report into one line of text, the code first and then each key with its value, so
    // the test can compare plain strings.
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
    // The subscription is declared after its listener, so it is destroyed first and never points
    // at a listener that is gone.
    RouterSubscription subscription = EventRouter::Global().Subscribe(
        &heard, {AnalyticsEventCode::Network_Request_InProgress, AnalyticsEventCode::Network_Request_Fail},
        &Reports::OnReport);
    Route(GameEventCode::Network_RequestStarted, "api/game/example");
    GetLookout().RunFrames(400, 0.1);  // without looking: no request is under way, so it would be a dead end
    Route(GameEventCode::Network_RequestFailed, NetworkRequestFailedData{400, "", true});
    EXPECT_FALSE(Shows("NetworkRequestScreen/Root"));
    // In 40 seconds two reports of progress are due, the first after 15 seconds. The failure is
    // the third.
    ASSERT_EQ(heard.seen.size(), 3u);
    EXPECT_THAT(
        heard.seen[0],
        testing::StartsWith("AnalyticsEventCode.Network_Request_InProgress Endpoint=api/game/example Duration=15."));
    EXPECT_THAT(heard.seen[2], testing::HasSubstr("StatusCode=400 ServerId=NA ConnectionType=Wifi"));
}

// ---- The top bar

TEST_F(ShellTest, BalancesCountToTheirNewFigures) {
    ReachHome();
    Ref<Label> cash = Find("Cash/Value").Find<Label>();
    auto change = [](int balance) {
        Route(CurrencyEvent::BalanceChanged, CurrencyChangeEventData{CurrencyType::Cash, balance, 0});
    };
    // Collects the figure on the label after every frame until it reaches the target. The limit of
    // 100 frames ends the loop if the label never gets there.
    auto count = [&](int to) {
        change(to);
        std::vector<int> steps;
        while (steps.size() < 100 && (steps.empty() || steps.back() != to)) {
            Wait(Duration(Device::kFrame));
            steps.push_back(std::stoi(cash->Text()));
        }
        return steps;
    };
    Ear ear({AudioEventCode::Play_OneShotSound});
    count(0);
    EXPECT_THAT(ear.Take(), IsEmpty()) << "going down is silent";
    // Each step is an eighth of what is left, rounded up. From 0 it is 100 / 8 = 12.5, so 13. Then
    // 87 / 8 gives 11 and leads to 24, and 76 / 8 gives 10 and leads to 34. The last eight steps
    // are 1 each.
    EXPECT_THAT(count(100), ElementsAre(13, 24, 34, 43, 51, 58, 64, 69, 73, 77, 80, 83, 86, 88, 90, 92, 93, 94, 95, 96,
                                        97, 98, 99, 100));
    EXPECT_THAT(ear.Take(), testing::Each("Play_OneShotSound SoundClipName.Currency"));
    Route(UIEventCode::TopBar_Hide);
    Wait(1s);
    count(200);
    EXPECT_THAT(ear.Take(), IsEmpty()) << "nobody sees it";
    Route(UIEventCode::TopBar_Show);
    // This brings the label back to 100, the old figure that the locked bar must keep below.
    count(100);

    // The bar keeps the old figure until the prizes have flown there. Those that flew before don't count.
    Ref<ITopBar> bar = Find("TopBarScreen/Bar").Find<ITopBar>();
    // This unlock comes before the lock, so it must have no effect. After a second the label still
    // shows 100, and only the unlock after the lock lets it count to 500.
    bar->UnlockUpdateAnimsAt(Clock::GameTime() + 0.5);
    Route(UIEventCode::TopBar_LockAnimations, true);
    change(500);
    Wait(1s);
    EXPECT_EQ(cash->Text(), "100");
    bar->UnlockUpdateAnimsAt(Clock::GameTime() + 0.5);
    Wait(3s);
    EXPECT_EQ(cash->Text(), "500");
}

TEST_F(ShellTest, ANewLevelBeginsWithAnEmptyBar) {
    ReachHome();
    Ref<Image> fill = Find("XP/Fill").Find<Image>();
    Ref<Label> level = Find("Player/Level").Find<Label>();
    int needed = Game::Find<PlayerLevel>()->XPRequiredToLevelUp();
    // Whole numbers are multiplied before they are divided, or 9 / 10 would make this 0.
    Route(UIEventCode::TopBar_SetXP, needed * 9 / 10);
    Wait(5s);
    EXPECT_NEAR(fill->FillAmount(), 0.9f, 0.01f);

    Route(GameEventCode::PlayerLevel_SetLevel, 105);
    // Another level needs another amount, so it must be asked again before a share of it is sent.
    needed = Game::Find<PlayerLevel>()->XPRequiredToLevelUp();
    Route(UIEventCode::TopBar_SetXP, needed / 5);
    EXPECT_EQ(level->Text(), "100 ") << "until the bar is full";
    Wait(0.2s);
    EXPECT_GT(fill->FillAmount(), 0.9f);
    // The old level's bar is still filling. The new amount must wait for its end, after which the
    // bar starts from empty and the label changes to 105.
    Route(UIEventCode::TopBar_SetXP, needed);  // more arrives, beyond what is filled
    Wait(0.4s);
    EXPECT_LT(fill->FillAmount(), 0.2f);
    EXPECT_EQ(level->Text(), "105 ");
    Wait(4s);
    EXPECT_NEAR(fill->FillAmount(), 1, 0.01f);

    Route(GameEventCode::PlayerLevel_SetXP, needed / 2);
    // The experience stays at half of what level 105 needs, but the share must now be measured
    // against what level 500 needs.
    Route(GameEventCode::PlayerLevel_SetLevel, 500);  // with the same experience
    Wait(5s);
    float share = static_cast<float>(needed / 2) / static_cast<float>(Game::Find<PlayerLevel>()->XPRequiredToLevelUp());
    EXPECT_NEAR(fill->FillAmount(), share, 0.01f);
}

TEST_F(ShellTest, KeyAndButtonGoBackTheSameWayFromWhatLiesInFront) {
    ReachHome();
    for (const char* way : {"the key", "the button"}) {
        SCOPED_TRACE(way);
        // One side is a std::string, so this compares the words and not the two pointers.
        auto goBack = [&] { way == std::string("the key") ? Back() : Tap(kBack); };
        Tap("My cars");
        Tap("All cars");
        for (const char* popup : {"SortButton", "FilterButton", "TopBarScreen/Buy"}) {
            Tap(popup);
            EXPECT_NE(Place(), "PickPlayerDeckScreen");
            goBack();
            EXPECT_EQ(Place(), "PickPlayerDeckScreen");
            // My cars and All cars share one screen, so the place can't tell them apart and the
            // title has to.
            EXPECT_EQ(Read("TopBarScreen/Title"), "All cars") << popup;
        }
        goBack();
        EXPECT_EQ(Place(), "PickPlayerDeckScreen");
        EXPECT_EQ(Read("TopBarScreen/Title"), "My cars");
        goBack();
        EXPECT_EQ(Place(), "HomeScreen");
        // All cars is opened straight from home this time, so going back must not pass through My
        // cars.
        Tap("All cars");
        goBack();
        EXPECT_EQ(Place(), "HomeScreen") << "the player hasn't been at My cars";
        Tap("All cars");
        Tap("My cars");
        Tap("All cars");
        // After All, My and All again, one step back leads to My cars and the next one home. The
        // first visit to All cars is not walked through again, and the second round relies on
        // being home.
        goBack();
        EXPECT_EQ(Read("TopBarScreen/Title"), "My cars");
        goBack();
    }
}

TEST_F(ShellTest, NeitherBackNorHomeLeavesWhatMustBeAnswered) {
    ReachHome();
    Tap("Options");
    Expect("TargetedAdsPopup");
    Game::ScreenManager()->OpenPopup("TargetedAdsPopup");
    See("TargetedAdsPopup");
    Back();
    EXPECT_EQ(Place(), "TargetedAdsPopup");
    // The key had no effect, and the two buttons of the top bar must not offer another way out.
    EXPECT_FALSE(CanTap(kBack) || CanTap("TopBarScreen/Home"));
}

// ---- Home

TEST_F(ShellTest, TheIdleHomeScreenIsNotDrawnAgain) {
    ReachHome();
    Wait(3s);
    Wait(10min);  // until no offer shows a countdown in seconds
    Window::Get().SetWatched(true);
    Wait(3s);
    int64_t before = DrawList::FramesDrawn();
    Wait(5s);
    EXPECT_EQ(DrawList::FramesDrawn(), before);
    Tap("Options");
    // Without this check the test would also pass if nothing were ever drawn.
    EXPECT_GT(DrawList::FramesDrawn(), before);
}

TEST_F(ShellTest, TheHomeScreenWearsLightsInWinter) {
    auto waitUntil = [this](DateTime day) { Wait(Duration((day - Clock::UtcNow()).TotalSeconds())); };
    // The clock stops five minutes before December, so the next wait crosses the first day on
    // which the lights hang.
    waitUntil(DateTime::Of(2026, 11, 30, 23, 55));
    ReachHome();
    SeeNo("WinterLights");
    waitUntil(DateTime::Of(2026, 12, 1));
    // Leaving and coming back opens the home screen anew, now with December's date.
    Tap("Options");
    Back();
    See("WinterLights");
    TakePictureInAllShapes("home_in_winter");
    Quit();
    waitUntil(DateTime::Of(2027, 1, 7));
    ReachHome();
    SeeNo("WinterLights");
}

TEST_F(ShellTest, DoorsOpenWithTheLevel) {
    ReachHome();
    const std::string challenges = "HomeScreen/Modes/Challenges";
    // 150 is the first level at which the door is open, so the level just below it is tested too.
    for (auto [level, isOpen] : {std::pair(149, false), {150, true}}) {
        Route(GameEventCode::PlayerLevel_SetLevel, level);
        EXPECT_EQ(Shows(challenges + "/Pictures/Locked"), !isOpen) << level;
    }
    Tap(challenges);
    EXPECT_NE(Place(), "HomeScreen");
    Back();
    EXPECT_TRUE(CanTap("HomeScreen/Modes/Events"));
    Route(GameEventCode::PlayerLevel_SetLevel, 119);
    // The level now lies one below the 120 that events need. The event stands for the end of a
    // sync, after which the door must still be locked and name that level.
    Route(GameEventCode::Network_Available);  // every sync ends with this event
    EXPECT_EQ(Read("HomeScreen/Modes/Events/Pictures/Locked/Reason"), "120");
    Tap("HomeScreen/Modes/Events");
    EXPECT_THAT(Read("MessagePopup"), testing::HasSubstr("120"));
}

// ---- The bottom bars

TEST_F(ShellTest, OneBottomBarIsShownAtATime) {
    ReachHome();
    See("BottomBarHomeButtons");
    Route(UIEventCode::BottomBar_Show, "BottomBarCardButtons");
    SeeNo("BottomBarHomeButtons");
    See("BottomBarCardButtons");
    ExpectError("BottomBar");
    {
        HeardLog log;
        // The first event names a bar that doesn't exist and the second carries a number instead
        // of a name. Each must log one line and leave the present bar where it is.
        Route(UIEventCode::BottomBar_Show, "NoSuchBar");
        Route(UIEventCode::BottomBar_Show, 3);
        EXPECT_EQ(log.Lines().size(), 2u);
    }
    Wait(1s);
    See("BottomBarCardButtons");
    Route(UIEventCode::BottomBar_Hide);
    SeeNo("BottomBar*Buttons");
}

// ---- Options

TEST_F(ShellTest, AnEarlyRequestOfThePlayerGoesBeforeTheSyncsOfTheStart) {
    Give(gifts::Level(150));
    ReachHome();
    Quit();
    Start();
    // The reference stays bound to the connection's own list, so it shows what is sent later and
    // is emptied by ForgetRequests.
    const std::vector<DirectHttp::Sent>& sent = GetDevice().Connection().sent;
    GetDevice().ForgetRequests();
    WaitUntil("the syncs begin", [&] { return !sent.empty() && sent.back().path.starts_with("api/game/eventssync"); });
    // The list is emptied once the syncs have begun, so its first entry is whatever is sent next.
    // That must be the player's request, ahead of the syncs that still wait.
    GetDevice().ForgetRequests();
    Game::Find<IGenericNetworkRequestHandler>()->Send(CampaignProgressRequest{});
    Wait(5s);
    // More than five requests prove that there were syncs to overtake. Otherwise the player's
    // request would be first in any case.
    ASSERT_GT(sent.size(), 5u);
    EXPECT_EQ(sent.front().path, "api/campaignprogress");
}

TEST_F(ShellTest, SwitchesTakeEffectAtOnce) {
    ReachHome();
    Tap("Options");
    // Given the whole type, the ear hears every audio event and not only single sounds.
    Ear ear(TypeOf<AudioEventCode>());
    Tap("Music");
    EXPECT_EQ(AudioManager::MusicVolume(), 0);
    Tap("Music");
    EXPECT_EQ(AudioManager::MusicVolume(), 1);
    // The order counts. Each tap clicks first, then the volume changes, and only then does the
    // music stop or start, so it never starts at volume 0.
    EXPECT_THAT(ear.Take(), ElementsAre("Play_OneShotSound SoundClipName.ButtonForward", "Set_Music_Volume 0",
                                        "Stop_Music FrontendMusic", "Play_OneShotSound SoundClipName.ButtonForward",
                                        "Set_Music_Volume 1", "Play_Music FrontendMusic"));
    Tap("Sounds");
    EXPECT_EQ(AudioManager::SFXVolume(), 0);

    Tap("SmoothPictures");
    // The switch is on at first, so the first tap lowers the rate to 30. The second brings back
    // 60, and the popup is looked for after that.
    EXPECT_EQ(Program::TargetFrameRate(), 30);
    Tap("SmoothPictures");
    EXPECT_EQ(Program::TargetFrameRate(), 60);
    See("ConfirmationPopup");
}

}  // namespace
}  // namespace gridlane
