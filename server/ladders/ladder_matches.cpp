// Plays the matches on ladders, and counts the attempts that they cost.
#include <algorithm>

#include "cards/query/card_filtering_manager.h"
#include "foundation/sheets/design_table.h"
#include "match/ladders/ladder_requirements.h"
#include "match/ladders/ladder_utils.h"
#include "match/races/challenge_set_list.h"
#include "network/requests/ladder_requests.h"
#include "network/requests/match_requests.h"
#include "player/player_default_user_profile.h"
#include "server/balances.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/ladders/ladder_progress.h"
#include "server/matches/matches.h"
#include "server/matches/prizes.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

namespace {

/// Whether the game can repeat rungs that are beaten. If it can't, it doesn't show the prizes that every win gives, and
/// so doesn't get them.
enum class Replays { Off, On };

// A run still accepts matches for kLadderGrace after its end. The cheap tests come first, since
// the locks need the player's progress on other ladders.
void RefuseIfClosed(Call& call, const LadderRun& run) {
    DateTime now = call.server.Now();
    if (now < run.start || now > run.end + kLadderGrace) {
        throw Refusal(400, "That challenge isn't running");
    }
    if (call.player->Get<UserDto>().raceQuota <
        DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().LadderUnlockRQ()) {
        throw Refusal(400, "Challenges open at a higher level");
    }
    // Both locks are worked out anew for each request, so a ladder that is still hidden can't be
    // played by sending its id.
    LadderRequirementCollection locks;
    locks.AddRequirements(RequirementRecords(*call.player, run.design.unlock, now),
                          RequirementRecords(*call.player, run.design.reveal, now), nullptr);
    if (!locks.IsUnlocked() || !locks.IsRevealed()) {
        throw Refusal(400, "That challenge is still locked");
    }
}

// `win` counts from 1 and includes the win being rewarded. A prize with maxClaims 0 comes with
// every win, but is dropped when replays are off.
std::vector<LadderPrizeRow> PrizesForWin(ServerPlayer& player, const LadderDesign& design, int rung, int win,
                                         Replays replays) {
    std::vector<LadderPrizeRow> prizes = PrizesOfRung(player, PrizeGrowth(player), design, rung);
    std::erase_if(prizes, [&](const LadderPrizeRow& prize) {
        return !LadderPrize::IsGivenForWin(prize.maxClaims, win) || (prize.maxClaims == 0 && replays == Replays::Off);
    });
    return prizes;
}

// The current rung can be played even if it has no prizes, because winning it opens the next. A
// beaten rung must still have something to give: if it was won once and its prizes can each be won
// once, win 2 brings nothing and is refused. After the last rung is won, currentRung equals
// NumRungs(), so asking for the next rung fails here too.
void RefuseRung(ServerPlayer& player, const LadderDesign& design, LadderPlayerDataDto& progress, int rung) {
    if (rung < 0 || rung >= design.NumRungs() || rung > progress.currentRung) {
        throw Refusal(400, "That round can't be played yet");
    }
    // ReachRung adds entries up to the rung it is given, so the range has to be tested before this
    // line.
    int nextWin = ReachRung(progress, rung).numWins.value() + 1;
    if (rung < progress.currentRung && PrizesForWin(player, design, rung, nextWin, Replays::On).empty()) {
        throw Refusal(400, "That round has no prize left");
    }
}

// Takes one attempt for each match, but the entry item only once in a run for the ladder and once
// for the rung.
void PayForMatch(ServerPlayer& player, const LadderDesign& design, LadderPlayerDataDto& progress, int rung) {
    if (progress.numTickets.value() < 1) {
        throw Refusal(400, "No attempt is left");
    }
    --*progress.numTickets;
    // The flag is set even if the cost is 0, so a cost that is added to the sheet later isn't
    // asked of a player who has already entered.
    auto payOnce = [&](std::optional<bool>& isPaid, int cost) {
        if (cost > 0 && !isPaid.value()) {
            ChangeItemCount(player, design.entryItem, -cost);
        }
        isPaid = true;
    };
    payOnce(progress.entryCostPaid, design.entryCost);
    // Only the last rung has a cost of its own: with 2 zones of 5 rungs that is rung 9. ReachRung
    // creates the entry that holds the flag if this is the first try.
    payOnce(ReachRung(progress, rung).entryCostPaid, design.CostOf(rung));
}

// The rung picks both the zone, which sets races, rating limit and card rules, and the opponent's
// hand. `filtering` stays alive until PlayMatch returns, since the requirements were built with
// it.
PlayedMatch Race(Call& call, const LadderRun& run, int rung, const std::vector<GUID>& cards) {
    const LadderZoneRow& zone = run.design.ZoneOf(rung);
    CardFilteringManager filtering;
    return PlayMatch(call,
                     {.mode = MatchMode::Ladder,
                      .matchId = run.id,
                      .races = zone.Races().Challenges(),
                      .opponentCards = run.Opponents()[rung],
                      .maxHandRating = zone.handRating,
                      .requirements = RequirementsOf(zone, filtering),
                      .starPoints = run.design.StarPoints()},
                     cards);
}

/// A board without prizes and picks. It only tells the game how many points each star takes.
std::shared_ptr<PrizeBoardDto> StarBoard(const ServerPlayer& player, const LadderRun& run) {
    auto board = std::make_shared<PrizeBoardDto>();
    board->userId = player.Id();
    board->matchId = kLadderMatchPrizePrefix + run.id.ToString();
    // Present but empty, which differs from a list that isn't set.
    board->prizes.emplace();
    board->prizePicksAwarded = 0;
    std::ranges::copy(run.design.StarPoints(), std::back_inserter(board->starPoints.emplace()));
    return board;
}

/// Plays the chosen rung, or the next one if none was chosen.
void Play(Call& call, const GUID& ladder, std::optional<int> chosenRung, const std::vector<GUID>& cards,
          LadderResolveMatchResponseDto& answer) {
    LadderRun run = LadderRun::WithId(ladder);
    RefuseIfClosed(call, run);
    // The answer shares this object with the player's record, so what the steps below change in
    // `progress` is both stored and sent.
    answer.ladderPlayerData = ChangeLadderProgress(*call.player, run, call.server.Now());
    LadderPlayerDataDto& progress = *answer.ladderPlayerData;
    int rung = chosenRung.value_or(progress.currentRung.value());
    RefuseRung(*call.player, run.design, progress, rung);
    // Paid before the race, so a lost match costs an attempt as well.
    PayForMatch(*call.player, run.design, progress, rung);

    PlayedMatch played = Race(call, run, rung, cards);
    // Counts for finishing a match, won or not. A win counts for the second objective in addition.
    CountDeed(*call.player, {.type = ObjectiveType::CompleteSpecificLadder, .subject = run.id.ToString()});
    if (played.IsWon()) {
        CountDeed(*call.player, {.type = ObjectiveType::WinSpecificLadder, .subject = run.id.ToString()});
    }
    auto& prizeCards = answer.prizeCards.emplace();
    // Must come before PrizesForWin, because it raises numWins: the first win on a rung then asks
    // for the prizes of win 1.
    if (CountLadderMatch(progress, rung, played.stars)) {
        int win = ReachRung(progress, rung).numWins.value();
        // A request that names its rung comes from a game that can replay rungs, so only that one
        // gets the prizes of every win.
        for (const auto& prize :
             PrizesForWin(*call.player, run.design, rung, win, chosenRung ? Replays::On : Replays::Off)) {
            std::ranges::copy(GrantPrize(call, {prize.type, prize.amount, prize.id}), std::back_inserter(prizeCards));
        }
        CountAsWonIn(*call.player, MatchMode::Ladder);
    }
    answer.resultData = played.resultData;
    answer.playerCards = played.playerCards;
    answer.prizeBoard = StarBoard(*call.player, run);
    // Read last, so that the list reflects both the items paid and the prizes granted.
    answer.inventory = HeldItems(*call.player);
}

// Passing no rung selects the current one and also turns replays off in Play.
void ResolveNextRung(Call& call, const ResolveLadderMatchRequest& request, LadderResolveMatchResponseDto& answer) {
    Play(call, request.ladderId, std::nullopt, request.cardRecordIds, answer);
}

// The rung comes from the request as it is; RefuseRung checks its range.
void ResolveRung(Call& call, const ResolveLadderRungRequest& request, LadderResolveMatchResponseDto& answer) {
    Play(call, request.ladderId, request.rungId, request.cardRecordIds, answer);
}

// Fills the attempts up to the maximum and doesn't add to it: a player with one left ends with the
// maximum, not one more. The time of the last refill stays as it was, so the next daily refill
// isn't delayed.
void BuyAttempts(Call& call, const ResetLadderTicketsRequest& request, ResetLadderTicketsResponseDto& answer) {
    LadderRun run = LadderRun::WithId(request.ladderId);
    RefuseIfClosed(call, run);
    // Applies a refill that is due before the attempts are compared, so that nobody pays for what
    // the day brings anyway.
    answer.ladderPlayerData = ChangeLadderProgress(*call.player, run, call.server.Now());
    if (answer.ladderPlayerData->numTickets >= LadderData::kDefaultMaxAttemptsValue) {
        return;  // the daily refill came first, and costs nothing
    }
    Charge(*call.player, LadderAttempts::kAttemptsRebuyCost);
    CountDeed(*call.player, {ObjectiveType::SpendGoldTickets, LadderAttempts::kAttemptsRebuyCost.quantity});
    answer.ladderPlayerData->numTickets = LadderData::kDefaultMaxAttemptsValue;
}

// These objects are built at program start and pass the handlers to Endpoint; nothing here calls
// the handlers directly.
const Endpoint s_resolveNextRung(&ResolveNextRung);
const Endpoint s_resolveRung(&ResolveRung);
const Endpoint s_buyAttempts(&BuyAttempts);

}  // namespace

}  // namespace gridlane
