// The buttons for buying a pack, one for each way of paying.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "cards/packs/card_pack_data.h"
#include "contracts/player/currency_type.h"
#include "engine/core/param.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "foundation/events/router_subscription.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class StoreSingleItem;
class OfferData;
class IInventoryService;
class IPlayerOfferService;

/// Made from the template "PurchaseButtons". Every tile and popup that sells a pack has one.
class UIStoreItemPurchaseButtons : public UIElement {
    DESCRIBE(UIStoreItemPurchaseButtons, UIElement, m_inventoryButton, m_cashButton, m_goldButton, m_freeButton,
             m_waitButton, m_testStoreNote, m_fullPriceLabel, m_saysBuyFor, m_inventoryService, m_playerOfferService,
             OnInventoryClicked, OnCashClicked, OnGoldClicked, OnFreeClicked, OnWaitClicked)
public:
    static constexpr double kCooldownSeconds = 0.75;  // seconds; a second press within this time is ignored

    /// Called with Free also for real money, and for a lock box that can be opened.
    std::function<void(CurrencyType)> Pressed;
    std::function<void()> WaitPressed;

    void ShowPrices(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer);
    /// Hides all buttons.
    void Reset();
    /// The parameter is a StoreItemPurchaseButtonsController.
    void OnRefreshContent(const Param& parameter) override;

private:
    void ShowGamePrices();
    void ShowInventoryCost();
    std::string PriceText(CurrencyType currency, int cost) const;
    void OnInventoryClicked() { Press(CurrencyType::InventoryItem); }
    void OnCashClicked() { Press(CurrencyType::Cash); }
    void OnGoldClicked() { Press(CurrencyType::Gold); }
    void OnFreeClicked() { Press(CurrencyType::Free); }
    void OnWaitClicked();
    void Press(CurrencyType currency);
    bool AcceptPress();

    Ref<SceneObject> m_inventoryButton, m_cashButton, m_goldButton, m_freeButton, m_waitButton, m_testStoreNote;
    Ref<Label> m_fullPriceLabel;  // the crossed-out price beside a reduced one in gold
    bool m_saysBuyFor = true;     // otherwise the buttons show only the price
    Use<IInventoryService> m_inventoryService;
    Use<IPlayerOfferService> m_playerOfferService;
    std::shared_ptr<StoreSingleItem> m_item;
    std::optional<double> m_lastPress;
    RouterSubscription m_inventorySubscription;
};

/// Turns each press into a request for the purchase flow, either at once or after the player has confirmed.
class StoreItemPurchaseButtonsController : public Object, public IUIElementController<UIStoreItemPurchaseButtons> {
public:
    explicit StoreItemPurchaseButtonsController(bool asksFirst) : m_asksFirst(asksFirst) {}

    void SetStoreItem(std::shared_ptr<StoreSingleItem> item) { m_storeItem = std::move(item); }
    void SetPurchaseSourceString(std::string source) { m_purchaseSource = std::move(source); }
    void RefreshUI(UIStoreItemPurchaseButtons& buttons) override;

private:
    void TryToBuy(CurrencyType currency) const;

    std::shared_ptr<StoreSingleItem> m_storeItem;
    std::string m_purchaseSource = "Store";
    bool m_asksFirst;
};

}  // namespace gridlane
