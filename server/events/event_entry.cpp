/*
 * Connects a player's own record of an event with their seat in the event's bucket. Register
 * creates both, and from then on an EventEntry is built for a call: it finds the stored entry,
 * opens the bucket, looks up the seat and brings the tickets up to date. Tickets and purchases are
 * kept with the player, while points, matches and the hand shown are kept in the seat. End closes
 * the entry once the prizes are claimed.
 */
#include "server/events/event_entry.h"

#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "server/balances.h"
#include "server/game_server.h"
#include "server/matches/prize_boards.h"
#include "server/onboarding/lessons.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

FORMATTERS(PlayerEvents)

namespace {

// Returns the stored entry itself, not a copy, so that KeepTickets and BuyTickets can write to it.
// Ids are compared as GUIDs, so the way they are written doesn't matter.
std::shared_ptr<EventPlayerDataDto> StoredEntry(ServerPlayer& player, const GUID& eventId) {
    for (const std::shared_ptr<EventPlayerDataDto>& entry : *player.Get<PlayerEvents>().entries) {
        if (GUID(*entry->eventId) == eventId) {
            return entry;
        }
    }
    throw Refusal(400, "You haven't entered this event");
}

void GiveSeatsBack(Call& call) {
    for (const GUID& event : EventEntry::EventsOf(*call.player)) {
        // Building the entry opens the bucket, so the drivers' due turns are played before the
        // seat goes back.
        EventEntry(call, event).Bucket().Leave(call.player->Id());
    }
}
const FarewellPart s_seats(&GiveSeatsBack);

}  // namespace

// Each member needs earlier ones: the bucket needs the stored entry and the event, and the seat
// needs the bucket. Their order of declaration in the class must therefore stay the same.
EventEntry::EventEntry(Call& call, const GUID& eventId)
    : m_call(call),
      m_stored(StoredEntry(*call.player, eventId)),
      m_event(eventId),
      m_bucket(call.server.Shared(), m_event, GUID(*m_stored->bucketId), call.server.Now()),
      m_seat(m_bucket.SeatOf(call.player->Id())),
      m_tickets{m_stored->numTickets.value(),
                TimeUtils::ParseJavaScriptISODateTimeString(*m_stored->lastTicketRefresh)} {
    // Regenerated tickets exist only in this object until KeepTickets stores them. Nothing is lost
    // without that, because the next entry computes them again from the stored count and time.
    m_tickets.Regenerate(call.server.Now(), m_event.Data().m_ticketRegenerationTime);
}

// All refusals come before the first change, so a refused player takes no seat and gets no entry.
void EventEntry::Register(Call& call, const GUID& eventId) {
    ScheduledEvent event(eventId);
    ServerPlayer& player = *call.player;
    const UserDto& profile = player.Get<UserDto>();
    if (!event.Run().IsOnAt(call.server.Now())) {
        throw Refusal(400, "This event isn't running");
    }
    if (std::ranges::count(EventsOf(player), eventId) > 0) {
        throw Refusal(400, "You have entered this event already");
    }
    if (!AreEventsOpen(player)) {
        throw Refusal(400, "The events aren't open to you yet");
    }
    if (!event.Data().AdmitsLevel(profile.raceQuota.value_or(0))) {
        throw Refusal(400, "This event isn't for players of your level");
    }
    if (!event.Data().AdmitsTrophies(profile.eloScore.value_or(0))) {
        throw Refusal(400, "This event isn't for players with your trophies");
    }
    GUID bucket = EventBucket::WithRoom(call.server.Shared(), event.Run());
    // Opening the bucket first fills it or lets the drivers catch up, so Admit picks the last
    // driver by current points.
    EventBucket(call.server.Shared(), event, bucket, call.server.Now()).Admit(player.Id());

    auto stored = std::make_shared<EventPlayerDataDto>();
    // The list shares the entry with `stored`, so the fields filled in below reach the player's
    // record.
    player.Change<PlayerEvents>().entries.Edit().push_back(stored);
    EventPlayerDataDto& entry = *stored;
    entry.corvexId = player.Id();
    entry.eventId = eventId.ToString();
    entry.bucketId = bucket.ToString();
    entry.entryDateTime = entry.lastTicketRefresh = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    entry.numTickets = EventTickets::kTicketsQuantity;
    entry.numTicketPurchases = 0;

    // The board is chosen by the level at entry and laid out now, so later levels don't change it.
    const MatchPrizeData& board = DesignTable<EventPrizeBoards>()->ForLevel(profile.raceQuota.value_or(0));
    LayOutPrizeBoard(player, event.PrizeBoardId(), board.Guid(), board);
    CountDeed(player, {.type = ObjectiveType::EnterEvent, .subject = eventId.ToString()});
}

