// The names of the campaign's bosses.
#pragma once

#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IBossDataProvider : public IInjectable {
public:
    /// The name of a location's boss, by the location's place in the unlock order; empty when there is none.
    virtual std::string GetBossFullNameByIndex(int index) const = 0;
};

}  // namespace gridlane
