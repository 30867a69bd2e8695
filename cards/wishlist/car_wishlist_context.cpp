/*
 * Keeps the wish lists in memory and two sets of changes that the server hasn't confirmed, one of
 * removals and one of additions. AddCar and RemoveCar change a list, then Announce notes the
 * change, restarts the waiting time and tells the rest of the game. OnFrame calls SendChanges once
 * the waiting time is over, and a change leaves its set when its request succeeds. A sync from the
 * server replaces the lists, after which the noted changes are applied to them again.
 */
#include "cards/wishlist/car_wishlist_context.h"

#include <algorithm>
#include <map>

#include "cards/card_list.h"
#include "cards/i_card_view.h"
#include "cards/wishlist/car_wishlist.h"
#include "cards/wishlist/car_wishlist_analytics_handler.h"
#include "contracts/accounts/i_login_service.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/program.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/wishlist_requests.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(CarWishlistContext)

namespace {
const bool s_registered = ModuleTable::Register<CarWishlistContext>();
}

void CarWishlistContext::OnCreated() {
    m_subscriptions.Listen(this, {GameEventCode::Network_WishlistSync}, &CarWishlistContext::OnWishlistSync);
    m_subscriptions.Listen(this, {UIEventCode::Card_Keep, UIEventCode::Card_KeepAndLock},
                           &CarWishlistContext::OnCardKept);
    // The errand tests its reference first, so it returns false once the component is gone.
    Program::AddLastErrand([lists = Ref(this)] { return lists && lists->SendChanges(); });
}

void CarWishlistContext::OnWishlistSync(const Param& lists) {
    // The lists are replaced, not updated. A pointer that GetWishlist gave out earlier stays valid
    // but no longer follows the changes.
    m_wishlists.clear();
    if (const auto* records = lists.As<RecordList<WishlistDto>>()) {
        for (const std::shared_ptr<WishlistDto>& record : *records) {
            if (record) {
                m_wishlists.push_back(std::make_shared<CarWishlist>(*record));
            }
        }
    }
    // Leaves at least one list after each sync, so that GetWishlistOrDefault has a default to
    // return.
    if (m_wishlists.empty()) {
        m_wishlists.push_back(std::make_shared<CarWishlist>());
    }
    RepeatPendingChanges();
    m_isInitialised = true;
}

/// The game may load anew at any time, also before the last changes were sent.
void CarWishlistContext::RepeatPendingChanges() {
    // Removals come first to make room: with 300 cars, one removal and one addition pending, the
    // list goes to 299 and back to 300, while the other order would have the addition refused. The
    // lists are changed directly, because Announce would alter the sets during these loops and
    // report each change a second time.
    for (const CardWishlistPair& card : m_cardsToRemove) {
        if (std::shared_ptr<CarWishlist> list = GetWishlist(card.WishlistId)) {
            list->RemoveCar(card.CardId);
        }
    }
    for (const CardWishlistPair& card : m_cardsToAdd) {
        if (std::shared_ptr<CarWishlist> list = GetWishlist(card.WishlistId)) {
            list->AddCar(card.CardId);
        }
    }
}

int CarWishlistContext::AllWishlistedCardsCount() const {
    int count = 0;
    for (const std::shared_ptr<CarWishlist>& list : m_wishlists) {
        count += list->CarCount();
    }
    return count;
}

std::shared_ptr<CarWishlist> CarWishlistContext::GetWishlist(const GUID& wishlist) const {
    auto found = std::ranges::find(m_wishlists, wishlist, &CarWishlist::Id);
    return found == m_wishlists.end() ? nullptr : *found;
}

std::shared_ptr<CarWishlist> CarWishlistContext::GetWishlistOrDefault(const GUID& wishlist) const {
    // Only an invalid GUID stands for the default list; a valid one that isn't found gives null.
    // The test for empty keeps back() from being called on an empty vector.
    return wishlist.IsValid() || m_wishlists.empty() ? GetWishlist(wishlist) : m_wishlists.back();
}

bool CarWishlistContext::IsCarInAWishlist(const GUID& car) const {
    return std::ranges::any_of(m_wishlists, [&](const auto& list) { return list->IsCarInWishlist(car); });
}

bool CarWishlistContext::AddCar(const GUID& car, const GUID& wishlist, const std::string& source, bool showError) {
    std::shared_ptr<CarWishlist> list = GetWishlistOrDefault(wishlist);
    if (!list || list->IsCarInWishlist(car)) {
        return false;
    }
    // The car isn't in the list, as was checked above, so a refusal here means that the list is
    // full.
    if (!list->AddCar(car)) {
        if (showError) {
            m_screenManager->ShowMessage(Localisation::Localise("WISHLIST_TOO_MANY_CARS"));
        }
        return false;
    }
    Announce(true, car, *list, source);
    return true;
}

