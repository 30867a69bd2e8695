// The packs that are on offer beside the events: data/server/event_packs.json.
#pragma once

#include "engine/core/guid.h"
#include "network/records/store_records.h"

namespace gridlane {

struct EventPackList {
    RecordList<FlexibleCardPackDto> packs;
    std::string hash;  // the game sends it to say that it has these packs already

    /// Null if there is no such pack.
    std::shared_ptr<FlexibleCardPackDto> Find(const GUID& id) const;
};

const EventPackList& EventPacks();

}  // namespace gridlane
