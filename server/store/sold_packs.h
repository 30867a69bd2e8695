// Packs that were sold, until the player has opened them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "engine/core/guid.h"
#include "network/records/card_records.h"
#include "network/records/sold_pack_records.h"

namespace gridlane {

struct Call;
class ServerPlayer;

/// Gives the player a pack that they have paid for, with or without an offer. Its cars are theirs at once, but the time
/// in which they must be kept begins only when the game reports that the player has seen them. Until then each boot
/// sync names the pack, and the game opens it, whatever has become of the game or of the answer to the purchase.
/// Opening gives nothing, so nothing can come twice.
///
/// A `transactionId` says that the pack was paid for with real money. Its cars wait until the player keeps or sells
/// them, however long that takes.
RecordList<CardRecordDto> SellPack(Call& call, const CardPackData& pack, const GUID& offer = {},
                                   const std::string& transactionId = "");

/// The same for a pack whose cars the player has already.
void AwaitOpening(ServerPlayer& player, const CardPackData& pack, std::vector<OptionalText> cards,
                  const GUID& offer = {}, const std::string& transactionId = "");

/// The pack of that sale in the platform's shop; null if the player has opened it.
std::shared_ptr<SoldPackDto> FindUnopenedPack(ServerPlayer& player, const std::string& transactionId);

}  // namespace gridlane
