/*
 * Fills the store's screen from the shared tabs and takes the player to the tile, pack or offer
 * they asked for. The constructor builds the tiles, so navigation can run before there is a
 * screen; it merely records a focus and perhaps details to open. RefreshUI then lists the tiles
 * anew, fills the tabs and uses up the focus, while Update opens the details once nothing stands
 * in the way. Events are listened to from the first RefreshUI until OnHasTransitionedOut, after
 * which the controller can enter a screen again.
 */
#include "features/store/screen/store_screen_controller.h"

#include <algorithm>
#include <utility>

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/store/currency/products.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "features/store/purchase/purchase_popups.h"
#include "features/store/screen/details/ui_store_screen_pack_purchase_confirmation_popup.h"
#include "features/store/screen/ui_store_screen.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

/// The first of those with the largest quantity is marked as the best value.
TileControllers<UIStoreScreenProductTile> ProductTiles(ProductType type) {
    std::vector<std::shared_ptr<ProductData>> products = Game::Find<IProductsService>()->AllProducts();
    std::erase_if(products, [&](const auto& product) { return product->Type() != type || !product->DisplayInStore(); });
    // Without products this is the end iterator, which is not read then because the loop doesn't
    // run.
    auto best = std::ranges::max_element(products, {}, &ProductData::Quantity);
    TileControllers<UIStoreScreenProductTile> tiles;
    for (const std::shared_ptr<ProductData>& product : products) {
        // Written for each product, because the flag sits on the shared product and may still be
        // set from an earlier list.
        product->IsBestValueProduct = product == *best;
        tiles.push_back(std::make_shared<StoreScreenCurrencyIAPTileController>(product));
    }
    return tiles;
}

TileControllers<UIStoreScreenProductTile> SlotTiles() {
    TileControllers<UIStoreScreenProductTile> tiles;
    for (const CardSlotPackData& slots : Game::CardSlotPackList()->CardSlotPacks()) {
        tiles.push_back(std::make_shared<StoreScreenSlotsTileController>(slots));
    }
    return tiles;
}

}  // namespace

StoreScreenController::StoreScreenController(std::shared_ptr<StoreTabs> tabs,
                                             std::shared_ptr<StoreScreenPrefabPoolManager> pools)
    : m_tabs(std::move(tabs)),
      m_prefabPoolManager(std::move(pools)),
      m_gridTabMenuController(std::make_shared<ScrollToGridTabMenuController<UIBoilerPlateTile>>()) {
    m_gridTabMenuController->SetOnTabClickCallback(WhileAlive(this, &StoreScreenController::OnTabClickedCallback));
    m_goldDivider = AddCurrencySection("STORE_GOLD", ProductTiles(ProductType::Gold));
    m_cashDivider = AddCurrencySection("STORE_CASH", ProductTiles(ProductType::Cash));
    m_slotsDivider = AddCurrencySection("STORE_SLOTS", SlotTiles());
    ListPackTiles();
}

StoreScreenController::Entry StoreScreenController::AddCurrencySection(
    const char* headingKey, const TileControllers<UIStoreScreenProductTile>& tiles) {
    Entry heading = std::make_shared<StoreScreenSubcategoryDividerTileController>(Localisation::Localise(headingKey));
    m_currencyAndSlotTiles.push_back(heading);
    // Two products share a row: five tiles start rows at 0, 2 and 4, and the last row gets null as
    // its second.
    for (size_t first = 0; first < tiles.size(); first += 2) {
        m_currencyAndSlotTiles.push_back(std::make_shared<StoreScreenDualProductTileController>(
            tiles[first], first + 1 < tiles.size() ? tiles[first + 1] : nullptr));
    }
    return heading;
}

/// Tiles that stay keep their controller. Items are numbered from 1, for analytics.
void StoreScreenController::ListPackTiles() {
    int packOrder = 0;
    for (size_t tab = 0; tab < m_tabs->size(); ++tab) {
        std::vector<PackTile> listed;
        int position = 0;
        for (const std::shared_ptr<StoreTileData>& tile : (*m_tabs)[tab].CreateSortedStoreTileList()) {
            // Looks the tile up by its address. This tab's old list is replaced only after the
            // loop, so its controllers can still be found here.
            PackTile known = FindPackTile([&](const StoreTileData& any) { return &any == tile.get(); });
            listed.push_back(known ? known
                                   : std::make_shared<StoreScreenPackTileController>(tile, m_prefabPoolManager));
            for (const std::shared_ptr<StoreSingleItem>& item : tile->Items()) {
                // The first number runs on through all tabs, and the position starts again in
                // each. With 3 items in the first tab, the first item of the second gets 4, tab 2
                // and position 1.
                item->SetStoreMetaData(++packOrder, static_cast<int>(tab) + 1, ++position,
                                       (*m_tabs)[tab].TabID().ToString());
            }
        }
        m_tabPackTiles[tab] = std::move(listed);
    }
}

