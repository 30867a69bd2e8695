/*
 * Remembers for each player the packs whose cars they have received but not yet opened.
 * AwaitOpening puts the cars on an open-ended hold and appends an entry, and SellPack draws the
 * cards first and then does the same. The boot sync lists the entries that remain, and NoteOpening
 * removes one when the game reports its cars, which is also when a hold with a time limit can
 * begin.
 */
#include "server/store/sold_packs.h"

#include <algorithm>

#include "cards/new_car_time.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "server/store/flexible_packs.h"
#include "server/store/offer_calendar.h"
#include "server/store/packs.h"

namespace gridlane {

struct PlayerUnopenedPacks : Record {
    OptionalRecords<SoldPackDto> packs;  // the oldest first

    RECORD(PlayerUnopenedPacks, Record, packs)
};

FORMATTERS(PlayerUnopenedPacks)

namespace {

// This is a copy, so callers can erase from it freely. The player's record changes only when they
// assign the list back through Change.
RecordList<SoldPackDto> UnopenedPacksOf(ServerPlayer& player) {
    return *player.Get<PlayerUnopenedPacks>().packs;
}

void ListUnopened(Call& call, GameSyncResponseDto& answer) {
    const PlayerCards& owned = call.player->Get<PlayerCards>();
    // A pack stays listed while at least one of its cars is held: with two cars, it goes only when
    // neither is. A pack without cars goes at once, as none_of is true for an empty list.
    auto isHeld = [&owned](const OptionalText& id) {
        std::shared_ptr<CardRecordDto> card = owned.Find(GUID(*id));
        return card && IsHeld(*card);
    };
    RecordList<SoldPackDto> packs = UnopenedPacksOf(*call.player);
    // The player may have found the cars among their new ones already.
    if (std::erase_if(packs, [&](const auto& pack) { return std::ranges::none_of(*pack->cards, isHeld); }) > 0) {
        call.player->Change<PlayerUnopenedPacks>().packs = packs;
    }
    answer.soldPacks = std::move(packs);
}

void NoteOpening(Call& call, const OpenSoldPackRequest& request, SellCardsResponseDto& answer) {
    answer.cardRecords.emplace();
    RecordList<SoldPackDto> packs = UnopenedPacksOf(*call.player);
    // One matching car is enough. A repeated report finds no entry, since the first erased it, so
    // it can't extend the hold and gets an empty list.
    auto opened = std::ranges::find_if(packs, [&request](const auto& pack) {
        return std::ranges::any_of(*pack->cards, [&request](const OptionalText& id) {
            return std::ranges::count(request.cardRecordIds, GUID(*id)) > 0;
        });
    });
    if (opened != packs.end()) {
        // Packs from the web shop count as paid too, because their time of receipt serves as the
        // transactionId.
        bool hasCostMoney = !(*opened)->transactionId->empty();
        answer.cardRecords = HoldUntil(*call.player, *(*opened)->cards,
                                       hasCostMoney ? kUntilThePlayerDecides : call.server.Now() + kNewCarTime);
        packs.erase(opened);
        call.player->Change<PlayerUnopenedPacks>().packs = std::move(packs);
    }
}

const BootSyncPart s_unopened(&ListUnopened);
const Endpoint s_opening(&NoteOpening);

}  // namespace

RecordList<CardRecordDto> SellPack(Call& call, const CardPackData& pack, const GUID& offer,
                                   const std::string& transactionId) {
    RecordList<CardRecordDto> cards = GrantPack(call, pack);
    std::vector<OptionalText> ids;
    for (const std::shared_ptr<CardRecordDto>& card : cards) {
        ids.push_back(card->cardRecordId);
    }
    AwaitOpening(*call.player, pack, std::move(ids), offer, transactionId);
    return cards;
}

void AwaitOpening(ServerPlayer& player, const CardPackData& pack, std::vector<OptionalText> cards, const GUID& offer,
                  const std::string& transactionId) {
    HoldUntil(player, cards, kUntilThePlayerDecides);
    auto sold = std::make_shared<SoldPackDto>();
    sold->packId = pack.Guid().ToString();
    sold->pack = FindFlexiblePack(pack.Guid());
    sold->offer = OfferCalendar::Find(offer);
    sold->cards = std::move(cards);
    sold->transactionId = transactionId;
    player.Change<PlayerUnopenedPacks>().packs.Edit().push_back(sold);
}

std::shared_ptr<SoldPackDto> FindUnopenedPack(ServerPlayer& player, const std::string& transactionId) {
    RecordList<SoldPackDto> packs = UnopenedPacksOf(player);
    // Packs sold without real money have an empty transactionId, so only a nonempty one tells
    // sales apart.
    auto found = std::ranges::find(packs, transactionId, [](const auto& pack) { return *pack->transactionId; });
    return found == packs.end() ? nullptr : *found;
}

}  // namespace gridlane
