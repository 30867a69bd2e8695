// The tiles of one tab of the store.
#pragma once

#include <memory>
#include <vector>

#include "features/store/purchase/store_item.h"
#include "features/store/screen/store_config.h"

namespace gridlane {

using StoreTiles = std::vector<std::shared_ptr<StoreTileData>>;

/// A tile is part of a grouping or stands alone. Tiles without items aren't shown but keep their place, because a
/// multipack may get new offers.
class StoreTabTiles {
public:
    static constexpr int kMaxNumberOfTabs = 6;

    StoreTabTiles() = default;
    explicit StoreTabTiles(StoreTabData tabData) : m_tabData(std::move(tabData)) {}

    const GUID& TabID() const { return m_tabData.TabID; }
    const std::string& TabLocalisedName() const { return m_tabData.LocalisedName; }

    /// Without a valid grouping id the tile stands alone. If the tab doesn't have that grouping, the tile is dropped.
    void AddStoreTile(const std::shared_ptr<StoreTileData>& tile, const GUID& groupingId);
    bool TryRemoveOffer(const OfferData& offer);
    /// Sorted from left to right, with the highest priority first. The first tile of each grouping gets the heading.
    StoreTiles CreateSortedStoreTileList();
    /// Null when the grouping has no visible tile.
    std::shared_ptr<StoreTileData> FirstTileOf(const GUID& groupingId);

    bool HasFreeContent(const IPlayerOfferService& offers) const;
    /// Counts tiles, not items.
    int GetNewContentAvailableCount() const;

private:
    struct Grouping {
        StoreTabGroupingData data;  // its id is invalid for a tile that stands alone
        StoreTiles tiles;
    };

    StoreTiles AllTiles() const;

    StoreTabData m_tabData;
    std::vector<Grouping> m_groupings;
};

}  // namespace gridlane
