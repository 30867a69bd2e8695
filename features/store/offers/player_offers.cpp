/*
 * Keeps the player's offers and receipts in step with the server and answers questions about them.
 * A refresh asks for both at once, applies the receipts before the offers, adds the shop's
 * unfinished purchases and ends with an availability check. The last offers are saved with their
 * checksum, so a later answer may leave the list out. Everything that belongs to one player sits
 * in m_player, which is replaced as a whole when the player is forgotten.
 */
#include "features/store/offers/player_offers.h"

#include <algorithm>
#include <functional>
#include <limits>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/reply.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "features/store/screen/store_config.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/formatters/record_formatter.h"
#include "network/records/saved_records.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/services/corvex_store.h"
#include "player/prefs_of_player.h"

namespace gridlane {

DESCRIBED(PlayerOffers)

namespace {

constexpr const char* kPacksEndpoint = "activeoffers";
constexpr const char* kSaveKey = "OffersData";

const bool s_registered = ModuleTable::Register<PlayerOffers>();

/// Also returns null when the saved offers can't be read. The server then sends them again.
std::shared_ptr<OffersSaveData> LoadSavedOffers() {
    try {
        return ReadRecord<OffersSaveData>(CorvexPlayerPrefs::GetString(kSaveKey, "null"));
    } catch (const std::exception&) {
        return nullptr;
    }
}

// Offers and checksum are written as one record, so the checksum sent with the next request
// belongs to the very offers that can be restored from here.
void SaveOffers(const ActiveOffersResponseDto& answer) {
    OffersSaveData save;
    save.OffersDtoData = answer.offers;
    save.OffersHash = answer.offersChecksum;
    CorvexPlayerPrefs::SetString(kSaveKey, WriteRecord(save));
}

}  // namespace

void PlayerOffers::OnCreated() {
    m_subscriptions.Listen(this, {GameEventCode::Network_RequestOffers}, &PlayerOffers::OnRequestRefreshOffers);
    m_subscriptions.Listen(this, {UIEventCode::Offer_Trigger}, &PlayerOffers::OnOfferTrigger);
    m_subscriptions.Listen(this, {UIEventCode::Offer_Claim}, &PlayerOffers::OnOfferClaim);
    m_subscriptions.Listen(this, {GameEventCode::Store_StoreItemPurchaseResult},
                           &PlayerOffers::OnStoreItemPurchaseResult);
    m_subscriptions.Listen(this, {UIEventCode::Social_FacebookLike}, &PlayerOffers::OnFacebookLike);
    m_subscriptions.Listen(this, {GameEventCode::Network_RecievedIAPCards}, &PlayerOffers::OnReceivedIAPCards);
    m_subscriptions.Listen(
        this, {GameEventCode::Products_StorePurchaseComplete, GameEventCode::Products_StorePurchaseDeferred},
        &PlayerOffers::OnSold);
    ListenForStarterOffer();
    CorvexStore::Get()->StoreSetup.Add(this, &PlayerOffers::OnCorvexStoreSetup);
}

// Runs at creation and again for each new player. It starts from an empty subscription, so a
// player whose prefs already hold the key ends up without one, and the old one is never kept
// beside a new one.
void PlayerOffers::ListenForStarterOffer() {
    m_starterOfferSubscription = {};
    if (!PrefsOfPlayer::HasKey(StarterOffers::kTutorialSpecialOfferShownKey)) {
        m_starterOfferSubscription = EventRouter::Global().Subscribe(
            this,
            {GameEventCode::Ftue_LessonCompleted, GameEventCode::Network_ReceivedCampaignBossCardPrize,
             AnalyticsEventCode::Match_Result},
            &PlayerOffers::TryTriggerStarterOffer);
    }
}

void PlayerOffers::OnFrame() {
    // A running refresh ends with a check of its own, and out-of-date data has to be reloaded
    // first. CheckForAvailableOffers sets the next time itself, even when it returns early, so
    // this doesn't call it in every frame.
    if (!IsRefreshing() && !m_freshness.IsOutOfDate() && Clock::UnscaledTime() >= m_nextAvailabiltyCheckTime) {
        CheckForAvailableOffers(false);
    }
}

void PlayerOffers::ForgetPlayer() {
    // The routines stop before the state is replaced. Otherwise one that still waits for a reply
    // could write the old player's offers or receipts into the new state.
    StopAllRoutines();
    m_player = {};
    ListenForStarterOffer();
}

// ---- The catalogue

void PlayerOffers::OnRequestRefreshOffers() {
    // A request that comes during a refresh is dropped, not queued, so two refreshes never write
    // to the same lists.
    if (!IsRefreshing()) {
        m_refreshing = StartRoutine(RefreshOffersAndReceipts());
    }
}

Routine PlayerOffers::RefreshOffersAndReceipts() {
    // Called only when something is missing: a reply that did arrive lacks the key, and a failed
    // one is described by its status code and message.
    auto complain = [this](const std::string& method, const auto& reply, const std::string& key) {
        std::string why =
            reply ? "did not receive the response key: " + key : FailureText(reply.StatusCode(), reply.Message());
        DebugUtils::LogError(this, Format("PlayerOffers:{0} - {1}", method, why), method);
    };
    // Needed twice: its checksum tells the server what the game already has, and its offers stand
    // in when the answer contains none.
    std::shared_ptr<OffersSaveData> saved = LoadSavedOffers();
    // While this is false, the availability check returns early, and CanOfferBeClaimed accepts
    // only offers whose receipt is already known.
    m_player.networkReceiptsReceived = false;
    m_freshness.Asked();
    Reply offers = m_requests->Ask(ActiveOffersRequest{m_flexibleCardPacksManager->GetHashForEndpoint(kPacksEndpoint),
                                                       saved ? *saved->OffersHash : ""},
                                   {.quiet = true});
    // Asked before the first reply is awaited, so that the two requests don't wait for each other.
    Reply receipts = m_requests->Ask(OfferReceiptsRequest{}, {.quiet = true});
    AWAIT(offers);
    AWAIT(receipts);
    // Only two good replies count as an answer, but a single good one is still used below.
    if (offers && receipts) {
        m_freshness.Answered();
    }

    // The receipts come first, because they tell which starter offer has already been triggered.
    m_player.networkReceiptsReceived = receipts && receipts->offerReceipts;
    if (m_player.networkReceiptsReceived) {
        // All of the server's are triggered. The others only count sales, which follows below.
        std::erase_if(m_player.receipts, [](const auto& known) { return !known.second->IsTriggered; });
        for (const std::shared_ptr<OfferReceiptDto>& receipt : *receipts->offerReceipts) {
            if (receipt) {
                ReceiveNetworkOfferReceipt(*receipt);
            }
        }
    } else {
        complain("NetworkRequestReceipts", receipts, "offerReceipts");
    }
    // A good reply may leave the offers out as long as saved ones exist. Having neither is an
    // error, and so is a failed request, even with saved offers at hand.
    if (!offers || !(offers->offers || saved)) {
        complain("NetworkRequestOffers", offers, "offers");
    }
    if (offers) {
        ReceiveNetworkOffers(*offers.Answer(), saved.get());
    }
    // The server doesn't know of a sale that is unpaid or on its way, but the shop does.
    std::ranges::for_each(CorvexStore::Get()->UnfinishedPurchases(), std::bind_front(&PlayerOffers::CountSale, this));
    // The check is forced once the second match's story is completed, even if
    // SetCanCheckOfferAvailability hasn't switched the automatic checks on.
    CheckForAvailableOffers(m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch));
    // Still false in the round that makes the first check. WaitForInitialTriggers then sends this
    // event when its triggers are done; later rounds send it here.
    if (m_player.canOffersBeDisplayed) {
        Route(GameEventCode::Network_RefreshedOffers);
    }
}

