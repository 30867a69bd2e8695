// What a match of the campaign, of a festival and of the first-time experience have in common.
#pragma once

#include <memory>
#include <string>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class ISinglePlayerMatchData {
public:
    virtual ~ISinglePlayerMatchData() = default;
    virtual const GUID& Guid() const = 0;
    virtual std::string Name() const = 0;
    virtual float ScoreMultiplier() const = 0;
    virtual int Tier() const = 0;
    virtual const ChallengeSetData* GetChallengeSetData() const = 0;
    virtual const OpponentData* GetOpponentData() const = 0;
    /// The rules for the player's hand; null when every hand may play.
    virtual std::shared_ptr<MatchEligibilityGroup> EligibilityGroup() const = 0;

    /// Whether the match belongs to a lesson.
    virtual bool IsFtueMatch() const { return false; }
    virtual bool IsFestivalMatch() const { return false; }
    /// The highest rating that a festival allows for a hand; below 1 there is no limit.
    virtual int HandRQ() const { return 0; }
};

}  // namespace gridlane
