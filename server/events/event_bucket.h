// Fifty players who share an event's leaderboard. Computer drivers have all seats that no person has taken.
#pragma once

#include "match/events/event_tickets.h"
#include "server/events/scheduled_event.h"
#include "server/matches/rivals.h"
#include "server/shared_state.h"

namespace gridlane {

/// A line of the leaderboard, with what only the server needs to know.
struct EventSeat : PlayerLeaderboardEntryDto {
    OptionalRecords<StrippedCardRecordDto> hand;  // the hand of a person's last match
    bool hasClaimed = false;                      // whether a person has claimed their prizes
    int32_t numTickets = 0;                       // only for computer drivers; a person's are stored with the player
    OptionalText lastTicketRefresh;

    bool IsPerson() const { return !corvexId->empty(); }
    /// The part of it that the game gets.
    std::shared_ptr<PlayerLeaderboardEntryDto> Line() const {
        return std::make_shared<PlayerLeaderboardEntryDto>(*this);
    }

    RECORD(EventSeat, PlayerLeaderboardEntryDto, hand, hasClaimed, numTickets, lastTicketRefresh)
};

struct StoredEventBucket : Record {
    OptionalText playedUntil;  // computer drivers have played all their turns up to this time
    OptionalRecords<EventSeat> seats;

    RECORD(StoredEventBucket, Record, playedUntil, seats)
};

/// Nothing happens in a bucket while nobody looks. When it is opened, the computer drivers first play all the matches
/// that are due since the last time. Their turns and their luck follow from the bucket's id, so the result is the same
/// whether somebody looks often or once. Nobody scores after the event's end.
class EventBucket {
public:
    EventBucket(SharedState& shared, ScheduledEvent& event, const GUID& id, DateTime now);
    /// The event's first bucket in which a person can still get a seat.
    static GUID WithRoom(SharedState& shared, const CalendarRun& run);

    /// Gives the player the seat of the computer driver with the fewest points.
    void Admit(const std::string& playerId);
    /// Gives the player's seat back to its computer driver, who goes on with their points.
    void Leave(const std::string& playerId);
    /// Refuses a player who has no seat here.
    size_t SeatOf(const std::string& playerId) const;
    /// None for a computer driver whose seat a person has taken since the opponents were offered.
    std::optional<size_t> SeatOf(const OpponentDto& opponent) const;
    const EventSeat& Seat(size_t seat) const { return *m_stored.seats->at(seat); }
    EventSeat& ChangeSeat(size_t seat);

    /// The best first, in the order in which the game ranks them.
    RecordList<PlayerLeaderboardEntryDto> Leaderboard() const;
    int PositionOf(size_t seat) const;

    /// Three opponents about as good as the player's hand, the easiest first. The more matches of this event the player
    /// has won, the better they are. The second and the third are people, as far as there are any.
    RecordList<OpponentDto> OfferOpponents(size_t seat, size_t trackSet);
    /// `lead` is the challenger's points less the opponent's, and below 0 for a match that was given up. A win brings
    /// more against an opponent with many trophies, who has a better hand.
    MatchPoints Score(size_t challenger, std::optional<size_t> opponent, int lead);
    /// Notes that the person in this seat has claimed their prizes. After the last one the bucket is removed.
    void NoteClaim(size_t seat);

private:
    struct Turn;

    void Fill();
    std::vector<int> Drivers() const;
    void RemoveWhenDone();
    std::vector<Turn> TurnsBetween(DateTime after, DateTime until) const;
    void CatchUp();
    void PlayTurn(const Turn& turn);
    void PlayMatch(size_t seat);
    CardRecordList HandIn(size_t seat, size_t trackSet);
    std::vector<size_t> Match(size_t seat, size_t trackSet, const std::vector<size_t>& drivers);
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
