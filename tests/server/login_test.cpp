// Signing in by the device's identity and with linked accounts, in a whole game.
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/preferences.h"
#include "engine/program/input.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/accounts/game_utils.h"
#include "features/accounts/login_manager.h"
#include "features/accounts/new_player.h"
#include "features/accounts/social/corvex_social.h"
#include "features/accounts/social/local_accounts.h"
#include "features/accounts/social_login_manager.h"
#include "game/network_sync.h"
#include "platform/system_dialog.h"
#include "tests/server/started_game.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;

// Sets up a device that remembers nothing and a Facebook that offers two people and accepts at
// once. LocalAccounts::Current() is shared by the whole program, so the destructor empties it
// again for the next test.
class LoginTest : public GameTest {
protected:
    LoginTest() {
        Preferences::DeleteAll();
        LocalAccounts::Current() = {.facebook = {.people = {{"f1", "Robin"}, {"f2", "Kim"}}, .answer = "Accept"}};
    }
    ~LoginTest() override { LocalAccounts::Current() = {}; }

    // Replaces the whole Play Games entry, so it can be called again to change the answer. A test
    // that cares about the sign-in at the start must call it before that start.
    static void PlayGamesAnswers(const std::string& answer) {
        LocalAccounts::Current().playGames = {.people = {{"g1", "Sam"}}, .answer = answer};
    }
    static void ExpectPlayable() {
        EXPECT_TRUE(Game::NetworkSync()->HasLoginSucceeded());
        EXPECT_TRUE(Game::NetworkSync()->HasBootSyncSucceeded());
        EXPECT_FALSE(Game::LoginManager()->IsIsWaitingForSocialLogin());
    }
    // Each type is followed by a space: one linked account reads "facebook ", and none gives an
    // empty string.
    static std::string LinkedAccounts() {
        std::string linked;
        for (const std::string& type : CorvexBackend::Get()->UserTokenSocialTypes()) {
            linked += type + " ";
        }
        return linked;
    }
    /// Asks for a provider as the options do, and returns which callbacks came.
    std::string Link(ESocialProvider provider) {
        // Both callbacks append to the text, so a callback that came twice would show as "failed
        // failed ", and an empty text means that neither came.
        auto outcome = std::make_shared<std::string>();  // an answer may still come after the test
        Game::Find<SocialLoginManager>()->LoginToSocialProvider(
            provider, true, [outcome] { *outcome += "linked "; }, [outcome] { *outcome += "failed "; });
        // Long enough for a provider that doesn't answer to be given up: the answer "Never" also
        // ends as "failed " within this time.
        RunSeconds(40);
        return *outcome;
    }
};

/// Waits for a popup, and returns it.
SceneObject& Popup() {
    // The top popup is asked for anew on each frame, because another may take its place during the
    // wait. Waiting for the transition lets callers act on a popup that has fully come in.
    auto popup = [] { return Game::ScreenManager()->TopPopup(); };
    EXPECT_TRUE(RunFramesUntil([&] { return popup() && popup()->HasTransitionedIn(); }));
    return popup()->Owner();
}

// Raises the button's event directly, so its position on the screen doesn't matter. The button
// must be active in the top popup, which is waited for first.
void Click(const char* button) {
    Popup().FindDescendant(button, Inactive::Skip)->Find<Button>()->clicked.Raise();
}

// Sends one text event for each digit, then runs two frames so that the popup has taken them in
// before the caller looks at it.
void Type(const std::string& digits) {
    for (char digit : digits) {
        Input::Push({.kind = InputKind::Text, .text = std::string(1, digit)});
    }
    TestFrame::RunFrames(2);
}

TEST_F(LoginTest, AGamesAccountIsLinkedAtTheStartOrLeftAlone) {
    // Each row holds the provider's answer, the accounts linked afterwards and the value kept in
    // "SocialEnabled". The default of 0 would mean that nothing was stored, so -1 shows that a
    // failed attempt is remembered too.
    for (auto [answer, linked, remembered] :
         {std::tuple("Accept", "googleplay ", 1), {"Cancel", "", -1}, {"Fail", "", -1}, {"Never", "", -1}}) {
        PlayGamesAnswers(answer);
        // Each round must begin as a first start, so the preferences, the tokens and the server's
        // player all go. The id is read before the restart, while the backend still knows the old
        // player; in the first round there may be no backend yet, hence the empty id.
        CorvexPlayerPrefs::DeleteKey("SocialEnabled");
        CorvexPlayerPrefs::DeleteKey("NewLoginMethod");
        Preferences::DeleteAll();
        CorvexBackend_RESTAPI::DeleteTokens();
        server.GetPlayers().Delete(CorvexBackend::Exists() ? CorvexBackend::Get()->UserId() : "");
        RestartGame();
        RunSeconds(40);
        ExpectPlayable();
        EXPECT_EQ(LinkedAccounts(), linked) << answer;
        EXPECT_EQ(CorvexPlayerPrefs::GetInt("SocialEnabled", 0), remembered) << answer;
    }
}

