/*
 * Answers the game's requests about offers: which are on, which the player has triggered, and the
 * claim itself. A new trigger or claim finds the offer in the calendar and ends in Stamp, which
 * replaces the player's receipt. Offers paid for in the game come through ClaimOffer, which checks
 * and charges; those paid for with real money come through GrantOfferOfProduct, which does
 * neither. Both meet in Grant. Receipts also decide what OffersFor still shows after an offer's
 * dates.
 */
#include "server/store/offers.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <set>

#include "cards/new_car_time.h"
#include "contracts/match/prize_type.h"
#include "contracts/player/profile_flags.h"
#include "engine/core/file.h"
#include "features/store/offers/offer_data.h"
#include "features/store/purchase/pack_purchase.h"
#include "match/prizes/event_prize_data.h"
#include "network/formatters/member_formats.h"
#include "network/formatters/record_formatter.h"
#include "network/requests/store_requests.h"
#include "platform/prefs.h"
#include "platform/time/time_utils.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/matches/prizes.h"
#include "server/player_cards.h"
#include "server/player_language.h"
#include "server/progression/goal_counter.h"
#include "server/store/flexible_packs.h"
#include "server/store/offer_calendar.h"
#include "server/store/packs.h"
#include "server/store/sold_packs.h"
#include "server/store/weekend_gifts.h"

namespace gridlane {

/// Receipts are deleted once their offer is over for the player.
struct PlayerOfferReceipts : Record {
    OptionalRecords<OfferReceiptDto> receipts;

    RECORD(PlayerOfferReceipts, Record, receipts)
};

struct StoreLayout : Record {
    OptionalText language;
    std::shared_ptr<StoreConfigDto> storeConfig;

    RECORD(StoreLayout, Record, language, storeConfig)
};

struct StoreLayoutSheet : Record {
    OptionalRecords<StoreLayout> layouts;

