// Which requests to the server can bring the player nearer to an objective.
#pragma once

#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IMilestoneEndPoints : public IInjectable {
public:
    /// Whether a request to exactly this path can do so now.
    virtual bool IsActiveEndPoint(const std::string& endPoint) const = 0;
};

}  // namespace gridlane
