// The currency store, which sells gold and cash for real money.
#pragma once

#include <vector>

#include "contracts/game/game_event_code.h"
#include "contracts/player/product_type.h"
#include "engine/core/param.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/control.h"
#include "features/store/currency/ui_product.h"
#include "features/store/purchase/ui_payment_panels.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// The parameter is the ProductType of the tab to open, or the CurrencyAmount that the player lacks for something. When
/// a purchase has ended, the popup closes by itself, unless the player cancelled the purchase.
class UIStorePopup : public PopupBase {
    DESCRIBE(UIStorePopup, PopupBase, m_tabs, m_paymentPanels, m_missingLabel, OnCashClicked, OnGoldClicked,
             OnOffersClicked)
public:
    static constexpr double kSecondsToRead = 1.5;

    struct Tab {
        Ref<UIProductGrid> grid{};
        Ref<Button> button{};
        Ref<SceneObject> mark{};  // marks the tab that is selected

        MEMBERS(Tab, grid, button, mark)
    };

    bool MayBeLeft() const override { return !m_paymentPanels->IsWaiting(); }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

private:
    void OnCashClicked() { Select(ProductType::Cash); }
    void OnGoldClicked() { Select(ProductType::Gold); }
    void OnOffersClicked() { Select(ProductType::Other); }
    void Select(ProductType type);
    void OnPaymentEnded(GameEventCode how);

    std::vector<Tab> m_tabs;
    Ref<Label> m_missingLabel;
    Ref<UIPaymentPanels> m_paymentPanels;
};

}  // namespace gridlane
