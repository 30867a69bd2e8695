// Tells the game server's time, also between its answers.
#pragma once

#include "contracts/game/i_network_sync_service.h"
#include "contracts/game/i_server_date_time_service.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Every answer brings the server's time. Until the next one, the time that has passed on this device is added,
/// including pauses. As it goes on, whatever the server has told gets out of date, and is asked for again (Freshness).
class ServerClock : public Component, public IServerDateTimeService {
    DESCRIBE(ServerClock, Component, m_networkSync)
public:
    /// Takes the time from an answer. It is ignored when it can't be read, and right after a pause, because the answer
    /// may have come at any moment of the pause.
    void UpdateServerDateTime(const std::string& serverTime);
    /// Before the first answer this is the device's own time.
    DateTime GetServerDateTime() const override;
    bool HasServerDateTime() const { return m_serverDateTimeReceived > -1; }

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnPause(bool paused) override;

private:
    void OnServerDateTimeReceived(std::string serverTime);

    Use<INetworkSyncService> m_networkSync;
    DateTime m_latestServerDateTime;
    double m_serverDateTimeReceived = -1;  // by a clock that stands still in a pause; -1 before the first answer
    bool m_isPaused = false;
    DateTime m_isPausedDateTime;   // when the pause began
    int64_t m_frameOfReturn = -2;  // the frame in which the last pause ended
    RouterSubscription m_subscription;
};

}  // namespace gridlane
