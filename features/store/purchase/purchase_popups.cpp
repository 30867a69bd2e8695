#include "features/store/purchase/purchase_popups.h"

#include "contracts/game/game.h"
#include "contracts/player/i_inventory_service.h"
#include "engine/scene/call_later.h"
#include "features/store/currency/ui_store_popup.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/store_item.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPurchaseFlowPopup)
DESCRIBED(UIPackRebuyConfirmationPopup)

void UIPurchaseFlowPopup::OnRefreshContent(const Param& parameter) {
    m_paymentPanels->Follow();
    m_paymentPanels->Ended.Remove(this);
    m_paymentPanels->Ended.Add(this, &UIPurchaseFlowPopup::OnEnded);
    m_controller = parameter.As<IUIPurchaseFlowPopupController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    }
    PopupBase::OnRefreshContent(parameter);
}

void UIPurchaseFlowPopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    if (m_controller) {
        m_controller->OnHasTransitionedIn(*this);
    }
}

void UIPurchaseFlowPopup::SetCloseCallbacks(std::function<void()> succeeded,
                                            std::function<void(const std::string&)> failed) {
    m_successCallback = std::move(succeeded);
    m_failMessageCallback = std::move(failed);
}

void UIPurchaseFlowPopup::StartStorePurchase(std::function<void()> succeeded,
                                             std::function<void(const std::string&)> failed) {
    SetCloseCallbacks(std::move(succeeded), std::move(failed));
    m_paymentPanels->ShowStarted();
}

void UIPurchaseFlowPopup::OnEnded(GameEventCode how) {
    bool isPaid = how == GameEventCode::Products_StorePurchaseComplete;
    bool isCancelled = how == GameEventCode::Products_StorePurchaseCancelled;
    m_controller = nullptr;
    if (!isPaid && m_failMessageCallback) {
        m_failMessageCallback(isCancelled                                          ? "Product Purchase Cancelled"
                              : how == GameEventCode::Products_StorePurchaseFailed ? "Product Purchase Failed"
                                                                                   : "Product Purchase Deferred");
    }
    CallLater(*this, isCancelled ? 0 : UIStorePopup::kSecondsToRead, [this, isPaid] {
        if (isPaid && m_successCallback) {
            m_successCallback();
        }
        ClosePopup();
    });
}

bool UIPackRebuyConfirmationPopup::IsUnaffordableItemOnlyPurchase(const StoreSingleItem& item) {
    PackPrice price = item.Price();
    return !price.isRealMoney && price.cash <= 0 && price.gold <= 0 && price.items.count > 0 &&
           !Game::Find<IInventoryService>()->HasEnoughItems(price.items.item, price.items.count);
}

void UIPackRebuyConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_item = parameter.Share<StoreSingleItem>();
    if (!m_item) {
        return;
    }
    m_cardPack->Setup(m_item->Pack);
    StoreItemPurchaseButtonsController buttons(true);
    buttons.SetStoreItem(m_item);
    buttons.RefreshUI(*m_purchaseButtons);
    m_particlesImage->Owner().SetActive(m_item->Pack->IsFlexiblePack() && m_item->Tier() > 0);
    m_particlesImage->SetColor(UIUtils::GetTierColour(m_item->Tier()));
    m_rebuyPromptText->SetText(Localisation::LocaliseFormat("PACK_OPENING_BUY_AGAIN", m_item->Pack->Name()));
}

void UIPackRebuyConfirmationPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::Inventory_UpdatedPlayerInventory}, &UIPackRebuyConfirmationPopup::OnInventoryUpdated);
}

void UIPackRebuyConfirmationPopup::OnInventoryUpdated() {
    if (m_item && IsUnaffordableItemOnlyPurchase(*m_item)) {
        ClosePopup();
    }
}

void UIPackRebuyConfirmationPopup::OnPopupClick() {
    m_wasPopupClosedByUser = true;
    ClosePopup();
}

}  // namespace gridlane
