/*
 * Builds the product list from the design table, hands it to the store, and then carries each
 * purchase along two separate paths. On the first path, a selection sets m_purchaseProductID, and
 * the first store callback that ends the purchase empties it again. On the second, each receipt is
 * filed in m_unpostedReceipts under the paying account, posted to the server, and confirmed with
 * the store only after a usable answer. A receipt can therefore arrive and be credited while no
 * purchase is running. m_uncredited links the second path to the notice that asks the player to
 * wait.
 */
#include "features/store/currency/products.h"

#include <algorithm>
#include <utility>

#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/module_table.h"
#include "contracts/network/request.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/scene/call_later.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "network/corvex_backend.h"
#include "network/formatters/record_formatter.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "platform/device_facts.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"
#include "platform/time/time_utils.h"
#include "player/products/product_list.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(Products)

namespace {

const bool s_registered = ModuleTable::Register<Products>();

constexpr int kReceiptRefused = 400;
constexpr double kSecondsUntilNextTry = 5;

void ShowRestoreDialog(std::string_view messageKey) {
    SystemDialog::ShowSystemDialog(Localisation::Localise("RESTORE_PURCHASES_TITLE"),
                                   Localisation::Localise(messageKey), Localisation::Localise("BUTTON_OK"), "",
                                   nullptr);
}

}  // namespace

void Products::OnFirstFrame() {
    CorvexStore& store = *CorvexStore::Get();
    // The callbacks are attached before the product list is requested, so StoreSetup can't fire
    // unheard, even if the store answers at once.
    ListenTo(store);
    store.RemoveAllProducts();
    for (const ProductRow& row : DesignTable<ProductList>()->Rows()) {
        // The list and the store share one ProductData per row. The list keeps the order of the
        // table, which decides what GetProductForQuantity finds first.
        store.AddProduct(m_products.emplace_back(std::make_shared<ProductData>(row))->CorvexStoreProduct());
    }
    store.RequestProductList(true);
    m_subscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::Product_Selected}, &Products::OnProductSelected);
}

void Products::ListenTo(CorvexStore& store) {
    // Sales close only if a receipt still awaits its answer; otherwise |= leaves the flag as it
    // was. Only OnPaid and OnPause open them again.
    CorvexBackend::Get()->EndpointDisabled.Add(this, [this] { m_areSalesClosed |= !m_uncredited.empty(); });
    store.StoreSetup.Add(this, [this] { m_waitingForProductList = false; });
    store.PurchaseStart.Add(this,
                            [](std::string product) { Route(GameEventCode::Products_StorePurchaseStarted, product); });
    store.PurchaseReceiptReceived.Add(this, [this](const StoreReceipt& receipt) { OnPaid(receipt); });
    store.PurchaseComplete.Add(this, &Products::OnPurchaseComplete);
    store.PurchaseHasFailed.Add(this, [this] { EndPurchase(GameEventCode::Products_StorePurchaseFailed); });
    store.PurchaseDeferred.Add(this,
                               [this](std::string) { EndPurchase(GameEventCode::Products_StorePurchaseDeferred); });
    // Unlike EndPurchase, this reports a cancellation even when no purchase is running, and
    // empties the id before the event goes out.
    store.PurchaseIsCancelled.Add(this, [this] {
        Route(GameEventCode::Products_StorePurchaseCancelled, std::exchange(m_purchaseProductID, ""));
    });
    store.RestoreStarted.Add(this, [] { ShowRestoreDialog("RESTORE_PURCHASES_MESSAGE"); });
    store.RestoreFailed.Add(this, [] { ShowRestoreDialog("RESTORE_PURCHASES_FAILED_MESSAGE"); });
}

/// What the last player has paid for stays with the shop until they are back.
void Products::ForgetPlayer() {
    // A notice still due for the last player finds its transaction gone and stays closed.
    // m_unpostedReceipts is kept, because it is sorted by player.
    m_uncredited.clear();
}

void Products::OnBootSynced(const GameSyncResponseDto& /*answer*/) {
    // m_account comes first, because OnPaid files receipts under it: one delivered from within
    // SetAccount would otherwise go to the previous player.
    m_account = CorvexBackend::Get()->UserId();
    CorvexStore::Get()->SetAccount(m_account);
    PostReceipts();
}

