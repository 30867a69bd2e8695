// The club sockets where timing counts: over the network with its threads, and in a game that is slow to listen.
#include <mutex>
#include <thread>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/club_socket_command.h"
#include "network/sockets/game_socket_dot_io.h"
#include "network/sockets/web_socket.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/clubs.h"

namespace gridlane {
namespace {

/// Puts a journey's server on the loopback interface, and leads the game's sockets there. That server belongs to the
/// journey's thread, so the web server's thread gets to it only during Pause.
class Wire final : public Site {
public:
    // Sockets made before this don't go through the wire, so a journey that already has its map
    // must fetch it once more afterwards.
    explicit Wire(Site& site) : m_site(site) {
        GameSocketDotIO::SetWebSocketMaker([address = m_web.Address()](const std::string& url, auto events) {
            std::string target = url.substr(url.find('/', url.find("//") + 2));
            return std::make_unique<WebSocket>("ws://" + address + target, std::move(events));
        });
    }
    /// Breaks all its connections.
    ~Wire() override {
        // The web server's thread may be waiting for the turn inside a conversation. It must get
        // it before the join, or both threads would wait for each other.
        m_journeysTurn.unlock();
        m_web.Stop();
        m_thread.join();
    }

    void Pause() {
        m_journeysTurn.unlock();
        std::this_thread::sleep_for(5ms);
        // Outside this short gap the journey reads and changes its server without locking, so it
        // has to hold the turn again before it goes on.
        m_journeysTurn.lock();
    }

    WebAnswer Answer(const WebRequest&) override { return {.status = 404}; }
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) override {
        std::lock_guard turn(m_turn);
        std::unique_ptr<Conversation> opened = m_site.Open(request, std::move(socket));
        // The lock above covers the opening only. The wrapper takes the turn again for each later
        // message and tick; a refusal stays a null pointer.
        return opened ? std::make_unique<InTurn>(m_turn, std::move(opened)) : nullptr;
    }

private:
    struct InTurn final : Conversation {
        InTurn(std::mutex& itsTurn, std::unique_ptr<Conversation> opened) : turn(itsTurn), talk(std::move(opened)) {}
        void OnMessage(std::string_view text) override {
            std::lock_guard lock(turn);
            talk->OnMessage(text);
        }
        void OnTick() override {
            std::lock_guard lock(turn);
            talk->OnTick();
        }

        std::mutex& turn;
        std::unique_ptr<Conversation> talk;
    };

    Site& m_site;
    // The order of these members matters. The journey takes the turn before the web server and its
    // thread exist, so no request gets in early. They are destroyed in reverse, so the mutex
    // outlives the server whose conversations refer to it.
    std::mutex m_turn;
    std::unique_lock<std::mutex> m_journeysTurn{m_turn};
    WebServer m_web{*this, 0};
    std::thread m_thread{[this] { m_web.Run(); }};
};

/// Blocks its queue until it is released.
struct Obstacle : ClubSocketCommand {
    ExecuteResult Execute(ClubsManager&) override { return isInTheWay ? PROCESSING : FINISHED; }
    bool isInTheWay = true;
};

class ClubSocketsTest : public JourneyTest {
protected:
    static ClubsManager& Clubs() { return *Game::ClubsManager(); }

    void ArriveAsRed() {
        Give(gifts::Level(150), gifts::Faction(0));
        ReachHome();
        FetchWarMap(*this);
    }
    // Runs as long as the game does, and skips its pause while there is no wire, as between the
    // two wires of a journey.
    Routine PauseInEachFrame() {
        while (true) {
            if (wire) {
                wire->Pause();
            }
            AWAIT(NextFrame);
        }
    }

    std::optional<Wire> wire;
};

TEST_F(ClubSocketsTest, FollowTheWarOverTheNetworkThroughALostMessageAndALostConnection) {
    ArriveAsRed();
    SetPatience(5min);
    wire.emplace(Server());
    Game::Get()->StartRoutine(PauseInEachFrame());
    // No answered ping leaves a negative time, so a value of 0 or more further down must come from
    // a ping over the wire.
    Clubs().m_currentWarMapPingMS = -1;
    FetchWarMap(*this);
    AgreeOnWarMap(*this);

    // A full sync brings a new map object, while a replay changes the old one. Holding the pointer
    // also keeps the old address from being used again.
    std::shared_ptr<ClubsWarMap> first = Clubs().War().WarMap();
    Disturb(R"({"path": "api/clubevents/map", "lost": true})");
    Wait(25min);
    AgreeOnWarMap(*this);
    EXPECT_EQ(Clubs().War().WarMap(), first) << "a replay was enough";
    WaitUntil("the map's socket has answered a ping", [] { return Clubs().m_currentWarMapPingMS >= 0; });

    const Battle& newest = CurrentWar(Server()).Fronts().back().battle;
    std::shared_ptr<ClubEvent> battle = Clubs().War().GetClubEvent(newest.EventId());
    ASSERT_TRUE(battle);
    Clubs().RequestLeaderboardRefresh(*battle);
    // The leaderboard and the balance come over two sockets, so they may differ for a moment. That
    // is why this is waited for and not expected at once.
    auto addsUp = [&] {
        return battle->IsLeaderboardValid() &&
               battle->GetAttackerPoints(ClubEvent::CountFrom::Leaderboard) == battle->GetAttackerPoints();
    };
    WaitUntil("the leaderboard adds up to the balance", addsUp);
    int points = battle->GetAttackerPoints();
    Wait(90s);
    // Two stale values would agree as well, so the points must also differ from those noted before
    // the wait.
    WaitUntil("both have moved on", [&] { return battle->GetAttackerPoints() != points && addsUp(); });

    Ear trouble({GameEventCode::ClubEvent_SocketClosedError});
    wire.reset();
    wire.emplace(Server());
    WaitUntil("the loss is told", [&] { return !trouble.Take().empty(); });
    EXPECT_TRUE(Clubs().HasGameSocketConnectionIssue());
    Clubs().ReconnectWarMapSocket();
    WaitUntil("a new map has come", [&] { return Clubs().War().WarMap() != first; });
    AgreeOnWarMap(*this);
    EXPECT_FALSE(Clubs().HasGameSocketConnectionIssue());

    Clubs().LeaveSeason();
    WaitUntil("both are closed",
              [] { return !Clubs().WarMapSocket().socket && !Clubs().EventLeaderboardSocket().socket; });
    // Take emptied the list when the loss was told, so this shows that closing the sockets on
    // purpose isn't reported as an error.
    EXPECT_THAT(trouble.Take(), testing::IsEmpty());
    wire.reset();
}

TEST_F(ClubSocketsTest, MissNothingThatComesWhileTheFullSyncWaitsToBeApplied) {
    ArriveAsRed();
    auto obstacle = std::make_shared<Obstacle>();
    // The full sync lines up behind this command, and so do 25 minutes of messages, until the flag
    // is cleared.
    Clubs().EnqueueImportantCommand(obstacle);
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen);
    Wait(1s);
    Wait(25min);
    Wait(1s);
    obstacle->isInTheWay = false;
    Wait(1s);
    // The sync carries a time that is some 25 minutes old when it is applied.
    EXPECT_NEAR((Game::ServerTime() - Server().Now()).TotalSeconds(), 0, 1) << "the clock isn't set back by the wait";
    AgreeOnWarMap(*this);
}

TEST_F(ClubSocketsTest, CatchUpAfterTheGameWasMinimised) {
    ArriveAsRed();
    Wait(2s);
    Minimise();
    Wait(25min);
    Restore();
    AgreeOnWarMap(*this);
}

}  // namespace
}  // namespace gridlane
