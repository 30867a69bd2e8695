// Gives a player what they have won, for every feature that has something to win.
#pragma once

#include <optional>

#include "match/prizes/event_prize_data.h"
#include "network/records/card_records.h"

namespace gridlane {

struct Call;
class ServerPlayer;

/// Returns the new cards, which wait in the holding pool. The game learns the new balances from the profile that comes
/// with the answer. Experience raises the level. Refuses a car, group or pack that doesn't exist.
RecordList<CardRecordDto> GrantPrize(Call& call, const EventPrizeData& prize);

/// Experience and levels are worth nothing to a player of the highest level, so whoever promises them this prize
/// promises that much cash in its place. None if the prize stays as it is.
std::optional<int> CashInPlaceOf(ServerPlayer& player, const EventPrizeData& prize);

/// Registers how a feature gives a kind of prize that only it knows:
/// const PrizeGiver s_items(PrizeType::InventoryItems, &Give);
class PrizeGiver {
public:
    using Handler = RecordList<CardRecordDto> (*)(Call&, const EventPrizeData&);
    PrizeGiver(PrizeType type, Handler handler);
};

}  // namespace gridlane
