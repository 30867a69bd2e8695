// The cards that the server knows each player to own.
#pragma once

#include <unordered_map>

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "network/records/card_records.h"

namespace gridlane {

class ServerPlayer;

/// Cards that were sold, fused away or have expired are deleted. Fuses end and races come back with time, without a
/// change here: use CardRecord(record, now) to get the card as it is at that time.
struct PlayerCards : Record {
    OptionalRecords<CardRecordDto> cards;  // both the kept and the held ones
    OptionalList<OptionalText> prizeCars;  // every prize car that the player has ever had

    /// Null if there is no such card.
    std::shared_ptr<CardRecordDto> Find(const GUID& id) const;

    auto& LongList() { return cards; }
    RECORD(PlayerCards, Record, cards, prizeCars)

private:
    mutable std::unordered_map<std::string, size_t> m_places;  // an index of the cards; rebuilt when it proves wrong
};

/// Gives the player a new card of the car, as good as unused. A kept card takes a slot of the garage, even if none is
/// free. A held card takes none, and expires after kNewCarTime unless the player keeps or sells it.
std::shared_ptr<CardRecordDto> GiveCard(ServerPlayer& player, const CardData& car, DateTime now,
                                        CardServerState state = CardServerState::kKept);

bool IsKept(const CardRecordDto& card);
bool IsHeld(const CardRecordDto& card);

/// Returns the card, to be changed. Refuses a card that isn't in the garage.
std::shared_ptr<CardRecordDto> KeptCard(ServerPlayer& player, const GUID& id);
/// The same for a kept or a held card. It accepts expired cards too: the player may have decided in time, while the
/// game had no connection.
std::shared_ptr<CardRecordDto> OwnedCard(ServerPlayer& player, const GUID& id);
/// The whole garage, for rules that look at all cards. These are copies: changes to them aren't stored.
CardRecordList KeptCardsOf(ServerPlayer& player, DateTime now);

/// kKept moves a held card into the garage, and refuses when no slot is free. kSold and kFused take a card away.
void MoveCard(ServerPlayer& player, CardRecordDto& card, CardServerState state, DateTime now);
/// Whether the card's time is over. It is still stored until the game says what has become of it.
bool HasExpired(const CardRecordDto& card, DateTime now);
/// Lets those of the cards that are still held wait until that time, and returns them.
RecordList<CardRecordDto> HoldUntil(ServerPlayer& player, const std::vector<OptionalText>& cards, DateTime end);
/// Deletes those of the cards that have expired, because the game has given them up.
void DropExpiredCards(ServerPlayer& player, const std::vector<GUID>& cards, DateTime now);

/// Writes the levels of all parts of `card` into the server's record of it.
void StoreUpgrades(CardRecordDto& stored, const CardRecord& card);

}  // namespace gridlane
