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
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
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

std::string ValueText(const PackPrice& price, CurrencyType currency) {
    if (currency != CurrencyType::InventoryItem) {
        return CurrencyAmount{currency, price.In(currency)}.ToString();
    }
    auto item = Game::Find<IInventoryService>()->GetItemDefinition(price.items.item);
    return item ? LocalText::Format("{0}x {1}", price.items.count, item->ItemName()) : "";
}

}  // namespace

void UIStoreItemPurchaseButtons::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIStoreItemPurchaseButtons>>()) {
        controller->RefreshUI(*this);
    }
}

void UIStoreItemPurchaseButtons::Reset() {
    for (const Ref<SceneObject>& button :
         {m_inventoryButton, m_cashButton, m_goldButton, m_freeButton, m_waitButton, m_testStoreNote}) {
        button->SetActive(false);
    }
    m_inventorySubscription.Dispose();
}

void UIStoreItemPurchaseButtons::ShowPrices(const std::shared_ptr<CardPackData>& pack,
                                            const std::shared_ptr<OfferData>& offer) {
    Reset();
    m_item = std::make_shared<StoreSingleItem>(pack, offer, "");
    if (m_item->IsLockBox() && !m_playerOfferService->CanOfferBeClaimed(*offer)) {
        m_waitButton->SetActive(true);
    } else if (m_item->IsFree()) {
        ShowButton(*m_freeButton, Localisation::Localise(m_item->IsLockBox() ? "PACK_OPEN_NOW" : "PRODUCT_FREE"));
    } else if (m_item->Price().isRealMoney) {
        ShowButton(*m_freeButton, offer->FormattedPrice());
        m_testStoreNote->SetActive(true);
    } else {
        ShowGamePrices();
    }
}

void UIStoreItemPurchaseButtons::ShowGamePrices() {
    PackPrice price = m_item->Price();
    if (price.items.count > 0) {
        ShowInventoryCost();
        m_inventorySubscription = EventRouter::Global().Subscribe(
            this, {GameEventCode::Inventory_UpdatedPlayerInventory}, &UIStoreItemPurchaseButtons::ShowInventoryCost);
    }
    if (price.cash > 0) {
        ShowButton(*m_cashButton, PriceText(CurrencyType::Cash, price.cash));
    }
    if (int full = m_item->Pack->GoldCost(); price.gold > 0) {
        ShowButton(*m_goldButton, PriceText(CurrencyType::Gold, price.gold));
        m_fullPriceLabel->Owner().SetActive(price.gold < full);
        m_fullPriceLabel->SetText(LocalText::Number(full));
    }
}

void UIStoreItemPurchaseButtons::ShowInventoryCost() {
    ItemHandle cost = m_item->Price().items;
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

bool UIStoreItemPurchaseButtons::AcceptPress() {
    if (m_lastPress && Clock::UnscaledTime() < *m_lastPress + kCooldownSeconds) {
        return false;
    }
    m_lastPress = Clock::UnscaledTime();
    return true;
}

void UIStoreItemPurchaseButtons::Press(CurrencyType currency) {
    if (Pressed && AcceptPress()) {
        Pressed(currency);
    }
}

void UIStoreItemPurchaseButtons::OnWaitClicked() {
    if (WaitPressed && AcceptPress()) {
        WaitPressed();
    }
}

void StoreItemPurchaseButtonsController::RefreshUI(UIStoreItemPurchaseButtons& buttons) {
    if (!m_storeItem) {
        DebugUtils::LogError(this,
                             "RefreshUI was called without a StoreSingleItem assigned! Use SetStoreItem to assign one "
                             "before RefreshUI is called!",
                             "RefreshUI");
        return;
    }
    buttons.ShowPrices(m_storeItem->Pack, m_storeItem->Offer);
    buttons.Pressed = [asNow = *this](CurrencyType currency) { asNow.TryToBuy(currency); };
    buttons.WaitPressed = [offer = m_storeItem->Offer] { UIOfferPopupBase::Open(offer); };
}

void StoreItemPurchaseButtonsController::TryToBuy(CurrencyType currency) const {
    bool asks = m_asksFirst && currency != CurrencyType::Free;
    m_storeItem->SetIsPurchasedFromCarousel(asks);
    auto request = std::make_shared<PurchaseRequestPackage>(m_storeItem, currency, m_storeItem->Price().isRealMoney,
                                                            m_purchaseSource);
    if (!asks) {
        Route(GameEventCode::Store_StoreItemPurchaseAttempt, request);
        return;
    }
    std::string value = ValueText(m_storeItem->Price(), currency);
    std::string question =
        value.empty() ? Localisation::Localise("STORE_PURCHASE_YES_NO_CONFIRMATION")
                      : Localisation::LocaliseFormat("STORE_CONFIRM_PURCHASE_WITH", value, m_storeItem->Name());
    Game::Find<IScreenManager>()->Open<UIYesNoPopup>(question, [request](UIYesNoPopup& popup) {
        popup.SetYesButtonText(Localisation::Localise("BUTTON_CONFIRM"));
        popup.SetNoButtonText(Localisation::Localise("BUTTON_CANCEL"));
        popup.ClickedResult = [request](bool yes) {
            if (yes) {
                Route(GameEventCode::Store_StoreItemPurchaseAttempt, request);
            }
        };
    });
}

}  // namespace gridlane
