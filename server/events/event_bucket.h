// Fifty players who share an event's leaderboard. The computer's drivers have all seats that no person has taken.
#pragma once

#include "match/events/event_tickets.h"
#include "server/events/scheduled_event.h"
#include "server/matches/rivals.h"
#include "server/shared_state.h"

namespace gridlane {

/// A line of the leaderboard, and what the server knows besides.
struct EventSeat : PlayerLeaderboardEntryDto {
    OptionalRecords<StrippedCardRecordDto> hand;  // a person's last
    bool hasClaimed = false;                      // a person, the prizes
    int32_t numTickets = 0;                       // of a computer driver; a person's lie with the player
    OptionalText lastTicketRefresh;

    bool IsPerson() const { return !corvexId->empty(); }
    /// What the game gets to see.
    std::shared_ptr<PlayerLeaderboardEntryDto> Line() const {
        return std::make_shared<PlayerLeaderboardEntryDto>(*this);
    }

    RECORD(EventSeat, PlayerLeaderboardEntryDto, hand, hasClaimed, numTickets, lastTicketRefresh)
};

struct StoredEventBucket : Record {
    OptionalText playedUntil;  // the computer's drivers have had all their turns up to then
    OptionalRecords<EventSeat> seats;

    RECORD(StoredEventBucket, Record, playedUntil, seats)
};

/// Nothing happens in a bucket while nobody looks: whoever opens it first lets the computer's drivers play all that
/// they would have played since. Their turns and their luck follow from the bucket's id, so it comes out the same
/// whether somebody looks often or once. Nobody scores after the event's end.
class EventBucket {
public:
    EventBucket(SharedState& shared, ScheduledEvent& event, const GUID& id, DateTime now);
    /// The first in which a person can still get a seat.
    static GUID WithRoom(SharedState& shared, const CalendarRun& run);

    /// In place of the computer's driver who has the fewest points.
    void Admit(const std::string& playerId);
    /// Refuses a player who has none.
    size_t SeatOf(const std::string& playerId) const;
    /// None for a driver who has made room for a person since being offered.
    std::optional<size_t> SeatOf(const OpponentDto& opponent) const;
    const EventSeat& Seat(size_t seat) const { return *m_stored.seats->at(seat); }
    EventSeat& ChangeSeat(size_t seat);

    /// The best first, in the order in which the game ranks them.
    RecordList<PlayerLeaderboardEntryDto> Leaderboard() const;
    int PositionOf(size_t seat) const;

    /// Three opponents. The first is one of the easiest computer drivers; after that people come before further
    /// drivers.
    RecordList<OpponentDto> OfferOpponents(size_t seat, size_t trackSet);
    /// `lead` is the challenger's, and below 0 for a match that was given up.
    MatchPoints Score(size_t challenger, std::optional<size_t> opponent, int lead);
    /// When the last person has claimed, the bucket is forgotten.
    void NoteClaim(size_t seat);

private:
    struct Turn;

    void Fill();
    std::vector<Turn> TurnsBetween(DateTime after, DateTime until) const;
    void CatchUp();
    void PlayTurn(const Turn& turn);
    void PlayMatch(size_t seat);
    CardRecordList HandIn(size_t seat, size_t trackSet);
    std::vector<size_t> Ranking() const;
    StoredEventBucket& Change();
    uint64_t Chance(std::initializer_list<uint64_t> about) const;

    SharedState& m_shared;
    ScheduledEvent& m_event;
    GUID m_id;
    std::string m_key;
    DateTime m_now;
    const StoredEventBucket& m_stored;
};

}  // namespace gridlane
