// The tiles of one tab of the store.
#pragma once

#include <memory>
#include <vector>

#include "features/store/purchase/store_item.h"
#include "features/store/screen/store_config.h"

namespace gridlane {

using StoreTiles = std::vector<std::shared_ptr<StoreTileData>>;

/// A tile stands in a grouping or by itself. One without items is never listed, but keeps its place: a multipack may
/// get offers again.
class StoreTabTiles {
public:
    static constexpr int kMaxNumberOfTabs = 6;

    StoreTabTiles() = default;
    explicit StoreTabTiles(StoreTabData tabData) : m_tabData(std::move(tabData)) {}

    const GUID& TabID() const { return m_tabData.TabID; }
    const std::string& TabLocalisedName() const { return m_tabData.LocalisedName; }

    /// Without a grouping it stands by itself; for one that the tab doesn't list it is dropped.
    void AddStoreTile(const std::shared_ptr<StoreTileData>& tile, const GUID& groupingId);
    bool TryRemoveOffer(const OfferData& offer);
    /// From left to right, the highest priority first. The first tile of each grouping gets its heading.
    StoreTiles CreateSortedStoreTileList();
    /// Null when the grouping shows nothing.
    std::shared_ptr<StoreTileData> FirstTileOf(const GUID& groupingId);

    bool HasFreeContent(const IPlayerOfferService& offers) const;
    /// Tiles, not items.
    int GetNewContentAvailableCount() const;

private:
    struct Grouping {
        StoreTabGroupingData data;  // without an id for a tile by itself
        StoreTiles tiles;
    };

    StoreTiles AllTiles() const;

    StoreTabData m_tabData;
    std::vector<Grouping> m_groupings;
};

}  // namespace gridlane
