// The gift of the day.
#pragma once

#include <memory>

#include "foundation/injectable.h"

namespace gridlane {

class LadderPrize;

class IDailyRewardService : public IInjectable {
public:
    virtual bool IsGiftAvailable() const = 0;
    /// The gift that can be claimed now; null until the next one is due.
    virtual std::shared_ptr<LadderPrize> CurrentReward() const = 0;
};

}  // namespace gridlane
