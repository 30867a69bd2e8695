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
#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/card_records.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(CarWishlistContext)

namespace {
const bool s_registered = ModuleTable::Register<CarWishlistContext>();
}

void CarWishlistContext::OnCreated() {
    EventRouter& router = EventRouter::Global();
    m_subscriptions.push_back(
        router.Subscribe(this, {GameEventCode::Network_WishlistSync}, &CarWishlistContext::OnWishlistSync));
    m_subscriptions.push_back(router.Subscribe(this, {UIEventCode::Card_Keep, UIEventCode::Card_KeepAndLock},
                                               &CarWishlistContext::OnCardKept));
}

void CarWishlistContext::OnWishlistSync(const Param& lists) {
    m_wishlists.clear();
    m_allWishlistedCardsCount = 0;
    if (const auto* records = lists.As<RecordList<WishlistDto>>()) {
        for (const std::shared_ptr<WishlistDto>& record : *records) {
            if (record) {
                m_wishlists.push_back(std::make_shared<CarWishlist>(*record));
                m_allWishlistedCardsCount += m_wishlists.back()->CarCount();
            }
        }
    }
    if (m_wishlists.empty()) {
        m_wishlists.push_back(std::make_shared<CarWishlist>());
    }
    m_isInitialised = true;
}

std::shared_ptr<CarWishlist> CarWishlistContext::GetWishlist(const GUID& wishlist) const {
    auto found = std::ranges::find(m_wishlists, wishlist, &CarWishlist::Id);
    return found == m_wishlists.end() ? nullptr : *found;
}

std::shared_ptr<CarWishlist> CarWishlistContext::GetWishlistOrDefault(const GUID& wishlist) const {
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
    if (!list->AddCar(car)) {
        if (showError) {
            m_screenManager->OpenPopup("MessagePopup", Localisation::Localise("WISHLIST_TOO_MANY_CARS"));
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
    FollowPlayer();
    CardWishlistPair pair{wishlist.Id(), car};
    (isAdded ? m_cardsToAdd : m_cardsToRemove).cards.insert(pair);
    (isAdded ? m_cardsToRemove : m_cardsToAdd).cards.erase(pair);
    m_lastAction = Clock::UtcNow();
    m_allWishlistedCardsCount += isAdded ? 1 : -1;
    EventRouter::Global().RouteEvent(
        isAdded ? GameEventCode::CarAddedToWishlist : GameEventCode::CarRemovedFromWishlist, car);
    CarWishlistAnalyticsHandler analytics(*m_cardList, isAdded, source, car, m_allWishlistedCardsCount);
    m_analyticsService->SendAnalytic(analytics);
}

/// A car that the player has is wished for no longer.
void CarWishlistContext::OnCardKept(const Param& card) {
    if (card.IsNone()) {
        DebugUtils::LogError(this, "OnCardKeep parameter null, check if parameter is null before sending the event");
        return;
    }
    if (const CardData* car = ICardView::CarOf(card)) {
        for (const std::shared_ptr<CarWishlist>& list : std::vector(m_wishlists)) {
            RemoveCar(car->Guid(), list->Id(), "HoldingPool");
        }
    }
}

/// What one player has wished for must not go out under another's name.
void CarWishlistContext::FollowPlayer() {
    std::string userId = m_loginService->UserId();
    if (!userId.empty() && userId != m_userId) {  // none while somebody logs in
        m_userId = userId;
        m_cardsToRemove.cards.clear();
        m_cardsToAdd.cards.clear();
    }
}

void CarWishlistContext::OnFrame() {
    bool isPending = !m_cardsToRemove.cards.empty() || !m_cardsToAdd.cards.empty();
    if (!isPending || (Clock::UtcNow() - m_lastAction).TotalSeconds() < kMaxActivityWaitTime) {
        return;
    }
    FollowPlayer();
    if (m_loginService->IsLoggedIn()) {
        Send(m_cardsToRemove);
        Send(m_cardsToAdd);
    }
}

void CarWishlistContext::Send(PendingChanges& changes) {
    if (changes.requestsInFlight > 0) {
        return;
    }
    std::map<GUID, std::vector<CardWishlistPair>> lists;
    for (const CardWishlistPair& card : changes.cards) {
        lists[card.WishlistId].push_back(card);
    }
    for (auto& [wishlist, cards] : lists) {
        SendList(changes, wishlist, std::move(cards));
    }
}

void CarWishlistContext::SendList(PendingChanges& changes, const GUID& wishlist, std::vector<CardWishlistPair> cards) {
    Json cardIds = Json::array();
    for (const CardWishlistPair& card : cards) {
        cardIds.push_back(card.CardId.ToString());
    }
    Ref<CarWishlistContext> self(this);
    auto onSuccess = [self, &changes, userId = m_userId,
                      cards = std::move(cards)](const std::shared_ptr<WishlistedCardsResponseDto>&) {
        if (self) {
            --changes.requestsInFlight;
            if (self->m_userId == userId) {
                for (const CardWishlistPair& card : cards) {
                    changes.cards.erase(card);
                }
            }
        }
    };
    auto onFailure = [self, &changes, wishlist](int, const std::string&) {
        if (self) {
            --changes.requestsInFlight;
            self->m_lastAction = Clock::UtcNow();
            DebugUtils::LogError(self.Get(), "Failed to modify the car wishlist " + wishlist.ToString() + " retrying",
                                 "SendList");
        }
    };
    std::string path = fmt::format("api/playerdeck/wishlist/{}/{}", wishlist.ToString(), changes.verb);
    bool isSent = m_genericNetworkRequestHandler->NetworkRequest<WishlistedCardsResponseDto>(
        path, {{"cardIds", cardIds}}, onSuccess, onFailure, true, RequestPriority::Normal);
    changes.requestsInFlight += isSent ? 1 : 0;
}

}  // namespace gridlane
