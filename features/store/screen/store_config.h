// How the server lays out the store with tabs. All names are in the player's language already.
#pragma once

#include <string>
#include <vector>

#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

struct StoreConfigDto;

/// A part of a tab with a heading of its own.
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

    /// Null for one that this tab doesn't show.
    const StoreTabGroupingData* GetTabGrouping(const GUID& groupingID) const;
};

/// One tile for several offers, mostly the same pack in several tiers.
struct StoreMultiPackData {
    GUID ID{}, TabID{}, GroupingID{};
    int Priority = 0;
    std::string LocalisedName{}, LocalisedDescription{}, FlagText{};
};

class StoreConfig : public Object {
public:
    /// What can't be read is logged and left out.
    explicit StoreConfig(const StoreConfigDto& record);

    std::vector<StoreTabData> Tabs;
    std::vector<StoreMultiPackData> MultiPacks;
};

}  // namespace gridlane
