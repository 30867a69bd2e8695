// What the server gives for a payment, whatever time the game names for it.
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "network/requests/store_requests.h"
#include "platform/time/time_utils.h"
#include "player/products/product_list.h"
#include "server/store/weekend_gifts.h"
#include "tests/server/asking_player.h"

namespace gridlane {
namespace {

// The server's clock stands on Wednesday 5 June 2030, so a gift can come only from the time named
// in the request. 1 June and 6 April bring one; 29 June does not, as the server has not reached it
// yet, nor do the two extreme years or a text that is no time.
TEST(Payments, BringTheGiftOfTheirTimeUnlessTheServerCannotHaveToldThatTime) {
    LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets");
    const DateTime saturday = DateTime::Of(2030, 6, 1, 12), wednesday = saturday + TimeSpan::FromDays(4);
    const ProductRow& product = *DesignTable<ProductList>()->Find(*WeekendGifts::At(saturday).at(0)->productId);
    // Moving by 28 days keeps the weekday and lands on the same product's turn, so the cases
    // differ only in being past or future.
    const TimeSpan untilItsNextTurn = TimeSpan::FromDays(4 * 7);
    GameServer server{{.now = [&] { return wednesday; }}};
    AskingPlayer player(server);
    // Adding both currencies spares the test from knowing which one the product pays out.
    auto balance = [&] {
        const UserDto& profile = player->Get<UserDto>();
        return *profile.softCurrency1 + *profile.hardCurrency1;
    };
    struct Case {
        std::string paidAt;
        bool bringsGift;
    };
    for (const auto& [paidAt, bringsGift] :
         {Case{TimeUtils::BuildJavaScriptTimeString(saturday), true},
          Case{TimeUtils::BuildJavaScriptTimeString(saturday - untilItsNextTurn - untilItsNextTurn), true},
          Case{TimeUtils::BuildJavaScriptTimeString(saturday + untilItsNextTurn), false},
          Case{"9999-12-31T23:59:59.999Z", false}, Case{"0001-01-01T01:00:00.000Z", false}, Case{"soon", false}}) {
        // Read anew for each case, because earlier sales have already raised the balance.
        int before = balance();
        player.Ask(CompletePurchaseRequest{product.id, "sale of " + paidAt, paidAt});
        EXPECT_EQ(balance() - before, product.quantity + (bringsGift ? product.gift : 0)) << paidAt;
    }
}

}  // namespace
}  // namespace gridlane
