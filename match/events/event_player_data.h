// The player's own progress in an event that they have entered.
#pragma once

#include "engine/core/guid.h"
#include "engine/core/object.h"
#include "match/events/event_tickets.h"

namespace gridlane {

struct EventPlayerDataDto;

/// Whenever the number of tickets changes, it routes Events_NumTicketsChanged with itself.
class EventPlayerData : public Object {
public:
    /// Throws when the tickets, the position or the number of matches is missing.
    void OnNetworkRefresh(const EventPlayerDataDto& player);
    void SimulateTicketTick(int eventTicketRegenTime);

    int NumTickets() const { return m_tickets.count; }

    bool m_valid = false;
    GUID m_eventId;
    GUID m_bucketId;  // the leaderboard that the player is on
    EventTickets m_tickets{.count = 0};
    int m_challengeSetsRegistered = 0;
    int m_currentScore = 0;
    int m_position = 0;
    int m_bucketDataVersion = 0;
    bool m_prizesAwarded = false;  // they wait to be claimed
    DateTime m_entryDateTime;
};

}  // namespace gridlane
