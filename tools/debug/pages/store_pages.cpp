// The debug pages of the store: the server's offers, and what the platform's shop sells.
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/store/currency/products.h"
#include "features/store/offers/home/ui_offer_panel.h"
#include "features/store/offers/player_offers.h"
#include "foundation/events/event_router.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/services/corvex_store.h"
#include "platform/store/local_billing.h"
#include "platform/store/store_revenue.h"
#include "player/prefs_of_player.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

// ---- Offers

void DrawShownFlag(const std::string& label, const char* key) {
    // Both flags use the same button label, so the key is what tells their rows apart.
    DebugRow row(key);
    row.Text(Format("{0}{1}", label, PrefsOfPlayer::HasKey(key)), 16);
    // The presence of the key alone counts as "shown"; its stored value is never read. The test
    // comes first, so the button isn't drawn while there is nothing to reset.
    if (PrefsOfPlayer::HasKey(key) && row.Button("Reset ?")) {
        PrefsOfPlayer::DeleteKey(key);
    }
}

// The receipt may be null, and then only the offer's own data is drawn. A receipt adds either its
// claims or, if it hasn't been triggered, a note saying so.
void DrawOffer(const OfferData& offer, const ReceiptData* receipt) {
    DebugLine("Guid: {0}", offer.Guid);
    DebugLine("CardPackGuid: {0}", offer.CardPackGuid);
    DebugLine("Description: {0}", offer.Description);
    DebugFacts({Format("Type: {0}", offer.OfferType), Format("Version: {0}", offer.Version),
                Format("Priority: {0}", offer.Priority), Format("CashCost: {0}", offer.CashCost()),
                Format("GoldCost: {0}", offer.GoldCost()), Format("Duration: {0}", offer.Duration),
                Format("MaxClaims: {0}", offer.MaxClaims), Format("MinTriggerRQ: {0}", offer.MinTriggerRQ),
                Format("MaxTriggerRQ: {0}", offer.MaxTriggerRQ), Format("MinTriggerGold: {0}", offer.MinTriggerGold),
                Format("MaxTriggerGold: {0}", offer.MaxTriggerGold), Format("IsKilled: {0}", offer.IsKilled),
                Format("StartDateTime: {0}", DebugTime(offer.StartDateTime)),
                Format("ExpiryDateTime: {0}", DebugTime(offer.ExpiryDateTime)),
                Format("IsHomeScreenOffer: {0}", offer.ShowOnHomeScreen)});
    if (receipt && receipt->IsTriggered) {
        DebugFacts({Format("NumTimesClaimed: {0}", receipt->NumTimesClaimed),
                    Format("TriggeredDateTime: {0}", DebugTime(receipt->TriggeredDateTime))});
    } else if (receipt) {
        // Without the backslash the text would contain the trigraph for "|", which some compilers
        // replace. The text on screen is the same.
        DebugLine("Recipt received, but offer not triggered yet?\?!!");
    }
}

void DrawOffers(PlayerOffers& offers) {
    // The second argument enables the button, so no further request can be sent from here while a
    // refresh is running. The offers below are drawn from what is there now, not from the answer.
    if (ImmediateGui::Button("Refresh offers and receipts", !offers.IsRefreshing())) {
        Route(GameEventCode::Network_RequestOffers);
    }
    DrawShownFlag("Starter Offer Shown Flag: ", StarterOffers::kTutorialSpecialOfferShownKey);
    DrawShownFlag("Tutorial Lockbox Shown Flag : ", UIOfferPanel::kTutorialLockedBoxShownKey);
    // With the feature set off, the condition ends before the row is made, so neither the text nor
    // the button appears.
    if (FeatureSetManager::HomeScreenOfferPopups() &&
        DebugRow().Text("Seen HomeScreen Offers", 16).Button("Reset Player Prefs (needs Restart)")) {
        PrefsOfPlayer::DeleteKey(HomeScreenOffersHelper::kSeenHomeScreenOfferGuidsKey);
    }
    // Declared outside the loop because all the offers' folds share this one row.
    DebugRow folds;
    for (const std::shared_ptr<OfferData>& offer : offers.AllOffers()) {
        ImmediateGui::Group group(offer->Guid.ToString());  // because several offers may have the same name
        // The lambda refers to variables of this pass, so it is good only for a call made within
        // the pass. The raw receipt pointer stays valid during DrawOffer, since what
        // GetOfferReceipt returns lives until the end of that full expression.
        DebugPanel::Foldable(
            folds, offer->Name(), [&] { DrawOffer(*offer, offers.GetOfferReceipt(*offer).get()); },
            offer->AnalyticsName);
    }
}
const DebugPage s_offers("Offers", DebugPage::Store, &DrawOffers);

