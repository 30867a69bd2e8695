// The packs that the server defines: data/server/flexible_packs.json, written by make_store.py beside it.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"
#include "network/records/record.h"
#include "network/records/store_records.h"

namespace gridlane {

class CardPackData;

const RecordList<FlexibleCardPackDto>& FlexiblePacks();
/// Also finds the packs that are on offer beside events. Null if there is no such pack.
std::shared_ptr<FlexibleCardPackDto> FindFlexiblePack(const GUID& id);

/// Draws the cars of a pack. The tier of each is drawn by the rates of its slot, and the car matches the slot's query.
/// Returns no cars at all if there is none for one of the slots.
CardDataList DrawFlexiblePack(const CardPackData& pack);

}  // namespace gridlane
