/*
 * Keeps the server's time going between answers. An answer arrives through the event router, is
 * parsed, and is stored with the moment of its arrival; GetServerDateTime adds what has passed
 * since. That moment is taken from a clock that stands still in a pause, so OnPause adds the
 * length of the pause itself.
 */
#include "game/server_clock.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/freshness.h"
#include "contracts/game/game_event_code.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(ServerClock)

void ServerClock::OnCreated() {
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::Network_UpdatesServerDateTime},
                                                     &ServerClock::OnServerDateTimeReceived);
}

void ServerClock::OnFrame() {
    // While the server is silent, what was asked last is still waiting. More of the same would only delay the player.
    if (m_networkSync && m_networkSync->HasBootSyncSucceeded() && !CorvexBackend::Get()->HasOpenRequests()) {
        Freshness::AskAgainWhereOutOfDate();
    }
}

void ServerClock::OnServerDateTimeReceived(std::string serverTime) {
    UpdateServerDateTime(serverTime);
}

void ServerClock::UpdateServerDateTime(const std::string& serverTime) {
    DateTime time = TimeUtils::ParseJavaScriptISODateTimeString(serverTime);
    if (time == TimeUtils::INVALID_DATETIME) {
        DebugUtils::LogError(this, fmt::format("The server's time can't be read: '{}'", serverTime));
        return;
    }
    // After a return in frame 500, times that come in frames 500 and 501 are ignored, and from 502
    // on they count again. Before the first answer there is nothing better to keep, so even a
    // doubtful time is taken.
    if (HasServerDateTime() && Clock::Frame() <= m_frameOfReturn + 1) {
        return;  // it came at an unknown moment of the pause
    }
    m_latestServerDateTime = time;
    m_serverDateTimeReceived = Clock::PausableTime();
}

DateTime ServerClock::GetServerDateTime() const {
    if (HasServerDateTime()) {
        // If 12:00:00 came when the pausable clock showed 40, the result at 100 is 12:01:00.
        return m_latestServerDateTime + TimeSpan::FromSeconds(Clock::PausableTime() - m_serverDateTimeReceived);
    }
    // Asking too early is logged as an error unless the game works offline, where no server time
    // is expected.
    if (m_networkSync && !m_networkSync->IsWorkOffline()) {
        DebugUtils::LogError(
            this, "Game:CalculateServerTime called BEFORE the server time has been received for the first time!",
            "CalculateServerTime");
    }
    return Clock::UtcNow();
}

void ServerClock::OnPause(bool paused) {
    // A repeated pause would overwrite the moment at which it began, and a repeated return would
    // add the same pause twice.
    if (paused == m_isPaused) {
        return;
    }
    m_isPaused = paused;
    if (paused) {
        m_isPausedDateTime = Clock::UtcNow();
        return;
    }
    m_frameOfReturn = Clock::Frame();
    Route(AnalyticsEventCode::Try_Daily_Update);
    if (HasServerDateTime()) {
        // A pause of 90 seconds moves the stored time 90 seconds ahead, as the pausable clock
        // hasn't counted them.
        TimeSpan pause = Clock::UtcNow() - m_isPausedDateTime;
        // The device's clock may have been set back during the pause.
        m_latestServerDateTime = m_latestServerDateTime + std::max(pause, TimeSpan());
    }
}

}  // namespace gridlane
