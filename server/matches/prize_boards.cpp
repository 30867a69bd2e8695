/*
 * Keeps the prize boards of each player, from which prizes are picked after a win.
 * LayOutPrizeBoard turns a design from the sheets into a stored board, SetPrizePicks awards the
 * picks, and ClaimPrize spends them one at a time and grants what was picked. The functions share
 * the stored records through pointers, so a change to a board or prize that was found is a change
 * to the player's data. The awarded picks include those already spent; what is left is their
 * number less the claimed prizes.
 */
#include "server/matches/prize_boards.h"

#include <algorithm>

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/prizes/match_prize_list.h"
#include "network/formatters/member_formats.h"
#include "network/requests/match_requests.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

struct PlayerPrizeBoards : Record {
    OptionalRecords<PrizeBoardDto> boards;

    auto& LongList() { return boards; }
    RECORD(PlayerPrizeBoards, Record, boards)
};
FORMATTERS(PlayerPrizeBoards)

namespace {

int NumClaimed(const PrizeBoardDto& board) {
    // A prize whose flag is unset counts as unclaimed.
    return static_cast<int>(std::ranges::count(*board.prizes, true, &PrizeDto::claimed));
}

/// The game understands only cars and amounts on a board.
std::shared_ptr<PrizeDto> LayOutPrize(const MatchPrizeData::PrizeEntryData& entry) {
    auto prize = std::make_shared<PrizeDto>();
    prize->prizeType = static_cast<int>(entry.m_prizeType);
    prize->claimed = false;
    // An amount above 0 wins over the id. Otherwise the car is picked now and its id stored, so
    // that a prize from a group names one particular car from here on.
    if (entry.m_prizeAmount > 0) {
        prize->value = std::to_string(entry.m_prizeAmount);
    } else if (const CardData* car = CardDataUtils::PickCardOrCardOfGroup(entry.m_prizeCardModelOrGroupGuid)) {
        prize->value = car->Guid().ToString();
    } else {
        // A 500 rather than a 400, because the sheets are at fault and not the request.
        throw Refusal(500, fmt::format("A prize of the board is no amount, and {} is neither a car nor a group",
                                       entry.m_prizeCardModelOrGroupGuid.ToString()));
    }
    return prize;
}

EventPrizeData WhatIsWon(const PrizeDto& prize) {
    // Reads back what LayOutPrize wrote: for a card the value is the id of a car, for other types
    // an amount as text, so "500" becomes 500.
    auto type = static_cast<PrizeType>(prize.prizeType.value());
    return type == PrizeType::Card ? EventPrizeData(type, 1, GUID(*prize.value))
                                   : EventPrizeData(type, std::stoi(*prize.value), {});
}

void ReplaceExperience(ServerPlayer& player, PrizeBoardDto& board) {
    for (const std::shared_ptr<PrizeDto>& prize : *board.prizes) {
        // Tests whether there is a replacement, not whether it is above 0. Claimed prizes stay as
        // they are, since they have been granted already.
        if (std::optional<int> cash = CashInPlaceOf(player, WhatIsWon(*prize)); cash && prize->claimed != true) {
            prize->prizeType = static_cast<int>(PrizeType::Cash);
            prize->value = std::to_string(*cash);
        }
    }
}

const Endpoint s_claimPrize(&ClaimPrize);

}  // namespace

