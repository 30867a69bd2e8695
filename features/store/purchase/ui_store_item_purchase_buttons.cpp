/*
 * Shows the ways in which one item can be paid for and turns a press into a purchase request.
 * Sell() stores the item and its terms, and ShowPrices() picks the buttons, again after each event
 * that may change the answer. A press goes through AcceptPress(), which may swallow it or hand it
 * to the owner of the buttons. What is left becomes a PurchaseRequestPackage, routed at once or
 * after the player has confirmed it. The purchase itself is carried out by whoever handles that
 * event.
 */
#include "features/store/purchase/ui_store_item_purchase_buttons.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/item_handle.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/program/clock.h"
#include "engine/ui/label.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "features/store/purchase/store_item.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

DESCRIBED(UIStoreItemPurchaseButtons)

namespace {

void ShowButton(SceneObject& button, const std::string& text) {
    button.SetActive(true);
    button.FindBelow<Label>(Inactive::Include)->SetText(text);
}

// Empty when the inventory doesn't know the item that is asked as payment. Press() then asks a
// general question without a price.
std::string ValueText(const PackPrice& price, CurrencyType currency) {
    if (currency != CurrencyType::InventoryItem) {
        return CurrencyAmount{currency, price.In(currency)}.ToString();
    }
    auto item = Game::Find<IInventoryService>()->GetItemDefinition(price.items.item);
    return item ? LocalText::Format("{0}x {1}", price.items.count, item->ItemName()) : "";
}

}  // namespace

void UIStoreItemPurchaseButtons::Reset() {
    for (const Ref<SceneObject>& button :
         {m_inventoryButton, m_cashButton, m_goldButton, m_moneyButton, m_freeButton, m_waitButton, m_testStoreNote}) {
        button->SetActive(false);
    }
    // Without the subscription no later event can bring the buttons back. Only ShowPrices()
    // subscribes again.
    m_subscription.Dispose();
}

void UIStoreItemPurchaseButtons::Sell(std::shared_ptr<StoreSingleItem> item, SaleTerms terms) {
    m_item = std::move(item);
    m_terms = std::move(terms);
    ShowPrices();
}

void UIStoreItemPurchaseButtons::ShowPrices() {
    // ShowPrices() is also the handler of the events below. Reset() drops the previous
    // subscription first, so there is one at a time, however often the prices are redrawn.
    Reset();
    m_subscription = EventRouter::Global().Subscribe(
        this,
        {GameEventCode::Inventory_UpdatedPlayerInventory, GameEventCode::Products_StorePurchaseComplete,
         GameEventCode::PlayerOffers_OfferClaimed},
        &UIStoreItemPurchaseButtons::ShowPrices);
    // The order of the cases matters. A lock box that can't be claimed yet must be caught before
    // the free case, or it would get a button to open it. A pack that is paid for but not
    // delivered must be caught before the real-money case, or it could be bought twice.
    if (m_item->IsLockBox() && !m_playerOfferService->CanOfferBeClaimed(*m_item->Offer)) {
        ShowButton(*m_waitButton, Localisation::Localise("PACK_STILL_LOCKED"));
    } else if (m_item->IsFree()) {
        ShowButton(*m_freeButton, Localisation::Localise(m_item->IsLockBox() ? "PACK_OPEN_NOW" : "PRODUCT_FREE"));
    } else if (IsOnItsWay()) {
        ShowButton(*m_waitButton, Localisation::Localise("PACK_ON_ITS_WAY"));
    } else if (m_item->Price().isRealMoney) {
        ShowButton(*m_moneyButton, m_item->Offer->FormattedPrice());
        m_testStoreNote->SetActive(true);
    } else {
        ShowGamePrices();
    }
}

void UIStoreItemPurchaseButtons::ShowGamePrices() {
    PackPrice price = m_item->Price();
    // These checks are independent, so a pack with several prices shows several buttons side by
    // side.
    if (price.items.count > 0) {
        ShowInventoryCost();
    }
    if (price.cash > 0) {
        ShowButton(*m_cashButton, PriceText(CurrencyType::Cash, price.cash));
    }
    if (int full = m_item->Pack->GoldCost(); price.gold > 0) {
        ShowButton(*m_goldButton, PriceText(CurrencyType::Gold, price.gold));
        // With a GoldCost of 100 and a price of 80, the label appears and says 100. At a price of
        // 100 it stays hidden.
        m_fullPriceLabel->Owner().SetActive(price.gold < full);
        m_fullPriceLabel->SetText(LocalText::Number(full));
    }
}

