// The popups of a purchase: one that waits for the shop, and one that offers to buy the same pack again.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "contracts/game/game_event_code.h"
#include "engine/core/param.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "features/store/purchase/ui_payment_panels.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class StoreSingleItem;
class UICardPack;

class UIPurchaseFlowPopup;

class IUIPurchaseFlowPopupController : public IUIGenericPopupController<UIPurchaseFlowPopup> {
public:
    virtual void OnHasTransitionedIn(UIPurchaseFlowPopup& popup) = 0;
};

/// It closes when the shop has finished, whatever the result.
class UIPurchaseFlowPopup : public PopupBase {
    DESCRIBE(UIPurchaseFlowPopup, PopupBase, m_paymentPanels)
public:
    void SetCloseCallbacks(std::function<void()> succeeded, std::function<void(const std::string&)> failed);
    void StartStorePurchase(std::function<void()> succeeded, std::function<void(const std::string&)> failed);

    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

private:
    void OnEnded(GameEventCode how);

    Ref<UIPaymentPanels> m_paymentPanels;
    Ref<IUIPurchaseFlowPopupController> m_controller;
    std::function<void()> m_successCallback;
    std::function<void(const std::string&)> m_failMessageCallback;
};

/// The parameter is the StoreSingleItem. If only items can pay for the pack, the popup closes when they have run out.
class UIPackRebuyConfirmationPopup : public PopupBase {
    DESCRIBE(UIPackRebuyConfirmationPopup, PopupBase, m_cardPack, m_purchaseButtons, m_particlesImage,
             m_rebuyPromptText, OnPopupClick)
public:
    static bool IsUnaffordableItemOnlyPurchase(const StoreSingleItem& item);
    bool WasPopupClosedByUser() const { return m_wasPopupClosedByUser; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnPopupClick();
    void OnInventoryUpdated();

    Ref<UICardPack> m_cardPack;
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;
    Ref<Graphic> m_particlesImage;
    Ref<Label> m_rebuyPromptText;
    std::shared_ptr<StoreSingleItem> m_item;
    bool m_wasPopupClosedByUser = false;
};

}  // namespace gridlane