    RECORD(StoreLayoutSheet, Record, layouts)
};

FORMATTERS(PlayerOfferReceipts, StoreLayout, StoreLayoutSheet)

namespace {

constexpr double kHoursAhead = 2;  // the game asks every hour, and must know an offer before it begins
constexpr int kLikeRewardGold = 20;

// ---- Receipts

RecordList<OfferReceiptDto> ReceiptsOf(ServerPlayer& player) {
    return *player.Get<PlayerOfferReceipts>().receipts;
}

/// Null for an offer that the player has neither triggered nor claimed.
std::shared_ptr<OfferReceiptDto> FindReceipt(ServerPlayer& player, const GUID& offer) {
    RecordList<OfferReceiptDto> receipts = ReceiptsOf(player);
    auto found = std::ranges::find(receipts, offer.ToString(), [](const auto& receipt) { return *receipt->offerId; });
    return found == receipts.end() ? nullptr : *found;
}

/// Whether the player can still use the offer after its dates: a box that waits to be opened, or a timed offer that
/// still runs.
bool OutlivesItsDates(const OfferData& offer, const OfferReceiptDto& record, DateTime now) {
    ReceiptData receipt(record);
    return offer.ExpiryDateTime <= now && offer.IsOpenTo(&receipt, {}, now);
}

bool IsOver(const OfferReceiptDto& receipt, DateTime now) {
    std::shared_ptr<OfferDto> record = OfferCalendar::Find(GUID(*receipt.offerId));
    if (!record) {
        // A receipt whose offer can't be found any more counts as over, so the next Stamp clears
        // it away.
        return true;
    }
    OfferData offer(*record);
    return offer.ExpiryDateTime <= now && !OutlivesItsDates(offer, receipt, now);
}

/// Updates the player's receipt for the offer, or creates it.
std::shared_ptr<OfferReceiptDto> Stamp(Call& call, const GUID& offer, int newClaims) {
    // The new receipt keeps the old trigger date and adds `newClaims` to the old count: one claim
    // before and 1 now give 2, while 0 leaves the count as it was. Without an earlier receipt, the
    // date is now and the count starts from 0.
    std::shared_ptr<OfferReceiptDto> before = FindReceipt(*call.player, offer);
    auto receipt = std::make_shared<OfferReceiptDto>();
    receipt->offerId = offer.ToString();
    receipt->triggeredDate = before ? *before->triggeredDate : TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    receipt->numTimesClaimed = (before ? *before->numTimesClaimed : 0) + newClaims;

    RecordList<OfferReceiptDto>& receipts = call.player->Change<PlayerOfferReceipts>().receipts.Edit();
    // Drops the receipt being replaced, and those of other offers that are over. The new one is
    // added afterwards and so isn't tested: it stays until a later Stamp even if its offer has
    // ended, as can happen with a late real-money sale.
    std::erase_if(receipts, [&](const auto& old) { return old == before || IsOver(*old, call.server.Now()); });
    receipts.push_back(receipt);
    return receipt;
}

void SendReceipts(Call& call, const OfferReceiptsRequest& /*request*/, OfferReceiptResponseDto& answer) {
    answer.offerReceipts = ReceiptsOf(*call.player);
}

// ---- The catalogue

std::shared_ptr<StoreConfigDto> LayoutFor(ServerPlayer& player) {
    // The file is read once and has to exist, with a layout for each language that InLanguageOf
    // can return here.
    static const RecordList<StoreLayout> layouts =
        *ReadRecord<StoreLayoutSheet>(File::Read("data/server/store_layout.json").value())->layouts;
    std::string language = InLanguageOf(player, "EN", "DE");
    return (*std::ranges::find(layouts, language, [](const auto& layout) { return *layout->language; }))->storeConfig;
}

/// The offers for this player. If several boxes of one kind still wait from earlier days, only the oldest is sent, so
/// that they don't fill the store. The next one follows when that has been opened.
/// What waits comes first, because the game shows offers of equal priority in this order: a box that is open must not
/// lie behind a locked one.
RecordList<OfferDto> OffersFor(ServerPlayer& player, DateTime now) {
    RecordList<OfferDto> offers;
    std::set<std::string> kindsWaiting;
    for (const std::shared_ptr<OfferReceiptDto>& receipt : ReceiptsOf(player)) {
        std::shared_ptr<OfferDto> offer = OfferCalendar::Find(GUID(*receipt->offerId));
        // The name goes into the set last, so that an offer which is over doesn't hide a waiting
        // one of the same kind. Since Stamp appends, the first receipt of a kind is the one
        // stamped longest ago.
        if (offer && OutlivesItsDates(OfferData(*offer), *receipt, now) &&
            kindsWaiting.insert(*offer->analyticsName).second) {
            offers.push_back(offer);
        }
    }
    // At 10:00 this includes offers that begin by 12:00, an hour beyond the next time the game
    // asks.
    std::ranges::copy(OfferCalendar::Between(now, now + TimeSpan::FromHours(kHoursAhead)), std::back_inserter(offers));
    return offers;
}

std::string ChecksumOf(const std::string& text) {
    return std::to_string(Prefs::FNV1aHash32(text));
}

void SendActiveOffers(Call& call, const ActiveOffersRequest& request, ActiveOffersResponseDto& answer) {
    static const std::string packsHash = ChecksumOf(WriteRecords(FlexiblePacks()));
    RecordList<OfferDto> offers = OffersFor(*call.player, call.server.Now());
    // The checksum covers the whole list in its order, so a box that begins or stops waiting
    // changes it. If the game already has this list, both fields stay unset; the packs below work
    // alike.
    if (std::string hash = ChecksumOf(WriteRecords(offers)); request.offersHash != hash) {
        answer.offers = std::move(offers);
        answer.offersChecksum = hash;
    }
    if (request.packsHash != packsHash) {
        answer.flexibleCardPacks = FlexiblePacks();
        answer.flexibleCardPacksChecksum = packsHash;
    }
    answer.storeConfig = LayoutFor(*call.player);
    answer.periodicIaps = WeekendGifts::At(call.server.Now());
}

// ---- Triggering and claiming

OfferData OfferOnServer(const GUID& id) {
    std::shared_ptr<OfferDto> record = OfferCalendar::Find(id);
    if (!record) {
        throw Refusal(404, "There is no such offer");
    }
    return OfferData(*record);
}

void RequireOpen(Call& call, const OfferData& offer, const ReceiptData* receipt) {
    const UserDto& profile = call.player->Get<UserDto>();
    OfferData::Standing player{profile.raceQuota.value_or(0), profile.hardCurrency1.value_or(0)};
    if (!offer.IsOpenTo(receipt, player, call.server.Now())) {
        throw Refusal(400, "The offer isn't open to the player");
    }
}

/// A repeated request gets the existing receipt, so the clock of a box or a timed offer never starts again.
void TriggerOffer(Call& call, const TriggerOfferRequest& request, TriggerOfferResponseDto& answer) {
    answer.offerReceipt = FindReceipt(*call.player, request.offerId);
    if (!answer.offerReceipt) {
        // Just the first trigger is checked; an existing receipt is returned even if the offer has
        // closed since. Stamping with 0 records the start without a claim.
        RequireOpen(call, OfferOnServer(request.offerId), nullptr);
        answer.offerReceipt = Stamp(call, request.offerId, 0);
    }
}

// Leaves checks and payment to the callers. The inventory is read after the sale, so that it shows
// what the sale changed, and the claim is counted once the pack has been given.
void Grant(Call& call, const OfferData& offer, const CardPackData& pack, ClaimOfferResponseDto& answer,
           const std::string& transactionId = "") {
    answer.newCards = SellPack(call, *pack.CloneWithOfferData(offer), offer.Guid, transactionId);
    answer.offerInventory = HeldItems(*call.player);
    answer.offerReceipt = Stamp(call, offer.Guid, 1);
}

void ClaimOffer(Call& call, const ClaimOfferRequest& request, ClaimOfferResponseDto& answer) {
    OfferData offer = OfferOnServer(request.offerId);
    std::shared_ptr<OfferReceiptDto> stamped = FindReceipt(*call.player, offer.Guid);
    auto receipt = stamped ? std::make_unique<ReceiptData>(*stamped) : nullptr;
    if (offer.IsIAPOffer()) {
        throw Refusal(400, "The offer is sold for real money");
    }
    RequireOpen(call, offer, receipt.get());
    // A claim doesn't stand in for a trigger: an offer that needs one is refused until
    // TriggerOffer has made a receipt, even if it is open.
    if ((offer.NeedsTrigger() && !receipt) || !offer.CanBeClaimed(receipt.get(), call.server.Now())) {
        throw Refusal(400, "The offer can't be claimed yet");
    }
    std::shared_ptr<CardPackData> pack = PackOnServer(offer.CardPackGuid);
    // The pack is looked up first, so that an unknown one is refused before anything is charged.
    // The currency may be absent, as PayForPack doesn't look at it when the price is free.
    PayForPack(*call.player, PackPrice(*pack, &offer), request.currencyType.value_or(""));
    Grant(call, offer, *pack, answer);
}

void ClaimLikeReward(Call& call, const ClaimLikeRewardRequest& /*request*/,
                     RootGridlaneNetworkResponseDto& /*answer*/) {
    constexpr auto kClaimed = static_cast<int64_t>(ProfileFlags::ClaimedFacebookLike);
    // The flag makes this a single reward. A repeated request changes nothing and gets no refusal;
    // the player's other flags are kept.
    if (int64_t flags = call.player->Get<UserDto>().flags.value_or(0); !(flags & kClaimed)) {
        call.player->Change<UserDto>().flags = flags | kClaimed;
        GrantPrize(call, EventPrizeData(PrizeType::Gold, kLikeRewardGold, GUID()));
    }
}

const Endpoint s_activeOffers(&SendActiveOffers);
const Endpoint s_receipts(&SendReceipts);
const Endpoint s_trigger(&TriggerOffer);
const Endpoint s_claim(&ClaimOffer);
const Endpoint s_likeReward(&ClaimLikeReward);

}  // namespace

void GrantOfferOfProduct(Call& call, const OfferSale& sale, ClaimOfferResponseDto& answer) {
    // Looks back from the time of payment, not from now, so that a sale reported late still finds
    // the offer that was on then.
    answer.offer = OfferCalendar::OfProduct(sale.productId, sale.paidAt);
    if (!answer.offer) {
        throw Refusal(400, "No offer is sold under that code");
    }
    OfferData offer(*answer.offer);
    // PayForPack counts this deed for purchases in the game, but isn't called here.
    CountDeed(*call.player, {ObjectiveType::BuyPack});
    Grant(call, offer, *PackOnServer(offer.CardPackGuid), answer, sale.transactionId);
}

void ShowGrantedOfferAgain(Call& call, const std::string& transactionId, ClaimOfferResponseDto& answer) {
    std::shared_ptr<SoldPackDto> pack = FindUnopenedPack(*call.player, transactionId);
    RecordList<CardRecordDto> cards;
    if (pack) {
        cards = HoldUntil(*call.player, *pack->cards, kUntilThePlayerDecides);
    }
    // If the pack is gone or no cars come back from HoldUntil, the answer stays as it was.
    // Otherwise the receipt is stamped with 0, since Grant has counted this claim already.
    if (!cards.empty()) {
        answer.newCards = std::move(cards);
        answer.offer = pack->offer;
        answer.offerReceipt = Stamp(call, GUID(*pack->offer->id), 0);
    }
}

}  // namespace gridlane