TEST_F(LoginTest, AnAccountIsLinkedOnRequest) {
    StartGame();
    RunSeconds(5);
    std::string player = CorvexBackend::Get()->UserId();
    EXPECT_EQ(Link(ESocialProvider::k_eApple), "failed ");  // this platform lacks that provider, so nobody would answer
    // The refusals come before the acceptance, so that each attempt begins with no account linked.
    for (const char* refusal : {"Cancel", "Fail", "Never"}) {
        LocalAccounts::Current().facebook.answer = refusal;
        EXPECT_EQ(Link(kFacebook), "failed ") << refusal;
    }
    LocalAccounts::Current().facebook.answer = "Accept";
    EXPECT_EQ(Link(kFacebook), "linked ");
    EXPECT_EQ(LinkedAccounts(), "facebook ");
    // Linking adds an account to the present player and doesn't change who that is; only the
    // method for the next login becomes Facebook.
    EXPECT_EQ(CorvexBackend::Get()->UserId(), player);
    EXPECT_EQ(LoginManager::ServerLoginMethod(), LoginMethod::Facebook);

    // The next start signs in with the linked account, without a question.
    LocalAccounts::Current().facebook.answer = "Ask";
    // With the answer "Ask", a new question would leave a dialog open, so a closed dialog below
    // shows that none was put.
    RestartGame();
    RunSeconds(5);
    ExpectPlayable();
    EXPECT_FALSE(SystemDialog::IsOpen());
    EXPECT_EQ(CorvexBackend::Get()->UserId(), player);
}

TEST_F(LoginTest, APlayerMayTakeTheirTimeToSignIn) {
    LocalAccounts::Current().facebook.answer = "Ask";
    StartGame();
    RunSeconds(5);
    // Link() runs for 40 seconds here and neither callback comes, though "Never" fails within the
    // same time. An open dialog therefore doesn't count as a provider that keeps silent.
    EXPECT_EQ(Link(kFacebook), "") << "the dialog is still open";
    Scene::Find<SystemDialog>(Inactive::Skip)->OnTrueClicked();
    RunSeconds(5);
    EXPECT_EQ(LinkedAccounts(), "facebook ");
}

TEST_F(LoginTest, TheSupportTextNamesThePlayersAccounts) {
    StartGame();
    auto text = [] { return GameUtils::GetUserIdString(*Game::LoginManager()); };
    // The host is known before the login is answered, and the text is read in that gap, when there
    // is no user id to show yet.
    ASSERT_TRUE(RunFramesUntil([] { return !CorvexBackend::Get()->Host().empty(); }));
    EXPECT_EQ(text(), "N/A (http://test/)");
    RunSeconds(5);
    std::string player = CorvexBackend::Get()->UserId() + " (http://test/)";
    EXPECT_EQ(text(), player);
    // Signs in at the provider alone, without linking the account to the player, which gives the
    // form "FB*: N/A". Only Link() below turns it into "FB: f1".
    CorvexSocial::Get()->LogIn(kFacebook, false);
    RunSeconds(5);
    EXPECT_EQ(text(), player + " (FB*: N/A)");
    Link(kFacebook);
    EXPECT_EQ(text(), player + " (FB: f1)");
}

/// Goes on as somebody new on this device, and returns their id.
std::string BeginAsNewcomer() {
    // Needs a running game. The old player stays on the server, and the id is read only after the
    // boot sync, when it is the newcomer's.
    Game::Find<NewPlayer>()->Begin();
    RunFramesUntil([] { return Game::ScreenManager()->TopPopup(); });
    Click("No");  // to the question about adverts, which each new player is asked
    EXPECT_TRUE(RunFramesUntil([] { return Game::NetworkSync()->HasBootSyncSucceeded(); }));
    return CorvexBackend::Get()->UserId();
}

