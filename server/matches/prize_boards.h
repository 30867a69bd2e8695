// Each player's prize boards, of campaign matches, events and ladders alike.
#pragma once

#include "engine/core/guid.h"
#include "network/records/prize_records.h"

namespace gridlane {

struct Call;
struct ClaimPrizeRequest;
class MatchPrizeData;
class ServerPlayer;

/// `boardId` is called `matchId` in ClaimPrizeRequest. Null if the player has no such board.
std::shared_ptr<PrizeBoardDto> FindPrizeBoard(ServerPlayer& player, const std::string& boardId);

/// Lays out a new board by the design, with a car drawn for each group. It replaces the player's old board of that id.
/// For an event or a ladder, `locationId` is the GUID of the design.
std::shared_ptr<PrizeBoardDto> LayOutPrizeBoard(ServerPlayer& player, const std::string& boardId,
                                                const GUID& locationId, const MatchPrizeData& design);

void RemovePrizeBoard(ServerPlayer& player, const std::string& boardId);

/// Sets how many prizes the player can turn over now, at most as many as are left. Picks that were still open aren't
/// added to these. Does nothing if the player has no such board.
void SetPrizePicks(ServerPlayer& player, const std::string& boardId, int picks);

/// Turns over one prize, which costs a pick, and gives it to the player.
void ClaimPrize(Call& call, const ClaimPrizeRequest& request, ClaimPrizeResponseDto& answer);

std::vector<int> StarPointsOf(const PrizeBoardDto& board);

}  // namespace gridlane
