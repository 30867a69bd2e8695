/*
 * Sorts offers into the tiles of the store's tabs, and opens the screen and the pack popup that
 * show them. The constructor places the configured tabs before the multipacks' tiles, because a
 * tile is assigned by looking up a tab's id. An offer added later joins its multipack's tile or
 * gets a tile of its own. The tabs are shared with the screen's controller, so after a removal an
 * open screen is merely told to refresh. Opening the store makes a new controller.
 */
#include "features/store/screen/store_manager.h"

#include <algorithm>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/store/screen/details/ui_store_screen_pack_purchase_confirmation_popup.h"
#include "features/store/screen/store_screen_controller.h"
#include "features/store/screen/ui_store_screen.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

template <class... Values>
void Complain(std::string_view what, const Values&... values) {
    DebugUtils::LogErrorFromStatic("StoreError: " + Format(what, values...));
}

bool IsStoreScreenOpen() {
    return Game::Find<IScreenManager>()->TopScreen().As<UIStoreScreen>() != nullptr;
}

std::shared_ptr<StoreTileData> NewTile(int priority, const std::string& flagText) {
    auto tile = std::make_shared<StoreTileData>();
    tile->Priority = priority;
    tile->FlagText = flagText;
    return tile;
}

}  // namespace

StoreManager::StoreManager(const StoreConfig& config, std::shared_ptr<StoreScreenPrefabPoolManager> pools)
    : m_prefabPoolManager(std::move(pools)) {
    for (const StoreTabData& tab : config.Tabs) {
        // Higher priorities come first: of 6 tabs, priority 6 gets index 0 and priority 1 gets
        // index 5. Priority 0 gives 6, and 7 or a negative number wraps around; all of these fail
        // the range check below.
        size_t index = Tabs().size() - static_cast<size_t>(tab.Priority);
        // A place that already holds a tab with a valid id is kept, so the first of two tabs with
        // the same priority wins.
        if (index < Tabs().size() && !Tabs()[index].TabID().IsValid()) {
            Tabs()[index] = StoreTabTiles(tab);
        } else {
            Complain("There is no place for the tab {0} of priority {1}", tab.LocalisedName, tab.Priority);
        }
    }
    for (const StoreMultiPackData& multipack : config.MultiPacks) {
        std::shared_ptr<StoreTileData> tile = NewTile(multipack.Priority, multipack.FlagText);
        tile->Name = multipack.LocalisedName;
        tile->Description = multipack.LocalisedDescription;
        // The map and the tab share this tile, so items that AddOffer adds through the map show up
        // in the tab. A second multipack with the same id isn't inserted, and the first one keeps
        // its tile.
        if (multipack.ID.IsValid() && m_multipackTiles.try_emplace(multipack.ID, tile).second) {
            AssignStoreTileToTab(tile, multipack.TabID, multipack.GroupingID);
        } else {
            Complain("The multipack {0} has no id of its own", multipack.LocalisedName);
        }
    }
}

void StoreManager::AssignStoreTileToTab(const std::shared_ptr<StoreTileData>& tile, const GUID& tabId,
                                        const GUID& groupingId) {
    for (StoreTabTiles& tab : Tabs()) {
        // Places without a configured tab have no valid id either, so without this check a tile
        // with no tab id could match them.
        if (tabId.IsValid() && tab.TabID() == tabId) {
            tab.AddStoreTile(tile, groupingId);
        }
    }
}

void StoreManager::AddOffer(const std::shared_ptr<OfferData>& offer, const std::shared_ptr<CardPackData>& pack,
                            bool isNew) {
    auto item = std::make_shared<StoreSingleItem>(pack, offer, "");
    item->CanTryRebuy = true;
    item->IsNew = isNew;
    const OfferData::OfferLocation& place = offer->StoreLocation;
    // The multipack takes precedence: the offer's own tab, grouping, priority and flag text are
    // then not used, because the shared tile has its own.
    if (auto multipack = m_multipackTiles.find(place.MultipackID); multipack != m_multipackTiles.end()) {
        if (item->Tier() < 1) {
            Complain(
                "The offer {0} ({1}) was added to a the multipack ({2}) but it does not have a valid pack rarity. IAPs "
                "and non-flexible packs should not be added to multipacks",
                offer->Name(), offer->Guid.ToString(), place.MultipackID.ToString());
        }
        multipack->second->AddItem(item);
    } else if (place.TabID.IsValid() || place.GroupingID.IsValid()) {
        std::shared_ptr<StoreTileData> tile = NewTile(place.Priority, place.FlagText);
        tile->AddItem(item);
        AssignStoreTileToTab(tile, place.TabID, place.GroupingID);
    } else {
        Complain("The offer {0} ({1}) has neither StoreTab nor Grouping ID, it will not be shown in Store",
                 offer->Name(), offer->Guid.ToString());
    }
}

