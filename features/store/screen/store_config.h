// How the server arranges the store with tabs. All names are already in the player's language.
#pragma once

#include <string>
#include <vector>

#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

struct StoreConfigDto;

/// A part of a tab that has its own heading.
struct StoreTabGroupingData {
    GUID GroupingID{};
    int Priority = 0;
    std::string SubcategoryName{};
};

struct StoreTabData {
    GUID TabID{};
    int Priority = 0;
    std::string LocalisedName{};
    std::vector<StoreTabGroupingData> Groupings{};

    /// Null when the tab doesn't have that grouping.
    const StoreTabGroupingData* GetTabGrouping(const GUID& groupingID) const;
};

/// One tile for several offers, usually the same pack in several tiers.
struct StoreMultiPackData {
    GUID ID{}, TabID{}, GroupingID{};
    int Priority = 0;
    std::string LocalisedName{}, LocalisedDescription{}, FlagText{};
};

class StoreConfig : public Object {
public:
    /// Entries that can't be read are logged and left out.
    explicit StoreConfig(const StoreConfigDto& record);

    std::vector<StoreTabData> Tabs;
    std::vector<StoreMultiPackData> MultiPacks;
};

}  // namespace gridlane
