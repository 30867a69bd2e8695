#pragma once

#include <string>

#include "engine/core/date_time.h"

namespace gridlane {

struct TickersHelper {
    /// The rest of a time in all its units, from the largest that isn't 0 down to seconds, in the language in which the
    /// program was first asked.
    static std::string GetTimeRemainingMessage(DateTime now, DateTime time);
};

}  // namespace gridlane