void PlayerOffers::ReceiveNetworkOffers(const ActiveOffersResponseDto& answer, const OffersSaveData* saved) {
    // When either part is absent, the earlier save stays as it is, so offers and checksum can't
    // drift apart.
    if (answer.offers && answer.offersChecksum) {
        SaveOffers(answer);
    }
    if (answer.offers || saved) {
        // Only this set starts afresh. An offer that the server no longer sends stays in
        // m_player.offers, where FindOffer still finds it, but IsOfferAvailable turns it down
        // because it isn't in the set.
        m_player.onSale.clear();
        for (const std::shared_ptr<OfferDto>& record : answer.offers ? *answer.offers : *saved->OffersDtoData) {
            if (record) {
                ApplyOffer(*record);
            }
        }
    }
    // The dropped offer is triggered anyway, so that its time also runs out for players who later lose the other one.
    if (auto dropped = StarterOffers::SanitiseStarterOffers(m_player.offers); dropped && !GetOfferReceipt(*dropped)) {
        // Known receipts are looked up first, so an offer whose time already runs isn't triggered
        // again.
        TriggerOffer(dropped);
    }
    // Filed under the same endpoint name with which the next refresh looks up the hash that it
    // sends.
    auto packs = std::make_shared<FlexiblePackData>();
    packs->Endpoint = kPacksEndpoint;
    packs->PackHash = answer.flexibleCardPacksChecksum;
    packs->PackDatas = answer.flexibleCardPacks;
    m_flexibleCardPacksManager->AddPacksData(packs);
    // An answer without a config leaves the earlier one in place.
    if (answer.storeConfig) {
        m_player.storeConfig = std::make_shared<StoreConfig>(*answer.storeConfig);
    }
    if (answer.periodicIaps) {
        Route(GameEventCode::Network_ReceivedPeriodicIaps, *answer.periodicIaps);
    }
    if (FeatureSetManager::HomeScreenOfferPopups()) {
        m_player.homeScreenOffersHelper.Sanitise(m_player.offers);
    }
}

