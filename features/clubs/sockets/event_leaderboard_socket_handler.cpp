/*
 * Passes the frames of a battle's leaderboard socket on as commands. A frame is read on the
 * sockets' thread, and HandOver then takes the news to the main thread, where the manager queues
 * it. The handler keeps no state of its own between frames.
 */
#include "features/clubs/sockets/event_leaderboard_socket_handler.h"

#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/process_leaderboard_command.h"

namespace gridlane {

void EventLeaderboardSocketHandler::OnPingSuccess(IGameSocket&, int pingTimeMS) {
    HandOver([this, pingTimeMS] { m_clubsManager->m_currentLeaderboardPingMS = pingTimeMS; });
}

void EventLeaderboardSocketHandler::OnPingFail(IGameSocket&, int) {
    HandOver([this] {
        // Asked when the handed-over part runs, so the screen shown at that moment decides.
        if (m_clubsManager->IsOnScreen(club_screens::kBattle)) {
            m_clubsManager->ReconnectEventLeaderboardSocket();
        }
    });
}

template <class ProcessCommand>
void EventLeaderboardSocketHandler::HandOverAs(LeaderboardNews news) {
    // The news is moved into the closure, because the closure runs after the frame is gone.
    HandOver([this, news = std::move(news)] {
        m_clubsManager->EnqueueEventLeaderboardCommand(std::make_shared<ProcessCommand>(news));
    });
}

void EventLeaderboardSocketHandler::ReadFrame(const std::string& text) {
    using Type = ClubEventLeaderboardWebSocketMessageType;
    auto frame = MessagingContainer<Type>::CreateMessagingContainer(text);
    if (frame.messageType == Type::FullLeaderboard) {
        HandOverAs<ProcessFullLeaderboardCommand>(LeaderboardNews::Read(frame.messageJToken));
    } else if (frame.messageType == Type::DeltaLeaderboard) {
        HandOverAs<ProcessDeltaLeaderboardCommand>(LeaderboardNews::Read(frame.messageJToken));
    }
}

}  // namespace gridlane