// ---- Navigation

StoreScreenController::PackTile StoreScreenController::FindPackTile(
    const std::function<bool(const StoreTileData&)>& isWanted) const {
    // Searches in tab order, so a pack that is in several tiles gives the first.
    for (const std::vector<PackTile>& tiles : m_tabPackTiles) {
        if (auto found = std::ranges::find_if(tiles, isWanted, &StoreScreenPackTileController::Data);
            found != tiles.end()) {
            return *found;
        }
    }
    return nullptr;
}

void StoreScreenController::NavigateToTab(int tabIndex) {
    // A negative index turns into a huge one and fails the range check. An empty tab leaves the
    // earlier focus in place, but the currency tab goes to gold whether it has packs or not.
    if (auto tab = static_cast<size_t>(tabIndex); tabIndex == kCurrencyStoreTabIndex) {
        NavigateToGoldIAPs();
    } else if (tab < m_tabPackTiles.size() && !m_tabPackTiles[tab].empty()) {
        m_storeGridFocus = m_tabPackTiles[tab].front();
    }
}

void StoreScreenController::NavigateToTile(const StoreTileData& tile) {
    if (PackTile found = FindPackTile([&](const StoreTileData& any) { return &any == &tile; })) {
        m_storeGridFocus = found;
    }
}

void StoreScreenController::NavigateToPack(const GUID& pack) {
    NavigateToDetails(FindPackTile([&](const StoreTileData& tile) { return tile.DoesContainsPack(pack); }), pack);
}

void StoreScreenController::NavigateToOffer(const GUID& offer) {
    NavigateToDetails(FindPackTile([&](const StoreTileData& tile) { return tile.DoesContainsOffer(offer); }), {});
}

void StoreScreenController::NavigateToDetails(const PackTile& tile, const GUID& packToFocus) {
    if (tile) {
        m_storeGridFocus = tile;
        // Kept for Update, since a link is followed before the screen gets this controller. The
        // function holds the tile's controller, which therefore survives a refresh that drops the
        // tile from the lists.
        m_openDetails = [tile, packToFocus] { tile->OpenPackPurchaseConfirmationPopup(packToFocus); };
    }
}

// ---- The screen

void StoreScreenController::RefreshUI(UIStoreScreen& screen) {
    ListPackTiles();
    FillTabs(screen);
    if (!m_storeScreen) {
        // Comes after FillTabs, because it selects a tab, and tabs are cleared and activated
        // there.
        Enter(screen);
    }
    if (m_storeGridFocus) {
        // The focus is used up, so that later refreshes don't take the player back to it.
        m_gridTabMenuController->SetFocus(std::exchange(m_storeGridFocus, nullptr));
    }
    screen.ShowGrid(m_gridTabMenuController);
    m_numFreeTiles = CountFreeTiles();
    Ref<PopupBase> popup = Game::Find<IScreenManager>()->TopPopup();
    if (popup.As<UIStoreScreenPackPurchaseConfirmationPopup>()) {
        // The details above the screen are sent their own parameter again, because the items they
        // show may have been removed.
        Route(UIEventCode::Popup_RefreshContent, popup->LastParameter());
    }
}

/// Not called at every refresh, because a pack may be opening above the screen, and hides the top bar.
void StoreScreenController::Enter(UIStoreScreen& screen) {
    // Set before listening, because OnPopupClosed uses it unchecked. RefreshUI also takes it as
    // the sign that the screen has been entered.
    m_storeScreen = screen;
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_Closed}, &StoreScreenController::OnPopupClosed);
    m_eventSubscriptions.Listen(this, {GameEventCode::Products_StorePurchaseStarted},
                                &StoreScreenController::OnStorePurchaseStarted);
    screen.SelectDefaultTab();
}

