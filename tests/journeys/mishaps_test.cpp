// Whatever happens to the game's files or to its server, the player is neither stuck nor replaced without being asked.
#include <ranges>
#include <regex>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "platform/data_folder.h"
#include "platform/phone.h"
#include "platform/system_dialog.h"
#include "server/game_server.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"
#include "tools/play/uninvited.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;

// Saves a played game as a map of files, harms some of them, starts game and server from the
// result and checks what the player is told and whose game it is. PlayAndStop takes the snapshot
// and remembers the player's id, StartWith replaces what device and server hold by a given map,
// and WaitForAWayOn runs the game until the player can go on. Bad answers are tried the same way,
// with Disturb giving a rule for chosen requests. The tests on JourneyTest need no snapshot and
// look at single requests, dialogs and the back key.
class MishapTest : public JourneyTest {
protected:
    using Files = std::map<fs::path, std::string>;

    MishapTest() { ExpectError(""); }

    // Lies beside the data folder, not in it, so walking through the one does not enter the other.
    static fs::path ServerFolder() { return DataFolder::Path().string() + "-server"; }
    static std::string PlayerId() { return CorvexBackend::Get()->UserId(); }

    /// Plays once, and returns all files that the game and the server have saved.
    Files PlayAndStop() {
        Give(gifts::Cash(1250));
        ReachHome();
        // The id has to be read while the game still runs; the files are read only after both game
        // and server have stopped.
        player = PlayerId();
        Stop();
        Files files;
        for (const fs::path& folder : {DataFolder::Path(), ServerFolder()}) {
            for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
                if (entry.is_regular_file()) {
                    // The key is the full path, so StartWith can put each file back without
                    // knowing which of the two folders it came from.
                    files[entry] = File::Read(entry).value();
                }
            }
        }
        return files;
    }
    // Can be called in any state: the game may have ended by itself or been quit by the test
    // before.
    void Stop() {
        if (IsRunning()) {
            Quit();
        }
        KillServer();
    }
    // An empty map makes a first start, with nothing saved on either side. The server folder is
    // created here because no file would then bring it into being. Everything stops before the
    // files are replaced, and the server is up before the game starts.
    void StartWith(const Files& files) {
        Stop();
        Device::Wipe();
        fs::remove_all(ServerFolder());
        fs::create_directory(ServerFolder());
        for (const auto& [path, content] : files) {
            fs::create_directories(path.parent_path());
            File::Write(path, content);
        }
        StartServer();
        Start();
    }
    /// Answers the questions of a first start, waits until there is something else to tap, and returns the place's
    /// name.
    std::string WaitForAWayOn() {
        // Time is the device's, and each round runs ten frames of 0.1 seconds. The splash screen
        // counts as a way on only once "Start" can be tapped; a popup or system dialog counts at
        // once, unless it is a question that WayToDecline knows.
        for (double start = GetDevice().Now(); GetDevice().Now() < start + 400; GetLookout().RunFrames(10, 0.1)) {
            std::string place = Place();
            if (const char* way = WayToDecline(place)) {
                Tap(way);
                // Begins both limits anew, the 400 seconds of the loop and the 20 seconds of
                // silence below.
                start = GetDevice().Now();
            } else if (place == "BootSplashScreen" ? CanTap("Start")
                                                   : place.ends_with("Popup") || place == "SystemDialog") {
                return place;
            } else if (GetDevice().Now() > start + 20 && !Shows("LONG_WAIT_STILL_TRYING")) {
                Wait(2s);  // the message comes a moment after the last attempt
                // "silence" means that more than 20 seconds passed without the message that the
                // game is still trying, and that two more changed nothing.
                return Place() == place && !CanTap("Start") ? "silence" : Place();
            }
        }
        // Reached only if the message of the long wait was up at every check after the first 20
        // seconds, yet nothing to tap ever came.
        return "nowhere";
    }

    // Set by PlayAndStop and empty before; the tests compare it with the id after a restart.
    std::string player;
};