// Updates a known offer in place, so that the available list and other holders of the pointer see
// the new values, and moves it to the end. After a full pass the current offers stand last, in the
// server's order. For example, with A, B, C known and C, A sent, the list becomes B, C, A.
void PlayerOffers::ApplyOffer(const OfferDto& record) {
    // A record that can't be read is logged, and the loop in ReceiveNetworkOffers goes on with the
    // next one.
    try {
        m_player.onSale.insert(GUID(*record.id));
        std::shared_ptr<OfferData> offer = FindOffer(GUID(*record.id));
        if (offer) {
            offer->UpdateWithServerState(record);
            std::erase(m_player.offers, offer);
        } else {
            offer = std::make_shared<OfferData>(record);
        }
        m_player.offers.push_back(offer);
    } catch (const std::exception& failure) {
        CorvexCore::LogException(
            std::runtime_error(Format("Error refreshing offer id: {0} error: {1}", *record.id, failure.what())));
    }
}

std::shared_ptr<ReceiptData> PlayerOffers::ReceiveNetworkOfferReceipt(const OfferReceiptDto& record) {
    // For a new id, [] adds an empty slot, which the reference lets the second branch fill. A
    // known receipt is changed in place, so pointers to it stay current.
    std::shared_ptr<ReceiptData>& receipt = m_player.receipts[GUID(*record.offerId)];
    if (receipt) {
        receipt->UpdateWithServerState(record);
    } else {
        receipt = std::make_shared<ReceiptData>(record);
    }
    return receipt;
}

void PlayerOffers::OnCorvexStoreSetup() {
    for (const std::shared_ptr<OfferData>& offer : m_player.offers) {
        // Goes through all offers loaded so far, on sale or not. One without shop data is marked
        // and logged, and the others are still checked.
        if (offer->IsIAPOffer() && !offer->CheckAndUpdateStoreStatus(true)) {
            offer->CorvexStoreStatus = OfferData::IAPStoreStatus::FailedDataRetrieval;
            DebugUtils::LogError(
                this, "CorvexStore metadata could not be retrieved for IAP: " + offer->CorvexStoreIAPOfferString);
        }
    }
}

