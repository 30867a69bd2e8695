// The cars that each player wishes for. There is one list to begin with.
#include <algorithm>

#include "cards/card_list.h"
#include "cards/wishlist/car_wishlist.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/records/card_records.h"
#include "server/features.h"

namespace gridlane {

struct PlayerWishlists : Record {
    OptionalRecords<WishlistDto> lists;

    RECORD(PlayerWishlists, Record, lists)
};
FORMATTERS(PlayerWishlists)

namespace {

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

/// ".../<list>/add" and ".../<list>/remove". Cars that are there already, or gone, are no error: a client repeats what
/// it got no answer to.
void ChangeWishlist(Call& call, WishlistedCardsResponseDto& answer) {
    std::string_view verb = call.PathEnd();
    std::string_view path = std::string_view(call.request.path);
    path.remove_suffix(verb.size() + 1);
    std::string_view id = path.substr(path.rfind('/') + 1);

    RecordList<WishlistDto> lists = *call.player->Get<PlayerWishlists>().lists;
    auto list = std::ranges::find_if(lists, [id](const auto& list) { return *list->wishlistId == id; });
    if (list == lists.end() || (verb != "add" && verb != "remove")) {
        throw Refusal(404, "There is no such wish list");
    }
    CarWishlist wishlist(**list);
    for (const Json& text : call.payload.at("cardIds")) {
        GUID car(text.get<std::string>());
        if (verb == "remove") {
            wishlist.RemoveCar(car);
        } else if (!DesignTable<CardList>()->HasEntryForGuid(car)) {
            throw Refusal(400, "There is no such car");
        } else if (!wishlist.IsCarInWishlist(car) && !wishlist.AddCar(car)) {
            throw Refusal(400, "The wish list is full");
        }
    }
    answer.wishlist = std::make_shared<WishlistDto>(**list);
    auto& cars = answer.wishlist->cards.emplace();
    for (const GUID& car : wishlist.GetCarGuidsCopy()) {
        cars.emplace_back(car.ToString());
    }
    *list = answer.wishlist;
    call.player->Change<PlayerWishlists>().lists = std::move(lists);
}
const Endpoint s_changeWishlist("api/playerdeck/wishlist/*", &ChangeWishlist);

}  // namespace

}  // namespace gridlane