/// Answers the question whether the game may change over to another player's.
void AnswerChangeOfGame(bool changesOver) {
    // Returns nothing because ASSERT_TRUE can only leave a void function. The message is checked
    // before the click, while the dialog still shows it.
    Ref<SystemDialog> dialog = Scene::Find<SystemDialog>(Inactive::Skip);
    ASSERT_TRUE(dialog);
    EXPECT_NE(dialog->Owner().FindDescendant("Message", Inactive::Skip)->Find<Label>()->Text().find("cars: 10"),
              std::string::npos);
    changesOver ? dialog->OnTrueClicked() : dialog->OnFalseClicked();
    TestFrame::RunFrames(2);
}

TEST_F(LoginTest, AnAccountOfAnotherPlayerChangesOverToThemIfThePlayerAgrees) {
    StartGame();
    RunSeconds(5);
    Link(kFacebook);
    std::string first = CorvexBackend::Get()->UserId();
    // Somebody new on this device, who then signs in with the same account.
    std::string second = BeginAsNewcomer();
    ASSERT_NE(second, first);
    Link(kFacebook);
    // Declining keeps the second player and also signs out at Facebook. The restart then shows
    // that the refusal lasts; agreeing later brings back the first player's id.
    AnswerChangeOfGame(false);
    EXPECT_EQ(CorvexBackend::Get()->UserId(), second);
    EXPECT_FALSE(Game::Find<SocialLoginManager>()->IsWaitingForSocialLogin());
    EXPECT_FALSE(CorvexSocial::Get()->IsLoggedIn(kFacebook));
    RestartGame();
    RunSeconds(5);
    EXPECT_EQ(CorvexBackend::Get()->UserId(), second);

    Link(kFacebook);
    AnswerChangeOfGame(true);
    RunSeconds(10);
    EXPECT_EQ(CorvexBackend::Get()->UserId(), first);
    ExpectPlayable();
}

TEST_F(LoginTest, WhoeverIsSignedInAtTheProviderThePlayerStaysThemselves) {
    StartGame();
    RunSeconds(5);
    Link(kFacebook);  // as Robin
    BeginAsNewcomer();
    // Now the sign-in yields f2, an account that no player has linked, so it goes to the newcomer
    // without a question about changing over.
    LocalAccounts::Current().facebook.people = {{"f2", "Kim"}};
    Link(kFacebook);
    std::string kim = CorvexBackend::Get()->UserId();
    CorvexSocial::Get()->LogOut(kFacebook);
    // At the restart the provider offers Robin, whose account belongs to the first player. The
    // game must still go on as the player who linked Kim.
    LocalAccounts::Current().facebook.people = {{"f1", "Robin"}};
    RestartGame();
    RunSeconds(10);
    ExpectPlayable();
    EXPECT_EQ(CorvexBackend::Get()->UserId(), kim);
}

TEST_F(LoginTest, AGamesAccountOfAnotherPlayerReplacesNobodyAtTheStart) {
    PlayGamesAnswers("Accept");
    StartGame();
    RunSeconds(5);
    std::string first = CorvexBackend::Get()->UserId();
    ASSERT_EQ(LinkedAccounts(), "googleplay ");
    // Keeps the newcomer from being linked, or asked about the first player's account, during
    // their own first start.
    PlayGamesAnswers("Fail");
    std::string second = BeginAsNewcomer();
    ASSERT_NE(second, first);

    PlayGamesAnswers("Accept");
    // A failed attempt is remembered under this key, as -1. Without deleting it the restart
    // wouldn't try Play Games again and no dialog would open.
    CorvexPlayerPrefs::DeleteKey("SocialEnabled");
    RestartGame();
    RunSeconds(5);
    ASSERT_TRUE(SystemDialog::IsOpen());
    Scene::Find<SystemDialog>(Inactive::Skip)->OnFalseClicked();
    RunSeconds(5);
    ExpectPlayable();
    EXPECT_EQ(CorvexBackend::Get()->UserId(), second);
    RestartGame();
    RunSeconds(5);
    EXPECT_FALSE(SystemDialog::IsOpen()) << "one answer is enough";
    ExpectPlayable();
}

