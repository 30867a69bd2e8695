// Matches of timed events. For a ticket the player gets three opponents to choose from, and all races are on one set of
// tracks.
#include "cards/card_record.h"
#include "network/formatters/member_formats.h"
#include "network/requests/event_requests.h"
#include "server/events/event_entry.h"
#include "server/game_server.h"
#include "server/matches/prize_boards.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

/// The opponents and tracks of the player's open match. The opponents keep the hands with which they were offered.
struct PlayerEventOffer : Record {
    // Index into the event's challenge sets. Resolve takes the tracks from here and refuses a
    // request that names a different set.
    int32_t trackSet = 0;
    OptionalRecords<OpponentDto> opponents;

    RECORD(PlayerEventOffer, Record, trackSet, opponents)
};
FORMATTERS(PlayerEventOffer)

namespace {

/// Adds the points to the leaderboard unless the event is over. Returns the lines of both players, each with the points
/// gained.
std::shared_ptr<LeaderboardEntriesDto> Settle(EventEntry& entry, const OpponentDto* opponent, int lead) {
    // The match is scored before either line is made, so both lines are taken from a leaderboard
    // that already has its points. An opponent who is null or has no seat in this bucket leaves
    // opponentSeat empty, and then just the player's line is filled in.
    EventBucket& bucket = entry.Bucket();
    std::optional<size_t> opponentSeat = opponent ? bucket.SeatOf(*opponent) : std::nullopt;
    MatchPoints gained = entry.IsOver() ? MatchPoints() : bucket.Score(entry.Seat(), opponentSeat, lead);
    auto lines = std::make_shared<LeaderboardEntriesDto>();
    lines->playerLeaderboardEntry = bucket.Seat(entry.Seat()).Line();
    lines->playerLeaderboardEntry->eventScoreDelta = gained.challenger;
    if (opponentSeat) {
        lines->opponentLeaderboardEntry = bucket.Seat(*opponentSeat).Line();
        lines->opponentLeaderboardEntry->eventScoreDelta = gained.opponent;
    }
    return lines;
}

/// Null if there is no offered opponent with that index.
std::shared_ptr<OpponentDto> OfferedOpponent(ServerPlayer& player, int index) {
    // The index comes from the game, so both bounds are checked. Quit passes -1 for a request that
    // names no opponent, which ends up as null here.
    const RecordList<OpponentDto>& opponents = *player.Get<PlayerEventOffer>().opponents;
    return index >= 0 && index < std::ssize(opponents) ? opponents[index] : nullptr;
}

// Serves the game's own request to quit and also OpenMatch, which calls it with an empty request
// to close a match left open. In that case no opponent is named, so Settle changes the player's
// line alone.
void Quit(Call& call, const QuitEventMatchRequest& request, QuitMatchResponseDto& answer) {
    std::optional<GUID> eventId = QuitMatch(call, MatchMode::Event);
    // The constructor of EventEntry throws for an event that the player isn't in. Checking
    // EventsOf first lets the match be quit all the same, with an answer that has no leaderboard
    // lines.
    if (!eventId || std::ranges::count(EventEntry::EventsOf(*call.player), *eventId) == 0) {
        return;
    }
    EventEntry entry(call, *eventId);
    answer.leaderboardEntries =
        Settle(entry, OfferedOpponent(*call.player, request.opponentIndex.value_or(-1)).get(), MatchPoints::kGivenUp);
    answer.eventScoreDelta = answer.leaderboardEntries->playerLeaderboardEntry->eventScoreDelta;
}

/// Opens a match for a ticket. The sets of tracks take turns.
void OpenMatch(Call& call, EventEntry& entry, const std::vector<GUID>& cards, auto& answer) {
    if (entry.IsOver()) {
        throw Refusal(400, "This event has ended");
    }
    // A match that is still open counts as given up. This has to come before StartMatch, or Quit
    // would find the new match instead of the old one. What the old match cost isn't reported to
    // the game, so the answer is dropped.
    QuitMatchResponseDto lost;
    Quit(call, {}, lost);
    ScheduledEvent& event = entry.Event();
    // With four sets of tracks, a player with 3 matches gets set 3, and one with 4 matches starts
    // again at set 0.
    size_t trackSet = *entry.Bucket().Seat(entry.Seat()).numMatches % event.NumTrackSets();
    // If StartMatch throws, SpendTicket isn't reached.
    StartMatch(call, event.TermsOn(trackSet), cards);
    entry.SpendTicket();

    CardRecordList hand;
    for (const GUID& card : cards) {
        hand.push_back(std::make_shared<CardRecord>(*KeptCard(*call.player, card), call.server.Now()));
    }
    entry.ShowToOthers(hand);

    auto& offer = call.player->Change<PlayerEventOffer>();
    offer.trackSet = static_cast<int32_t>(trackSet);
    // The same list is stored and sent, because the game later names its opponent by the index in
    // it. Resolve and Quit look that index up in the stored offer.
    answer.opponents = offer.opponents = entry.Bucket().OfferOpponents(entry.Seat(), trackSet);
    answer.challengeSetId = event.Data().m_challengeSetIDs[trackSet].ToString();
    answer.eventPlayerData = entry.PlayerData();
}

// Entering an event opens the first match at once. The player must be entered before the entry is
// made, since its constructor refuses anybody who isn't.
void Register(Call& call, const EventRegistrationRequest& request, EventRegistrationResponseDto& answer) {
    EventEntry::Register(call, request.eventId);
    EventEntry entry(call, request.eventId);
    OpenMatch(call, entry, request.cardRecordIds, answer);
    answer.prizeBoard = FindPrizeBoard(*call.player, entry.Event().PrizeBoardId());
}

// For each match after the one that came with the registration. The answer gets no prize board
// here.
void Matchmake(Call& call, const EventMatchmakeRequest& request, EventMatchmakeResponseDto& answer) {
    EventEntry entry(call, request.eventId);
    OpenMatch(call, entry, request.cardRecordIds, answer);
}

// One match can count for three goals: a win that brings 30 points counts as completed, as won and
// as 30 points collected. A match that brings no points, or costs some, leaves the goal for points
// alone.
void CountForGoals(ServerPlayer& player, const PlayedMatch& played, int points) {
    std::string event = played.matchId.ToString();
    CountDeed(player, {.type = ObjectiveType::CompleteSpecificEvent, .subject = event});
    if (played.IsWon()) {
        CountDeed(player, {.type = ObjectiveType::WinSpecificEvent, .subject = event});
    }
    if (points > 0) {
        CountDeed(player, {ObjectiveType::CollectEventPoints, points, event});
    }
}

// Nothing here refuses an event that has ended in the meantime. The match is still played out, but
// Settle then adds no points to the leaderboard.
void Resolve(Call& call, const ResolveEventMatchRequest& request, ResolveEventMatchResponseDto& answer) {
    EventEntry entry(call, request.eventId);
    auto trackSet = static_cast<size_t>(call.player->Get<PlayerEventOffer>().trackSet);
    std::shared_ptr<OpponentDto> opponent = OfferedOpponent(*call.player, request.opponentIndex);
    // Naming the set of tracks ties the request to the stored offer, so an index meant for an
    // offer with other tracks is refused. A stored index beyond the event's sets makes at() throw.
    if (!opponent || request.challengeSetId != entry.Event().Data().m_challengeSetIDs.at(trackSet)) {
        throw Refusal(400, "That match wasn't offered");
    }
    // TermsOn leaves the opponent's cards out, because they aren't known until the player has
    // chosen one of the opponents.
    MatchTerms terms = entry.Event().TermsOn(trackSet);
    terms.opponentCards = rivals::HandOf(*opponent->cards);
    PlayedMatch played = ResolveMatch(call, terms, request.cardRecordIds);
    entry.ShowToOthers(played.hand);

    answer.resultData = played.resultData;
    answer.playerCards = played.playerCards;
    answer.prizeBoard = played.prizeBoard;
    const LeaderboardEntriesDto& lines = *(answer.leaderboardEntries = Settle(entry, opponent.get(), played.lead));
    answer.eventScoreDelta = lines.playerLeaderboardEntry->eventScoreDelta;
    // The line is missing if the opponent has no seat in the bucket, and the game then gets no
    // score for them.
    if (lines.opponentLeaderboardEntry) {
        answer.opponentScoreDelta = lines.opponentLeaderboardEntry->eventScoreDelta;
    }
    CountForGoals(*call.player, played, *answer.eventScoreDelta);
}

const Endpoint s_register(&Register);
const Endpoint s_matchmake(&Matchmake);
const Endpoint s_resolve(&Resolve);
const Endpoint s_quit(&Quit);

}  // namespace

}  // namespace gridlane
