// The buttons for buying a pack, one for each way of paying.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "contracts/player/currency_type.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "foundation/events/router_subscription.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class StoreSingleItem;
class IInventoryService;
class IPlayerOfferService;

struct SaleTerms {
    bool asksFirst = false;  // whether the player confirms a price in cash, gold or items
    std::string source = "Store";
    std::function<void()> paid{};     // called when the player has paid, before the pack opens
    std::function<void()> pressed{};  // if set, a press only calls this
};

/// Made from the template "PurchaseButtons". Every tile and popup that sells a pack has one. A press on a price starts
/// the purchase.
class UIStoreItemPurchaseButtons : public UIElement {
    DESCRIBE(UIStoreItemPurchaseButtons, UIElement, m_inventoryButton, m_cashButton, m_goldButton, m_moneyButton,
             m_freeButton, m_waitButton, m_testStoreNote, m_fullPriceLabel, m_saysBuyFor, m_inventoryService,
             m_playerOfferService, OnInventoryClicked, OnCashClicked, OnGoldClicked, OnMoneyClicked, OnFreeClicked,
             OnWaitClicked)
public:
    static constexpr double kCooldownSeconds = 0.75;  // seconds; a second press within this time is ignored

    void Sell(std::shared_ptr<StoreSingleItem> item, SaleTerms terms = {});
    /// Hides all buttons.
    void Reset();

private:
    void ShowPrices();
    void ShowGamePrices();
    void ShowInventoryCost();
    std::string PriceText(CurrencyType currency, int cost) const;
    /// Whether the player has paid for it already and waits for the cards.
    bool IsOnItsWay() const;
    void OnInventoryClicked() { Press(CurrencyType::InventoryItem); }
    void OnCashClicked() { Press(CurrencyType::Cash); }
    void OnGoldClicked() { Press(CurrencyType::Gold); }
    void OnMoneyClicked() { Press(CurrencyType::Free); }  // the shop charges, not the game
    void OnFreeClicked() { Press(CurrencyType::Free); }
    void OnWaitClicked();
    void Press(CurrencyType currency);
    /// False when the press came too early, or was only to be passed on.
    bool AcceptPress();

    Ref<SceneObject> m_inventoryButton, m_cashButton, m_goldButton, m_moneyButton, m_freeButton, m_waitButton;
    Ref<SceneObject> m_testStoreNote;
    Ref<Label> m_fullPriceLabel;  // the crossed-out price beside a reduced one in gold
    bool m_saysBuyFor = true;     // otherwise the buttons show only the price
    Use<IInventoryService> m_inventoryService;
    Use<IPlayerOfferService> m_playerOfferService;
    std::shared_ptr<StoreSingleItem> m_item;
    SaleTerms m_terms;
    std::optional<double> m_lastPress;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
