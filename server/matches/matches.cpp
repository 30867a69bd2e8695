/*
 * Checks hands, races them against the opponent's cards and records what the races change. A match
 * either goes through StartMatch and ResolveMatch, with an OpenMatch kept on the player in
 * between, or is played at once by PlayMatch. Both ways end in RaceAndFinish: CheckedHand builds
 * the cards, Race computes figures and scores, CountRace updates the stored cards, and a win sets
 * the stars and the picks of the prize board. The listeners run last, so they see the finished
 * match.
 */
#include "server/matches/matches.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/match/i_single_player_match_data.h"
#include "match/campaign/opponent_list.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/prizes/match_prize_list.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"
#include "match/results/challenge_resolver.h"
#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "server/game_server.h"
#include "server/matches/prize_boards.h"
#include "server/player_cards.h"

namespace gridlane {

// What ResolveMatch needs to recognise a match that StartMatch opened. The mode is stored as text
// and compared as text.
struct OpenMatch : Record {
    OptionalText mode;
    GUID matchId;
    OptionalList<OptionalText> cardRecordIds;  // sorted

    RECORD(OpenMatch, Record, mode, matchId, cardRecordIds)
};

// Holds at most one match for each mode, because StartMatch quits the old one before it adds the
// new one.
struct PlayerOpenMatches : Record {
    OptionalRecords<OpenMatch> matches;

