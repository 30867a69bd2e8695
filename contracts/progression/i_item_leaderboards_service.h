// Leaderboards by the number of an item that players have collected.
#pragma once

#include <functional>

#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class IItemLeaderboardsService : public IInjectable {
public:
    /// Invalid when none runs.
    virtual GUID GetActiveEventItemLeaderboardID() const = 0;
    virtual GUID GetActiveChallengesItemLeaderboardID() const = 0;
    /// There is one listener; it replaces the one before.
    virtual void RegisterForItemLeaderboardChangeCallback(std::function<void()> callbackUponChange) = 0;
};

}  // namespace gridlane