TEST_F(LoginTest, ALinkThatTheServerRefusesLeavesThePlayerLoggedIn) {
    PlayGamesAnswers("Accept");
    // The second number is how many requests the server refuses. A 500 is tried once more, so both
    // tries must fail: with only one refusal the second would link the account. A 400 or 442 needs
    // just one.
    for (auto [status, attempts] : {std::pair(400, 1), {442, 1}, {500, 2}}) {
        SCOPED_TRACE(status);
        Disturb(
            fmt::format(R"([{{"path": "api/game/associate", "times": {}, "status": {}}}])", attempts, status).c_str());
        RestartGame();
        RunSeconds(10);
        if (status == 442) {
            Popup().Find<PopupBase>()->ClosePopup();  // this part of the game is closed
            RunSeconds(10);
            EXPECT_EQ(Game::ScreenManager()->TopPopup(), nullptr) << "it isn't tried again";
        }
        ExpectPlayable();
        EXPECT_EQ(LinkedAccounts(), "");
    }
}

TEST_F(LoginTest, APlayerIsToldWhenALinkTheyAskedForFails) {
    StartGame();
    RunSeconds(5);
    Disturb(R"([{"path": "api/game/associate", "status": 400}])");
    EXPECT_EQ(Link(kFacebook), "failed ");
    // The callback isn't all: a popup must open as well, and Popup() fails the test if none does.
    Popup().Find<PopupBase>()->ClosePopup();
}

TEST_F(LoginTest, ADeletedAccountBeginsAgainOnce) {
    StartGame();
    RunSeconds(5);
    std::string deleted = CorvexBackend::Get()->UserId();
    // Stands for what the device keeps about the old player; it must be gone once the new one has
    // begun.
    CorvexPlayerPrefs::SetInt("CarsSeen", 12);
    server.GetPlayers().Delete(deleted);
    for (int i = 0; i < 3; ++i) {  // several requests are told so
        Game::NetworkSync()->StartBootSync();
        RunSeconds(0.5);
    }
    Popup().Find<PopupBase>()->ClosePopup();
    RunSeconds(1);
    Click("No");
    RunSeconds(10);
    std::string next = CorvexBackend::Get()->UserId();
    EXPECT_FALSE(next.empty());
    EXPECT_NE(next, deleted);
    EXPECT_FALSE(CorvexPlayerPrefs::HasKey("CarsSeen"));
    ExpectPlayable();
    // Three syncs met the deleted account, yet one popup was closed and one question answered.
    // Anything left open here would mean that the player was told again.
    EXPECT_EQ(Game::ScreenManager()->TopPopup(), nullptr);
    // Leaves time for a late answer to start yet another player; the id must stay the same.
    RunSeconds(60);
    EXPECT_EQ(CorvexBackend::Get()->UserId(), next);
}

TEST_F(LoginTest, APlayerDeletesTheirAccountByTypingACode) {
    StartGame();
    RunSeconds(5);
    std::string deleted = CorvexBackend::Get()->UserId();
    SceneObject& button = Assets::Get<ObjectTemplate>("UIAccountDeleteButtonBehaviour")->Instantiate();
    button.FindBelow<Button>(Inactive::Skip)->clicked.Raise();
    Click("Yes");
    SceneObject& codePopup = Popup();
    std::string code = codePopup.FindDescendant("Message", Inactive::Skip)->Find<Label>()->Text();
    // The code is the four characters after the tag: adding 3 steps over "<b>" itself.
    code = code.substr(code.find("<b>") + 3, 4);

    // Picks a code that is surely wrong, even if the real one happens to be 1234.
    Type(code == "1234" ? "4321" : "1234");
    Click("Confirm");
    EXPECT_TRUE(codePopup.FindDescendant("Wrong", Inactive::Include)->IsActiveSelf());
    // A wrong code also clears the digits, so the right one can be typed from the first place
    // without deleting anything.
    EXPECT_EQ(codePopup.FindDescendant("Digit", Inactive::Include)->Find<Label>()->Text(), "-");
    Type(code);
    EXPECT_EQ(codePopup.FindDescendant("Digit", Inactive::Include)->Find<Label>()->Text(), code.substr(0, 1));
    Click("Confirm");
    Click("Restart");
    RunSeconds(1);
    // The restart begins with a new player, who is asked about adverts like any other.
    Click("No");
    RunSeconds(10);
    EXPECT_EQ(server.GetPlayers().Find(deleted), nullptr);
    EXPECT_NE(CorvexBackend::Get()->UserId(), deleted);
    ExpectPlayable();
}

}  // namespace
}  // namespace gridlane
