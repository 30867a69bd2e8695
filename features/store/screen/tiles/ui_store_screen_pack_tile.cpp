/*
 * Fills the tall tile of the store and decides what a tap on it does. The controller either hides
 * the tile, when its data has no items, or passes itself to Show, which keeps it for the next tap.
 * Show takes the picture, stock and countdown from the first item, so the order of the items
 * matters. UpdateCallback then keeps the timer current until Hide or another Show replaces the
 * offer.
 */
#include "features/store/screen/tiles/ui_store_screen_pack_tile.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/currency_amount.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/screen/details/ui_store_screen_pack_purchase_confirmation_popup.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIStoreScreenPackTile)
DESCRIBED(UIStoreScreenGridEntry)

namespace {

// Switches the parent of the label, not the label, so each label passed here needs a parent of its
// own; an empty text hides both.
void ShowOnPlate(Label& label, const std::string& text) {
    label.Owner().Parent()->SetActive(!text.empty());
    label.SetText(text);
}

/// "From ]70", where the bracket is the sign of gold. If a pack has no price in gold, it says "Choose".
std::string LowestPriceText(const StoreTileData& tile) {
    // Needs at least one item. Prices of 150, 70 and 300 give 70, but a single pack with 0 gold
    // brings the minimum to 0 and so selects the text without a price.
    int lowest = std::ranges::min(tile.Items(), {}, [](const auto& item) { return item->Price().gold; })->Price().gold;
    return lowest > 0
               ? Localisation::LocaliseFormat("STORE_PRICE_FROM", CurrencyAmount{CurrencyType::Gold, lowest}.ToString())
               : Localisation::Localise("STORE_CHOOSE");
}

}  // namespace

// ---- The controller

float StoreScreenPackTileController::GetTileAspectRatio(const UIStoreScreenGrid& grid) const {
    // The heading widens the entry and takes nothing from the pack: ratios of 0.7 and 0.2 give
    // 0.9, which is 360 wide at a height of 400.
    return grid.PackTileAspectRatio() + (Data().SubCategoryDescription ? grid.SubcategoryDividerTileAspectRatio() : 0);
}

void StoreScreenPackTileController::RefreshUI(UIStoreScreenSubcategoryDividerTile& tile) {
    // The items are checked too, because a tile that has become empty is skipped by the sort and
    // keeps its old heading text.
    if (Data().SubCategoryDescription && !Data().Items().empty()) {
        tile.SetSubCategoryDescription(*Data().SubCategoryDescription);
    } else {
        IStoreScreenTileController::RefreshUI(tile);
    }
}

void StoreScreenPackTileController::RefreshUI(UIStoreScreenPackTile& tile) {
    if (Data().Items().empty()) {
        tile.Hide();
    } else {
        tile.Show(Ref(this).Share());
    }
}

// Chooses by the first item. A box that can't be claimed yet opens the popup of its offer, and a
// single claimable box is requested at once as free. The rest, including several boxes of which
// the first is claimable, go to the details. A lock box must have an offer, since it is
// dereferenced here.
void StoreScreenPackTileController::OpenPackPurchaseConfirmationPopup(const GUID& packToFocus) const {
    const auto& items = Data().Items();
    if (items.empty()) {
        return;
    }
    const std::shared_ptr<StoreSingleItem>& first = items.front();
    if (first->IsLockBox() && !Game::Find<IPlayerOfferService>()->CanOfferBeClaimed(*first->Offer)) {
        UIOfferPopupBase::Open(first->Offer);
    } else if (first->IsLockBox() && items.size() == 1) {
        // Set before the event is routed, so that its receivers already find the flag on the item.
        first->SetIsPurchasedFromCarousel(false);
        Route(GameEventCode::Store_StoreItemPurchaseAttempt,
              std::make_shared<PurchaseRequestPackage>(first, CurrencyType::Free, false, "Store"));
    } else {
        // The popup takes an index: a match in third place gives 2, and no match gives 0.
        auto wanted = std::ranges::find(items, packToFocus, [](const auto& item) { return item->Pack->Guid(); });
        Game::Find<IScreenManager>()->Open<UIStoreScreenPackPurchaseConfirmationPopup>(
            std::make_shared<StoreScreenPackPurchaseConfirmationPopupController>(
                m_storeTileData, m_prefabPoolManager,
                wanted == items.end() ? 0 : static_cast<int>(wanted - items.begin())));
    }
}

