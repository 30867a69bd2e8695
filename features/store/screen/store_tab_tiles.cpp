/*
 * Gathers the tiles of one tab into groupings and flattens them into the order of the row.
 * CreateSortedStoreTileList sorts the stored groupings in place and writes the headings into the
 * shared tiles, so a heading is up to date only after it has run on the current items. A tile that
 * has lost its last offer stays in its grouping and is skipped in the list.
 */
#include "features/store/screen/store_tab_tiles.h"

#include <algorithm>

namespace gridlane {

void StoreTabTiles::AddStoreTile(const std::shared_ptr<StoreTileData>& tile, const GUID& groupingId) {
    auto known = std::ranges::find(m_groupings, groupingId, [](const Grouping& any) { return any.data.GroupingID; });
    // Tested before `known` is used, because an invalid id could match an earlier tile that stands
    // alone and join the two.
    if (!groupingId.IsValid()) {
        m_groupings.push_back({{.Priority = tile->Priority}, {tile}});
    } else if (known != m_groupings.end()) {
        known->tiles.push_back(tile);
    } else if (const StoreTabGroupingData* listed = m_tabData.GetTabGrouping(groupingId)) {
        m_groupings.push_back({*listed, {tile}});
    }
}

bool StoreTabTiles::TryRemoveOffer(const OfferData& offer) {
    return std::ranges::any_of(AllTiles(), [&](const auto& tile) { return tile->TryRemoveItem(offer); });
}

StoreTiles StoreTabTiles::CreateSortedStoreTileList() {
    StoreTiles listed;
    // Stable, so equal priorities keep the order of adding: 5, 9, 5 becomes 9, 5, 5 with the
    // earlier 5 first.
    std::ranges::stable_sort(m_groupings, std::greater(), [](const Grouping& any) { return any.data.Priority; });
    for (Grouping& grouping : m_groupings) {
        std::ranges::stable_sort(grouping.tiles, std::greater(), &StoreTileData::Priority);
        bool needsHeading = grouping.data.GroupingID.IsValid();
        for (const std::shared_ptr<StoreTileData>& tile : grouping.tiles) {
            if (!tile->Items().empty()) {
                // Only the first tile with items takes the heading; the later ones lose any
                // heading left from an earlier sort. If A is empty and B and C are filled, B gets
                // it.
                tile->SubCategoryDescription =
                    std::exchange(needsHeading, false) ? std::optional(grouping.data.SubcategoryName) : std::nullopt;
                listed.push_back(tile);
            }
        }
    }
    return listed;
}

// Searches the sorted list, so it finds the leftmost tile with items. As a side effect the
// groupings are sorted and the headings set anew.
std::shared_ptr<StoreTileData> StoreTabTiles::FirstTileOf(const GUID& groupingId) {
    for (const std::shared_ptr<StoreTileData>& tile : CreateSortedStoreTileList()) {
        auto holdsIt = [&](const Grouping& any) {
            return any.data.GroupingID == groupingId && std::ranges::count(any.tiles, tile) > 0;
        };
        if (std::ranges::any_of(m_groupings, holdsIt)) {
            return tile;
        }
    }
    return nullptr;
}

bool StoreTabTiles::HasFreeContent(const IPlayerOfferService& offers) const {
    return std::ranges::any_of(AllTiles(), [&](const auto& tile) { return tile->HasFreeClaimableContent(offers); });
}

int StoreTabTiles::GetNewContentAvailableCount() const {
    return static_cast<int>(std::ranges::count_if(AllTiles(), &StoreTileData::HasNewContent));
}

StoreTiles StoreTabTiles::AllTiles() const {
    StoreTiles all;
    for (const Grouping& grouping : m_groupings) {
        all.insert(all.end(), grouping.tiles.begin(), grouping.tiles.end());
    }
    return all;
}

}  // namespace gridlane
