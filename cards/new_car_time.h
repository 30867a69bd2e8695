// How long a new car waits to be kept or sold.
#pragma once

#include "engine/core/date_time.h"

namespace gridlane {

constexpr TimeSpan kNewCarTime{28 * TimeSpan::kTicksPerDay};

/// Stands in place of the end of a car's time if the car has none: while its pack hasn't been opened yet, and for good
/// if it comes from a pack that was paid for with real money, or is the prize of the driving school.
const DateTime kUntilThePlayerDecides = DateTime::Of(2200, 1, 1);

}  // namespace gridlane
