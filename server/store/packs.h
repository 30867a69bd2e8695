// Gives packs, for every feature that sells or awards one.
#pragma once

#include <memory>
#include <string>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"
#include "network/records/card_records.h"
#include "network/records/record.h"

namespace gridlane {

struct Call;
struct PackPrice;
class ServerPlayer;

/// Finds a pack, whether it is defined in the sheets, by an event or by the server. Refuses an id that no pack has.
std::shared_ptr<CardPackData> PackOnServer(const GUID& id);

/// Charges the price in the currency of that name. Refuses a currency in which the pack has no price, and a player who
/// can't afford it.
void PayForPack(ServerPlayer& player, const PackPrice& price, const std::string& currency);

/// Draws the cards and gives them to the player, with all other rewards. They are held cards, unless the pack says that
/// they are kept.
RecordList<CardRecordDto> GrantPack(Call& call, const CardPackData& pack);
/// The same, but with these cars in place of drawn ones.
RecordList<CardRecordDto> GrantPack(Call& call, const CardPackData& pack, const CardDataList& cars,
                                    CardServerState state);

}  // namespace gridlane
