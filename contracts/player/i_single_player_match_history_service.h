// How far the player has come in the campaign.
#pragma once

#include <memory>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class CampaignData;

/// How far the player has come in one unlocked match.
class PlayerMatchState {
public:
    static constexpr int kNumStarsPerMatch = 3;

    int m_stars = 0;
    int m_attempts = 0;
    int m_wins = 0;

    bool Won() const { return m_stars > 0; }
};

/// How far the player has come in one unlocked location.
class PlayerLocationState {
public:
    std::vector<std::shared_ptr<PlayerMatchState>> m_matchStates;  // for each of its unlocked matches, in their order

    int Stars() const {
        return Sum([](const PlayerMatchState& match) { return match.m_stars; });
    }
    int MatchesWon() const {
        return Sum([](const PlayerMatchState& match) { return match.Won() ? 1 : 0; });
    }
    int MatchesAttempted() const {
        return Sum([](const PlayerMatchState& match) { return match.m_attempts; });
    }

private:
    int Sum(int (*figureOf)(const PlayerMatchState&)) const {
        int sum = 0;
        for (const std::shared_ptr<PlayerMatchState>& match : m_matchStates) {
            sum += figureOf(*match);
        }
        return sum;
    }
};

class ISinglePlayerMatchHistoryService : public IInjectable {
public:
    /// The player's progress in a match or a location; null while it is locked.
    virtual std::shared_ptr<PlayerMatchState> GetMatchState(const MatchData& match) const = 0;
    virtual std::shared_ptr<PlayerLocationState> GetLocationState(const LocationData& location) const = 0;
    /// The last location before the first one that is still locked.
    virtual const LocationData* GetLastPlayedLocation(const CampaignData& campaign) const = 0;
    virtual void ResetRecentUnlockedLocation() = 0;
    virtual int GetTotalNumLocationMatchesWon() const = 0;
    virtual int GetTotalNumLocationStarsWon() const = 0;
    virtual const LocationData* RecentUnlockedLocation() const = 0;
};

}  // namespace gridlane
