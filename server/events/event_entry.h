// A player's part in one event, from the first match until the prizes are claimed.
#pragma once

#include "server/events/event_bucket.h"
#include "server/features.h"

namespace gridlane {

struct PlayerEvents : Record {
    OptionalRecords<EventPlayerDataDto> entries;

    RECORD(PlayerEvents, Record, entries)
};

/// For the length of one request: the event, the player's tickets as they are now, and the bucket brought up to date.
class EventEntry {
public:
    /// Refuses a player who hasn't entered that event, or has claimed its prizes.
    EventEntry(Call& call, const GUID& eventId);
    /// Finds the player a bucket. Refuses who has entered already, and whom the event doesn't admit.
    static void Register(Call& call, const GUID& eventId);
    static std::vector<GUID> EventsOf(ServerPlayer& player);

    ScheduledEvent& Event() { return m_event; }
    EventBucket& Bucket() { return m_bucket; }
    size_t Seat() const { return m_seat; }
    bool IsOver() const;
    /// As the game is told of it.
    std::shared_ptr<EventPlayerDataDto> PlayerData() const;

    /// Each refuses what the tickets or the balance don't allow.
    void SpendTicket();
    void BuyTickets();
    /// Others race this hand from now on, and see the player's present name and trophies.
    void ShowToOthers(const CardRecordList& hand);
    /// Once the prizes are paid.
    void End();

private:
    void KeepTickets();

    Call& m_call;
    std::shared_ptr<EventPlayerDataDto> m_stored;
    ScheduledEvent m_event;
    EventBucket m_bucket;
    size_t m_seat;
    EventTickets m_tickets;
};

}  // namespace gridlane
