/*
 * Applies leaderboard news to the battle it names, then starts the battle's win conditions and
 * announces the change. News for a battle that the war doesn't know is dropped, and the command
 * finishes either way.
 */
#include "features/clubs/commands/process_leaderboard_command.h"

#include "contracts/game/game_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/events/event_router.h"

namespace gridlane {

namespace {

void TellOfLeaderboard(ClubEvent& event) {
    // Comes before the event, so that its listeners find the win conditions already started.
    event.StartWinConditions();
    Route(GameEventCode::Network_ReceivedClubEventLeaderboard, &event);
}

}  // namespace

Command::ExecuteResult ProcessFullLeaderboardCommand::Execute(ClubsManager& manager) {
    if (std::shared_ptr<ClubEvent> event = manager.War().GetClubEvent(m_message.eventId)) {
        event->EventGL()->m_leaderboardData.OnSocketRefresh(m_message.lines);
        TellOfLeaderboard(*event);
    }
    return FINISHED;
}

Command::ExecuteResult ProcessDeltaLeaderboardCommand::Execute(ClubsManager& manager) {
    if (std::shared_ptr<ClubEvent> event = manager.War().GetClubEvent(m_message.eventId);
        event && !m_message.lines.empty()) {
        event->EventGL()->m_leaderboardData.OnSocketRefreshEntries(m_message.lines);
        TellOfLeaderboard(*event);
    }
    return FINISHED;
}

}  // namespace gridlane
