/*
 * Leads router events to the store: requests to open it, changes of its offers and screen
 * transitions. The first opening or refresh that finds a configuration builds the store manager,
 * and FillShelves then adds the offers it lacks. Two lists of ids steer this: one holds what was
 * added in this run, the other what the player's file held, which decides what counts as new.
 * ForgetPlayer drops the manager and both lists, so handlers that need a manager check for it
 * first.
 */
#include "features/store/store_context.h"

#include <algorithm>

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/game/same_player.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/program.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/store/offers/player_offers.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "features/store/screen/store_manager.h"
#include "features/store/screen/ui_store_screen.h"
#include "foundation/events/event_router.h"
#include "foundation/guid_json.h"
#include "foundation/text/object_file_serialiser.h"
#include "network/records/boot_sync_records.h"
#include "network/records/sold_pack_records.h"
#include "platform/data_folder.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/player_file.h"

namespace gridlane {

DESCRIBED(StoreContext)

namespace {

constexpr double kPatience = 4;  // seconds after which the player wonders whether the tap has counted

using SyncedOffersSerialiser = ObjectFileSerialiser<std::vector<GUID>>;

const bool s_registered = ModuleTable::Register<StoreContext>();

const PlayerFile s_syncedOffers("UpdatedStoreSyncedOffers_*");

}  // namespace

void StoreContext::OnCreated() {
    m_purchaseFlowHandler = std::make_shared<PurchaseFlowHandler>();
    // The errand asks for the handler when it runs, not now, because ForgetPlayer puts a new one
    // in its place. It returns false if the store context is gone by then.
    Program::AddLastErrand([store = Ref(this)] { return store && store->PurchaseFlow().ReportOpenings(); });
    m_routerSubscriptions.Listen(this, {GameEventCode::Store_RequestStoreScreen}, &StoreContext::OnStoreScreenRequest);
    m_routerSubscriptions.Listen(this, {GameEventCode::Store_RequestOfferOrUpsellPopup},
                                 &StoreContext::OnRequestOfferOrUpsellPopup);
    // The two subscriptions above serve both kinds of store, those below just the one with tabs.
    if (!FeatureSetManager::UpdatedStore()) {
        return;
    }
    m_routerSubscriptions.Listen(this, {UIEventCode::Screen_WillTransitionIn}, &StoreContext::OnScreenWillTransitionIn);
    m_routerSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedOut},
                                 &StoreContext::OnScreenHasTransitionedOut);
    m_routerSubscriptions.Listen(this, {GameEventCode::Network_RefreshedOffers}, &StoreContext::OnOffersRefreshed);
    m_routerSubscriptions.Listen(this, {GameEventCode::PlayerOffers_OfferTriggered}, &StoreContext::OnOfferTriggered);
    m_routerSubscriptions.Listen(
        this,
        {GameEventCode::PlayerOffers_OfferClaimed, GameEventCode::Products_StorePurchaseComplete,
         GameEventCode::Products_StorePurchaseDeferred},
        &StoreContext::OnOfferClaimed);
    m_routerSubscriptions.Listen(this, {GameEventCode::PlayerOffers_OfferExpired}, &StoreContext::OnOfferExpired);
    m_routerSubscriptions.Listen(this, {GameEventCode::Network_SocialUserProfileHasChanged},
                                 &StoreContext::LoadSyncedOffers);
    StartRoutine(AwaitFreeContent());
}

void StoreContext::ForgetPlayer() {
    // An opening that still waits for offers would otherwise go on after the logout and build a
    // manager for the next player.
    StopRoutine(m_opening);
    m_purchaseFlowHandler = std::make_shared<PurchaseFlowHandler>();
    m_storeManager = nullptr;
    m_syncedOffers.clear();
    // Without a value, not merely empty: this makes the next FillShelves read the file of the
    // player who is logged in then.
    m_previouslySyncedOffers.reset();
    RefreshStoreButtonNotificationDot();
}

void StoreContext::OnBootSynced(const GameSyncResponseDto& answer) {
    m_purchaseFlowHandler->OnUnopenedPacks(*answer.soldPacks);
}

void StoreContext::OnFrame() {
    m_purchaseFlowHandler->OnFrame();
}

bool StoreContext::IsPackOnItsWay() const {
    const auto* olderStore = m_screenManager->TopScreen().As<UICardPackStoreScreen>();
    return m_purchaseFlowHandler->IsBusy() || m_screenManager->TopPopup().As<UICardPackPurchasePopupBase>() ||
           (olderStore && olderStore->CardPackOpeningInProgress());
}

