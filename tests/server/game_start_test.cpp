/*
 * Starts the whole game against a scripted server and checks how far login and boot sync get when
 * answers are good, late, missing or errors. Notes collects boot steps from the log and events
 * from the router, while State sums up NetworkSync as text. Disturb sets the server's answers and
 * has to come before the start, or the first requests would miss them. After that a test lets some
 * seconds pass and compares.
 */
#include "contracts/game/game_event_code.h"
#include "engine/program/program.h"
#include "foundation/events/event_router.h"
#include "game/network_sync.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "tests/server/started_game.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Serves both as the filter in HandedOut and as the expected result, so the order matters. An
// event that is missing here is filtered out and no comparison with this list would notice it.
const std::vector<std::string> kHandedOut{"Network_BootSyncStarted",        "Network_ReceivedFeatureSetConfig",
                                          "Network_ReceivedPlayerDeck",     "Network_WishlistSync",
                                          "Network_BootSyncComplete",       "Network_Available",
                                          "Network_RequestPlayerInventory", "Network_RequestOffers",
                                          "Network_RequestFestivalsConfig", "Ladder_RequestInitialLadderSync",
                                          "Network_RequestFactionSync",     "Events_RequestEventsSync"};

/// Records what the game logs during its start, and what it hands out after each boot sync.
class Notes : public Object {
public:
    // The listener's lambda holds this object, so it has to be stopped before the lists are gone.
    ~Notes() override { Log::StopListening(m_listener); }
    std::vector<std::string> steps;
    std::vector<std::string> events;

    /// What was handed out, without the events that parts of the game raise in between.
    std::vector<std::string> HandedOut() const {
        std::vector<std::string> some;
        std::ranges::copy_if(events, std::back_inserter(some), [](const std::string& event) {
            return std::ranges::find(kHandedOut, event) != kHandedOut.end();
        });
        return some;
    }

private:
    void OnEvent(EnumValue code) {
        // Keeps what follows the first dot, so "GameEventCode.Network_Available" becomes
        // "Network_Available". Without a dot, npos + 1 wraps to 0 and the whole name stays.
        std::string name = ToText(code);
        events.push_back(name.substr(name.find('.') + 1));
    }
    // Subscription and listener are declared after the two lists, because members are built in
    // that order and both write to the lists as soon as something happens.
    RouterSubscription m_subscription = EventRouter::Global().Subscribe(this, TypeOf<GameEventCode>(), &Notes::OnEvent);
    int m_listener = Log::Listen([this](const LogEntry& entry) {
        // Only entries with this mark count as steps, and what stands before it is cut off: "Game:
        // Boot - game awake." is kept as "game awake."
        constexpr std::string_view kMark = ": Boot - ";
        if (size_t at = entry.message.find(kMark); at != std::string::npos) {
            steps.push_back(entry.message.substr(at + kMark.size()));
        }
    });
};

class GameStartTest : public GameTest {
protected:
    /// How far the login and the boot sync have come.
    static std::string State() {
        // Several of these can hold at once, so their names are joined in a fixed order, each with
        // a space after it. A login that is awaited during a sync gives "waits syncs ".
        Ref<NetworkSync> sync = Game::NetworkSync();
        std::string state;
        for (auto [holds, name] :
             {std::pair(sync->IsWaitingToLogin(), "waits "), std::pair(sync->IsUpgradeRequired(), "needs an upgrade "),
              std::pair(sync->HasLoginFailed(), "not logged in "), std::pair(sync->HasLoginSucceeded(), "logged in "),
              std::pair(sync->IsRunningBootSync(), "syncs "), std::pair(sync->HasBootSyncFailed(), "not synced "),
              std::pair(sync->HasBootSyncSucceeded(), "synced ")}) {
            state += holds ? name : "";
        }
        return state;
    }

    // Made together with the fixture, before a test starts the game, so that the very first step
    // is heard.
    std::shared_ptr<Notes> notes = std::make_shared<Notes>();
};

