// How far the player has come in the campaign.
#pragma once

#include <memory>

#include "contracts/match/match_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class CampaignData;
class PlayerLocationState;  // one unlocked location

/// One unlocked match.
class PlayerMatchState {
public:
    static constexpr int kNumStarsPerMatch = 3;

    int m_stars = 0;
    int m_attempts = 0;
    int m_wins = 0;

    bool Won() const { return m_stars > 0; }
};

class ISinglePlayerMatchHistoryService : public IInjectable {
public:
    /// Null while it is locked.
    virtual std::shared_ptr<PlayerMatchState> GetMatchState(const MatchData& match) const = 0;
    virtual std::shared_ptr<PlayerLocationState> GetLocationState(const LocationData& location) const = 0;
    /// The last of the unbroken run of unlocked locations.
    virtual const LocationData* GetLastPlayedLocation(const CampaignData& campaign) const = 0;
    virtual void ResetRecentUnlockedLocation() = 0;
    virtual int GetTotalNumLocationMatchesWon() const = 0;
    virtual int GetTotalNumLocationStarsWon() const = 0;
    virtual const LocationData* RecentUnlockedLocation() const = 0;
};

}  // namespace gridlane
