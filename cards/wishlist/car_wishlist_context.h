// The player's wish lists. They change at once, and the changes are sent to the server when the player pauses.
#pragma once

#include <compare>
#include <set>
#include <vector>

#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/i_game_part.h"
#include "engine/core/date_time.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class CardList;
class IAnalyticsService;
class IGenericNetworkRequestHandler;
class ILoginService;
class IScreenManager;

/// A request that fails is repeated until it succeeds or another player logs in, and until then the changes also hold
/// when the game loads anew. Before the program ends or is minimised there are two seconds left to send the last ones.
class CarWishlistContext : public Component, public ICarWishlistService, public IGamePart {
    DESCRIBE(CarWishlistContext, Component, m_screenManager, m_cardList, m_analyticsService,
             m_genericNetworkRequestHandler, m_loginService)
public:
    bool AddCar(const GUID& car, const GUID& wishlist, const std::string& source, bool showError) override;
    void RemoveCar(const GUID& car, const GUID& wishlist, const std::string& source) override;
    bool IsCarInAWishlist(const GUID& car) const override;
    std::shared_ptr<CarWishlist> GetWishlist(const GUID& wishlist) const override;
    bool IsInitialised() const override { return m_isInitialised; }
    int AllWishlistedCardsCount() const override;

    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    static constexpr double kMaxActivityWaitTime = 5;  // seconds

    struct CardWishlistPair {
        GUID WishlistId;
        GUID CardId;
        friend auto operator<=>(const CardWishlistPair&, const CardWishlistPair&) = default;
    };
    using Changes = std::set<CardWishlistPair>;

    void OnWishlistSync(const Param& lists);
    void RepeatPendingChanges();
    void OnCardKept(const Param& card);
    std::shared_ptr<CarWishlist> GetWishlistOrDefault(const GUID& wishlist) const;
    /// Routes the event of a change, and remembers the change for the server.
    void Announce(bool isAdded, const GUID& car, const CarWishlist& wishlist, const std::string& source);
    /// Returns whether changes are still on their way.
    bool SendChanges();
    template <class ChangeRequest>
    void Send(Changes& changes);
    template <class ChangeRequest>
    void SendList(Changes& changes, const ChangeRequest& request);

    Use<IScreenManager> m_screenManager;
    Use<CardList> m_cardList;
    Use<IAnalyticsService> m_analyticsService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<ILoginService> m_loginService;
    Subscriptions m_subscriptions;

    std::vector<std::shared_ptr<CarWishlist>> m_wishlists;  // the last one is the default
    bool m_isInitialised = false;

    double m_lastAction = 0;  // in real time
    Changes m_cardsToRemove;  // those that the server doesn't know of yet
    Changes m_cardsToAdd;
    int m_requestsInFlight = 0;  // the next ones wait for them, so that the last change of a car is the one that stays
};

}  // namespace gridlane
