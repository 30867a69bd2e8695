// Advertisements that the player chooses to watch.
#pragma once

#include <functional>
#include <string>

#include "engine/core/enum_type.h"
#include "foundation/injectable.h"

namespace gridlane {

/// Where in the game an advert is shown. Current and None aren't places: they only say which place is suppressed.
NAMED_ENUM(AdZone, int, Current = -2, None, Default, HomeScreen, AfterRace, RewardSoft, RewardHard, RewardTickets)

using AdErrorCallback = std::function<void(int code, const std::string& message)>;

class IAdsManager : public IInjectable {
public:
    /// Returns whether an advert is on the screen now. If there was one to try, the caller hears that it has failed, or
    /// that it was closed and whether it has earned its reward; all of that may happen within this call.
    virtual bool ShowAd(AdZone adZone, std::function<void()> onAdClosedCallback,
                        std::function<void(bool)> onIncentivePerformedCallback, AdErrorCallback adErrorCallback) = 0;
    virtual bool IsAdCached(AdZone adZone) const = 0;
};

}  // namespace gridlane