// ---- Products

void DrawPurchaseCounts() {
    DebugRow row;
    row.Text(Format("Purchases: {0}, of cash: {1}, of gold: {2}", Products::NumProductsPurchased(),
                    Products::NumCashProductsPurchased(), Products::NumGoldProductsPurchased()));
    if (row.Button("Clear Purchase Counts")) {
        // The counts are read through Products but cleared by deleting their stored keys directly.
        // These strings therefore have to match the names under which the counts are stored.
        for (const char* key : {"NumProductsPurchased", "NumCashProductsPurchased", "NumGoldProductsPurchased"}) {
            CorvexPlayerPrefs::DeleteKey(key);
        }
    }
}

void DrawProduct(const StoreProduct& product) {
    const std::string& id = product.m_sProductIdentifier;
    DebugRow row(id);
    // The panel closes before the event goes out, so that it doesn't cover what the purchase
    // opens.
    if (row.Button("Buy")) {
        DebugPanel::Close();
        Route(UIEventCode::Product_Selected, id);
    }
    // Reports a failed purchase without starting one, which exercises just the handling of the
    // failure.
    if (row.Button("Fail")) {
        DebugPanel::Close();
        Route(GameEventCode::Products_StorePurchaseFailed, id);
    }
    // The net revenue is optional. Without it a question mark follows the currency symbol, as in
    // "(net $?)".
    row.Text(Format("=> {0:N0} x {1} for {2} (net {3}{4}) - Store sPrice = {5}", product.m_nQuantity, id,
                    product.m_sFormattedPrice, product.m_sCurrencySymbol,
                    StoreRevenue::Get().CalculateIAPNetRevenue(product.m_sPrice).value_or("?"), product.m_sPrice));
}

void DrawProducts(Products& products) {
    // The products parameter serves only this check; the list further down comes from CorvexStore.
    if (!products.IsStoreSetup()) {
        return DebugHint("The shop hasn't sent its products yet.");
    }
    StoreRevenue& revenue = StoreRevenue::Get();
    // The tax rate is a fraction, hence the factor 100: 0.175 is shown as 17.5%.
    DebugLine("Store Country: {0} ({1}) Tax Rate: {2:0.##}% USD exchange rate: {3} GBP exchange rate: {4}",
              revenue.CountryCode(), CorvexStore::Get()->CurrencyCode(), revenue.SalesTaxRate() * 100,
              StoreRevenue::ExchangeRate("USD"), StoreRevenue::ExchangeRate("GBP"));
    using enum BillingAnswer;
    // LocalBilling has to be on the same object as the store, where Find looks for it. The choice
    // is stored in its settings and so isn't tied to this page being open.
    DebugChoice(
        "Purchases end with", CorvexStore::Get()->Owner().Find<LocalBilling>()->Settings().answer,
        {{"What the player says", Ask}, {"Payment", Buy}, {"Payment a minute later", PayLater}, {"Failure", Fail}});
    DrawPurchaseCounts();
    for (const auto& [id, product] : CorvexStore::Get()->GetProductList()) {
        DrawProduct(*product);
    }
}
const DebugPage s_products("Products", DebugPage::Store, &DrawProducts);

}  // namespace

}  // namespace gridlane
