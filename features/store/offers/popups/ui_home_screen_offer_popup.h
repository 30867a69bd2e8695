// An offer that comes to the player on the home screen.
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "ui/items/ui_inventory_requirement_element.h"

namespace gridlane {

/// It has a panel for each kind of reward, and the pack's description where they leave room. It closes when any offer
/// is claimed. A tap on the pack leads to the offer in the store.
class UIHomeScreenOfferPopup : public UIOfferPopupBase {
    DESCRIBE(UIHomeScreenOfferPopup, UIOfferPopupBase, m_goldText, m_cashText, m_slotsText, m_cardsText, m_itemText,
             m_inventoryElement, m_primaryFontSize, m_secondaryFontSize, m_purchaseButtons, OnCardPackButtonClicked)
public:
    static constexpr const char* kHomeScreenOfferPopupSource = "HomeScreenOfferPopup";

    void OnWillTransitionIn() override;

protected:
    void ShowOffer() override;

private:
    /// Returns how many panels are shown.
    int ShowRewards();
    void OnCardPackButtonClicked();

    Ref<Label> m_goldText, m_cashText, m_slotsText, m_cardsText, m_itemText;  // each on its panel
    Ref<UIInventoryRequirementElement> m_inventoryElement;
    int m_primaryFontSize = 40;
    int m_secondaryFontSize = 20;
    Ref<UIStoreItemPurchaseButtons> m_purchaseButtons;
};

}  // namespace gridlane
