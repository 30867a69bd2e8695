// The achievements that a social provider shows in the player's account there.
#pragma once

#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IProviderAchievements : public IInjectable {
public:
    /// Only more than what was reported before counts.
    virtual void ReportAchievement(const std::string& name, float percent) = 0;
};

}  // namespace gridlane