void ClaimPrize(Call& call, const ClaimPrizeRequest& request, ClaimPrizeResponseDto& answer) {
    std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(*call.player, request.matchId);
    // A negative index becomes a huge number here, so the one comparison below refuses it too.
    auto index = static_cast<size_t>(request.prizeIndex);
    if (!board || index >= board->prizes->size()) {
        throw Refusal(400, "There is no such prize");
    }
    // The same record as on the board, so marking it as claimed below marks it there as well.
    answer.prize = (*board->prizes)[index];
    if (answer.prize->claimed == true) {
        throw Refusal(400, "That prize has been claimed already");
    }
    // With "Enough Picks To Clear Board" the debug panel sends normal claims, but more of them than the player has
    // picks.
    if (board->prizePicksAwarded <= NumClaimed(*board) && !call.server.IsDebugging()) {
        // With 3 picks awarded and 2 prizes claimed one pick is left; after the third claim none
        // is. A board without a number of picks is refused too, as an empty optional is less than
        // any number.
        throw Refusal(400, "No pick is left on this board");
    }
    call.player->ChangeOnly<PlayerPrizeBoards>(board.get());
    answer.prize->claimed = true;
    // Changes the number only if more was claimed than awarded, which takes debugging: a fourth
    // claim on 3 picks raises it to 4.
    board->prizePicksAwarded = std::max(board->prizePicksAwarded.value_or(0), NumClaimed(*board));
    answer.newPrizeBoard = board;
    if (RecordList<CardRecordDto> cards = GrantPrize(call, WhatIsWon(*answer.prize)); !cards.empty()) {
        answer.newCard = cards.front();
    }
    // A board whose location is in the campaign's list belongs to the campaign; claims on other
    // boards aren't counted here.
    if (DesignTable<LocationList>()->GetEntryByGuid(GUID(*board->locationId))) {
        CountAsWonIn(*call.player, MatchMode::Campaign);
    }
}

std::shared_ptr<PrizeBoardDto> FindPrizeBoard(ServerPlayer& player, const std::string& boardId) {
    const RecordList<PrizeBoardDto>& boards = *player.Get<PlayerPrizeBoards>().boards;
    // The field matchId holds the id of the board, as LayOutPrizeBoard fills it.
    auto found = std::ranges::find_if(boards, [&boardId](const auto& board) { return *board->matchId == boardId; });
    return found == boards.end() ? nullptr : *found;
}

std::shared_ptr<PrizeBoardDto> LayOutPrizeBoard(ServerPlayer& player, const std::string& boardId,
                                                const GUID& locationId, const MatchPrizeData& design) {
    auto board = std::make_shared<PrizeBoardDto>();
    board->userId = player.Id();
    board->locationId = locationId.ToString();
    board->matchId = boardId;
    board->prizePicksAwarded = 0;
    board->starPoints.emplace().assign(design.m_starPoints.begin(), design.m_starPoints.end());
    std::ranges::transform(design.m_prizeEntries, std::back_inserter(board->prizes.emplace()), LayOutPrize);

    // An id has at most one board, so the old one goes first. The new one is complete by now, so a
    // prize that can't be laid out throws before anything is removed.
    RemovePrizeBoard(player, boardId);
    player.ChangeOnly<PlayerPrizeBoards>().boards.Edit().push_back(board);
    return board;
}

void RemovePrizeBoard(ServerPlayer& player, const std::string& boardId) {
    std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(player, boardId);
    // If there is no such board, the pointer is null and nothing is erased.
    std::erase(player.ChangeOnly<PlayerPrizeBoards>().boards.Edit(), board);
}

void SetPrizePicks(ServerPlayer& player, const std::string& boardId, int picks) {
    if (std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(player, boardId)) {
        player.ChangeOnly<PlayerPrizeBoards>(board.get());
        ReplaceExperience(player, *board);
        // Sets the picks rather than adding to unspent ones. With 6 prizes, 2 of them claimed, 3
        // picks give 5; with 5 claimed they give 6, as there can't be more picks than prizes.
        board->prizePicksAwarded = std::min(NumClaimed(*board) + picks, static_cast<int>(board->prizes->size()));
    }
}

std::vector<int> StarPointsOf(const PrizeBoardDto& board) {
    std::vector<int> starPoints;
    std::ranges::transform(*board.starPoints, std::back_inserter(starPoints),
                           [](auto points) { return points.value_or(0); });
    return starPoints;
}

}  // namespace gridlane
