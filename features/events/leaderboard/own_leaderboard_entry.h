// The player's own line on a leaderboard.
#pragma once

#include "match/events/event_gl.h"
#include "network/corvex_backend.h"

namespace gridlane {

/// Null if the player isn't on the leaderboard.
inline std::shared_ptr<EventLeaderboardEntryData> OwnLeaderboardEntry(const EventGL& event) {
    return event.m_leaderboardData.EntryOf(GUID(CorvexBackend::Get()->UserId()));
}

}  // namespace gridlane
