/*
 * Keeps a player's standing in each run of a ladder and works out what it means for prizes and
 * locks. LadderProgressOf gives a refilled copy for reading, while ChangeLadderProgress puts such
 * a copy into the player's record and returns the stored object, so that edits by ReachRung and
 * CountLadderMatch are kept. Rungs count from 0, and currentRung is the first one not yet won,
 * hence also the number of rungs won.
 */
#include "server/ladders/ladder_progress.h"

#include <algorithm>

#include "foundation/sheets/design_table.h"
#include "match/ladders/ladder_utils.h"
#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "server/matches/prizes.h"
#include "server/player_language.h"
#include "server/players.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

// One list for each player, with one entry for each run that the player has entered.
struct PlayerLadders : Record {
    OptionalRecords<LadderPlayerDataDto> runs;

    RECORD(PlayerLadders, Record, runs)
};
FORMATTERS(PlayerLadders)

namespace {

// Stamps the refill with the time it was due, not with `now`. If refills came at 10:00, a call at
// 12:00 would store 10:00, and one at 15:00 would change nothing. Missed days don't add up, as the
// count is set and not raised.
void RefillWhenDue(LadderPlayerDataDto& progress, DateTime now) {
    DateTime due = LadderAttempts::PreviousRefresh(now);
    if (TimeUtils::ParseJavaScriptISODateTimeString(*progress.lastTicketRegen) < due) {
        progress.numTickets = LadderData::kDefaultMaxAttemptsValue;
        progress.lastTicketRegen = TimeUtils::BuildJavaScriptTimeString(due);
    }
}

std::shared_ptr<LadderPlayerDataDto> NewProgress(const ServerPlayer& player, const LadderRun& run, DateTime now) {
    auto progress = std::make_shared<LadderPlayerDataDto>();
    progress->userId = player.Id();
    progress->ladderId = run.id.ToString();
    progress->currentRung = progress->starsWon = 0;
    progress->entryCostPaid = progress->rungEntryCostPaid = false;
    // The list starts empty; ReachRung adds entries as rungs are tried.
    progress->rungs.emplace();
    RefillWhenDue(*progress, now);
    return progress;
}

}  // namespace

std::shared_ptr<LadderPlayerDataDto> LadderProgressOf(ServerPlayer& player, const LadderRun& run, DateTime now) {
    std::string id = run.id.ToString();
    for (const std::shared_ptr<LadderPlayerDataDto>& stored : *player.Get<PlayerLadders>().runs) {
        if (*stored->ladderId == id) {
            // A copy, so that reading never alters the stored record. The refill is worked out
            // again at each read until ChangeLadderProgress stores it.
            auto progress = std::make_shared<LadderPlayerDataDto>(*stored);
            RefillWhenDue(*progress, now);
            return progress;
        }
    }
    return nullptr;
}

std::shared_ptr<LadderPlayerDataDto> ChangeLadderProgress(ServerPlayer& player, const LadderRun& run, DateTime now) {
    // The copy must be taken before the old entry is erased below, or the player would start the
    // run afresh.
    std::shared_ptr<LadderPlayerDataDto> progress = LadderProgressOf(player, run, now);
    RecordList<LadderPlayerDataDto>& runs = player.Change<PlayerLadders>().runs.Edit();
    // Removes this run's old entry, which the copy replaces, and runs whose grace has passed. An
    // entry whose run the calendar can't find is kept.
    std::erase_if(runs, [&](const auto& stored) {
        std::optional<CalendarRun> other = DesignTable<LadderDesignList>()->GetCalendar().Find(GUID(*stored->ladderId));
        return other && (other->id == run.id || other->end + kLadderGrace < now);
    });
    runs.push_back(progress ? progress : NewProgress(player, run, now));
    return runs.back();
}

// Fills any gap on the way: with one entry stored, rung 3 adds entries 1, 2 and 3. The caller must
// make sure that `rung` isn't negative and lies within the ladder.
LadderRungDto& ReachRung(LadderPlayerDataDto& progress, int rung) {
    RecordList<LadderRungDto>& rungs = progress.rungs.Edit();
    while (std::ssize(rungs) <= rung) {
        LadderRungDto& untried = *rungs.emplace_back(std::make_shared<LadderRungDto>());
        untried.numWins = untried.starsWon = 0;
        untried.entryCostPaid = false;
    }
    return *rungs[rung];
}

bool CountLadderMatch(LadderPlayerDataDto& progress, int rung, int stars) {
    LadderRungDto& played = ReachRung(progress, rung);
    bool isWin = stars >= LadderPlayerData::kStarsOfRung;
    played.starsWon = std::max(played.starsWon.value(), stars);
    played.numWins = played.numWins.value() + isWin;
    // The fields of the whole run mirror the current rung, so a replay of a beaten rung leaves
    // them alone. A win on rung 4 moves currentRung to 5 with no stars and nothing paid; a loss
    // stays at 4 and keeps the best stars and the payment.
    if (rung == progress.currentRung) {
        progress.currentRung = rung + isWin;
        progress.starsWon = isWin ? 0 : played.starsWon;
        progress.rungEntryCostPaid = !isWin && played.entryCostPaid.value();
    }
    return isWin;
}

std::vector<LadderPrizeRow> PrizesOfRung(ServerPlayer& player, const PrizeGrowth& growth, const LadderDesign& design,
                                         int rung) {
    // A copy, because the design is shared by all players.
    std::vector<LadderPrizeRow> prizes = design.prizes[rung];
    for (LadderPrizeRow& prize : prizes) {
        // Cash that replaces another prize is used as it is; only cash from the sheet is scaled by
        // PrizeGrowth.
        if (std::optional<int> cash = CashInPlaceOf(player, {prize.type, prize.amount, prize.id})) {
            prize.type = PrizeType::Cash;
            prize.amount = *cash;
        } else if (prize.type == PrizeType::Cash) {
            prize.amount = growth.Cash(prize.amount);
        }
    }
    return prizes;
}

RecordList<LadderRequirementDto> RequirementRecords(ServerPlayer& player, const LadderLock& lock, DateTime now) {
    RecordList<LadderRequirementDto> records;
    for (const LadderLock::Round& round : lock.rounds) {
        // Progress belongs to a single run, so only the other ladder's present run counts. When
        // its next run begins, the round must be won again.
        std::optional<LadderRun> other = LadderRun::Running(round.ladder, now);
        if (!other) {
            throw std::logic_error("A lock names the ladder " + round.ladder + ", which doesn't always run");
        }
        std::shared_ptr<LadderPlayerDataDto> progress = LadderProgressOf(player, *other, now);
        LadderRequirementDto& record = *records.emplace_back(std::make_shared<LadderRequirementDto>());
        record.ladderId = other->id.ToString();
        record.ladderName = InLanguageOf(player, other->design.nameEN, other->design.nameDE);
        // The sheet counts rounds from 1: round 10 is rung 9, and it is won once currentRung has
        // reached 10.
        record.rungIndex = round.number - 1;
        record.condition = static_cast<int>(lock.condition);
        record.conditionMet = progress && progress->currentRung >= round.number;
    }
    return records;
}

}  // namespace gridlane