TEST_F(MishapTest, OneDamagedFileCostsNobodyTheirGame) {
    const Files sound = PlayAndStop();
    for (const auto& [path, content] : sound) {
        // An empty file cannot be cut or emptied any further, and has no byte to flip.
        if (content.empty()) {
            continue;
        }
        std::string flipped = content;
        // Changes the lowest bit of the middle byte and keeps the length: in a file of 10 bytes,
        // byte 5 turns from 'A' (65) into '@' (64).
        flipped[flipped.size() / 2] ^= 1;
        using Harm = std::pair<const char*, std::optional<std::string>>;
        // An empty optional stands for a deleted file, which differs from one that is there with
        // no content.
        for (const auto& [harm, left] : {Harm("cut", content.substr(0, content.size() / 2)), Harm("emptied", ""),
                                         Harm("flipped", flipped), Harm("deleted", std::nullopt)}) {
            SCOPED_TRACE(fmt::format("{} {}", path.filename().string(), harm));
            Files files = sound;
            left ? void(files[path] = *left) : void(files.erase(path));
            StartWith(files);
            // The dialog is not demanded, since not every file's harm needs a restoration, but if
            // one comes it must be this one.
            if (WaitForAWayOn() == "SystemDialog") {
                See("Saved game restored");
                TakePicture("saved_game_restored");
                Tap("SystemDialog/True");
            }
            ReachHome();
            EXPECT_EQ(PlayerId(), player);
            See("1,250");
        }
    }
}

TEST_F(MishapTest, WhoIsAnsweringAnotherQuestionIsToldOfTheRestoredGameAfterwards) {
    ReachHome();
    SystemDialog::ShowSystemDialog("Another question", "", "Yes", "", nullptr);
    // Raised while the first dialog is open: the message must neither replace that question nor
    // get lost.
    CorvexBackend::Get()->WentBackToCopy.Raise();
    See("Another question");
    Tap("SystemDialog/True");
    See("Saved game restored");
}

TEST_F(MishapTest, WhoseGameIsGoneWithItsCopyIsToldAndAsked) {
    const Files sound = PlayAndStop();
    for (auto [name, message] : {std::pair("backend.dat", "SAVED_GAME_LOST"),
                                 {"deviceid.dat", "SAVED_GAME_LOST"},
                                 {"players.db", "SAVED_GAME_UNKNOWN"}}) {
        SCOPED_TRACE(name);
        Files files = sound;
        // Compares only the beginning of the name, so copies with a longer name go as well and
        // nothing is left to restore from.
        std::erase_if(files,
                      [name = name](const auto& file) { return file.first.filename().string().starts_with(name); });
        StartWith(files);
        WaitForAWayOn();
        See(message);
        TakePicture(message);
        // Nothing has come back, so trying again must lead to the same message. A restart must ask
        // again too, and only "Begin anew" may bring another player id.
        Tap("Try again");
        See(message);
        Quit();
        Start();
        WaitForAWayOn();
        Tap("Begin anew");
        WaitForAWayOn();
        ReachHome();
        EXPECT_NE(PlayerId(), player);
    }
}

TEST_F(MishapTest, ASavedGameThatIsBackIsFoundByTryingAgain) {
    const Files sound = PlayAndStop();
    Files files = sound;
    std::erase_if(files, [](const auto& file) { return file.first.filename().string().starts_with("backend.dat"); });
    StartWith(files);
    WaitForAWayOn();
    See("SAVED_GAME_LOST");
    // Puts the files back while the game is still running and showing its message, so trying again
    // has to read them anew.
    for (const auto& [path, content] : sound) {
        if (path.filename().string().starts_with("backend.dat")) {
            File::Write(path, content);
        }
    }
    Tap("Try again");
    ReachHome();
    EXPECT_EQ(PlayerId(), player);
}

