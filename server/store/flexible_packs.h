// The packs that the server defines: data/server/flexible_packs.json, written by make_store.py beside it.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"
#include "network/records/record.h"
#include "network/records/store_records.h"

namespace gridlane {

class CardPackData;

const RecordList<FlexibleCardPackDto>& FlexiblePacks();
/// Null when there is none.
std::shared_ptr<FlexibleCardPackDto> FindFlexiblePack(const GUID& id);

/// Each card has the tier that its slot's rates give, and matches its slot's query. None when no car does.
CardDataList DrawFlexiblePack(const CardPackData& pack);

}  // namespace gridlane