TEST_F(GameStartTest, GoesThroughItsStepsInOrder) {
    StartGame();
    // The boot sync counts as running from the start, although the login it depends on is still
    // awaited.
    EXPECT_EQ(State(), "waits syncs ");
    RunSeconds(5);
    EXPECT_EQ(State(), "logged in synced ");
    constexpr const char* kLast = "start button active, user can play!";
    // When each of the two lists of screens ends depends on its length. Each says "all screens loaded." as it begins.
    auto endsAList = [](const std::string& step) { return step.find("screens finished loading") != step.npos; };
    // The number of erased steps proves that both lists ended, and removing them leaves only steps
    // whose order is fixed.
    EXPECT_EQ(std::erase_if(notes->steps, endsAList), 2u);
    EXPECT_THAT(notes->steps,
                ElementsAre("game awake.", "CorvexPlatform created.", "loading prefabs.", "INIT prefabs awake.",
                            "INIT prefabs started.", "start screens loaded for: BootScreens", "GAME prefabs awake.",
                            "GAME prefabs started.", "Load Kill Switch Screens", "Load Early Load Screens",
                            "all screens loaded.", "all screens loaded.", "start screens loaded for: Screens", kLast));
    EXPECT_EQ(notes->HandedOut(), kHandedOut);

    // Another sync hands everything out again, and starts nothing twice. Until it has ended nobody can go on.
    notes->events.clear();
    notes->steps.clear();
    Game::NetworkSync()->StartBootSync();
    RunSeconds(2);
    EXPECT_EQ(notes->HandedOut(), kHandedOut);
    EXPECT_THAT(notes->steps, ElementsAre(kLast));
}

