// The popup in which an offer appears on the home screen.
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "ui/items/ui_inventory_requirement_element.h"

namespace gridlane {

/// There is a panel for each kind of reward, and the description of the pack if there is room for it. The popup closes
/// when any offer is claimed. A tap on the pack leads to the offer in the store.
class UIHomeScreenOfferPopup : public UIOfferPopupBase {
    DESCRIBE(UIHomeScreenOfferPopup, UIOfferPopupBase, m_goldText, m_cashText, m_slotsText, m_cardsText, m_itemText,
             m_inventoryElement, m_primaryFontSize, m_secondaryFontSize, m_purchaseButtons, OnCardPackButtonClicked)
public:
    static constexpr const char* kHomeScreenOfferPopupSource = "HomeScreenOfferPopup";

    void OnWillTransitionIn() override;

protected:
    void ShowOffer() override;

private:
    /// Returns the number of panels that are shown.
    int ShowRewards();
    void OnCardPackButtonClicked();

    Ref<Label> m_goldText, m_cashText, m_slotsText, m_cardsText, m_itemText;  // each of these has a panel of its own
    Ref<UIInventoryRequirementElement> m_inventoryElement;
    int m_primaryFontSize = 40;
    int m_secondaryFontSize = 20;
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;
};

}  // namespace gridlane