void CarWishlistContext::RemoveCar(const GUID& car, const GUID& wishlist, const std::string& source) {
    std::shared_ptr<CarWishlist> list = GetWishlistOrDefault(wishlist);
    if (list && list->RemoveCar(car)) {
        Announce(false, car, *list, source);
    }
}

void CarWishlistContext::Announce(bool isAdded, const GUID& car, const CarWishlist& wishlist,
                                  const std::string& source) {
    // Uses the list's own id, as the caller's may be invalid when the default is meant. The pair
    // enters one set and leaves the other, so a car added and then removed is pending only as a
    // removal.
    CardWishlistPair pair{wishlist.Id(), car};
    (isAdded ? m_cardsToAdd : m_cardsToRemove).insert(pair);
    (isAdded ? m_cardsToRemove : m_cardsToAdd).erase(pair);
    // Each change restarts the wait: after changes at 10 and 13 seconds, sending starts at 18.
    m_lastAction = Clock::RealTime();
    Route(EnumValue(isAdded ? GameEventCode::CarAddedToWishlist : GameEventCode::CarRemovedFromWishlist), car);
    CarWishlistAnalyticsHandler analytics(*m_cardList, isAdded, source, car, AllWishlistedCardsCount());
    m_analyticsService->SendAnalytic(analytics);
}

/// A car that the player has got leaves the wish lists.
void CarWishlistContext::OnCardKept(const Param& card) {
    if (card.IsNone()) {
        DebugUtils::LogError(this, "OnCardKeep parameter null, check if parameter is null before sending the event");
        return;
    }
    if (const CardData* car = ICardView::CarOf(card)) {
        // Loops over a copy, because RemoveCar routes an event, and a listener that led to a new
        // sync would replace m_wishlists during the loop.
        for (const std::shared_ptr<CarWishlist>& list : std::vector(m_wishlists)) {
            RemoveCar(car->Guid(), list->Id(), "HoldingPool");
        }
    }
}

/// Drops the changes that weren't sent yet, so that they aren't sent in the next player's name.
void CarWishlistContext::ForgetPlayer() {
    // m_requestsInFlight must stay as it is. An answer that comes later still lowers it, and from
    // 0 it would fall to -1, after which SendChanges would send nothing.
    m_cardsToRemove.clear();
    m_cardsToAdd.clear();
}

void CarWishlistContext::OnFrame() {
    if (Clock::RealTime() - m_lastAction >= kMaxActivityWaitTime) {
        SendChanges();
    }
}

bool CarWishlistContext::SendChanges() {
    if ((m_cardsToRemove.empty() && m_cardsToAdd.empty()) || !m_loginService->IsLoggedIn()) {
        return false;
    }
    // Changes made while requests are out stay in their sets until all the answers are in; the
    // result is true meanwhile.
    if (m_requestsInFlight == 0) {
        Send<RemoveFromWishlistRequest>(m_cardsToRemove);
        Send<AddToWishlistRequest>(m_cardsToAdd);
    }
    return true;
}

template <class ChangeRequest>
void CarWishlistContext::Send(Changes& changes) {
    // Makes one request per list: {A, 1}, {A, 2} and {B, 1} become A with 1 and 2, and B with 1.
    // The set is read to its end before anything is sent, as a success erases from it.
    std::map<GUID, std::vector<GUID>> lists;
    for (const CardWishlistPair& card : changes) {
        lists[card.WishlistId].push_back(card.CardId);
    }
    for (auto& [wishlist, cars] : lists) {
        SendList(changes, ChangeRequest{wishlist, std::move(cars)});
    }
}

template <class ChangeRequest>
void CarWishlistContext::SendList(Changes& changes, const ChangeRequest& request) {
    // Erases only the cars of this request, so that those added to the set since then are still
    // sent.
    auto onSuccess = WhileAlive(this, [this, &changes, request] {
        --m_requestsInFlight;
        for (const GUID& car : request.cardIds) {
            changes.erase({request.wishlistId, car});
        }
    });
    auto onFailure = WhileAlive(this, [this, wishlist = request.wishlistId] {
        --m_requestsInFlight;
        // The changes stay in their set, and this puts the next try five seconds off instead of in
        // the next frame.
        m_lastAction = Clock::RealTime();
        DebugUtils::LogError(this, "Failed to modify the car wishlist " + wishlist.ToString() + " retrying",
                             "SendList");
    });
    // Counted before sending, so that an answer within the call finds its request counted.
    ++m_requestsInFlight;
    m_genericNetworkRequestHandler->Send(request, onSuccess, onFailure, {.quiet = true});
}

}  // namespace gridlane
