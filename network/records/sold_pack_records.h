// A pack that the player has bought and hasn't opened yet.
#pragma once

#include "network/records/record.h"

namespace gridlane {

struct FlexibleCardPackDto;
struct OfferDto;

/// It is kept as it was sold, because its offer may be over when it is opened.
struct SoldPackDto : Record {
    OptionalText packId;
    std::shared_ptr<FlexibleCardPackDto> pack;  // null for a pack of the game's sheets
    std::shared_ptr<OfferDto> offer;            // null for a pack that was bought without one
    OptionalList<OptionalText> cards;
    OptionalText transactionId;  // of the sale for real money; empty if the pack cost none

    RECORD(SoldPackDto, Record, packId, pack, offer, cards, transactionId)
};

}  // namespace gridlane
