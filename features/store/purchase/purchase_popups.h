// The popups of a purchase: one that waits for the shop, and one that offers to buy the same pack again.
#pragma once

#include <memory>
#include <string>

#include "contracts/game/game_event_code.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "features/store/purchase/ui_payment_panels.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class StoreSingleItem;
class UICardPack;

/// Its parameter is the product that it buys in the shop. Without one, it shows a purchase that has started already. It
/// closes when the shop has finished, whatever the result. After the payment of a pack it stays until the server has
/// delivered that, but not for long.
class UIPurchaseFlowPopup : public PopupBase {
    DESCRIBE(UIPurchaseFlowPopup, PopupBase, m_paymentPanels)
public:
    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

private:
    Routine CloseAfter(GameEventCode how);

    Ref<UIPaymentPanels> m_paymentPanels;
    std::string m_product;
};

/// The parameter is the StoreSingleItem. If only items can pay for the pack, the popup closes when they have run out.
class UIPackRebuyConfirmationPopup : public PopupBase {
    DESCRIBE(UIPackRebuyConfirmationPopup, PopupBase, m_cardPack, m_purchaseButtons, m_particlesImage,
             m_rebuyPromptText, m_afterwardsText, OnPopupClick)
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
    Ref<Label> m_afterwardsText;  // what becomes of the cars
    std::shared_ptr<StoreSingleItem> m_item;
    bool m_wasPopupClosedByUser = false;
};

}  // namespace gridlane
