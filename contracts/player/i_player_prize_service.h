// The prize boards from which the player picks after a match.
#pragma once

#include <memory>
#include <unordered_map>

#include "contracts/match/i_single_player_match_data.h"
#include "contracts/match/match_fwd.h"
#include "contracts/network/reply.h"
#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

struct UnlockedLocationProgressResponseDto;

class IPlayerPrizeService : public IInjectable {
public:
    /// These return the prize board of an event, a ladder or a match; null when there is none.
    virtual std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const EventGL* event) const = 0;
    virtual std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const LadderGL* ladder) const = 0;
    /// Of these, only the matches of the campaign have a prize board.
    virtual std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const ISinglePlayerMatchData* match) const = 0;
    virtual std::shared_ptr<MatchPrizeRecord> GetCampaignMatchPrizeRecord(const GUID& match) const = 0;
    /// The prize boards of all ladders, by the ladder's identifier.
    virtual const std::unordered_map<GUID, std::shared_ptr<MatchPrizeRecord>>& LadderMatchPrizes() const = 0;
};

class IPlayerPrizeNetworkService : public IInjectable {
public:
    /// Fetches the prize boards of all open matches of the campaign.
    virtual Reply<UnlockedLocationProgressResponseDto> RequestAllCampaignPrizes() = 0;
};

}  // namespace gridlane