// Changes the shared items only. A tile on screen keeps its "new" marks until Show runs again.
void StoreScreenPackTileController::SetPackAsSeen() {
    for (const std::shared_ptr<StoreSingleItem>& item : Data().Items()) {
        item->IsNew = false;
    }
}

// ---- The tile

void UIStoreScreenPackTile::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIStoreScreenPackTile>>()) {
        controller->RefreshUI(*this);
    }
}

// Needs a tile with at least one item; RefreshUI hides the others. As entries are used again for
// other packs, each part is set here, even if only to hide it.
void UIStoreScreenPackTile::Show(const std::shared_ptr<StoreScreenPackTileController>& controller) {
    m_controller = controller;
    const StoreTileData& tile = controller->Data();
    const StoreSingleItem& first = *tile.Items().front();
    auto numberOfItems = static_cast<int>(tile.Items().size());

    Owner().SetActive(true);
    m_cardPack->Setup(first.Pack);
    m_headerNewPanel->SetActive(tile.HasNewContent());
    m_packTileOutline->SetActive(tile.HasNewContent());
    ShowOnPlate(*m_promoLabelText, tile.FlagText.empty() ? "" : Localisation::Localise(tile.FlagText));
    ShowOnPlate(*m_multiPackQuantityLabelText,
                numberOfItems > 1 ? Localisation::LocaliseFormat("STORE_OPTIONS_AVAILABLE", numberOfItems) : "");

    std::string itemName = first.Name();
    // The tile's own name and description are used only for several items, and each falls back to
    // the first item on its own when it is empty.
    m_infoPanelTitle->SetText(numberOfItems > 1 && !tile.Name.empty() ? tile.Name : itemName);
    m_infoPanelDescription->SetText(numberOfItems > 1 && !tile.Description.empty() ? tile.Description
                                                                                   : first.Pack->Description());
    m_claimsRemainingText->SetText(OfferTexts::Stock(first.Offer.get()));
    m_countedDown = OfferTexts::IsCountedDown(first.Offer.get()) ? first.Offer : nullptr;
    // Starts afresh, so that nothing is carried over from the offer shown before. The timer is
    // blanked first because UpdateCallback writes only when Follow reports true, and it is called
    // right away so that the time doesn't appear late.
    m_countdown = {};
    ShowOnPlate(*m_headerTimerText, "");
    UpdateCallback();
    ShowPrices(tile);
}

void UIStoreScreenPackTile::ShowPrices(const StoreTileData& tile) {
    // If the first of several items is free, there is no "from" price and the buttons offer that
    // item directly.
    bool mustChoose = tile.Items().size() > 1 && !tile.Items().front()->IsFree();
    ShowOnPlate(*m_multipackPriceLabel, mustChoose ? LowestPriceText(tile) : "");
    if (mustChoose) {
        // Clears the buttons of a pack shown earlier, which would otherwise stay beside the lowest
        // price.
        m_purchaseButtons->Reset();
        return;
    }
    m_purchaseButtons->Sell(tile.Items().front(), {.asksFirst = true});
}

void UIStoreScreenPackTile::Hide() {
    m_cardPack->Clear();
    // Stops UpdateCallback from writing to the timer of a hidden tile.
    m_countedDown = nullptr;
    Owner().SetActive(false);
}

void UIStoreScreenPackTile::UpdateCallback() {
    if (m_countedDown && m_countdown.Follow(*m_countedDown)) {
        ShowOnPlate(*m_headerTimerText, m_countdown.Text());
    }
}

}  // namespace gridlane
