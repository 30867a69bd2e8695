// The parts of the server's answers that the client keeps between two runs.
#pragma once

#include "network/records/record.h"

namespace gridlane {

struct FlexibleCardPackDto;
struct OfferDto;

/// The last packs that one kind of answer brought, and their hash.
struct FlexiblePackData : Record {
    OptionalText Endpoint;  // "activeoffers", "eventssync_v3"...
    OptionalText PackHash;
    OptionalRecords<FlexibleCardPackDto> PackDatas;

    RECORD(FlexiblePackData, Record, Endpoint, PackHash, PackDatas)
};

/// The content of the saved document "FlexibleCardPacks".
struct SaveDataHolder : Record {
    OptionalRecords<FlexiblePackData> Data;

    RECORD(SaveDataHolder, Record, Data)
};

/// The content of the saved document "OffersData".
struct OffersSaveData : Record {
    OptionalRecords<OfferDto> OffersDtoData;
    OptionalText OffersHash;

    /// Without the offers the document is useless: the hash alone would tell the server that the client still has them.
    bool IsComplete() const override { return static_cast<bool>(OffersDtoData); }

    RECORD(OffersSaveData, Record, OffersDtoData, OffersHash)
};

}  // namespace gridlane
