// Adds the lines that came through the leaderboard's socket to their battle.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

// Passes its lines to OnSocketRefresh even if there are none, and the leaderboard is still
// announced.
class ProcessFullLeaderboardCommand final : public ClubSocketCommand {
public:
    explicit ProcessFullLeaderboardCommand(LeaderboardNews message) : m_message(std::move(message)) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    LeaderboardNews m_message;
};

// Passes its lines to OnSocketRefreshEntries. A message without lines changes nothing and isn't
// announced.
class ProcessDeltaLeaderboardCommand final : public ClubSocketCommand {
public:
    explicit ProcessDeltaLeaderboardCommand(LeaderboardNews message) : m_message(std::move(message)) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    LeaderboardNews m_message;
};

}  // namespace gridlane
