// Leaderboards that rank players by how many of an item they have collected.
#pragma once

#include <functional>
#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IItemLeaderboardsService : public IInjectable {
public:
    /// The leaderboard that runs now for events, and the one for challenges; empty when there is none.
    virtual std::string GetActiveEventItemLeaderboardID() const = 0;
    virtual std::string GetActiveChallengesItemLeaderboardID() const = 0;
    /// Sets the only listener; it replaces the one before.
    virtual void RegisterForItemLeaderboardChangeCallback(std::function<void()> callbackUponChange) = 0;
};

}  // namespace gridlane
