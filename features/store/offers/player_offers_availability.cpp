// Decides which offers the player can see at the moment.
#include <fmt/ranges.h>

#include <algorithm>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_payload.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/marketing/i_campaign_interstitial_service.h"
#include "contracts/network/reply.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/program/clock.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/offers/player_offers.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/store_requests.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

// Checks at once only if no check has been completed; otherwise OnFrame takes over. If the
// catalogue hasn't arrived, that call does nothing and a later check makes up for it. Switching
// off leaves the listed offers where they are.
void PlayerOffers::SetCanCheckOfferAvailability(bool canCheck) {
    m_player.canCheckOfferAvailability = canCheck;
    if (canCheck && !m_player.availableOffers) {
        CheckForAvailableOffers(false);
    }
}

void PlayerOffers::CheckForAvailableOffers(bool doForceCheck) {
    // Set before the early return, so that a check which can't run yet is also put off by a
    // second.
    m_nextAvailabiltyCheckTime = Clock::UnscaledTime() + kMinimumCheckAvailableOffersInterval;
    // After a failed request there are no offers to check. The first check, for which others wait, must not happen yet.
    bool hasCatalogue = m_player.storeConfig || !m_player.offers.empty();
    // Forcing replaces only the switch from SetCanCheckOfferAvailability. Receipts and a catalogue
    // are needed in any case, since without receipts an offer already triggered would look new.
    if (!m_player.networkReceiptsReceived || !hasCatalogue || !(doForceCheck || m_player.canCheckOfferAvailability)) {
        return;
    }
    bool isFirst = !m_player.availableOffers;
    if (isFirst) {
        // An empty list differs from none: it says that the first check has taken place. It must
        // exist before the loop, because AddAvailableOffer ignores every offer while there is
        // none.
        m_player.availableOffers.emplace();
    }
    // Both loops go through copies, because listeners may change the lists.
    for (const std::shared_ptr<OfferData>& offer : OfferList(m_player.offers)) {
        if (IsListed(offer) || !IsOfferAvailable(*offer)) {
            continue;
        }
        // Without a receipt an offer goes through TriggerOffer first. After three refusals it is
        // passed on untriggered, and AddAvailableOffer still turns it down if it is a timed offer,
        // which can't be shown without a running time.
        if (GetOfferReceipt(*offer) || m_player.triggerOfferFailCount[offer->Guid] >= kMaximumTriggerAttempts) {
            AddAvailableOffer(offer);
        } else {
            TriggerOffer(offer);
        }
    }
    // Takes out what has ended, gone off sale or stopped being open to this player since it was
    // listed.
    for (const std::shared_ptr<OfferData>& offer : OfferList(*m_player.availableOffers)) {
        if (!IsOfferAvailable(*offer)) {
            RemoveAvailableOffer(offer);
        }
    }
    if (isFirst) {
        // Started after both loops, so that offersTriggering already holds every request that this
        // check has sent.
        StartRoutine(WaitForInitialTriggers());
    }
}

bool PlayerOffers::IsOfferAvailable(const OfferData& offer) const {
    std::shared_ptr<ReceiptData> receipt = GetOfferReceipt(offer);
    OfferData::Standing player{Game::Find<IPlayerService>()->PlayerRQ(),
                               Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Gold)};
    if (!m_player.onSale.contains(offer.Guid) || !offer.IsOpenTo(receipt.get(), player, Game::ServerTime()) ||
        (offer.IsIAPOffer() && !offer.IsValidIAPOffer())) {
        return false;
    }
    // With a receipt, the tests above are enough. Without one, the offer must also have its pack,
    // and a tutorial offer waits until the starter offer's conditions are met.
    return receipt || (offer.Pack() && (!offer.IsTutorialOffer() || m_player.starterOffers.CanTriggerStarterOffer()));
}

bool PlayerOffers::IsListed(const std::shared_ptr<OfferData>& offer) const {
    return m_player.availableOffers && std::ranges::count(*m_player.availableOffers, offer) > 0;
}

