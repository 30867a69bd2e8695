/*
 * Fills the payload of a wish list event with the car's details, the source of the change and the
 * number of wished cars. The car is looked up first, so one that isn't in the card list leaves the
 * payload untouched and returns false.
 */
#include "cards/wishlist/car_wishlist_analytics_handler.h"

#include "cards/card_list.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

bool CarWishlistAnalyticsHandler::SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) {
    const CardData* car = m_cardList.GetEntryByGuid(m_cardGuid);
    if (!car) {
        DebugUtils::LogError(this, "Expected cardData to not be null");
        return false;
    }
    payload.Add("CardType", car->Name());
    payload.Add("CardTier", std::to_string(car->Tier()));
    payload.Add("Card_GUID", m_cardGuid.ToString());
    payload.Add("Source", m_source);
    payload.Add("WishListCars", std::to_string(m_wishlistCarCount));
    return true;
}

}  // namespace gridlane
