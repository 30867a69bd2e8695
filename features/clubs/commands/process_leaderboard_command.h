// Brings the lines that the leaderboard's socket has sent into their battle.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

class ProcessLeaderboardCommand final : public ClubSocketCommand {
public:
    enum class Extent { Full, Delta };

    ProcessLeaderboardCommand(LeaderboardNews news, Extent extent) : m_news(std::move(news)), m_extent(extent) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    LeaderboardNews m_news;
    Extent m_extent;
};

}  // namespace gridlane
