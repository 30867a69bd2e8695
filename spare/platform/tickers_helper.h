// Words for a countdown.
#pragma once

#include <string>

#include "engine/core/date_time.h"

namespace gridlane {

struct TickersHelper {
    /// The time that is left, in all units from the largest that isn't 0 down to seconds. It stays in the language that
    /// was set when the program first asked for it.
    static std::string GetTimeRemainingMessage(DateTime now, DateTime time);
};

}  // namespace gridlane