void PlayerOffers::AddAvailableOffer(const std::shared_ptr<OfferData>& offer) {
    std::shared_ptr<ReceiptData> receipt = GetOfferReceipt(*offer);
    bool runs = receipt && receipt->IsTriggered && !HasOfferExpired(*offer);
    // Replies to triggers also lead here, after the lists may have changed, so nothing that the
    // check found earlier is taken for granted. An offer that is sold out or rejected by the
    // server stays out, even with a receipt.
    if (!m_player.availableOffers || IsListed(offer) || !FindOffer(offer->Guid) ||
        (offer->OfferType == OfferData::Type::TimedOffer && !runs) ||
        (receipt && (receipt->IsServerRejected || offer->ClaimsLeft(*this) <= 0))) {
        return;
    }
    m_player.availableOffers->push_back(offer);
    // The server sends a box that waits before today's, which is locked.
    std::ranges::sort(*m_player.availableOffers, {}, [this](const std::shared_ptr<OfferData>& any) {
        // Higher priority comes first, and equal ones keep their order in m_player.offers.
        // Priorities 5, 9 and 5 at positions 0, 1 and 2 give the order 1, 0, 2.
        return std::pair(-any->Priority, std::ranges::find(m_player.offers, any) - m_player.offers.begin());
    });
}

void PlayerOffers::RemoveAvailableOffer(const std::shared_ptr<OfferData>& offer) {
    if (m_player.availableOffers) {
        std::erase(*m_player.availableOffers, offer);
    }
    if (FeatureSetManager::HomeScreenOfferPopups() && offer->ShowOnHomeScreen) {
        m_player.homeScreenOffersHelper.RemoveSeenHomeScreenOfferFromPrefs(offer->Guid);
    }
    // Sent for every removal, not only when time has run out. The list is already without the
    // offer when listeners hear of it.
    Route(GameEventCode::PlayerOffers_OfferExpired, offer);
}

// ---- Triggering

void PlayerOffers::OnOfferTrigger(const std::shared_ptr<OfferData>& offer) {
    TriggerOffer(offer);
}

void PlayerOffers::TriggerOffer(const std::shared_ptr<OfferData>& offer) {
    if (!offer->NeedsTrigger()) {
        // No request is needed here, so the offer is listed at once and the event carries a null
        // receipt.
        AddAvailableOffer(offer);
        Route(GameEventCode::PlayerOffers_OfferTriggered, OfferTriggeredData{offer, nullptr});
    } else if (m_player.offersTriggering.insert(offer->Guid).second) {
        // The insertion fails while a request for the same offer is under way, so the check that
        // runs every second doesn't send another.
        StartRoutine(NetworkTriggerOffer(offer));
    }
}

/// If the request fails, the next check tries again.
Routine PlayerOffers::NetworkTriggerOffer(std::shared_ptr<OfferData> offer) {
    Reply trigger =
        m_requests->Ask(TriggerOfferRequest{offer->Guid}, {.quiet = true, .priority = RequestPriority::Low});
    AWAIT(trigger);
    // Done before the outcome is examined, so that a failure also frees the offer for another try
    // and ends the wait in WaitForInitialTriggers.
    m_player.offersTriggering.erase(offer->Guid);
    if (!trigger) {
        CountTriggerFailure(*offer, trigger.StatusCode());
        co_return;
    }
    if (!trigger->offerReceipt) {
        DebugUtils::LogError(this, "PlayerOffers:NetworkTriggerOffer - did not receive the response key: offerReceipt");
        co_return;
    }
    // The receipt has to be stored before the offer is added, because AddAvailableOffer looks it
    // up and refuses a timed offer without a triggered one.
    std::shared_ptr<ReceiptData> receipt = ReceiveNetworkOfferReceipt(*trigger->offerReceipt);
    AddAvailableOffer(offer);
    // A success clears the count, so earlier refusals don't add to later ones.
    m_player.triggerOfferFailCount.erase(offer->Guid);
    // An offer that isn't in m_player.offers can be triggered too, as the dropped starter offer
    // may be. It gets its receipt but isn't reported here.
    if (offer->IsTutorialOffer() && FindOffer(offer->Guid)) {
        Route(AnalyticsEventCode::Generic_Event, std::make_shared<StarterOfferTriggeredAnalytic>(*offer));
    }
    Route(GameEventCode::PlayerOffers_OfferTriggered, OfferTriggeredData{offer, receipt});
}

