// The A/B tests that the player takes part in, as texts with commas between them.
#pragma once

#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IABTestService : public IInjectable {
public:
    virtual std::string AnalyticsCSVCohortIDs() const = 0;
    virtual std::string AnalyticsCSVExperimentNames() const = 0;
};

}  // namespace gridlane
