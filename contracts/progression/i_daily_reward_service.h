// The gift of the day.
#pragma once

#include <memory>

#include "foundation/injectable.h"

namespace gridlane {

class LadderPrize;

class IDailyRewardService : public IInjectable {
public:
    virtual bool IsGiftAvailable() const = 0;
    /// Null until it is due.
    virtual std::shared_ptr<LadderPrize> CurrentReward() const = 0;
};

}  // namespace gridlane
