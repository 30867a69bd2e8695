// The ladders that the player can see.
#pragma once

#include <memory>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class LadderCategoryData;
class LadderData;

class ILadderModeManager : public IInjectable {
public:
    /// The ladder that runs now, or null.
    virtual std::shared_ptr<LadderGL> CurrentLadder() const = 0;
    virtual int SelectedRoundNumber() const = 0;
    virtual std::shared_ptr<LadderGL> NextLadder() const = 0;
    virtual std::shared_ptr<LadderGL> GetLadder(const GUID& ladder) const = 0;
    virtual std::shared_ptr<LadderCategoryData> GetCategoryData(const LadderGL& ladder) const = 0;
    virtual bool LadderHasStarted(const LadderData& ladder) const = 0;
    virtual bool LadderHasFinished(const LadderData& ladder) const = 0;
    virtual bool IsEligibleForLadder(const GUID& ladder) const = 0;
    virtual bool NetworkLadderSyncAllRequested() const = 0;
    virtual std::vector<std::shared_ptr<LadderGL>> Ladders() const = 0;
    /// When the attempts of all ladders are full again.
    virtual DateTime NextAttemptsRefreshDateTime() const = 0;
};

}  // namespace gridlane
