// Keeping, selling and locking cards, and room for more of them.
#include <algorithm>

#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/packs/card_pack_list.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/requests/deck_requests.h"
#include "server/balances.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

/// The new cards that were sold last. If an answer got lost, the game asks again, perhaps after other sales.
struct LastSales : Record {
    // The newest sale is at the back. SellOnce adds to the list and cuts it down to the last 100.
    OptionalRecords<CardRecordDto> cards;

    RECORD(LastSales, Record, cards)
};
FORMATTERS(LastSales)

namespace {

using Card = std::shared_ptr<CardRecordDto>;

/// Does nothing if the card is kept already: the game repeats a request that got no answer.
Card Keep(Call& call, const GUID& id) {
    Card card = OwnedCard(*call.player, id);
    MoveCard(*call.player, *card, CardServerState::kKept, call.server.Now());
    return card;
}

// Can be repeated like Keep, since setting the lock a second time changes nothing.
Card KeepAndLock(Call& call, const GUID& id) {
    Card card = Keep(call, id);
    card->locked = true;
    return card;
}

// The kept cards are handed on in ascending order of their hand rating. A player without a race
// quota is treated as having a quota of 0.
bool LeavesAHandWithout(Call& call, const CardRecord& card) {
    CardRecordList kept = KeptCardsOf(*call.player, call.server.Now());
    std::ranges::sort(kept, {}, [](const auto& one) { return one->CardData().HandRating(); });
    return LeavesAHand(kept, card, call.player->Get<UserDto>().raceQuota.value_or(0));
}

// Both refusals come before the first change. The hand is only checked for a kept card, because
// selling a new one takes nothing away from the cards to race with. The cash is granted as a
// prize, and the sale then counts towards the player's goals.
Card Sell(Call& call, const GUID& id) {
    Card stored = OwnedCard(*call.player, id);
    CardRecord card(*stored, call.server.Now());
    if (card.IsLocked()) {
        throw Refusal(400, "That card is locked");
    }
    if (IsKept(*stored) && !LeavesAHandWithout(call, card)) {
        throw Refusal(400, "Without that card you would have no hand to race with");
    }
    MoveCard(*call.player, *stored, CardServerState::kSold, call.server.Now());
    GrantPrize(call, EventPrizeData(PrizeType::Cash, card.SaleValue(), {}));
    CountDeed(*call.player, {.type = ObjectiveType::SellCarAny, .car = &card.CardData()});
    return stored;
}

// The action is a template argument, so each request type gets a plain function of its own that an
// Endpoint can take, and the answer's type follows from the request.
template <class R, Card (*act)(Call&, const GUID&)>
void ForOne(Call& call, const R& request, typename R::Answer& answer) {
    answer.cardRecord = act(call, request.cardRecordId);
}

// A card that is among the remembered sales is returned as it was stored then, without a second
// payment. That also covers an id that is named twice in one request. The list is a copy that is
// written back after the sale, so a refusal by Sell leaves LastSales as it was.
Card SellOnce(Call& call, const GUID& id) {
    constexpr size_t kMostRemembered = 100;
    RecordList<CardRecordDto> sold = *call.player->Get<LastSales>().cards;
    // Ids are compared as text here, so cardRecordId must be written the way GUID::ToString writes
    // it.
    auto known = std::ranges::find(sold, id.ToString(), [](const Card& one) { return *one->cardRecordId; });
    if (known != sold.end()) {
        return *known;
    }
    sold.push_back(Sell(call, id));
    // Drops the oldest sales. With 101 entries the range ends 100 before the end, so one goes;
    // with 40 entries the smaller number is 40, the range is empty and nothing goes.
    sold.erase(sold.begin(), sold.end() - std::min(sold.size(), kMostRemembered));
    call.player->Change<LastSales>().cards = sold;
    return sold.back();
}

/// Does the same to all cards of the request. If one of them is refused, none is changed.
template <class R, Card (*act)(Call&, const GUID&)>
void ForEach(Call& call, const R& request, SellCardsResponseDto& answer) {
    // The cards are handled in the order of the request, and each sale looks at the kept cards
    // afresh. A card can thus be refused because of those sold just before it.
    RecordList<CardRecordDto>& cards = answer.cardRecords.emplace();
    for (const GUID& id : request.cardRecordIds) {
        cards.push_back(act(call, id));
    }
}

const Endpoint s_keepCard(&ForOne<KeepCardRequest, Keep>);
const Endpoint s_keepCards(&ForEach<KeepCardsRequest, Keep>);
const Endpoint s_keepAndLockCard(&ForOne<KeepAndLockCardRequest, KeepAndLock>);
const Endpoint s_keepAndLockCards(&ForEach<KeepAndLockCardsRequest, KeepAndLock>);
const Endpoint s_sellCard(&ForOne<SellCardRequest, Sell>);
const Endpoint s_sellCards(&ForEach<SellCardsRequest, SellOnce>);

void ExpireCards(Call& call, const ExpireCardsRequest& request, RootNetworkResponseDto&) {
    DropExpiredCards(*call.player, request.cardRecordIds, call.server.Now());
}
const Endpoint s_expireCards(&ExpireCards);

void LockCard(Call& call, const LockCardRequest& request, LockCardResponseDto& answer) {
    // The answer points to the player's own record, so setting the lock through it changes the
    // stored card as well.
    answer.lockedCard = KeptCard(*call.player, request.cardRecordId);
    answer.lockedCard->locked = true;
}
const Endpoint s_lockCard(&LockCard);

void UnlockCard(Call& call, const UnlockCardRequest& request, UnlockCardResponseDto& answer) {
    answer.unlockedCard = KeptCard(*call.player, request.cardRecordId);
    answer.unlockedCard->locked = false;
}
const Endpoint s_unlockCard(&UnlockCard);

void PurchaseSlots(Call& call, const PurchaseGarageSlotsRequest& request, PurchaseGarageSlotsResponseDto&) {
    const std::vector<CardSlotPackData>& packs = DesignTable<CardSlotPackList>()->CardSlotPacks();
    // The number must match a pack exactly; a request is neither rounded nor put together from
    // several packs. The price is taken from the pack in the design table, so the request has no
    // say in it.
    auto pack = std::ranges::find(packs, request.numSlots, &CardSlotPackData::Quantity);
    if (pack == packs.end()) {
        throw Refusal(400, "Slots aren't sold in that number");
    }
    Charge(*call.player, pack->Price());
    GrantPrize(call, EventPrizeData(PrizeType::GarageSlots, pack->Quantity(), {}));
}
const Endpoint s_purchaseSlots(&PurchaseSlots);

}  // namespace

}  // namespace gridlane