void StoreContext::ShowCardPack(const std::shared_ptr<CardPackData>& pack, const std::string& source,
                                const CardRecordList& cards, std::function<void()> onClosed) {
    // Runs when the opening has ended, seen or not. The cards go to the deck in both cases; an
    // unseen pack is also handed to the purchase flow to be opened later. The caller's onClosed
    // comes last, so it finds both steps done.
    auto ended = [this, pack, cards, onClosed = std::move(onClosed)](bool isSeen) {
        PackPurchase::AddToDeck(cards);
        if (!isSeen) {
            m_purchaseFlowHandler->OpenLater(pack, cards);
        }
        if (onClosed) {
            onClosed();
        }
    };
    CardPackPopupPurchaseControllerFactory::OpenPack(pack, nullptr, source, cards, ForThisPlayer(ended));
}

// ---- The ways in

void StoreContext::OnStoreScreenRequest(const Param& where) {
    if (!FeatureSetManager::UpdatedStore()) {
        m_screenManager->Show<UICardPackStoreScreen>();
        return;
    }
    const auto* payload = where.As<StoreDeeplinkPayload>();
    // A second request replaces one that is still waiting, so a single opening runs at a time and
    // the latest destination wins.
    StopRoutine(m_opening);
    m_opening = StartRoutine(OpenStore(payload ? *payload : StoreDeeplinkPayload()));
}

Routine StoreContext::OpenStore(StoreDeeplinkPayload where) {
    auto hasCatalogue = [this] { return m_offers->GetStoreConfig() && m_offers->NetworkReceiptsReceived(); };
    if (!hasCatalogue()) {
        Route(GameEventCode::Network_RequestOffers);
    }
    // Both waits below share this one deadline. If the request comes at 10 s, it is 14 s: a
    // refresh that ends at 13 s leaves 1 s for the offers to become displayable, and one that
    // takes until 14 s leaves none.
    double latest = Clock::UnscaledTime() + kPatience;
    AWAIT(Until([&] { return !m_offers->IsRefreshing() || Clock::UnscaledTime() >= latest; }));
    // A manager from earlier in the run already has its configuration, so the store opens with
    // what it holds even if the refresh is late. Without one, the configuration must be there,
    // since FillShelves dereferences it to build the manager.
    if (!m_storeManager) {
        if (!hasCatalogue()) {
            m_screenManager->OpenPopup("ConfirmationPopup", Localisation::Localise("STORE_UNREACHABLE"));
            co_return;
        }
        // Offers that begin later are added to the open store.
        AWAIT(Until([&] { return m_offers->CanOffersBeDisplayed() || Clock::UnscaledTime() >= latest; }));
    }
    FillShelves();
    m_storeManager->OpenStoreScreen(where);
    // This writes the file but leaves m_previouslySyncedOffers as it was, so offers that are new
    // in this run aren't compared with the list just saved.
    SaveSyncedOffers();
}

void StoreContext::OnRequestOfferOrUpsellPopup(const Param& what) {
    // A single item needs the manager for its confirmation popup and is passed over without one. A
    // pack can be previewed either way: by the manager if it exists, otherwise by the popup
    // factory.
    if (auto item = what.Share<StoreSingleItem>(); item && m_storeManager) {
        m_storeManager->ShowPurchaseConfirmationPopup(item, false);
    } else if (auto pack = what.Share<CardPackData>(); pack && m_storeManager) {
        m_storeManager->ShowPreviewPack(pack);
    } else if (pack) {
        CardPackPopupPurchaseControllerFactory::OpenPreview(pack);
    }
}

// ---- The shelves

void StoreContext::OnOffersRefreshed() {
    if (m_offers->GetStoreConfig()) {
        FillShelves();
        m_storeManager->RefreshStoreScreen();
    }
}