/// When the server keeps refusing, its offers may have changed, so they are loaded again.
void PlayerOffers::CountTriggerFailure(const OfferData& offer, int statusCode) {
    // Only refusals count: 404 / 100 is 4, but 503 / 100 is 5, so server errors are retried
    // without limit. Comparing with == asks for the refresh once, at the third refusal, and not
    // again at a fourth.
    if (statusCode / 100 == 4 && ++m_player.triggerOfferFailCount[offer.Guid] == kMaximumTriggerAttempts) {
        OnRequestRefreshOffers();
    }
}

/// Waits only for the offers that the first check has triggered. If one fails and is tried again, nobody waits for it.
Routine PlayerOffers::WaitForInitialTriggers() {
    std::set<GUID> awaited = m_player.offersTriggering;
    do {
        // At least one frame ends before the event below, even with nothing to wait for. By then
        // the refresh that ran the first check has passed its own test of canOffersBeDisplayed, so
        // the event isn't sent twice.
        AWAIT(EndOfFrame);
        std::erase_if(awaited, [this](const GUID& offer) { return !m_player.offersTriggering.contains(offer); });
    } while (!awaited.empty());

    std::vector<std::string> names;
    for (const std::shared_ptr<OfferData>& offer : *m_player.availableOffers) {
        names.push_back(offer->AnalyticsName);
        // The name has just been added, so positions count from 1.
        offer->AnalyticsPosition = static_cast<int>(names.size());
    }
    AnalyticsPayload available;
    available.Add("Offer_IDs", fmt::to_string(fmt::join(names, ",")));
    Route(AnalyticsEventCode::BootSyncOffers, available);
    // Set before the event, so that listeners who ask CanOffersBeDisplayed get true.
    m_player.canOffersBeDisplayed = true;
    Route(GameEventCode::Network_RefreshedOffers);
}

void PlayerOffers::TryTriggerStarterOffer() {
    if (m_player.starterOffers.NoticeConditionsMet()) {
        // Forced, because the conditions can be met before the automatic checks are switched on.
        CheckForAvailableOffers(true);
    }
}

// ---- On the home screen

bool PlayerOffers::IsHomeScreenFree(const IScreenManager& screenManager) const {
    return screenManager.TopScreen().As<UIHomeScreen>() && !m_player.isClaimingOfferInProgress &&
           !Game::Find<StoreContext>()->PurchaseFlow().HasPackToOpen() &&
           Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup);
}

/// Stops when the player leaves the home screen. The next time, it goes on with the offers that they haven't seen.
Routine PlayerOffers::DisplayHomeScreenPopups(Ref<IScreenManager> screenManager) {
    // The reference is to the coroutine's own parameter, which lives as long as the routine, so it
    // stays valid across the waits.
    auto isAtHome = [&] { return screenManager && screenManager->TopScreen().As<UIHomeScreen>(); };
    auto areOnTheirWay = [this] {
        // With no refresh running and no list yet, this is false. The list of due offers is then
        // empty, and the routine ends instead of waiting for a check that may not come.
        return IsRefreshing() || (m_player.availableOffers && !m_player.canOffersBeDisplayed);
    };
    while (isAtHome()) {
        if (!areOnTheirWay()) {
            // A copy made anew in each pass, so the filter leaves the real list alone and an offer
            // that runs out during the wait drops out.
            OfferList due = m_player.availableOffers.value_or(OfferList());
            std::erase_if(due, [this](const auto& offer) {
                // The limit itself is too short: with 60 seconds, an offer with 60 left is skipped
                // and one with 61 is kept.
                return !m_player.homeScreenOffersHelper.IsDue(*offer) ||
                       RemainingOfferClaimableSeconds(*offer) <= m_minSecondsRemainingToClaimForHomeScreenOfferPopup;
            });
            if (due.empty()) {
                co_return;
            }
            Ref<ICampaignInterstitialService> messages = Game::Find<ICampaignInterstitialService>();
            // If something else is in the way, nothing is lost: the loop tries again in the next
            // frame.
            if (messages && messages->HaveInterstitialsBeenDisplayed() && IsHomeScreenFree(*screenManager)) {
                m_player.homeScreenOffersHelper.ShowOffer(*screenManager, due.front());
            }
        }
        AWAIT(NextFrame);
    }
}

}  // namespace gridlane
