// Advertisements that the player chooses to watch.
#pragma once

#include <functional>
#include <string>

#include "engine/core/enum_type.h"
#include "foundation/injectable.h"

namespace gridlane {

/// Current and None only say which place of the game is suppressed.
NAMED_ENUM(AdZone, int, Current = -2, None, Default, HomeScreen, AfterRace, RewardSoft, RewardHard, RewardTickets)

class IAdsManager : public IInjectable {
public:
    /// False when none could be shown: then nobody is called back.
    virtual bool ShowAd(AdZone adZone, std::function<void()> onAdClosedCallback,
                        std::function<void(bool)> onIncentivePerformedCallback,
                        std::function<void(int, const std::string&)> adErrorCallback) = 0;
    virtual bool IsAdCached(AdZone adZone) const = 0;
};

}  // namespace gridlane