TEST_F(GameStartTest, GoesOnWhenTheServerIsBack) {
    // The login is tried again by itself, a boot sync only when somebody asks.
    Disturb(
        R"([{"path": "api/game/login_v2", "times": 2, "never": true}, {"path": "api/game/v3/sync/*", "status": 503}])");
    StartGame();
    RunSeconds(5);
    EXPECT_EQ(State(), "waits syncs ");
    // Two logins get no answer. The long wait leaves time for both to be given up and for a third
    // to succeed, after which the sync meets the 503.
    RunSeconds(120);
    EXPECT_EQ(State(), "logged in not synced ");
    EXPECT_TRUE(Game::ScreenManager()->Owner().IsActiveInHierarchy());
    // The other events depend on the sync's answer, so a failed sync hands out nothing beyond its
    // beginning.
    EXPECT_THAT(notes->HandedOut(), ElementsAre("Network_BootSyncStarted"));
    EXPECT_TRUE(CorvexBackend::Get()->AllowRequestRequeue());

    // The 503 was used up by the first sync, so this one succeeds without a change to the script.
    Game::NetworkSync()->StartBootSync();
    RunSeconds(5);
    EXPECT_EQ(State(), "logged in synced ");
    EXPECT_EQ(notes->HandedOut().back(), "Events_RequestEventsSync");
}

TEST_F(GameStartTest, AnOutdatedGameIsToldSo) {
    Disturb(R"([{"path": "*", "times": 0, "status": 426}])");
    StartGame();
    RunSeconds(5);
    // Being outdated is a state of its own and not a failed login. The sync still counts as
    // running, but without a login it doesn't even announce its start.
    EXPECT_EQ(State(), "needs an upgrade syncs ");
    EXPECT_THAT(notes->HandedOut(), IsEmpty());
}

TEST_F(GameStartTest, WarnsTwoWeeksBeforeTheRegionEnds) {
    // The test begins on 2024-03-07 at noon.
    for (auto [end, isWarned] :
         {std::pair("2024-03-21T12:00:00.000Z", true), {"2024-03-21T13:00:10.000Z", false}, {"in summer", false}}) {
        // The doubled braces are escapes for fmt and leave single ones in the JSON. The date
        // travels with the login, so each round needs a restart to deliver it.
        Disturb(
            fmt::format(R"([{{"path": "api/game/login_v2", "with": {{"regionWillSunsetAt": "{}"}}}}])", end).c_str());
        RestartGame();
        RunSeconds(5);
        EXPECT_EQ(Game::ScreenManager()->IsNamedPopupOpen("UnsupportedRegionPopup"), isWarned) << end;
    }
}

TEST_F(GameStartTest, ARegionThatHasEndedIsToldSo) {
    Disturb(R"([{"path": "*", "times": 0, "status": 451}])");
    StartGame();
    RunSeconds(5);
    Ref<PopupBase> popup = Game::ScreenManager()->TopPopup();
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->Owner().Name(), "UnsupportedRegionPopup");
    // The search includes inactive objects, since the button exists but is switched off and would
    // be skipped otherwise.
    EXPECT_FALSE(popup->Owner().FindDescendant("Yes", Inactive::Include)->IsActiveSelf()) << "nobody may go on";
}

TEST_F(GameStartTest, ASyncThatIsClosedForAWhileIsTriedAgainWhenThePlayerHasReadSo) {
    Disturb(R"([{"path": "api/game/v3/sync/*", "status": 442}])");
    StartGame();
    RunSeconds(5);
    Ref<PopupBase> popup = Game::ScreenManager()->TopPopup();
    ASSERT_TRUE(popup);
    EXPECT_TRUE(popup->Owner().IsActiveInHierarchy());
    // Closing the popup is what starts the next sync; the test doesn't ask for one. The 442 was
    // meant for the first sync only.
    popup->ClosePopup();
    RunSeconds(5);
    EXPECT_EQ(State(), "logged in synced ");
    EXPECT_EQ(notes->HandedOut().back(), "Events_RequestEventsSync");
    EXPECT_EQ(notes->steps.back(), "start button active, user can play!");
}

TEST_F(GameStartTest, ASyncThatIsStartedAgainLeavesNothingBehind) {
    // The answer is held back for ten seconds, so after three the login is done and the first sync
    // still waits when the second one begins.
    Disturb(R"([{"path": "api/game/v3/sync/*", "late": 10}])");
    StartGame();
    RunSeconds(3);
    ASSERT_EQ(State(), "logged in syncs ");
    // Requests may not be requeued during a sync. The check at the end shows that the sync which
    // was cut off doesn't leave this switched off.
    EXPECT_FALSE(CorvexBackend::Get()->AllowRequestRequeue());
    Game::NetworkSync()->StartBootSync();
    RunSeconds(15);
    EXPECT_EQ(State(), "logged in synced ");
    EXPECT_TRUE(CorvexBackend::Get()->AllowRequestRequeue());
}

TEST_F(GameStartTest, TheServerSwitchesFeatures) {
    Disturb(
        R"([{"path": "api/game/v3/sync/*", "with": {"killswitch": [{"name": "BannerNotifications", "enabled": false}]}}])");
    StartGame();
    RunSeconds(5);
    EXPECT_FALSE(FeatureSetManager::BannerNotifications());
    // Looks at all events and not at HandedOut. With this feature off, the request for the faction
    // sync is left out as well.
    EXPECT_EQ(std::ranges::count(notes->events, "Network_RequestFactionSync"), 0);
}

TEST_F(GameStartTest, KeepsThePaceThatThePlayerChose) {
    // The rows hold the stored value, the resulting pace and the value stored afterwards. -1 means
    // that nothing is stored, which gives 60 and saves 1. A 2 is no known choice, so it gives 30
    // and is replaced by 0.
    for (auto [stored, framesPerSecond, storedAgain] : {std::tuple(-1, 60, 1), {0, 30, 0}, {1, 60, 1}, {2, 30, 0}}) {
        CorvexPlayerPrefs::DeleteKey("HighFPSMode");
        if (stored >= 0) {
            CorvexPlayerPrefs::SetInt("HighFPSMode", stored);
        }
        RestartGame();
        EXPECT_EQ(Program::TargetFrameRate(), framesPerSecond) << stored;
        EXPECT_EQ(CorvexPlayerPrefs::GetInt("HighFPSMode", -1), storedAgain) << stored;
    }
}

TEST_F(GameStartTest, ADeletedSaveGameBeginsANewPlayer) {
    StartGame();
    RunSeconds(5);
    std::string first = CorvexBackend::Get()->UserId();
    // A plain restart has to log in as the same user, which shows that the new id further down
    // comes from the deletion.
    RestartGame();
    RunSeconds(5);
    EXPECT_EQ(CorvexBackend::Get()->UserId(), first);

    // Any key would do here: it shows that the deletion also clears preferences that have nothing
    // to do with the login.
    CorvexPlayerPrefs::SetInt("Races", 3);
    Game::Get()->DeleteSaveGame(false);
    EXPECT_EQ(notes->events.back(), "SaveGameDeleted");
    EXPECT_FALSE(CorvexPlayerPrefs::HasKey("Races"));
    RestartGame();
    RunSeconds(5);
    EXPECT_NE(CorvexBackend::Get()->UserId(), first);
}

}  // namespace
}  // namespace gridlane
