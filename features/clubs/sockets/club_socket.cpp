/*
 * Opens the club sockets and tracks how long to wait for them. A factory pairs a server address
 * with the function that makes the matching handler, so Connect works the same way for both
 * sockets. Each call of Connect makes a new socket and a new handler.
 */
#include "features/clubs/sockets/club_socket.h"

#include "features/clubs/sockets/clubs_war_map_socket_handler.h"
#include "features/clubs/sockets/event_leaderboard_socket_handler.h"
#include "network/corvex_backend.h"
#include "network/sockets/clubs_server_details.h"
#include "network/sockets/game_socket_dot_io.h"

namespace gridlane {

namespace {

constexpr float kKeepAliveIntervalSecs = 5;

template <class Handler>
std::shared_ptr<BaseClubsSocketHandler> Construct(ClubsManager& clubsManager) {
    return std::make_shared<Handler>(clubsManager);
}

}  // namespace

GameSocketState ClubSocket::State() const {
    return socket ? socket->State() : GameSocketState::NOT_CONNECTED;
}

bool ClubSocket::IsOpenOrOpening() const {
    GameSocketState state = State();
    return state == GameSocketState::CONNECTED || state == GameSocketState::CONNECTING;
}

ClubSocketFactory ClubSocketFactory::ForWarMap() {
    return {std::make_shared<BaseWarMapWebSocketServerDetails>(CorvexBackend::CurrentHostType()),
            &Construct<ClubsWarMapSocketHandler>};
}

ClubSocketFactory ClubSocketFactory::ForEventLeaderboard(const GUID& eventId) {
    auto details = std::make_shared<BaseEventLeaderboardWebSocketServerDetails>(CorvexBackend::CurrentHostType());
    details->SetEventId(eventId);
    return {details, &Construct<EventLeaderboardSocketHandler>};
}

ClubSocket ClubSocketFactory::Connect(ClubsManager& clubsManager) const {
    ClubSocket made{std::make_shared<GameSocketDotIO>(kKeepAliveIntervalSecs), constructHandler(clubsManager)};
    // One handler object fills all four roles. It is set before ConnectAsync, so that no early
    // callback is missed.
    made.socket->SetHandlers(made.handler, made.handler, made.handler, made.handler);
    made.socket->ConnectAsync(*serverDetails);
    return made;
}

SocketCommandWaitTimer::UpdateResult SocketCommandWaitTimer::Update(float dt) {
    m_currentWaitTime += dt;
    if (m_currentWaitTime < m_data.maxWaitTimeSecs) {
        return UpdateResult::UPDATING;
    }
    // Time beyond the limit is dropped, not carried into the next wait. The retry count is never
    // reset: with maxRetries at 3, the first three waits end in REACHED_MAX_WAIT_TIME, and the
    // fourth and all later ones in REACHED_MAX_RETRIES.
    m_currentWaitTime = 0;
    return ++m_currentRetries > m_data.maxRetries ? UpdateResult::REACHED_MAX_RETRIES
                                                  : UpdateResult::REACHED_MAX_WAIT_TIME;
}

}  // namespace gridlane
