/*
 * Runs one shared leaderboard, in which computer drivers hold the seats that people haven't taken.
 * Opening a bucket fills it if it is new and then plays the drivers' overdue turns, so every later
 * call works on up-to-date scores. Reads go through m_stored and writes through Change. Matches of
 * people and of drivers end in Score, which updates wins, defeats and points. Random decisions are
 * computed by Chance from the bucket's id and the question, so no generator state has to be
 * stored.
 */
#include "server/events/event_bucket.h"

#include <numeric>

#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "server/computer_players.h"
#include "server/features.h"

namespace gridlane {

FORMATTERS(EventSeat, StoredEventBucket)

namespace {

constexpr size_t kSeats = EventDesign::kBucketSize;
constexpr size_t kOpponentsOffered = 3;
constexpr TimeSpan kHeadStart{3 * TimeSpan::kTicksPerHour};  // how long the drivers play before the first person comes
constexpr int kShortestPause = 120, kLongestPause = 840;     // minutes between two turns of a driver
constexpr int kFewestMatchesATurn = 2;

// By how many points the player's hand, in its best order, should beat the first opponent. In the long run, somebody
// who wins three matches of four meets opponents of the same strength.
constexpr int kFirstLead = 150;
constexpr int kLessAfterAWin = 40;
constexpr int kMoreAfterADefeat = 3 * kLessAfterAWin;
constexpr int kLessForEachOpponent = 80;
constexpr size_t kEquals = 3;  // chance decides between that many drivers
constexpr int kTrophiesForAPoint = 2;

/// The questions that are decided by chance. Each gets its own random numbers.
enum Question : uint64_t { Pause, FirstTurn, Appetite, Tracks, Opponent, Offer };

}  // namespace

/// A moment at which a computer driver plays some matches.
struct EventBucket::Turn {
    DateTime time;
    size_t seat;
    // Turns at the same moment are ordered by seat, so that the sorted order, and with it the
    // scores, is always the same.
    friend bool operator<(const Turn& a, const Turn& b) { return std::tie(a.time, a.seat) < std::tie(b.time, b.seat); }
};

// m_key must be set before m_stored, which is looked up with it. m_stored stays a reference for
// the object's whole life, and the code counts on it showing what is written through Change: Fill
// writes playedUntil, and CatchUp reads it right afterwards.
EventBucket::EventBucket(SharedState& shared, ScheduledEvent& event, const GUID& id, DateTime now)
    : m_shared(shared),
      m_event(event),
      m_id(id),
      m_key(id.ToString()),
      m_now(now),
      m_stored(shared.Get<StoredEventBucket>(m_key)) {
    if (m_stored.seats->empty()) {
        Fill();
    }
    CatchUp();
}

// Tries the event's buckets by number, looking only at their stored seats without opening them.
// The search ends at the latest at a number that has no seats yet, which the constructor fills
// when that bucket is opened.
GUID EventBucket::WithRoom(SharedState& shared, const CalendarRun& run) {
    for (int number = 0;; ++number) {
        GUID id = run.IdOf(fmt::format("bucket {}", number));
        const RecordList<EventSeat>& seats = *shared.Get<StoredEventBucket>(id.ToString()).seats;
        if (seats.empty() || !std::ranges::all_of(seats, &EventSeat::IsPerson)) {
            return id;
        }
    }
}

StoredEventBucket& EventBucket::Change() {
    return m_shared.Change<StoredEventBucket>(m_key);
}

EventSeat& EventBucket::ChangeSeat(size_t seat) {
    return *Change().seats->at(seat);
}

uint64_t EventBucket::Chance(std::initializer_list<uint64_t> about) const {
    // Without further numbers the result is just the hash of the id, which Drivers uses as its
    // seed. Each number is mixed into the result so far, so their order counts: {Pause, 3} and {3,
    // Pause} are different questions.
    uint64_t mixed = std::hash<GUID>()(m_id);
    for (uint64_t number : about) {
        mixed = (mixed ^ number) * 0x9E3779B97F4A7C15;
        mixed = (mixed ^ (mixed >> 29)) * 0xBF58476D1CE4E5B9;
        mixed ^= mixed >> 32;
    }
    return mixed;
}

// ---- Who sits where

/// The driver of each seat, by their trophies. Later seats have stronger hands, so the trophies tell the player what to
/// expect.
std::vector<int> EventBucket::Drivers() const {
    // The drivers aren't stored but drawn again from the same seed, and Leave relies on that to
    // find who had a seat before. The sheet needs at least kSeats rows, because Draw returns no
    // more drivers than there are, while Ranking goes through kSeats seats.
    std::vector<int> drivers = ComputerPlayers::Draw(kSeats, Chance({}));
    std::ranges::stable_sort(drivers, {}, [](int driver) { return ComputerPlayers::At(driver).trophies; });
    return drivers;
}

void EventBucket::Fill() {
    RecordList<EventSeat>& seats = Change().seats.emplace();
    for (int driver : Drivers()) {
        EventSeat& seat = *seats.emplace_back(std::make_shared<EventSeat>());
        // This also empties corvexId, which is what marks the seat as a computer driver's.
        ComputerPlayers::At(driver).Introduce(seat);
        seat.bucketId = m_key;
        seat.eventScore = seat.numWins = seat.numLosses = seat.numMatches = 0;
        seat.numTickets = EventTickets::kTicketsQuantity;
    }
    // In a bucket opened ten hours after the event's start, the drivers have played since hour
    // seven; in one opened after an hour, since the start. The first person thus meets a
    // leaderboard on which play has already begun.
    Change().playedUntil = TimeUtils::BuildJavaScriptTimeString(std::max(m_event.Run().start, m_now - kHeadStart));
}

void EventBucket::Admit(const std::string& playerId) {
    std::vector<size_t> ranking = Ranking();
    // Searches from the bottom of the ranking upwards. At least one driver must be left, which
    // holds for a bucket chosen by WithRoom.
    auto last = std::find_if(ranking.rbegin(), ranking.rend(), [this](size_t seat) { return !Seat(seat).IsPerson(); });
    EventSeat& seat = ChangeSeat(*last);
    // The id alone turns the seat into a person's. Name, picture and trophies remain the driver's
    // until EventEntry::ShowToOthers replaces them.
    seat.corvexId = playerId;
    seat.eventScore = seat.numWins = seat.numLosses = seat.numMatches = 0;
}

void EventBucket::Leave(const std::string& playerId) {
    size_t place = SeatOf(playerId);
    EventSeat& seat = ChangeSeat(place);
    seat.corvexId.reset();
    seat.hand = nullptr;
    seat.hasClaimed = false;
    // Drivers() is in the order of the seats, so the place finds the driver who sat here at first.
    // Points, wins and defeats are left as the person made them.
    ComputerPlayers::At(Drivers()[place]).Introduce(seat);
    RemoveWhenDone();
}

size_t EventBucket::SeatOf(const std::string& playerId) const {
    auto seat = std::ranges::find_if(*m_stored.seats, [&](const auto& one) { return *one->corvexId == playerId; });
    if (seat == m_stored.seats->end()) {
        throw Refusal(400, "You are not on this leaderboard");
    }
    return seat - m_stored.seats->begin();
}

std::optional<size_t> EventBucket::SeatOf(const OpponentDto& opponent) const {
    auto seat = std::ranges::find_if(*m_stored.seats, [&](const auto& one) {
        // All drivers have the same empty id, so they are told apart by name. For a person the id
        // is enough, and a changed name does no harm.
        return *one->corvexId == *opponent.corvexId && (one->IsPerson() || *one->socialName == *opponent.socialName);
    });
    return seat == m_stored.seats->end() ? std::nullopt : std::optional<size_t>(seat - m_stored.seats->begin());
}

void EventBucket::NoteClaim(size_t seat) {
    ChangeSeat(seat).hasClaimed = true;
    // The record may be gone after this, so the claim has to be the last thing done with the
    // bucket.
    RemoveWhenDone();
}

/// Nobody looks at a bucket any more once all people in it have claimed their prizes or left.
void EventBucket::RemoveWhenDone() {
    if (std::ranges::all_of(*m_stored.seats, [](const auto& one) { return !one->IsPerson() || one->hasClaimed; })) {
        m_shared.Remove<StoredEventBucket>(m_key);
    }
}

// ---- The leaderboard

std::vector<size_t> EventBucket::Ranking() const {
    std::vector<size_t> seats(kSeats);
    std::iota(seats.begin(), seats.end(), 0);
    // Points decide first, then more wins, then fewer defeats. On a complete tie the lower seat
    // number comes first, because the sort is stable.
    std::ranges::stable_sort(seats, std::greater(), [this](size_t seat) {
        return std::tuple(*Seat(seat).eventScore, *Seat(seat).numWins, -*Seat(seat).numLosses);
    });
    return seats;
}

RecordList<PlayerLeaderboardEntryDto> EventBucket::Leaderboard() const {
    RecordList<PlayerLeaderboardEntryDto> lines;
    for (size_t seat : Ranking()) {
        lines.push_back(Seat(seat).Line());
    }
    return lines;
}

int EventBucket::PositionOf(size_t seat) const {
    std::vector<size_t> ranking = Ranking();
    return static_cast<int>(std::ranges::find(ranking, seat) - ranking.begin()) + 1;
}

// Doesn't count the match itself: PlayMatch and EventEntry::SpendTicket do that beforehand. A lead
// of 0 is neither a win nor a defeat. Without an opponent's seat the challenger still scores, but
// gets no bonus for trophies, and the opponent's points go to nobody.
MatchPoints EventBucket::Score(size_t challenger, std::optional<size_t> opponent, int lead) {
    EventSeat& seat = ChangeSeat(challenger);
    *seat.numWins += lead > 0;
    *seat.numLosses += lead < 0;
    MatchPoints gained = MatchPoints::For(lead, *seat.eventScore);
    if (lead > 0 && opponent) {
        // Beating an opponent with 240 trophies brings 120 points on top.
        gained.challenger += *Seat(*opponent).eloScore / kTrophiesForAPoint;
    }
    *seat.eventScore += gained.challenger;
    if (opponent) {
        *ChangeSeat(*opponent).eventScore += gained.opponent;
    }
    return gained;
}

// ---- Opponents

CardRecordList EventBucket::HandIn(size_t seat, size_t trackSet) {
    // A person is represented by the hand they last showed, whatever the track set; a driver's
    // hand is made for this seat and track set.
    return Seat(seat).IsPerson() ? rivals::HandOf(*Seat(seat).hand) : m_event.ComputerHand(seat, trackSet);
}

/// For each opponent that is offered, a driver whose hand is about as good as it should be.
std::vector<size_t> EventBucket::Match(size_t seat, size_t trackSet, const std::vector<size_t>& drivers) {
    CardRecordList hand = HandIn(seat, trackSet);
    std::vector<std::pair<int, size_t>> leads;
    for (size_t driver : drivers) {
        leads.emplace_back(m_event.BestLead(hand, HandIn(driver, trackSet), trackSet), driver);
    }
    // After two wins and one defeat this is 150 - 80 + 120 = 190, and the three places look for
    // leads of 190, 110 and 30. A smaller lead means a stronger opponent.
    int wanted = kFirstLead - kLessAfterAWin * *Seat(seat).numWins + kMoreAfterADefeat * *Seat(seat).numLosses;
    std::vector<size_t> matched;
    for (size_t place = 0; place < kOpponentsOffered && !leads.empty(); ++place, wanted -= kLessForEachOpponent) {
        std::ranges::sort(leads, {}, [wanted](const auto& one) { return std::abs(one.first - wanted); });
        // The number of matches is part of the question, so asking again before the next match
        // repeats the draw, and a new match brings a new one.
        uint64_t chance = Chance({Offer, seat, static_cast<uint64_t>(*Seat(seat).numMatches), place});
        auto chosen = leads.begin() + static_cast<int>(chance % std::min(kEquals, leads.size()));
        matched.push_back(chosen->second);
        leads.erase(chosen);
    }
    return matched;
}

RecordList<OpponentDto> EventBucket::OfferOpponents(size_t seat, size_t trackSet) {
    std::vector<size_t> drivers, people;
    for (size_t other = 0; other < kSeats; ++other) {
        if (other != seat) {
            (Seat(other).IsPerson() ? people : drivers).push_back(other);
        }
    }
    std::vector<size_t> chosen = Match(seat, trackSet, drivers);
    // The first place stays with a driver unless there is none. If A, B and C were matched and P
    // is the only person, the offer is A, P, C.
    for (size_t place = chosen.empty() ? 0 : 1; place < kOpponentsOffered && !people.empty(); ++place) {
        chosen.resize(std::max(chosen.size(), place + 1));
        uint64_t chance = Chance({Offer, seat, static_cast<uint64_t>(*Seat(seat).numMatches), place});
        // The person drawn moves to the end and is taken off there, so that nobody is offered
        // twice.
        std::swap(people[chance % people.size()], people.back());
        chosen[place] = people.back();
        people.pop_back();
    }
    RecordList<OpponentDto> opponents;
    for (size_t other : chosen) {
        OpponentDto& opponent = *opponents.emplace_back(std::make_shared<OpponentDto>());
        opponent.corvexId = Seat(other).corvexId;
        opponent.socialId = Seat(other).socialId;
        opponent.socialName = Seat(other).socialName;
        opponent.eloScore = Seat(other).eloScore;
        opponent.cards = rivals::Stripped(HandIn(other, trackSet));
    }
    return opponents;
}

// ---- The computer drivers

/// Each driver always waits for the same time between two turns, from the event's start on.
std::vector<EventBucket::Turn> EventBucket::TurnsBetween(DateTime after, DateTime until) const {
    std::vector<Turn> turns;
    for (size_t seat = 0; seat < kSeats; ++seat) {
        // The pause lies between 120 and 839 minutes, and the first turn between 1 minute and one
        // whole pause after the start. A driver with a pause of 200 and a first turn at 50 plays
        // at 50, 250, 450 and so on.
        uint64_t pause = kShortestPause + Chance({Pause, seat}) % (kLongestPause - kShortestPause);
        DateTime time =
            m_event.Run().start + TimeSpan::FromMinutes(static_cast<double>(1 + Chance({FirstTurn, seat}) % pause));
        for (; time <= until && !Seat(seat).IsPerson();
             time = time + TimeSpan::FromMinutes(static_cast<double>(pause))) {
            // The turn at `after` itself has been played already, while one at `until` is still
            // due.
            if (time > after) {
                turns.push_back({time, seat});
            }
        }
    }
    std::sort(turns.begin(), turns.end());
    return turns;
}

void EventBucket::CatchUp() {
    DateTime playedUntil = TimeUtils::ParseJavaScriptISODateTimeString(*m_stored.playedUntil);
    // One tick is taken off so that a turn exactly at the end isn't played; EventEntry::IsOver
    // counts that moment as over.
    std::vector<Turn> turns = TurnsBetween(playedUntil, std::min(m_now, m_event.Run().end - TimeSpan::FromTicks(1)));
    for (const Turn& turn : turns) {
        PlayTurn(turn);
    }
    if (!turns.empty()) {
        // The time of the last turn is kept, not the present, so that a look without due turns
        // changes nothing.
        Change().playedUntil = TimeUtils::BuildJavaScriptTimeString(turns.back().time);
    }
}

void EventBucket::PlayTurn(const Turn& turn) {
    EventSeat& seat = ChangeSeat(turn.seat);
    EventTickets tickets{seat.numTickets, TimeUtils::ParseJavaScriptISODateTimeString(*seat.lastTicketRefresh)};
    // Tickets grow back up to the time of the turn, not up to now. Otherwise the result would
    // depend on when somebody looks.
    tickets.Regenerate(turn.time, m_event.Data().m_ticketRegenerationTime);
    // The turn isn't part of the question, so a driver has the same appetite each time, from two
    // matches up to a full set of tickets.
    uint64_t appetite = kFewestMatchesATurn +
                        Chance({Appetite, turn.seat}) % (EventTickets::kTicketsQuantity - kFewestMatchesATurn + 1);
    for (; appetite > 0 && tickets.count > 0; --appetite) {
        tickets.Spend(turn.time);
        PlayMatch(turn.seat);
    }
    seat.numTickets = tickets.count;
    seat.lastTicketRefresh = TimeUtils::BuildJavaScriptTimeString(tickets.lastRefresh);
}

/// The driver plays against the one of three opponents who has the fewest trophies.
void EventBucket::PlayMatch(size_t seat) {
    auto match = static_cast<uint64_t>(++*ChangeSeat(seat).numMatches);
    size_t trackSet = Chance({Tracks, seat, match}) % m_event.NumTrackSets();
    std::array<size_t, kOpponentsOffered> offered{};
    for (size_t place = 0; place < offered.size(); ++place) {
        // The offset runs from 1 to kSeats - 1, so a driver never meets themselves: with 50 seats,
        // seat 49 gets 0 to 48. The same opponent may be drawn more than once.
        offered[place] = (seat + 1 + Chance({Opponent, seat, match, place}) % (kSeats - 1)) % kSeats;
    }
    size_t opponent = std::ranges::min(offered, {}, [this](size_t other) { return Seat(other).eloScore; });
    // The opponent may be a person, whose points then change although they aren't playing.
    Score(seat, opponent, m_event.Lead(HandIn(seat, trackSet), HandIn(opponent, trackSet), trackSet));
}

}  // namespace gridlane