TEST_F(MishapTest, ADialogThatAnswersItselfGivesUpNobodysGame) {
    Files files = PlayAndStop();
    std::erase_if(files, [](const auto& file) { return file.first.filename().string().starts_with("players.db"); });
    StartWith(files);
    Phone::Current().secondsUntilDialogsAnswerThemselves = 1;
    // Gives the game at most 100 frames of 0.1 seconds, that is 10 seconds, to end after the
    // dialog has answered itself.
    for (int i = 0; i < 100 && IsRunning(); ++i) {
        GetLookout().RunFrames(1, 0.1);
    }
    ASSERT_FALSE(IsRunning());
    // Switched off before the restart, so that the question stays open long enough to be seen.
    // That it is asked again shows that no new game was begun.
    Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
    Start();
    WaitForAWayOn();
    See("SAVED_GAME_UNKNOWN");
}

struct Moment {
    const char* name;
    const char* path;
    // If true, the start is made from an empty map instead of the saved game.
    bool isFirstStart;
};

class BadAnswerTest : public MishapTest, public testing::WithParamInterface<Moment> {};

TEST_P(BadAnswerTest, LeadsHomeOrToAMessageWithAWayOn) {
    const Files sound = PlayAndStop();
    std::vector<std::string> failures{R"("never": true)", R"("late": 25)", R"("broken": true)", R"("expired": true)"};
    for (int status : {400, 401, 410, 426, 442, 451, 503}) {
        failures.push_back(fmt::format(R"("status": {})", status));
    }
    for (const std::string& failure : failures) {
        // Four kinds of trouble and seven statuses make 11 failures, so with two values of times
        // each moment is started 22 times.
        for (int times : {1, 0}) {
            std::string rule = fmt::format(R"({{"path": "{}", "times": {}, {}}})", GetParam().path, times, failure);
            SCOPED_TRACE(rule);
            StartWith(GetParam().isFirstStart ? Files() : sound);
            Disturb(rule);
            const std::vector<DirectHttp::Sent>& sent = GetDevice().Connection().sent;
            // The list goes on growing behind the reference, so its present length separates
            // earlier requests from those made while waiting.
            auto before = std::ssize(sent);
            std::string place = WaitForAWayOn();
            std::map<std::string, int> attempts;
            for (const DirectHttp::Sent& request : sent | std::views::drop(before)) {
                // Counts before comparing: the tenth request to a path still passes, the eleventh
                // fails.
                EXPECT_LE(++attempts[request.path], 10) << request.path;
            }
            EXPECT_THAT(place, testing::Not(testing::AnyOf("silence", "nowhere")));
            // A path that was never asked for counts as 0. A player with a saved game must not be
            // registered again, as that would replace them.
            EXPECT_TRUE(GetParam().isFirstStart || attempts["api/game/register"] == 0);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(At, BadAnswerTest,
                         testing::Values(Moment{"Login", "api/game/login_v2", false},
                                         Moment{"BootSync", "api/game/v3/sync/*", false},
                                         Moment{"FirstStart", "api/*", true}),
                         [](const auto& moment) { return moment.param.name; });

TEST_F(JourneyTest, HomeDoesNotWaitForWhatFollowsTheBootSync) {
    Give(gifts::Level(400));
    ReachHome();
    Quit();
    // The late answers take 25 seconds, far more than the 3 that comesSoon allows, so a screen
    // that waited for one would fail the test.
    Disturb(R"({"path": "api/*", "skip": 2, "times": 0, "late": 25})");
    // Runs single frames, because the usual steps would wait until the server has answered.
    auto comesSoon = [this](const Target& target) {
        // Up to 3 seconds in steps of 0.05, about 60 frames, ending early once the target can be
        // tapped.
        for (double end = GetDevice().Now() + 3; !CanTap(target) && GetDevice().Now() < end;) {
            GetLookout().RunFrames(1, 0.05);
        }
        return CanTap(target);
    };
    Start();
    ASSERT_TRUE(comesSoon("Start"));
    QuickTap("Start");
    ASSERT_TRUE(comesSoon("My cars"));
    QuickTap("My cars");
    EXPECT_TRUE(comesSoon("Sort"));
}

TEST_F(MishapTest, ALoginThatIsAskedToWaitIsMadeAgain) {
    // The game is played once, while the list is built, so player is already set in both rounds.
    for (const Files& files : {PlayAndStop(), Files()}) {
        StartWith(files);
        Disturb(R"({"path": "api/game/login_v2", "status": 442})");
        WaitForAWayOn();
        Back();
        ReachHome();
        // With the saved files the player must be the same, and without them a different one.
        EXPECT_EQ(PlayerId() == player, !files.empty());
    }
}

TEST_F(JourneyTest, OffersThatWereSwitchedOffComeWithTheNextSync) {
    Disturb(R"({"path": "api/user/activeoffers*", "times": 1, "status": 442})");
    Start();
    See("MessagePopup");
    Back();
    ReachHome();
    See("HomeScreen/Offers/FirstOffer");
}

TEST_F(JourneyTest, ItemsOfWhichTheNewsGotLostAreAskedForAgain) {
    ReachHome();
    Give(gifts::Item("FuseToken1", 2));
    // Set before the request goes out, so that the answer to it is the broken one.
    Disturb(R"({"path": "api/user/inventory", "broken": true})");
    Route(GameEventCode::Network_RequestPlayerInventory);
    AgreeWithServer();
}

TEST_F(JourneyTest, TheClockIsRightAfterAPauseInTheMiddleOfARequest) {
    ReachHome();
    for (const char* trouble : {R"("late": 4)", R"("never": true)"}) {
        SCOPED_TRACE(trouble);
        Disturb(fmt::format(R"({{"path": "api/game/lockcard", {}}})", trouble));
        Route(UIEventCode::Card_Lock, Game::Find<IPlayerDeckService>()->KeptCards().back());
        // Long enough for the request to be sent, but too short for an answer that comes after 4
        // seconds or never, so the pause falls in between.
        Wait(1s);
        Minimise();
        Wait(10min);
        Restore();
        EXPECT_NEAR((Game::ServerTime() - Server().Now()).TotalSeconds(), 0, 1);
        WaitUntil("the card is locked",
                  [] { return Game::Find<IPlayerDeckService>()->KeptCards().back()->IsLocked(); });
        // Checked again because the answer, or a repeated request, has come in since and must not
        // have moved the clock.
        EXPECT_NEAR((Game::ServerTime() - Server().Now()).TotalSeconds(), 0, 1);
        // Leaves the card unlocked, so that the second round does not find it locked already.
        Route(UIEventCode::Card_Unlock, Game::Find<IPlayerDeckService>()->KeptCards().back());
        Wait(1s);
    }
}

TEST_F(JourneyTest, TheBackKeyThatClosesADialogDoesNothingElse) {
    ReachHome();
    Tap("Options");
    SystemDialog::ShowSystemDialog("Title", "Message", "Yes", "No", [](bool) {});
    See("SystemDialog");
    Back();
    EXPECT_EQ(Place(), "OptionsScreen");
}

TEST_F(JourneyTest, TheBackKeyThatEndsTheWritingDoesNothingElse) {
    ReachHome();
    Tap("My cars");
    const std::string garage = Place();
    Tap("Search/Toggle");
    Tap("Search/Field");
    // The first press only ends the writing; the second one leaves the screen.
    Back();
    EXPECT_EQ(Place(), garage);
    Back();
    EXPECT_EQ(Place(), "HomeScreen");
}

TEST(Pages, EveryLinkLeadsToOne) {
    // Web addresses are matched too, and fail below because no such file exists under the assets:
    // pages may be linked only if they come with the game.
    const std::regex link(R"(pages/\w+\.html|https?://[^"]*)");
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(Assets::Root() / "templates")) {
        // Folders count as empty text, in which no link is found.
        std::string text = entry.is_regular_file() ? File::Read(entry).value() : "";
        for (std::sregex_iterator found(text.begin(), text.end(), link), end; found != end; ++found) {
            EXPECT_TRUE(fs::exists(Assets::Root() / found->str())) << entry << ": " << found->str();
        }
    }
}

}  // namespace
}  // namespace gridlane
