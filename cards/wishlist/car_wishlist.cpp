/*
 * Builds a wish list from its network record; a car that AddCar refuses, as a duplicate or beyond
 * the 300th, is logged and skipped.
 */
#include "cards/wishlist/car_wishlist.h"

#include "foundation/log/debug_utils.h"
#include "network/records/card_records.h"

namespace gridlane {

CarWishlist::CarWishlist(const WishlistDto& list) : m_id(*list.wishlistId), m_name(*list.name) {
    for (const OptionalText& car : *list.cards) {
        if (!AddCar(GUID(*car))) {
            DebugUtils::LogError(this, fmt::format("failed to add car {} to wish list {}", *car, m_name));
        }
    }
}

}  // namespace gridlane
