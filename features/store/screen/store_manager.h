// What the store with tabs has on its shelves, and the ways to its screen and its details popup.
#pragma once

#include <array>
#include <map>
#include <memory>

#include "contracts/store/store_deeplink_payload.h"
#include "engine/core/guid.h"
#include "features/store/screen/store_screen_prefab_pool_manager.h"
#include "features/store/screen/store_tab_tiles.h"

namespace gridlane {

class StoreScreenController;

using StoreTabs = std::array<StoreTabTiles, StoreTabTiles::kMaxNumberOfTabs>;

/// The tab of priority 6 is the first and that of priority 1 the last, which also sells gold, cash and slots. A place
/// that the configuration doesn't fill is an empty tab; what doesn't fit is logged and left out.
class StoreManager {
public:
    StoreManager(const StoreConfig& config, std::shared_ptr<StoreScreenPrefabPoolManager> pools);

    void AddOffer(const std::shared_ptr<OfferData>& offer, const std::shared_ptr<CardPackData>& pack, bool isNew);
    void RemoveOffer(const OfferData& offer);
    bool HasFreeContentAvailable() const;
    int GetNewContentAvailableCount() const;
    StoreTabs& Tabs() { return *m_storeTabTiles; }

    void OpenStoreScreen(const StoreDeeplinkPayload& payload);
    /// Nothing happens while the player is elsewhere.
    void RefreshStoreScreen() const;
    /// Nothing happens while a popup is open or anything comes or goes.
    void ShowPurchaseConfirmationPopup(const std::shared_ptr<StoreSingleItem>& item, bool isPackPreview) const;
    void ShowPreviewPack(const std::shared_ptr<CardPackData>& pack) const;

private:
    void AssignStoreTileToTab(const std::shared_ptr<StoreTileData>& tile, const GUID& tabId, const GUID& groupingId);
    void Navigate(StoreScreenController& screen, const StoreDeeplinkPayload& payload);

    std::shared_ptr<StoreTabs> m_storeTabTiles = std::make_shared<StoreTabs>();  // the screen lists them itself
    std::map<GUID, std::shared_ptr<StoreTileData>> m_multipackTiles;
    std::shared_ptr<StoreScreenPrefabPoolManager> m_prefabPoolManager;
};

}  // namespace gridlane
