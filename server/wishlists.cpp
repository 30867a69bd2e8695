// The lists of cars that players wish for. Each player begins with one list.
#include <algorithm>

#include "cards/card_list.h"
#include "cards/wishlist/car_wishlist.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/requests/wishlist_requests.h"
#include "server/features.h"

namespace gridlane {

// A player without a value in `lists` hasn't been through AddWishlists yet. This differs from a
// value that holds no lists, which AddWishlists leaves as it is.
struct PlayerWishlists : Record {
    OptionalRecords<WishlistDto> lists;

    RECORD(PlayerWishlists, Record, lists)
};
FORMATTERS(PlayerWishlists)

namespace {

// Runs as a part of the boot sync. It stores the first list before it answers, so the next sync
// returns the same wishlistId, and the add and remove requests can find the list by it.
void AddWishlists(Call& call, GameSyncResponseDto& answer) {
    if (!call.player->Get<PlayerWishlists>().lists) {
        auto list = std::make_shared<WishlistDto>();
        list->userId = call.player->Id();
        list->wishlistId = GUID::Generate().ToString();
        call.player->Change<PlayerWishlists>().lists.emplace().push_back(list);
    }
    answer.wishlists = call.player->Get<PlayerWishlists>().lists;
}
const BootSyncPart s_wishlists(&AddWishlists);

RecordList<WishlistDto>::iterator FindWishlist(RecordList<WishlistDto>& lists, const GUID& id) {
    auto list = std::ranges::find_if(lists, [&](const auto& one) { return GUID(*one->wishlistId) == id; });
    if (list == lists.end()) {
        throw Refusal(404, "There is no such wish list");
    }
    return list;
}

/// Applies `change` to one of the player's lists, stores it and returns it.
std::shared_ptr<WishlistDto> ChangeWishlist(ServerPlayer& player, const GUID& id,
                                            const std::function<void(CarWishlist&)>& change) {
    // Needs `lists` to have a value, which AddWishlists gives it. The copy holds the same shared
    // WishlistDto objects as the stored record, so they must not be edited in place.
    RecordList<WishlistDto> lists = *player.Get<PlayerWishlists>().lists;
    auto list = FindWishlist(lists, id);
    CarWishlist wishlist(**list);
    change(wishlist);

    // A fresh object takes the old one's place in the copied vector. Its cards are then rebuilt
    // from nothing, so removed cars disappear as well.
    auto changed = std::make_shared<WishlistDto>(**list);
    auto& cars = changed->cards.emplace();
    for (const GUID& car : wishlist.GetCarGuidsCopy()) {
        cars.emplace_back(car.ToString());
    }
    *list = changed;
    player.Change<PlayerWishlists>().lists = std::move(lists);
    return changed;
}

/// Ignores cars that are on the list already, or already gone from it: the game repeats a request that got no answer.
void AddToWishlist(Call& call, const AddToWishlistRequest& request, WishlistedCardsResponseDto& answer) {
    // A refusal leaves ChangeWishlist before it stores anything: if the third of three cars is
    // unknown, the first two aren't added either.
    answer.wishlist = ChangeWishlist(*call.player, request.wishlistId, [&](CarWishlist& wishlist) {
        for (const GUID& car : request.cardIds) {
            if (!DesignTable<CardList>()->HasEntryForGuid(car)) {
                throw Refusal(400, "There is no such car");
            }
            // The membership test comes first, because a false result from AddCar is reported as a
            // full list.
            if (!wishlist.IsCarInWishlist(car) && !wishlist.AddCar(car)) {
                throw Refusal(400, "The wish list is full");
            }
        }
    });
}
const Endpoint s_addToWishlist(&AddToWishlist);

void RemoveFromWishlist(Call& call, const RemoveFromWishlistRequest& request, WishlistedCardsResponseDto& answer) {
    answer.wishlist = ChangeWishlist(*call.player, request.wishlistId, [&](CarWishlist& wishlist) {
        for (const GUID& car : request.cardIds) {
            wishlist.RemoveCar(car);
        }
    });
}
const Endpoint s_removeFromWishlist(&RemoveFromWishlist);

}  // namespace

}  // namespace gridlane
