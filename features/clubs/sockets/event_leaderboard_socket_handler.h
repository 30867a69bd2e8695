// Listens to the socket of the battle whose leaderboard the player is watching.
#pragma once

#include "features/clubs/sockets/base_clubs_socket_handler.h"

namespace gridlane {

struct LeaderboardNews;

class EventLeaderboardSocketHandler final : public BaseClubsSocketHandler {
public:
    using BaseClubsSocketHandler::BaseClubsSocketHandler;

    void OnPingSuccess(IGameSocket& socket, int pingTimeMS) override;
    /// Connects again, but only while the battle's page is shown.
    void OnPingFail(IGameSocket& socket, int pingTimeMS) override;

private:
    void ReadFrame(const std::string& text) override;
    template <class ProcessCommand>
    void HandOverAs(LeaderboardNews news);
};

}  // namespace gridlane
