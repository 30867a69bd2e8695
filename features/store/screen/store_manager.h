// Knows what is on sale in the store with tabs, and opens its screen and the popup with a pack's details.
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

/// The tab with priority 6 comes first. The last one has priority 1, and also sells gold, cash and slots. A priority
/// without a tab in the configuration gives an empty tab. What doesn't fit is logged and left out.
class StoreManager {
public:
    StoreManager(const StoreConfig& config, std::shared_ptr<StoreScreenPrefabPoolManager> pools);

    void AddOffer(const std::shared_ptr<OfferData>& offer, const std::shared_ptr<CardPackData>& pack, bool isNew);
    void RemoveOffer(const OfferData& offer);
    bool HasFreeContentAvailable() const;
    int GetNewContentAvailableCount() const;
    StoreTabs& Tabs() { return *m_storeTabTiles; }

    void OpenStoreScreen(const StoreDeeplinkPayload& payload);
    /// Does nothing while the player isn't in the store.
    void RefreshStoreScreen() const;
    /// Does nothing while a popup is open, or while a screen or popup is coming or going.
    void ShowPurchaseConfirmationPopup(const std::shared_ptr<StoreSingleItem>& item, bool isPackPreview) const;
    void ShowPreviewPack(const std::shared_ptr<CardPackData>& pack) const;

private:
    void AssignStoreTileToTab(const std::shared_ptr<StoreTileData>& tile, const GUID& tabId, const GUID& groupingId);
    void Navigate(StoreScreenController& screen, const StoreDeeplinkPayload& payload);

    std::shared_ptr<StoreTabs> m_storeTabTiles = std::make_shared<StoreTabs>();  // shared with the open screen
    std::map<GUID, std::shared_ptr<StoreTileData>> m_multipackTiles;
    std::shared_ptr<StoreScreenPrefabPoolManager> m_prefabPoolManager;
};

}  // namespace gridlane
