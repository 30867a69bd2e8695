// The cards that the server knows each player to own.
#pragma once

#include <unordered_map>

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "network/records/card_records.h"

namespace gridlane {

class ServerPlayer;

/// A card that is sold, fused away or has expired is forgotten. Fuses end and races come back without anybody's doing:
/// CardRecord(record, now) is the card as it is at that time.
struct PlayerCards : Record {
    OptionalRecords<CardRecordDto> cards;  // kept and held
    OptionalList<OptionalText> prizeCars;  // all that the player has ever had

    /// Null when there is none.
    std::shared_ptr<CardRecordDto> Find(const GUID& id) const;

    auto& LongList() { return cards; }
    RECORD(PlayerCards, Record, cards, prizeCars)

private:
    mutable std::unordered_map<std::string, size_t> m_places;  // made anew when it turns out to be wrong
};

/// A new card of the car, as good as unused. A kept one takes a slot, even where none is free. A held one takes none,
/// and expires after a day unless the player keeps or sells it.
std::shared_ptr<CardRecordDto> GiveCard(ServerPlayer& player, const CardData& car, DateTime now,
                                        CardServerState state = CardServerState::kKept);

bool IsKept(const CardRecordDto& card);
bool IsHeld(const CardRecordDto& card);

/// To be changed. Refuses a card that isn't in the garage.
std::shared_ptr<CardRecordDto> KeptCard(ServerPlayer& player, const GUID& id);
/// The same for a kept or a held card, also an expired one: the player may have chosen in time, and the game couldn't
/// say so.
std::shared_ptr<CardRecordDto> OwnedCard(ServerPlayer& player, const GUID& id);
/// The whole garage, for the rules that look at all cards. Changes of these aren't stored.
CardRecordList KeptCardsOf(ServerPlayer& player, DateTime now);

/// kKept moves a held card into the garage, and refuses when no slot is free. kSold and kFused take a card away.
void MoveCard(ServerPlayer& player, CardRecordDto& card, CardServerState state, DateTime now);
/// The card's time is over, and it waits for what the game says has become of it.
bool HasExpired(const CardRecordDto& card, DateTime now);
/// Those of them that have: the game has given them up.
void DropExpiredCards(ServerPlayer& player, const std::vector<GUID>& cards, DateTime now);

/// Writes the levels of all parts of `card` into the server's record of it.
void StoreUpgrades(CardRecordDto& stored, const CardRecord& card);

}  // namespace gridlane
