/*
 * Keeps the player's progress in an event up to date, from the server's records and from tickets
 * that come back in between. Both paths change the same m_tickets and route
 * Events_NumTicketsChanged only if the count really differs.
 */
#include "match/events/event_player_data.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/event_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

void EventPlayerData::OnNetworkRefresh(const EventPlayerDataDto& player) {
    // An empty id is only logged: m_eventId stays as it was and the rest of the record is still
    // taken.
    if (player.eventId->empty()) {
        DebugUtils::LogError(this, "EventData: FAILED to refresh event data - missing field 'id'");
    } else {
        m_eventId = GUID(*player.eventId);
    }
    m_bucketId = GUID(*player.bucketId);
    m_challengeSetsRegistered = player.challengeSetsRegistered.value();
    m_currentScore = player.currentScore.value_or(m_currentScore);
    m_entryDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*player.entryDateTime);
    m_tickets.lastRefresh = TimeUtils::ParseJavaScriptISODateTimeString(*player.lastTicketRefresh);
    m_position = player.position.value();
    m_bucketDataVersion = player.bucketDataVersion.value_or(m_bucketDataVersion);
    m_prizesAwarded = player.prizesAwarded.value_or(m_prizesAwarded);
    // The new count is stored before the event is routed. A first record with 0 tickets routes
    // nothing, since the count starts at 0.
    if (int before = std::exchange(m_tickets.count, player.numTickets.value()); m_tickets.count != before) {
        Route(GameEventCode::Events_NumTicketsChanged, this);
    }
    m_valid = true;
}

void EventPlayerData::SimulateTicketTick(int eventTicketRegenTime) {
    // lastRefresh came from the server, so the elapsed time is measured by the server's clock too.
    if (m_tickets.Regenerate(Game::ServerTime(), eventTicketRegenTime)) {
        Route(GameEventCode::Events_NumTicketsChanged, this);
    }
}

}  // namespace gridlane