void Products::OnPause(bool paused) {
    if (!paused) {
        m_areSalesClosed = false;
        PostReceipts();
    }
}

std::shared_ptr<ProductData> Products::GetProductForID(const std::string& product) const {
    auto found = std::ranges::find(m_products, product, &ProductData::ProductId);
    return found == m_products.end() ? nullptr : *found;
}

std::shared_ptr<ProductData> Products::GetProductForQuantity(ProductType type, int quantity) const {
    // Takes the first match in table order, not the closest one. With quantities 100, 500 and
    // 1200, a request for 300 gives 500; if 1200 stood before 500, it would give 1200.
    auto found = std::ranges::find_if(
        m_products, [&](const auto& product) { return product->Type() == type && product->Quantity() >= quantity; });
    return found == m_products.end() ? nullptr : *found;
}

bool Products::IsOffer(const std::string& product) const {
    auto found = GetProductForID(product);
    return found && found->Type() == ProductType::Other;
}

// When online, the dialogs come from the RestoreStarted and RestoreFailed callbacks, and restored
// products arrive in OnPurchaseComplete with isActualSale false.
void Products::RestorePurchases() {
    if (DeviceFacts::IsInternetAvailable()) {
        CorvexStore::Get()->RestorePurchases();
    } else {
        ShowRestoreDialog("RESTORE_PURCHASES_FAILED_MESSAGE");
    }
}

void Products::SetAttribute(const std::string& text) {
    size_t dot = text.find('.');
    // In "gold_1_Quantity.500" the first dot is at 15 and the last underscore before it at 6,
    // which gives "gold_1", "Quantity" and "500". Product ids may thus contain underscores, and
    // values may contain dots and underscores. Text without a dot, without an underscore before
    // it, or with an unknown product is ignored.
    size_t bar = dot == std::string::npos ? dot : text.rfind('_', dot);
    if (auto product = bar == std::string::npos ? nullptr : GetProductForID(text.substr(0, bar))) {
        product->SetABTestData(text.substr(bar + 1, dot - bar - 1), text.substr(dot + 1));
    }
}

void Products::OnProductSelected(std::string id) {
    if (!m_purchaseProductID.empty() || !GetProductForID(id) || !CorvexStore::Get()->IsStoreSetup()) {
        return;
    }
    // The id is set before the store is called, so that a callback from within the call finds it.
    // If such a callback has already ended the purchase, the EndPurchase below does nothing, and
    // the failure is reported once.
    m_purchaseProductID = id;
    if (!CorvexStore::Get()->StartPurchaseStoreProduct(id)) {
        EndPurchase(GameEventCode::Products_StorePurchaseFailed);
    }
}

void Products::OnPurchaseComplete(std::string product, bool isActualSale) {
    if (!isActualSale) {
        Route(GameEventCode::Products_StorePurchaseRestored, product);
    } else if (product == m_purchaseProductID) {  // otherwise this is the payment of an earlier purchase
        EndPurchase(GameEventCode::Products_StorePurchaseComplete);
    }
}

void Products::EndPurchase(GameEventCode how) {
    if (!m_purchaseProductID.empty()) {
        // The id is cleared after the event, so a listener that runs inside Route can still ask
        // which product it was.
        Route(EnumValue(how), m_purchaseProductID);
        ClearPurchase();
    }
}

void Products::OnPaid(const StoreReceipt& receipt) {
    m_unpostedReceipts[m_account].push_back(receipt);
    // A new payment opens sales again, so older receipts of the same player that were held back go
    // out with it.
    m_areSalesClosed = false;
    PostReceipts();
    // A payment that is approved late finds the player at something else.
    Ref<ScreenBase> shop = receipt.m_sProductID == m_purchaseProductID ? m_screenManager->TopScreen() : nullptr;
    // The timer starts for every receipt; whether a notice is still needed is checked when it
    // would open. A null shop means that the payment doesn't belong to the running purchase, so
    // the notice takes its turn.
    CallLater(*this, kSecondsWithoutNotice, [this, id = receipt.m_sTransactionID, shop] { TellInTurn(id, shop); });
}

