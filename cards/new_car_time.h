// How long a new car waits to be kept or sold.
#pragma once

#include "engine/core/date_time.h"

namespace gridlane {

const TimeSpan kNewCarTime = TimeSpan::FromDays(7);

/// Stands in place of the end of a car's time while the car is in a pack that hasn't been opened yet,
/// and of the prize car of the driving school.
const DateTime kOnceItsPackIsOpened = DateTime::Of(2200, 1, 1);

}  // namespace gridlane
