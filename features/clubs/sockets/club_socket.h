// The two web sockets of the clubs: their addresses, their handlers, and how long the game waits for them.
#pragma once

#include "engine/core/guid.h"
#include "features/clubs/sockets/base_clubs_socket_handler.h"

namespace gridlane {

class GameSocketDotIO;

/// A connection and its handler. Both are null if there is none.
struct ClubSocket {
    std::shared_ptr<GameSocketDotIO> socket{};
    std::shared_ptr<BaseClubsSocketHandler> handler{};

    GameSocketState State() const;
    bool IsOpenOrOpening() const;
};

/// Opens connections to one of the two sockets, as often as needed.
struct ClubSocketFactory {
    static ClubSocketFactory ForWarMap();
    static ClubSocketFactory ForEventLeaderboard(const GUID& eventId);

    /// Starts to open a new connection.
    ClubSocket Connect(ClubsManager& clubsManager) const;
    bool LeadsToSameAs(const ClubSocketFactory& other) const {
        return serverDetails->Url() == other.serverDetails->Url();
    }

    std::shared_ptr<IWebsocketServerDetails> serverDetails;
    std::shared_ptr<BaseClubsSocketHandler> (*constructHandler)(ClubsManager& clubsManager);
};

/// A timer for an action that is repeated a few times.
class SocketCommandWaitTimer {
public:
    enum class UpdateResult { REACHED_MAX_WAIT_TIME, REACHED_MAX_RETRIES, UPDATING };
    struct Data {
        float maxWaitTimeSecs;
        int maxRetries;
    };

    explicit SocketCommandWaitTimer(Data data) : m_data(data) {}
    UpdateResult Update(float dt);

private:
    Data m_data;
    float m_currentWaitTime = 0;
    int m_currentRetries = 0;
};

}  // namespace gridlane