// Can be called repeatedly: the manager is built once, and offers already in m_syncedOffers are
// skipped. While there is no manager, the caller must make sure that a configuration exists.
void StoreContext::FillShelves() {
    if (!m_storeManager) {
        m_storeManager = std::make_shared<StoreManager>(*m_offers->GetStoreConfig(),
                                                        std::make_shared<StoreScreenPrefabPoolManager>(Owner()));
    }
    if (!m_previouslySyncedOffers) {
        LoadSyncedOffers();
    }
    // If there is no list of offers yet, nothing is added. An offer without a pack isn't recorded
    // either, so a later call can still add it once it has one.
    for (const std::shared_ptr<OfferData>& offer : m_offers->AvailableOffers().value_or(OfferList())) {
        if (offer->Pack() && std::ranges::count(m_syncedOffers, offer->Guid) == 0) {
            m_syncedOffers.push_back(offer->Guid);
            // The last argument is true for an offer that the player's file didn't list. If the
            // file held A, and A and B are available, A is added with false and B with true.
            m_storeManager->AddOffer(offer, offer->Pack(),
                                     std::ranges::count(*m_previouslySyncedOffers, offer->Guid) == 0);
        }
    }
    RefreshStoreButtonNotificationDot();
}

/// Updates the store at once, even while it is open, when an offer begins.
void StoreContext::OnOfferTriggered() {
    // Without a manager there is nothing to update; the offer is picked up when the shelves are
    // first filled.
    if (m_storeManager) {
        OnOffersRefreshed();
    }
}

void StoreContext::OnOfferClaimed() {
    if (m_storeManager) {
        m_storeManager->RefreshStoreScreen();
    }
}

void StoreContext::OnOfferExpired(OfferData& offer) {
    if (m_storeManager) {
        m_storeManager->RemoveOffer(offer);
        // With its id gone, FillShelves adds the offer again if it returns. The list from the file
        // isn't touched, so an offer that was in it comes back as one already known. The next save
        // omits the id unless the offer has returned by then.
        std::erase(m_syncedOffers, offer.Guid);  // a box may come back
        RefreshStoreButtonNotificationDot();
    }
}

// ---- The dot

/// Sees when a box can be opened.
Routine StoreContext::AwaitFreeContent() {
    while (true) {
        AWAIT(Seconds(1));
        // The flag keeps this from sending the same event each second. The loop just turns the
        // announcement on; it is taken back when another caller refreshes the dot after the free
        // content has gone.
        if (!m_isFreeContentAnnounced && HasFreeContent()) {
            RefreshStoreButtonNotificationDot();
        }
    }
}

void StoreContext::OnScreenWillTransitionIn(ScreenBase& screen) {
    if (screen.As<UIHomeScreen>()) {
        RefreshStoreButtonNotificationDot();
    }
}

void StoreContext::OnScreenHasTransitionedOut(ScreenBase& screen) {
    if (screen.As<UIStoreScreen>() && m_storeManager) {  // it is gone if another player has logged in meanwhile
        // Some offers may have begun while the store was open.
        SaveSyncedOffers();
        RefreshStoreButtonNotificationDot();
    }
}

bool StoreContext::HasFreeContent() const {
    return m_storeManager && m_storeManager->HasFreeContentAvailable();
}

// Free content takes precedence over new content. With neither, or without a manager, the event
// carries an empty text.
void StoreContext::RefreshStoreButtonNotificationDot() {
    m_isFreeContentAnnounced = HasFreeContent();
    std::string text;
    if (m_isFreeContentAnnounced) {
        text = Localisation::Localise("PRODUCT_FREE");
    } else if (m_storeManager && m_storeManager->GetNewContentAvailableCount() > 0) {
        text = Localisation::Localise("EVENTS_NEW");
    }
    Route(UIEventCode::BottomBar_RefreshStoreButtonNotificationDot, text);
}

// ---- What the player has seen

std::optional<std::filesystem::path> StoreContext::SyncedOffersFile(const std::string& userId) {
    return PlayerFile::MayHold(userId)
               ? std::optional(DataFolder::Path() / ("UpdatedStoreSyncedOffers_" + userId + ".dat"))
               : std::nullopt;
}

// Sets a value even when the user id gives no file name: the list is then empty and the offers
// count as new. FillShelves relies on this, as it dereferences the optional right after the call.
void StoreContext::LoadSyncedOffers() {
    auto file = SyncedOffersFile(m_loginService->UserId());
    m_previouslySyncedOffers = file ? SyncedOffersSerialiser::LoadOrDefault(*file) : std::vector<GUID>();
}

// The file is chosen by the id of whoever is logged in now, so the list must belong to that
// player. ForgetPlayer clears it for this reason, and the transition handler doesn't save once the
// manager is gone.
void StoreContext::SaveSyncedOffers() const {
    if (auto file = SyncedOffersFile(m_loginService->UserId())) {
        SyncedOffersSerialiser::SaveIfPossible(*file, m_syncedOffers);
    }
}

}  // namespace gridlane
