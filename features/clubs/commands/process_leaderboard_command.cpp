#include "features/clubs/commands/process_leaderboard_command.h"

#include "contracts/game/game_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/events/event_router.h"

namespace gridlane {

Command::ExecuteResult ProcessLeaderboardCommand::Execute(ClubsManager& manager) {
    std::shared_ptr<ClubEvent> event = manager.GetClubEvent(m_news.eventId);
    if (!event || (m_extent == Extent::Delta && m_news.lines.empty())) {
        return FINISHED;
    }
    EventLeaderboardData& leaderboard = event->EventGL()->m_leaderboardData;
    if (m_extent == Extent::Full) {
        leaderboard.OnSocketRefresh(m_news.lines);
    } else {
        leaderboard.OnSocketRefreshEntries(m_news.lines);
    }
    event->StartWinConditions();
    Route(GameEventCode::Network_ReceivedClubEventLeaderboard, event);
    return FINISHED;
}

}  // namespace gridlane
