// The cards that the server knows each player to own.
#pragma once

#include "network/records/card_records.h"

namespace gridlane {

class CardData;
class ServerPlayer;

struct PlayerCards : Record {
    OptionalRecords<CardRecordDto> cards;

    RECORD(PlayerCards, Record, cards)
};

/// A new card of the car, as good as unused, in the player's garage.
std::shared_ptr<CardRecordDto> GiveCard(ServerPlayer& player, const CardData& car, DateTime now);

}  // namespace gridlane
