/*
 * Turns the server's record of the store into tabs and multipacks, converting ids from text one
 * entry at a time so that an unreadable entry doesn't cost the others.
 */
#include "features/store/screen/store_config.h"

#include <algorithm>

#include "foundation/log/debug_utils.h"
#include "network/records/store_records.h"

namespace gridlane {

namespace {

template <class Dto>
void ReadEach(const OptionalRecords<Dto>& records, auto read) {
    for (const std::shared_ptr<Dto>& record : *records) {
        try {
            if (record) {
                read(*record);
            }
        } catch (const FormatError& failure) {
            DebugUtils::LogErrorFromStatic("StoreError: " + *record->name + " is left out: " + failure.what());
        }
    }
}

}  // namespace

// The pointer leads into Groupings, so it must not be kept past a change to that vector.
const StoreTabGroupingData* StoreTabData::GetTabGrouping(const GUID& groupingID) const {
    auto found = std::ranges::find(Groupings, groupingID, &StoreTabGroupingData::GroupingID);
    return found == Groupings.end() ? nullptr : &*found;
}

StoreConfig::StoreConfig(const StoreConfigDto& record) {
    ReadEach(record.tabs, [&](const StoreTabDto& tab) {
        StoreTabData& read = Tabs.emplace_back(StoreTabData{GUID(*tab.id), tab.priority, *tab.name});
        // The groupings are one list for all tabs, so each tab copies those that its own list
        // names. Ids are compared as text, before conversion. The reference to the new tab stays
        // valid because nothing is added to Tabs meanwhile.
        ReadEach(record.groupings, [&](const StoreGroupingDto& grouping) {
            if (std::ranges::any_of(*tab.groups, [&](const OptionalText& id) { return *id == *grouping.id; })) {
                read.Groupings.push_back({GUID(*grouping.id), grouping.priority, *grouping.name});
            }
        });
    });
    ReadEach(record.multiPacks, [&](const StoreMultipackDto& multipack) {
        MultiPacks.push_back({GUID(*multipack.id), GUID(*multipack.tabId), GUID(*multipack.groupingId),
                              multipack.priority, *multipack.name, *multipack.description, *multipack.flagText});
    });
}

}  // namespace gridlane