void StoreManager::RemoveOffer(const OfferData& offer) {
    // The search stops at the first tab that removes the offer. An offer found in none leaves the
    // screen as it is.
    if (std::ranges::any_of(Tabs(), [&](StoreTabTiles& tab) { return tab.TryRemoveOffer(offer); })) {
        RefreshStoreScreen();
    }
}

bool StoreManager::HasFreeContentAvailable() const {
    return std::ranges::any_of(*m_storeTabTiles, [](const StoreTabTiles& tab) {
        return tab.HasFreeContent(*Game::Find<IPlayerOfferService>());
    });
}

int StoreManager::GetNewContentAvailableCount() const {
    int count = 0;
    for (const StoreTabTiles& tab : *m_storeTabTiles) {
        count += tab.GetNewContentAvailableCount();
    }
    return count;
}

// ---- The screen

void StoreManager::OpenStoreScreen(const StoreDeeplinkPayload& payload) {
    Route(GameEventCode::Network_RequestPlayerInventory);
    auto screen = std::make_shared<StoreScreenController>(m_storeTabTiles, m_prefabPoolManager);
    // The target is set before the screen gets the controller, which keeps it until its first
    // RefreshUI.
    Navigate(*screen, payload);
    Route(AnalyticsEventCode::Generic_Event, "PackStore.View");
    if (IsStoreScreenOpen()) {
        Route(UIEventCode::Screen_RefreshContent, screen);
    } else {
        Game::Find<IScreenManager>()->Show<UIStoreScreen>(screen);
    }
}

void StoreManager::Navigate(StoreScreenController& screen, const StoreDeeplinkPayload& payload) {
    // The first tab, if it has packs, is the fallback, and stays the focus when the link names
    // nothing or its target isn't found.
    screen.NavigateToTab(0);
    if (payload.TabGUID.IsValid()) {
        auto tab = std::ranges::find(Tabs(), payload.TabGUID, &StoreTabTiles::TabID);
        // An unknown id gives the index after the last tab, which NavigateToTab ignores.
        screen.NavigateToTab(static_cast<int>(tab - Tabs().begin()));
    } else if (payload.GroupingGUID.IsValid()) {
        for (StoreTabTiles& tab : Tabs()) {
            if (std::shared_ptr<StoreTileData> first = tab.FirstTileOf(payload.GroupingGUID)) {
                screen.NavigateToTile(*first);
                return;
            }
        }
    } else if (payload.PackGUID.IsValid()) {
        screen.NavigateToPack(payload.PackGUID);
    } else if (payload.OfferGUID.IsValid()) {
        screen.NavigateToOffer(payload.OfferGUID);
    }
}

void StoreManager::RefreshStoreScreen() const {
    if (IsStoreScreenOpen()) {
        Route(UIEventCode::Screen_RefreshContent);
    }
}

void StoreManager::ShowPurchaseConfirmationPopup(const std::shared_ptr<StoreSingleItem>& item,
                                                 bool isPackPreview) const {
    IScreenManager& screens = *Game::Find<IScreenManager>();
    bool isCovered = screens.IsPopupOpen() && !isPackPreview;  // packs can also be looked into among a popup's prizes
    if (isCovered || screens.IsScreenOrPopupTransitioning()) {
        return;
    }
    // The popup's controller works on a tile, so a single item gets a temporary tile, in which its
    // index is 0.
    auto tile = std::make_shared<StoreTileData>();
    tile->AddItem(item);
    auto controller =
        std::make_shared<StoreScreenPackPurchaseConfirmationPopupController>(tile, m_prefabPoolManager, 0);
    controller->IsPackPreview = isPackPreview;
    screens.Open<UIStoreScreenPackPurchaseConfirmationPopup>(controller);
}

// A preview has no offer to buy. The flag also lets it open above another popup, though not during
// a transition.
void StoreManager::ShowPreviewPack(const std::shared_ptr<CardPackData>& pack) const {
    ShowPurchaseConfirmationPopup(std::make_shared<StoreSingleItem>(pack, nullptr, "Preview"), true);
}

}  // namespace gridlane
