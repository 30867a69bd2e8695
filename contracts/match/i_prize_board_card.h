// A card on a prize board. When it is tapped it routes PrizeEntry_Claim with itself.
#pragma once

#include <memory>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class PrizeEntryRecord;

/// Its board belongs to a campaign match, a ladder or an event; the other two are null or invalid.
class IPrizeBoardCard {
public:
    virtual ~IPrizeBoardCard() = default;
    virtual std::shared_ptr<PrizeEntryRecord> PrizeEntry() const = 0;
    virtual const MatchData* CampaignMatch() const = 0;
    virtual GUID LadderMatchGuid() const = 0;
    virtual GUID EventMatchGuid() const = 0;
};

}  // namespace gridlane