void StoreScreenController::FillTabs(UIStoreScreen& screen) {
    screen.ClearTabs();
    m_gridTabMenuController->ClearGridEntries();
    for (int index = 0; index < StoreTabTiles::kMaxNumberOfTabs; ++index) {
        const StoreTabTiles& tab = m_tabs->at(static_cast<size_t>(index));
        const std::vector<PackTile>& tiles = m_tabPackTiles.at(static_cast<size_t>(index));
        // The currency tab is shown even without packs, as it holds the gold, cash and slot tiles
        // added at the end.
        if (index == kCurrencyStoreTabIndex || !tiles.empty()) {
            screen.ActivateTab(index, m_gridTabMenuController.get());
            // A currency tab that the configuration doesn't name has no valid id, and is called
            // after gold.
            screen.SetTabName(index,
                              tab.TabID().IsValid() ? tab.TabLocalisedName() : Localisation::Localise("STORE_GOLD"));
        }
        screen.SetTabDot(index, tab.HasFreeContent(*Game::Find<IPlayerOfferService>()),
                         tab.GetNewContentAvailableCount());
        for (const PackTile& tile : tiles) {
            m_gridTabMenuController->AddGridEntryController(index, tile);
        }
    }
    for (const Entry& entry : m_currencyAndSlotTiles) {
        m_gridTabMenuController->AddGridEntryController(kCurrencyStoreTabIndex, entry);
    }
}

int StoreScreenController::CountFreeTiles() const {
    const IPlayerOfferService& offers = *Game::Find<IPlayerOfferService>();
    int count = 0;
    for (const std::vector<PackTile>& tiles : m_tabPackTiles) {
        for (const PackTile& tile : tiles) {
            count += tile->Data().HasFreeClaimableContent(offers);
        }
    }
    return count;
}

void StoreScreenController::Update(UIStoreScreen& screen) {
    if (!screen.HasTransitionedIn()) {
        return;
    }
    // With 1 free tile counted before and 2 now, RefreshUI stores 2, so the next call doesn't
    // refresh again. A fall in the count causes no refresh here.
    if (CountFreeTiles() > m_numFreeTiles) {  // a box can be opened now
        RefreshUI(screen);
    }
    if (m_openDetails && !Game::Find<IScreenManager>()->IsScreenOrPopupTransitioning()) {
        OpenDetails();
    }
}

/// A link may find the player at the details of another pack, or in the middle of a purchase. What they have bought
/// opens first.
void StoreScreenController::OpenDetails() {
    const PurchaseFlowHandler& purchases = Game::Find<StoreContext>()->PurchaseFlow();
    if (purchases.IsBusy() || purchases.HasPackToOpen()) {
        // The request stays in m_openDetails, so a later Update tries again.
        return;
    }
    if (Ref<PopupBase> open = Game::Find<IScreenManager>()->TopPopup(); !open) {
        // Cleared before the call, so that the details open once.
        std::exchange(m_openDetails, nullptr)();
    } else if (open->MayBeLeft()) {
        // The details open in a later Update, when this popup is gone.
        open->ClosePopup();
    }
}

void StoreScreenController::OnWillTransitionOut(UIStoreScreen& /*screen*/) {
    for (const std::vector<PackTile>& tiles : m_tabPackTiles) {
        std::ranges::for_each(tiles, &StoreScreenPackTileController::SetPackAsSeen);
    }
}

void StoreScreenController::OnHasTransitionedOut(UIStoreScreen& /*screen*/) {
    // Stops OnPopupClosed from running once m_storeScreen is null. That null makes the next
    // RefreshUI enter its screen afresh.
    m_eventSubscriptions.clear();
    m_prefabPoolManager->ClearAllPools();
    m_storeScreen = nullptr;
}

void StoreScreenController::OnTabClickedCallback(int tabIndex) const {
    size_t numberOfPacks = 0;
    // Counts packs, not tiles: a multipack with 3 items adds 3.
    for (const PackTile& tile : m_tabPackTiles.at(static_cast<size_t>(tabIndex))) {
        numberOfPacks += tile->Data().Items().size();
    }
    StoreTabViewedAnalytic viewed(tabIndex, m_tabs->at(static_cast<size_t>(tabIndex)).TabID(),
                                  static_cast<int>(numberOfPacks));
    Game::Find<IAnalyticsService>()->SendAnalytic(viewed);
}

void StoreScreenController::OnPopupClosed(PopupBase& popup) {
    // Other popups don't cause a refresh here, nor does one that closes while the screen isn't
    // fully in.
    if (popup.As<UIStoreScreenPackPurchaseConfirmationPopup>() && m_storeScreen->HasTransitionedIn()) {
        RefreshUI(*m_storeScreen);
    }
}

// ---- Paying for gold or cash

void StoreScreenController::OnStorePurchaseStarted() {
    IScreenManager& screens = *Game::Find<IScreenManager>();
    // Nothing is opened over a popup that is loading or active, nor for a pack that is bought as
    // an IAP.
    if (!screens.IsAnyPopupLoadingOrActive() && !Game::Products()->IsCurrentProductPurchaseAnIAPPack()) {
        screens.Open<UIPurchaseFlowPopup>();
    }
}

}  // namespace gridlane
