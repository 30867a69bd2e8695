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
#include "player/products/product_list.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/player_cards.h"
#include "server/store/offers.h"
#include "server/store/weekend_gifts.h"

namespace gridlane {

/// What an offer has brought, for the case that the game never learns of it.
struct SoldOffer : Record {
    OptionalText transactionId;
    OptionalList<OptionalText> cardRecordIds;
    std::shared_ptr<OfferReceiptDto> receipt;

    RECORD(SoldOffer, Record, transactionId, cardRecordIds, receipt)
};

struct PlayerPurchases : Record {
    OptionalList<OptionalText> granted;  // the ids of the transactions that have been granted
    OptionalRecords<SoldOffer> offers;

    RECORD(PlayerPurchases, Record, granted, offers)
};

FORMATTERS(SoldOffer)
FORMATTERS(PlayerPurchases)

namespace {

void RememberOffer(ServerPlayer& player, const std::string& transactionId, const ClaimOfferResponseDto& answer) {
    auto sold = std::make_shared<SoldOffer>();
    sold->transactionId = transactionId;
    sold->receipt = answer.offerReceipt;
    std::vector<OptionalText> cards;
    for (const std::shared_ptr<CardRecordDto>& card : *answer.newCards) {
        cards.push_back(card->cardRecordId);
    }
    sold->cardRecordIds = std::move(cards);
    RecordList<SoldOffer> offers = *player.Get<PlayerPurchases>().offers;
    offers.push_back(sold);
    player.Change<PlayerPurchases>().offers = std::move(offers);
}

/// The player hasn't seen the cars yet. So those that still wait to be kept are shown, and may wait as long as new
/// ones.
void ShowOfferAgain(Call& call, const std::string& transactionId, ClaimOfferResponseDto& answer) {
    const RecordList<SoldOffer>& offers = *call.player->Get<PlayerPurchases>().offers;
    auto sold = std::ranges::find_if(offers, [&](const auto& one) { return *one->transactionId == transactionId; });
    if (sold == offers.end()) {
        return;
    }
    RecordList<CardRecordDto> cards = HoldAnew(*call.player, *(*sold)->cardRecordIds, call.server.Now());
    if (!cards.empty()) {
        answer.newCards = std::move(cards);
        answer.offerReceipt = (*sold)->receipt;
    }
}

/// A repeated request is answered too, but grants nothing: the game reports a sale until it gets an answer.
void CompletePurchase(Call& call, const CompletePurchaseRequest& request, ClaimOfferResponseDto& answer) {
    const ProductRow* product = DesignTable<ProductList>()->Find(request.productId);
    if (!product || request.transactionId.empty()) {
        throw Refusal(400, "There is no such sale");
    }
    auto granted = *call.player->Get<PlayerPurchases>().granted;
    if (std::ranges::any_of(granted, [&](const OptionalText& id) { return *id == request.transactionId; })) {
        ShowOfferAgain(call, request.transactionId, answer);
        return;
    }
    granted.emplace_back(request.transactionId);
    call.player->Change<PlayerPurchases>().granted = std::move(granted);
    if (product->type == ProductType::Other) {
        GrantOfferOfProduct(call, product->id, answer);
        RememberOffer(*call.player, request.transactionId, answer);
        return;
    }
    GrantPrize(call, EventPrizeData(product->type == ProductType::Gold ? PrizeType::Gold : PrizeType::Cash,
                                    product->quantity + WeekendGifts::For(*product, call.server.Now()), GUID()));
}

const Endpoint s_completePurchase(&CompletePurchase);

}  // namespace

}  // namespace gridlane
