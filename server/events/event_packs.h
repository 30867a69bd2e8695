// The packs that are on offer beside the events: data/server/event_packs.json.
#pragma once

#include "engine/core/guid.h"
#include "network/records/store_records.h"

namespace gridlane {

struct EventPackList {
    RecordList<FlexibleCardPackDto> packs;
    std::string hash;  // by which the game says that it has them

    /// Null when there is none.
    std::shared_ptr<FlexibleCardPackDto> Find(const GUID& id) const;
};

const EventPackList& EventPacks();

}  // namespace gridlane
