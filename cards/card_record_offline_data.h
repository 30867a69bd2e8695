// Stores on this device when fuses end, so that the game can report at its next start which have ended meanwhile.
#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/members.h"

namespace gridlane {

class CardRecord;

/// One fuse that is under way. It is stored under the names of its members.
struct CardRecordOfflineData {
    GUID guid{};
    DateTime fuseCompletesAtDateTime{};
    MEMBERS(CardRecordOfflineData, guid, fuseCompletesAtDateTime)

    using List = std::vector<CardRecordOfflineData>;

    /// What is stored. Empty when there is nothing or it can't be read; what can't be read is deleted.
    static const std::optional<List>& GetCardRecordOfflineData();
    static void AddCardRecordOfflineData(const CardRecord& card);
    static void SetCardRecordOfflineData(List entries);
    /// The same by card. If a card was fused twice, the later fuse counts.
    static const std::unordered_map<GUID, CardRecordOfflineData>& OfflineDataLookup();
};

}  // namespace gridlane