void UIStoreItemPurchaseButtons::ShowInventoryCost() {
    ItemHandle cost = m_item->Price().items;
    // An item without a definition has no name to show, so its button stays hidden. An item the
    // player doesn't hold counts as 0, as in "0/5".
    if (auto definition = m_inventoryService->GetItemDefinition(cost.item)) {
        auto held = m_inventoryService->GetItem(cost.item);
        ShowButton(*m_inventoryButton,
                   LocalText::Format("{0}/{1} {2}", held ? held->ItemCount() : 0, cost.count, definition->ItemName()));
    }
}

std::string UIStoreItemPurchaseButtons::PriceText(CurrencyType currency, int cost) const {
    return m_saysBuyFor ? Localisation::LocaliseFormat("PRODUCT_BUY_FOR", GetCurrencySymbol(currency), cost)
                        : CurrencyAmount{currency, cost}.ToString();
}

bool UIStoreItemPurchaseButtons::IsOnItsWay() const {
    // The price is checked first because only a real-money item is expected to have an offer here.
    // A pack without one must not reach the dereference.
    return m_item->Price().isRealMoney &&
           Game::Find<StoreContext>()->PurchaseFlow().IsAwaitingCards(m_item->Offer->CorvexStoreIAPOfferString);
}

bool UIStoreItemPurchaseButtons::AcceptPress() {
    // After a press at 10.0 s, one at 10.5 s is ignored and one at 10.75 s counts. Ignored presses
    // don't restart the wait, since they return before the time is stored.
    if (m_lastPress && Clock::UnscaledTime() < *m_lastPress + kCooldownSeconds) {
        return false;
    }
    m_lastPress = Clock::UnscaledTime();
    if (m_terms.pressed) {
        m_terms.pressed();
    }
    // With a `pressed` callback the press has been dealt with, so the caller must not start a
    // purchase as well.
    return !m_terms.pressed;
}

void UIStoreItemPurchaseButtons::OnWaitClicked() {
    // The wait button stands for two states. For a locked box it opens the offer's popup instead
    // of sending a request.
    if (IsOnItsWay()) {
        Press(CurrencyType::Free);  // the purchase flow tells the player where it stands
    } else if (AcceptPress()) {
        UIOfferPopupBase::Open(m_item->Offer);
    }
}

void UIStoreItemPurchaseButtons::Press(CurrencyType currency) {
    if (!AcceptPress()) {
        return;
    }
    // Free items and real-money items both arrive as CurrencyType::Free, so neither gets a
    // question here.
    bool asks = m_terms.asksFirst && currency != CurrencyType::Free;
    m_item->SetIsPurchasedFromCarousel(asks);
    auto request =
        std::make_shared<PurchaseRequestPackage>(m_item, currency, m_item->Price().isRealMoney, m_terms.source);
    request->PaidCallback = m_terms.paid;
    // The lambda shares ownership of the request, which keeps it and its item alive while the
    // popup is open, even if Sell() gives these buttons another item meanwhile.
    auto buy = [request] { Route(GameEventCode::Store_StoreItemPurchaseAttempt, request); };
    if (!asks) {
        buy();
        return;
    }
    std::string value = ValueText(m_item->Price(), currency);
    std::string question = value.empty()
                               ? Localisation::Localise("STORE_PURCHASE_YES_NO_CONFIRMATION")
                               : Localisation::LocaliseFormat("STORE_CONFIRM_PURCHASE_WITH", value, m_item->Name());
    Game::Find<IScreenManager>()->Open<UIYesNoPopup>(question, [buy](UIYesNoPopup& popup) {
        popup.SetYesButtonText(Localisation::Localise("BUTTON_CONFIRM"));
        popup.SetNoButtonText(Localisation::Localise("BUTTON_CANCEL"));
        popup.ClickedResult = [buy](bool yes) {
            // On "no" nothing is routed, and the request goes away with the popup's callback.
            if (yes) {
                buy();
            }
        };
    });
}

}  // namespace gridlane
