// Leaderboards by the number of an item that players have collected.
#pragma once

#include <functional>
#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IItemLeaderboardsService : public IInjectable {
public:
    /// Empty when none runs.
    virtual std::string GetActiveEventItemLeaderboardID() const = 0;
    virtual std::string GetActiveChallengesItemLeaderboardID() const = 0;
    /// There is one listener; it replaces the one before.
    virtual void RegisterForItemLeaderboardChangeCallback(std::function<void()> callbackUponChange) = 0;
};

}  // namespace gridlane
