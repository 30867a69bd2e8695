// Requests that change which cars a player wishes for.
#pragma once

#include "contracts/network/request.h"
#include "network/records/card_records.h"

namespace gridlane {

// The path holds {wishlistId} in braces, so the field and the path must be renamed together.
struct AddToWishlistRequest {
    GUID wishlistId{};
    std::vector<GUID> cardIds{};
    POST_REQUEST(AddToWishlistRequest, "api/playerdeck/wishlist/{wishlistId}/add", WishlistedCardsResponseDto,
                 wishlistId, cardIds)
};

// Has the same fields and answer as AddToWishlistRequest; only the end of the path makes it a
// removal.
struct RemoveFromWishlistRequest {
    GUID wishlistId{};
    std::vector<GUID> cardIds{};
    POST_REQUEST(RemoveFromWishlistRequest, "api/playerdeck/wishlist/{wishlistId}/remove", WishlistedCardsResponseDto,
                 wishlistId, cardIds)
};

}  // namespace gridlane
