// A player's part in one event, from the first match until the prizes are claimed.
#pragma once

#include "server/events/event_bucket.h"
#include "server/features.h"

namespace gridlane {

struct PlayerEvents : Record {
    OptionalRecords<EventPlayerDataDto> entries;

    RECORD(PlayerEvents, Record, entries)
};

/// Made for each request: brings the player's tickets and the bucket up to date.
class EventEntry {
public:
    /// Refuses a player who hasn't entered that event, or has claimed its prizes.
    EventEntry(Call& call, const GUID& eventId);
    /// Enters the player and finds them a bucket. Refuses a player who has entered already, or whom the event doesn't
    /// admit.
    static void Register(Call& call, const GUID& eventId);
    static std::vector<GUID> EventsOf(ServerPlayer& player);

    ScheduledEvent& Event() { return m_event; }
    EventBucket& Bucket() { return m_bucket; }
    size_t Seat() const { return m_seat; }
    bool IsOver() const;
    /// The entry as the game gets it.
    std::shared_ptr<EventPlayerDataDto> PlayerData() const;

    /// These refuse the request if no ticket is left, or if the tickets are full already or can't be paid for.
    void SpendTicket();
    void BuyTickets();
    /// From now on others race against this hand, and see the player's present name and trophies.
    void ShowToOthers(const CardRecordList& hand);
    /// Call it once the prizes are paid.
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
