// Each player's prize boards, of campaign matches, events and ladders alike.
#pragma once

#include "engine/core/guid.h"
#include "network/records/prize_records.h"

namespace gridlane {

struct Call;
struct ClaimPrizeRequest;
class MatchPrizeData;
class ServerPlayer;

/// `boardId` is what ClaimPrizeRequest calls `matchId`. Null when the player has no such board.
std::shared_ptr<PrizeBoardDto> FindPrizeBoard(ServerPlayer& player, const std::string& boardId);

/// A new board after the design, with a car drawn for each group, in place of any old one. For an event or a ladder
/// `locationId` is the GUID of the design.
std::shared_ptr<PrizeBoardDto> LayOutPrizeBoard(ServerPlayer& player, const std::string& boardId,
                                                const GUID& locationId, const MatchPrizeData& design);

void RemovePrizeBoard(ServerPlayer& player, const std::string& boardId);

/// From now on so many picks are open, or as many as there are prizes left. Without such a board nothing happens.
void SetPrizePicks(ServerPlayer& player, const std::string& boardId, int picks);

/// Turns one prize for a pick, and gives it.
void ClaimPrize(Call& call, const ClaimPrizeRequest& request, ClaimPrizeResponseDto& answer);

std::vector<int> StarPointsOf(const PrizeBoardDto& board);

}  // namespace gridlane