void Products::TellInTurn(const std::string& transaction, const Ref<ScreenBase>& shop) {
    auto tell = [this, transaction] {
        // Checked at the last moment, because the server may answer while the notice waits its
        // turn.
        if (m_uncredited.contains(transaction)) {
            TellToWait();
        }
    };
    Ref<PopupBase> popup = m_screenManager->TopPopup();
    bool isMessageOpen = popup && popup->Owner().Name() == "MessagePopup";  // a second one wouldn't open
    if (m_screenManager->TopScreen() == shop && !isMessageOpen) {
        tell();
    } else {
        Game::Find<IInterruptions>()->InTurn(Interruption::Journey, WhileAlive(this, tell));
    }
}

void Products::TellToWait() {
    m_screenManager->OpenPopup("MessagePopup", Localisation::Localise("PAYMENT_ON_ITS_WAY"),
                               WhileAlive(this, [this](PopupBase& notice) { m_notice = &notice; }));
}

void Products::PostReceipts() {
    if (m_areSalesClosed) {
        return;
    }
    const std::string player = CorvexBackend::Get()->UserId();  // while these are sent, another player may log in
    // The list is emptied before anything is sent. Failed receipts can then be put back without
    // disturbing this loop, and a second call doesn't send again what is still under way: with A
    // and B unanswered, a new sale C goes out alone.
    for (const StoreReceipt& receipt : std::exchange(m_unpostedReceipts[player], {})) {
        m_uncredited.insert(receipt.m_sTransactionID);
        PostToServer(player, receipt);
    }
}

void Products::PostToServer(const std::string& player, const StoreReceipt& receipt) {
    Game::SetRequestContext(RequestAnalyticsContext::IAP_real_money, receipt.m_sProductID, receipt.m_sProductID);
    RequestMessage message = RequestMessage::Of(CompletePurchaseRequest{
        receipt.m_sProductID, receipt.m_sTransactionID, TimeUtils::BuildJavaScriptTimeString(receipt.m_paidAt)});
    // Both callbacks hold copies of the receipt, since the list it comes from is gone once the
    // loop in PostReceipts ends.
    auto answered = [this, receipt](const Json& answer) { OnServerAnswer(receipt, answer); };
    auto failed = [this, player, receipt](int status, const std::string& message) {
        m_unpostedReceipts[player].push_back(receipt);  // the shop itself would deliver it again only at the next start
        if (status != kReceiptRefused) {
            // The transaction stays in m_uncredited, so the player can still be told to wait. If
            // two receipts fail together, the first timer sends both and the second finds an empty
            // list.
            CallLater(*this, kSecondsUntilNextTry, [this] { PostReceipts(); });
        } else {
            // No timer is set here, but the receipt is back in the list and goes out with the next
            // PostReceipts, whatever calls it.
            m_uncredited.erase(receipt.m_sTransactionID);
            Route(GameEventCode::Products_StorePurchaseValidateFailed,
                  StorePurchaseValidateFailedData{receipt.m_sProductID, message});
        }
    };
    m_requests->NetworkRequest(kCompletePurchaseEndPoint, message.payload, WhileAlive(this, answered),
                               WhileAlive(this, failed), true, true);
}

void Products::OnServerAnswer(const StoreReceipt& receipt, const Json& answer) {
    m_uncredited.erase(receipt.m_sTransactionID);
    // With two payments open, the first answer leaves the notice up and the second closes it.
    if (m_notice && m_uncredited.empty()) {
        m_notice->ClosePopup();
    }
    // The profile and the balances in the answer have already been applied by the request handler.
    if (!answer.is_object() || !answer.contains("user")) {
        // Returns without confirming, so the transaction stays unfinished with the store.
        DebugUtils::LogError(this, "The answer for the purchase of " + receipt.m_sProductID + " has no user");
        return;
    }
    if (IsOffer(receipt.m_sProductID)) {
        Route(GameEventCode::Network_RecievedIAPCards, ReadRecord<ClaimOfferResponseDto>(answer.dump()));
    }
    // Confirming comes last, because it ends the sale for the store. Done before the server's
    // answer, it could lose a paid sale if the game stopped in between.
    CorvexStore::Get()->ConfirmTransaction(receipt.m_sTransactionID);
}

}  // namespace gridlane