    RECORD(PlayerOpenMatches, Record, matches)
};
FORMATTERS(OpenMatch, PlayerOpenMatches)

namespace {

std::vector<MatchListener::Handler>& Listeners() {
    // A static inside the function exists from the first call on. Listeners register from
    // constructors of global objects in other files, whose order isn't fixed, so a plain global
    // list might not be constructed yet.
    static std::vector<MatchListener::Handler> listeners;
    return listeners;
}

// ---- The hand

std::vector<OptionalText> Sorted(const std::vector<GUID>& cards) {
    // The order of the cards is dropped on purpose: a hand started as A, B, C may be resolved as
    // C, A, B and still compares equal.
    std::vector<OptionalText> ids;
    std::ranges::transform(cards, std::back_inserter(ids), &GUID::ToString);
    std::ranges::sort(ids, {}, [](const OptionalText& id) -> const std::string& { return *id; });
    return ids;
}

CardRecordList CheckedHand(Call& call, const MatchTerms& terms, const std::vector<GUID>& cards) {
    // If a match has more races than a hand can hold, the hand is limited to its largest size, and
    // Race then drives only as many races as there are cards.
    if (cards.size() != std::min<size_t>(terms.races.size(), Hand::k_maxHandSize)) {
        throw Refusal(400, "A hand needs one card for each race");
    }
    DateTime now = call.server.Now();
    CardRecordList hand;
    for (const GUID& id : cards) {
        // Each id finds itself once, so a count above 1 means a repeated card. This is about the
        // same card; the check for duplicates further down is about the same car.
        if (std::ranges::count(cards, id) > 1) {
            throw Refusal(400, "A card can drive only one race of a match");
        }
        // A separate record as of now, so the hand keeps the state before the match while
        // CountRace changes the stored card.
        hand.push_back(std::make_shared<CardRecord>(*KeptCard(*call.player, id), now));
        if (!HandUtils::CanRace(*hand.back(), now)) {
            throw Refusal(400, "That card is being fused or tuned, or needs a service");
        }
    }
    int rating = HandUtils::TotalRating(hand);
    // The lower of the two upper limits counts: with a match limit of 300 and a player's level of
    // 250, a hand of 260 is refused. A missing level counts as 0.
    if (rating < terms.minHandRating ||
        rating > std::min(terms.maxHandRating, call.player->Get<UserDto>().raceQuota.value_or(0))) {
        throw Refusal(400, "The rating of the hand is outside the limits of this match");
    }
    if (terms.requirements && !terms.requirements->FailedRequirements(hand).empty()) {
        throw Refusal(400, "The hand doesn't meet the requirements of this match");
    }
    if (terms.noDuplicates && HandUtils::HasDuplicates(hand)) {
        throw Refusal(400, "Each car may be in the hand only once");
    }
    return hand;
}

// ---- The races

std::shared_ptr<PlayerResultDto> ToRecord(const CardRecord& card, const ServerChallengeResult::ResultData& figures) {
    auto record = std::make_shared<PlayerResultDto>();
    record->id = card.Guid().ToString();
    record->result = figures.m_isDNF ? "DNF" : "Finished";
    record->time = figures.m_time;
    record->distance = figures.m_distance;
    record->speed = figures.m_speed;
    return record;
}

/// Races the hand, and scores from the same figures that the game gets, by the same code. So both come to the same
/// points.
PlayedMatch Race(const MatchTerms& terms, CardRecordList hand) {
    PlayedMatch played{terms.mode, terms.matchId, std::move(hand)};
    played.resultData = std::make_shared<MatchResultDto>();
    auto& rounds = played.resultData->roundData.emplace();
    auto& roundScores = played.resultData->roundScores.emplace();

    ChallengeResolver resolver;
    resolver.SetMatchScoreMultiplier(terms.scoreMultiplier);
    HighestScoreMatchResolver score;
    for (size_t race = 0; race < played.hand.size(); ++race) {
        const std::shared_ptr<CardRecord>& card = played.hand[race];
        // Throws if there are fewer opponent cards than cards in the hand.
        Ref<CardRecord> opponent = terms.opponentCards.at(race);
        // The figures are computed once and used for both the result and the records below, so the
        // two can't disagree.
        ServerChallengeResult figures = resolver.Drive(*terms.races[race], *card, *opponent);
        ChallengeResult& result =
            *played.races.emplace_back(resolver.SkipChallenge(terms.races[race], card, opponent.Share(), figures));
        // The bonus has to be applied before the result is added to the score, or the points would
        // leave it out.
        terms.bonus.ApplyTo(result);
        score.AddChallengeResult(static_cast<int>(race), result);

        RoundDatumDto& round = *rounds.emplace_back(std::make_shared<RoundDatumDto>());
        round.playerData = ToRecord(*card, figures.m_player);
        round.opponentData = ToRecord(*opponent, figures.m_opponent);
        // The entry for this race exists only after its result has been added above.
        roundScores.push_back(score.ChallengeScoreDeltas()[race]);
    }
    played.resultData->playerScore = score.PlayerScore();
    played.resultData->opponentScore = score.OpponentScore();
    played.winner = score.Winner();
    played.lead = score.PlayerLead();
    return played;
}

// ---- What the races change

/// Counts the race on the stored card. `card` is the same card, including the races that have come back by now.
void CountRace(CardRecordDto& stored, const CardRecord& card, ChallengeWinner winner, DateTime now) {
    const CardTierData& tier = card.CardData().TierData();
    // A card is waiting if a service time is set and it has fewer races left than its tier allows.
    bool wasWaiting = card.IsServiceTimeSet() && card.ServiceInterval() < tier.ServiceInterval();
    DateTime waitingSince =
        wasWaiting ? card.ServiceCompletesAtDateTime() - TimeSpan::FromSeconds(tier.ServiceTime()) : now;
    // Starts from the card's count as of now, not from the stored one, which may lack races that
    // have come back since.
    stored.racesTilService = card.ServiceInterval() - 1;
    // A wait that is already running keeps its start: if it ends at 12:10 and a service takes 600
    // seconds, 12:00 is stored. Otherwise the wait starts now.
    stored.serviceCompletesAt = TimeUtils::BuildJavaScriptTimeString(waitingSince);

    // Car1 is the player's car, as in PlayedMatch::IsWon. Whatever is neither Car1 nor Car2 counts
    // as a draw.
    std::optional<int32_t>& count = winner == ChallengeWinner::Car1   ? stored.cardWins
                                    : winner == ChallengeWinner::Car2 ? stored.cardLosses
                                                                      : stored.cardDraws;
    count = count.value_or(0) + 1;
}

PlayedMatch RaceAndFinish(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace) {
    PlayedMatch played = Race(terms, CheckedHand(call, terms, cardsByRace));
    for (size_t race = 0; race < played.hand.size(); ++race) {
        // The stored card is fetched by the id at the same place as in the hand, which CheckedHand
        // built in the order of cardsByRace.
        played.playerCards.push_back(KeptCard(*call.player, cardsByRace[race]));
        CountRace(*played.playerCards.back(), *played.hand[race], played.races[race]->m_winner, call.server.Now());
    }
    played.prizeBoard = FindPrizeBoard(*call.player, terms.prizeBoard);
    if (played.IsWon()) {
        // The points of the board, if there is one, take precedence over those of the terms.
        // Without a win the stars stay 0 and the board isn't touched.
        played.stars =
            StarsForScore(played.prizeBoard ? StarPointsOf(*played.prizeBoard) : terms.starPoints, played.lead);
        SetPrizePicks(*call.player, terms.prizeBoard, played.stars);
    }
    for (MatchListener::Handler listener : Listeners()) {
        listener(call, played);
    }
    return played;
}

/// Null if no match was open.
std::shared_ptr<OpenMatch> CloseMatch(ServerPlayer& player, MatchMode mode) {
    const RecordList<OpenMatch>& matches = *player.Get<PlayerOpenMatches>().matches;
    auto open = std::ranges::find_if(matches, [mode](const auto& match) { return *match->mode == ToText(mode); });
    if (open == matches.end()) {
        return nullptr;
    }
    // Keeps the match alive past its removal from the list; the erasure then finds it by its
    // pointer.
    std::shared_ptr<OpenMatch> closed = *open;
    std::erase(player.Change<PlayerOpenMatches>().matches.Edit(), closed);
    return closed;
}

}  // namespace

MatchTerms MatchTerms::Of(MatchMode mode, const ISinglePlayerMatchData& match) {
    // The match must have a challenge set and an opponent, as both are used unchecked. Star
    // points, prize board, bonus and lowest rating keep their defaults, for the caller to fill in.
    MatchTerms terms{.mode = mode,
                     .matchId = match.Guid(),
                     .races = match.GetChallengeSetData()->Challenges(),
                     .opponentCards = match.GetOpponentData()->PickHandCardsForCampaignMatch(match),
                     .requirements = match.EligibilityGroup(),
                     .scoreMultiplier = match.ScoreMultiplier()};
    // A limit below 1 means none, and leaves the highest possible number in place.
    if (match.HandRQ() >= 1) {
        terms.maxHandRating = match.HandRQ();
    }
    return terms;
}

std::optional<GUID> StartMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cards) {
    // Called only for its refusals. It comes before QuitMatch, so that a hand that is refused
    // doesn't cost the player the match that is still open.
    CheckedHand(call, terms, cards);
    std::optional<GUID> replaced = QuitMatch(call, terms.mode);
    auto match = std::make_shared<OpenMatch>();
    match->mode = ToText(terms.mode);
    match->matchId = terms.matchId;
    match->cardRecordIds = Sorted(cards);
    call.player->Change<PlayerOpenMatches>().matches.Edit().push_back(match);
    return replaced;
}

PlayedMatch ResolveMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace) {
    std::shared_ptr<OpenMatch> open = CloseMatch(*call.player, terms.mode);
    if (!open || open->matchId != terms.matchId) {
        throw Refusal(400, "That match has not been started");
    }
    if (!std::ranges::equal(*open->cardRecordIds, Sorted(cardsByRace),
                            [](const auto& a, const auto& b) { return *a == *b; })) {
        throw Refusal(400, "These are not the cards that the match was started with");
    }
    // The hand is checked again in there, since its cards may have been raced or changed since the
    // start.
    return RaceAndFinish(call, terms, cardsByRace);
}

PlayedMatch PlayMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace) {
    // Neither needs nor closes an OpenMatch.
    return RaceAndFinish(call, terms, cardsByRace);
}

std::optional<GUID> QuitMatch(Call& call, MatchMode mode) {
    std::shared_ptr<OpenMatch> open = CloseMatch(*call.player, mode);
    return open ? std::optional(open->matchId) : std::nullopt;
}

MatchListener::MatchListener(Handler handler) {
    // The object itself keeps nothing: the handler stays in the list for as long as the program
    // runs.
    Listeners().push_back(handler);
}

}  // namespace gridlane
