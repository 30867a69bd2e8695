// Sells gold, cash and offers for real money.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "contracts/game/game_event_code.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_products_service.h"
#include "contracts/player/product_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/json.h"
#include "engine/core/json_fwd.h"
#include "engine/core/param.h"
#include "engine/scene/component.h"
#include "features/store/currency/product_data.h"
#include "foundation/events/router_subscription.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_store.h"
#include "platform/store/store_product.h"

namespace gridlane {

/// The event Product_Selected starts a purchase, one at a time, and the Products_StorePurchase events report how it
/// goes. Only the server can credit a sale. So each sale is sent to the server, again and again until that succeeds,
/// and is finished with the shop once the server has answered. If that takes long, the player is told. A sale that the
/// server refuses is sent again only after the next boot sync, or when the player comes back to the window.
class Products : public Component, public IProductsService, public IGamePart {
    DESCRIBE(Products, Component, m_requests, m_screenManager, RestorePurchases, SetAttribute)
public:
    std::shared_ptr<ProductData> GetProductForID(const std::string& product) const override;
    bool IsStoreSetup() const override { return !m_waitingForProductList; }
    const std::vector<std::shared_ptr<ProductData>>& AllProducts() const override { return m_products; }
    /// The first product that gives at least that quantity; null when none does.
    std::shared_ptr<ProductData> GetProductForQuantity(ProductType type, int quantity) const;

    static int NumProductsPurchased() { return CorvexPlayerPrefs::GetInt("NumProductsPurchased", 0); }
    static int NumCashProductsPurchased() { return CorvexPlayerPrefs::GetInt("NumCashProductsPurchased", 0); }
    static int NumGoldProductsPurchased() { return CorvexPlayerPrefs::GetInt("NumGoldProductsPurchased", 0); }
    static bool IsPayingCustomer() { return NumProductsPurchased() > 0; }

    /// How long a paid purchase may take before the player is told that it takes longer.
    static constexpr double kSecondsWithoutNotice = 5;

    const std::string& CurrentProductBeingPurchasedID() const { return m_purchaseProductID; }
    bool IsCurrentProductPurchaseAnIAPPack() const { return IsOffer(m_purchaseProductID); }
    void ClearPurchase() { m_purchaseProductID.clear(); }
    /// Says that a payment is on its way. The message closes by itself when everything has arrived.
    void TellToWait();
    void RestorePurchases();
    /// Applies a remote setting, such as "gold_1_Quantity.500".
    void SetAttribute(const std::string& text);

    void OnBootSynced(const GameSyncResponseDto& answer) override;
    void ForgetPlayer() override;

protected:
    void OnFirstFrame() override;
    void OnPause(bool paused) override;

private:
    void ListenTo(CorvexStore& store);
    bool IsOffer(const std::string& product) const;
    void OnProductSelected(std::string id);
    void OnPurchaseComplete(std::string product, bool isActualSale);
    void OnPaid(const StoreReceipt& receipt);
    /// Where they have paid, the player is waiting for what they have bought, and is told at once. Elsewhere the notice
    /// waits until it covers no other message and no race.
    void TellInTurn(const std::string& transaction, const Ref<ScreenBase>& shop);
    /// Does nothing when no purchase is running.
    void EndPurchase(GameEventCode how);
    /// Sends the sales of the player who is logged in.
    void PostReceipts();
    void PostToServer(const std::string& player, const StoreReceipt& receipt);
    void OnServerAnswer(const StoreReceipt& receipt, const Json& answer);

    Use<IKeyedNetworkRequestHandler> m_requests;
    Use<IScreenManager> m_screenManager;
    std::vector<std::shared_ptr<ProductData>> m_products;
    bool m_waitingForProductList = true;
    std::string m_purchaseProductID;  // empty when no purchase is running
    std::string m_account;            // the player whose sales the shop delivers
    /// Sales that the server hasn't confirmed, by the id of the player who has paid.
    std::map<std::string, std::vector<StoreReceipt>> m_unpostedReceipts;
    std::set<std::string> m_uncredited;  // the transactions that the server hasn't answered yet
    Ref<PopupBase> m_notice;             // tells the player to wait for them
    /// The server has answered that a part of the game is closed, which tells the player and syncs the game anew. Sales
    /// that wait then stay with the shop until the next purchase or start, or until the player comes back to the
    /// window, or else that would go on for ever.
    bool m_areSalesClosed = false;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
