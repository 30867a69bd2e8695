// Reports to the analytics which cars players put on their wish lists.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "engine/core/guid.h"

namespace gridlane {

// Describes one change to a wish list for the analytics. The constructor takes the facts, the flag
// isAdded picks the event's name, and SetPayload adds the rest.
class CardList;

class CarWishlistAnalyticsHandler : public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    CarWishlistAnalyticsHandler(const CardList& cardList, bool isAdded, std::string source, const GUID& car,
                                int wishlistCarCount)
        : m_cardList(cardList),
          m_isAddAnalytic(isAdded),
          m_source(std::move(source)),
          m_cardGuid(car),
          m_wishlistCarCount(wishlistCarCount) {}

    std::string AnalyticsEventName() const override {
        return m_isAddAnalytic ? "Wishlist.AddCar" : "Wishlist.RemoveCar";
    }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    // Held by reference, so the card list must outlive the handler; SetPayload looks the car up in
    // it.
    const CardList& m_cardList;
    bool m_isAddAnalytic;
    std::string m_source;
    GUID m_cardGuid;
    // CarWishlistContext passes the total over all wish lists, counted after the change.
    int m_wishlistCarCount;
};

}  // namespace gridlane