// ---- Questions

std::shared_ptr<OfferData> PlayerOffers::FindOffer(const GUID& offer) const {
    return FirstOffer(m_player.offers, offer, &OfferData::Guid);
}

std::shared_ptr<OfferData> PlayerOffers::OfferOf(const OfferDto& record) const {
    std::shared_ptr<OfferData> known = FindOffer(GUID(*record.id));
    // The new object isn't added to m_player.offers, so FindOffer still returns null for it, and
    // each call for an unknown offer makes another one.
    return known ? known : std::make_shared<OfferData>(record);
}

std::shared_ptr<OfferData> PlayerOffers::GetAvailableOfferForCardPack(const CardPackData& cardPack) const {
    return m_player.availableOffers ? FirstOffer(*m_player.availableOffers, cardPack.Guid(), &OfferData::CardPackGuid)
                                    : nullptr;
}

Param PlayerOffers::FindAvailableOffer(std::string_view description) const {
    auto offer = m_player.availableOffers ? FirstOffer(*m_player.availableOffers, description, &OfferData::Description)
                                          : nullptr;
    return offer ? Param(offer) : Param();
}

std::shared_ptr<ReceiptData> PlayerOffers::GetOfferReceipt(const GUID& offer) const {
    auto found = m_player.receipts.find(offer);
    return found == m_player.receipts.end() ? nullptr : found->second;
}

// If the request for receipts fails, nothing can be claimed from the end of that refresh until a
// later one succeeds.
bool PlayerOffers::CanOfferBeClaimed(const OfferData& offer) const {
    std::shared_ptr<ReceiptData> receipt = GetOfferReceipt(offer);
    // While the receipts are asked for again, a known one still holds.
    return (m_player.networkReceiptsReceived || (receipt && IsRefreshing())) &&
           offer.CanBeClaimed(receipt.get(), Game::ServerTime());
}

bool PlayerOffers::HasOfferStarted(const OfferData& offer) const {
    return offer.StartDateTime <= Game::ServerTime();
}

bool PlayerOffers::CanOfferBeClaimedFuture(const OfferData& offer) const {
    bool isForSale = offer.OfferType == OfferData::Type::Offer || offer.OfferType == OfferData::Type::TimedOffer;
    // A receipt rules the offer out, and so does a start time of exactly now, which
    // HasOfferStarted counts as begun. Boxes aren't for sale in this sense.
    return isForSale && !HasOfferStarted(offer) && !GetOfferReceipt(offer);
}

bool PlayerOffers::HasOfferExpired(const OfferData& offer) const {
    return offer.HasExpired(GetOfferReceipt(offer).get(), Game::ServerTime());
}

// Gives 0 for an offer that needs a trigger until its receipt is triggered, and for a box until it
// is unlocked. An unlocked box then counts down to its own expiry date, other offers to the end
// that follows from their receipt.
int PlayerOffers::RemainingOfferClaimableSeconds(const OfferData& offer) const {
    std::shared_ptr<ReceiptData> receipt = GetOfferReceipt(offer);
    bool isBox = offer.OfferType == OfferData::Type::LockBox;
    if (offer.OfferType == OfferData::Type::None || (offer.NeedsTrigger() && !(receipt && receipt->IsTriggered)) ||
        (isBox && !HasOfferExpired(offer))) {
        return 0;
    }
    TimeSpan left = (isBox ? offer.ExpiryDateTime : offer.EndFor(receipt.get())) - Game::ServerTime();
    // An end in the past gives 0, and 59.9 seconds give 59. Anything above 2147483647 seconds,
    // about 68 years, is cut to that, because converting a larger double to int is undefined.
    return static_cast<int>(std::clamp<double>(left.TotalSeconds(), 0, std::numeric_limits<int>::max()));
}

}  // namespace gridlane
