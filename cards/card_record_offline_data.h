// Remembers on this device when fuses end, so that the game can tell of those that ended while it was closed.
#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/members.h"

namespace gridlane {

class CardRecord;

/// Stored under the names of its members.
struct CardRecordOfflineData {
    GUID guid{};
    DateTime fuseCompletesAtDateTime{};
    MEMBERS(CardRecordOfflineData, guid, fuseCompletesAtDateTime)

    using List = std::vector<CardRecordOfflineData>;

    /// None when nothing is stored, or nothing that can be read; that is deleted.
    static const std::optional<List>& GetCardRecordOfflineData();
    static void AddCardRecordOfflineData(const CardRecord& card);
    static void SetCardRecordOfflineData(List entries);
    /// By card; of a card that was fused again, the later fuse.
    static const std::unordered_map<GUID, CardRecordOfflineData>& OfflineDataLookup();
};

}  // namespace gridlane
