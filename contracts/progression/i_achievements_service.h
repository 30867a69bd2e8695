// What the home screen shows of the achievements.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IAchievementsService : public IInjectable {
public:
    virtual int GetOverallClaimablePrizesCount() const = 0;
    virtual bool HasAchievementTracks() const = 0;
    virtual bool HasOnboardingTrackFinished() const = 0;
};

}  // namespace gridlane
