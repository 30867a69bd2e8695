/*
 * Labels one button per slot pack and turns a tap into an event that asks for the purchase. Both
 * methods read the same list, so the index a button passes must be its pack's position there. A
 * tap goes through the check of funds, then a yes/no question, and only a yes routes Slot_Buy. The
 * popup itself neither takes the money nor adds the slots.
 */
#include "features/card_care/slots/ui_slot_options_popup.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/ui/label.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/store/products_utils.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UISlotOptionsPopup)

namespace {

// A free pack shows just the word for free, without its quantity. Otherwise a quantity of 3 gives
// the text with a count, and 1 the text without.
std::string OfferText(const CardSlotPackData& pack) {
    CurrencyAmount price = pack.Price();
    if (price.IsFree()) {
        return Localisation::Localise("PRODUCT_FREE");
    }
    return pack.Quantity() > 1 ? Localisation::LocaliseFormat("CARD_MULTIPLE_SLOTS_COST", pack.Quantity(),
                                                              price.Symbol(), price.quantity)
                               : Localisation::LocaliseFormat("CARD_ONE_SLOT_COST", price.Symbol(), price.quantity);
}

}  // namespace

void UISlotOptionsPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    const std::vector<CardSlotPackData>& packs = m_cardSlotPackList->CardSlotPacks();
    for (size_t i = 0; i < m_slotButtons.size(); ++i) {
        // With 4 buttons and 3 packs the last button is hidden. Packs beyond the last button are
        // not offered.
        SceneObject& button = m_slotButtons[i]->Owner();
        button.SetActive(i < packs.size());
        if (i < packs.size()) {
            button.FindBelow<Label>(Inactive::Include)->SetText(OfferText(packs[i]));
        }
    }
}

void UISlotOptionsPopup::OnBuySlotsButtonClicked(int slotPackIndex) {
    // An index outside the list, negative ones included, makes at() throw. The pointer is kept for
    // the confirmation, so the list must stay in place while the question is open.
    const CardSlotPackData* pack = &m_cardSlotPackList->CardSlotPacks().at(static_cast<size_t>(slotPackIndex));
    // Routed before the check of funds, so it also counts attempts that the player can't pay for.
    Route(AnalyticsEventCode::SlotPurchase_Start, pack);
    CurrencyAmount price = pack->Price();
    if (!ProductsUtils::CanAffordOrShowStore(*m_screenManager, *m_currencyService, price)) {
        return;
    }
    auto buy = [this, pack] {
        Route(UIEventCode::Slot_Buy, pack);
        ClosePopup();
    };
    UIYesNoPopup::Ask(
        *m_screenManager,
        Localisation::LocaliseFormat("POPUP_BUY_SLOTS_CONFIRMATION", pack->Quantity(), price.Symbol(), price.quantity),
        WhileAlive(this, buy));
}

}  // namespace gridlane
