// The achievements that a social provider shows in the player's account there.
#pragma once

#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IProviderAchievements : public IInjectable {
public:
    /// Reports progress; it is ignored unless it is more than what was reported before.
    virtual void ReportAchievement(const std::string& name, float percent) = 0;
};

}  // namespace gridlane
