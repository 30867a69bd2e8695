/*
 * Lets garage slots be shown and sold through the same tile as the products for real money. The
 * slots controller gives itself to the tile in RefreshUI; SetupUI then fills the tile and
 * HandleOnProductSelected answers a tap. Buying ends here with a routed event, sent only after the
 * player has confirmed.
 */
#include "features/store/screen/tiles/ui_store_screen_product_tile.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/store/products_utils.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIStoreScreenProductTile)
DESCRIBED(UIStoreScreenDualProductTile)

void UIStoreScreenProductTile::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIStoreScreenProductTile>>()) {
        controller->RefreshUI(*this);
    }
}

void StoreScreenSlotsTileController::SetupUI(UIProduct& tile) {
    CurrencyAmount price = m_slotPackData->Price();
    Color colour = UIUtils::GetIconColor(UIUtils::Icons::GarageSlots);
    tile.SetQuantityLabel(colour, Format("+{0} {1}", m_slotPackData->Quantity(), Localisation::Localise("SLOT_TITLE")));
    tile.SetPriceLabelText(price.IsFree() ? Localisation::Localise("PRODUCT_FREE") : price.ToString());
    tile.SetPriceCurrency(price.type);
    tile.SetupThumbnail(m_slotPackData->ImageName(), ScreenImageFlags::Product);
    // Slots have neither highlight nor tags, but the tile may have shown a product with them
    // before, so they are switched off explicitly.
    tile.SetHighlightActive(false);
    tile.SetupTag(false, false, colour, "");
    tile.SetupGiftTag(false, colour, 0, "");
}

void StoreScreenSlotsTileController::HandleOnProductSelected(UIProduct& /*tile*/) {
    IScreenManager& screens = *Game::Find<IScreenManager>();
    CurrencyAmount price = m_slotPackData->Price();
    // Routed before the price is checked, so it also counts taps by players who can't afford the
    // slots.
    Route(AnalyticsEventCode::SlotPurchase_Start, m_slotPackData);
    if (ProductsUtils::CanAffordOrShowStore(screens, *Game::Find<ICurrencyService>(), price)) {
        // The callback holds only the pointer to the slot data, not the tile or this controller,
        // so both may be gone when the player answers. The slot data itself isn't owned and must
        // outlive the popup.
        UIYesNoPopup::Ask(screens,
                          Localisation::LocaliseFormat("POPUP_BUY_SLOTS_CONFIRMATION", m_slotPackData->Quantity(),
                                                       GetCurrencySymbol(price.type), price.quantity),
                          [slots = m_slotPackData] { Route(UIEventCode::Slot_Buy, slots); });
    }
}

const std::string& StoreScreenSlotsTileController::ProductId() const {
    // Static because a reference is returned, and a local string would be destroyed on return.
    static const std::string kNone;  // slots aren't products of the shop
    return kNone;
}

}  // namespace gridlane
