// The player's own line of a leaderboard.
#pragma once

#include "match/events/event_gl.h"
#include "network/corvex_backend.h"

namespace gridlane {

/// Null while the player isn't on it.
inline std::shared_ptr<EventLeaderboardEntryData> OwnLeaderboardEntry(const EventGL& event) {
    return event.m_leaderboardData.EntryOf(GUID(CorvexBackend::Get()->UserId()));
}

}  // namespace gridlane
