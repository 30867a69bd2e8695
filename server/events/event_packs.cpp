/*
 * Loads the packs on offer beside the events from a JSON file and looks them up by id.
 */
#include "server/events/event_packs.h"

#include "engine/core/file.h"
#include "network/formatters/record_formatter.h"
#include "network/records/event_records.h"
#include "platform/prefs.h"

namespace gridlane {

std::shared_ptr<FlexibleCardPackDto> EventPackList::Find(const GUID& id) const {
    auto found = std::ranges::find(packs, id, [](const auto& pack) { return GUID(*pack->id); });
    return found == packs.end() ? nullptr : *found;
}

const EventPackList& EventPacks() {
    static const EventPackList list = [] {
        // Read once, at the first call, so an edited file needs a restart. The hash covers the raw
        // text: even a changed space makes it differ.
        std::string text = File::Read("data/server/event_packs.json").value_or("{}");
        return EventPackList{*ReadRecord<EventSyncV3ResponseDto>(text)->flexibleCardPacks,
                             std::to_string(Prefs::FNV1aHash32(text))};
    }();
    return list;
}

}  // namespace gridlane