std::vector<GUID> EventEntry::EventsOf(ServerPlayer& player) {
    std::vector<GUID> events;
    for (const std::shared_ptr<EventPlayerDataDto>& entry : *player.Get<PlayerEvents>().entries) {
        // An event is no longer in the calendar if the designers have changed its lane since.
        if (GUID id(*entry->eventId); DesignTable<EventDesigns>()->Schedule().Find(id)) {
            events.push_back(id);
        }
    }
    return events;
}

bool EventEntry::IsOver() const {
    return m_call.server.Now() >= m_event.Run().end;
}

std::shared_ptr<EventPlayerDataDto> EventEntry::PlayerData() const {
    // A copy, so that the values computed here for the answer don't get into the stored entry.
    auto data = std::make_shared<EventPlayerDataDto>(*m_stored);
    data->eventName = m_event.NameFor(*m_call.player);
    data->numTickets = m_tickets.count;
    data->lastTicketRefresh = TimeUtils::BuildJavaScriptTimeString(m_tickets.lastRefresh);
    data->challengeSetsRegistered = m_bucket.Seat(m_seat).numMatches;
    data->currentScore = m_bucket.Seat(m_seat).eventScore;
    data->position = m_bucket.PositionOf(m_seat);
    data->prizesAwarded = IsOver();
    return data;
}

void EventEntry::KeepTickets() {
    m_call.player->Change<PlayerEvents>();  // marks the stored entry as changed, which is a part of it
    m_stored->numTickets = m_tickets.count;
    m_stored->lastTicketRefresh = TimeUtils::BuildJavaScriptTimeString(m_tickets.lastRefresh);
}

void EventEntry::SpendTicket() {
    if (m_tickets.count <= 0) {
        throw Refusal(400, "You have no ticket left");
    }
    m_tickets.Spend(m_call.server.Now());
    KeepTickets();
    // The match counts as soon as its ticket is spent, even if it is given up later. The higher
    // number also makes the bucket draw new opponents for the next offer.
    ++*m_bucket.ChangeSeat(m_seat).numMatches;
}

void EventEntry::BuyTickets() {
    if (m_tickets.AreFull()) {
        throw Refusal(400, "Your tickets are full");
    }
    // Charged before the tickets are touched, so that they stay as they were if Charge throws.
    Charge(*m_call.player, {EventTickets::kTicketCostCurrencyType, EventTickets::kTicketsCost});
    CountDeed(*m_call.player, {ObjectiveType::SpendGoldTickets, EventTickets::kTicketsCost});
    // Only the time is given, so the count takes the default of EventTickets. The refill depends
    // on that default being a full set.
    m_tickets = {.lastRefresh = m_call.server.Now()};
    KeepTickets();
    ++*m_stored->numTicketPurchases;
}

void EventEntry::ShowToOthers(const CardRecordList& hand) {
    const UserDto& profile = m_call.player->Get<UserDto>();
    EventSeat& seat = m_bucket.ChangeSeat(m_seat);
    // From now on the bucket uses this hand whenever others meet the player, until the next one
    // replaces it.
    seat.hand = rivals::Stripped(hand);
    seat.socialName = profile.socialName;
    // The trophies matter for the play as well: they set the bonus for beating this player and
    // influence whom the drivers choose as an opponent.
    seat.eloScore = profile.eloScore.value_or(0);
    seat.socialId = rivals::PictureIdOf(m_call);
}

void EventEntry::End() {
    m_bucket.NoteClaim(m_seat);
    RemovePrizeBoard(*m_call.player, m_event.PrizeBoardId());
    // Compares pointers, so exactly this entry goes. m_stored still holds it, but it no longer
    // belongs to the player, and a new EventEntry for this event would be refused.
    std::erase(m_call.player->Change<PlayerEvents>().entries.Edit(), m_stored);
}

}  // namespace gridlane
