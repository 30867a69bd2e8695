// Grants what players have paid for with real money, once for each sale.
#include <algorithm>

#include "contracts/match/prize_type.h"
#include "contracts/player/product_type.h"
#include "engine/core/guid.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_prize_data.h"
#include "network/formatters/member_formats.h"
#include "network/records/ftue_records.h"
#include "network/records/record.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "platform/time/time_utils.h"
#include "player/products/product_list.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/steady_time.h"
#include "server/store/offers.h"
#include "server/store/weekend_gifts.h"

namespace gridlane {

struct PlayerPurchases : Record {
    OptionalList<OptionalText> granted;  // the ids of the transactions that have been granted

    RECORD(PlayerPurchases, Record, granted)
};

FORMATTERS(PlayerPurchases)

namespace {

/// When the player has paid: they get what was on sale then, however long ago. If the server can't have told that time,
/// now counts. What it has told may still be ahead, because its time can have gone back since.
DateTime TimeOfPayment(const CompletePurchaseRequest& request, DateTime now) {
    DateTime paidAt = TimeUtils::ParseJavaScriptISODateTimeString(request.paidAt);
    bool isPossible = paidAt.ticks >= DateTime::kUnixEpochTicks && paidAt <= now + kFarthestTimeGoesBack;
    return isPossible ? paidAt : now;
}

/// A repeated request is answered too, but grants nothing: the game reports a sale until it gets an answer.
void CompletePurchase(Call& call, const CompletePurchaseRequest& request, ClaimOfferResponseDto& answer) {
    const ProductRow* product = DesignTable<ProductList>()->Find(request.productId);
    if (!product || request.transactionId.empty()) {
        throw Refusal(400, "There is no such sale");
    }
    const auto& granted = call.player->Get<PlayerPurchases>().granted;
    if (std::ranges::any_of(*granted, [&](const OptionalText& id) { return *id == request.transactionId; })) {
        ShowGrantedOfferAgain(call, request.transactionId, answer);
        return;
    }
    call.player->Change<PlayerPurchases>().granted.Edit().emplace_back(request.transactionId);
    DateTime paidAt = TimeOfPayment(request, call.server.Now());
    if (product->type == ProductType::Other) {
        GrantOfferOfProduct(call, {product->id, request.transactionId, paidAt}, answer);
        return;
    }
    GrantPrize(call, EventPrizeData(product->type == ProductType::Gold ? PrizeType::Gold : PrizeType::Cash,
                                    product->quantity + WeekendGifts::For(*product, paidAt), GUID()));
}

const Endpoint s_completePurchase(&CompletePurchase);

}  // namespace

}  // namespace gridlane
