// Progress in the festivals, for a journey that begins in the middle of one.
#pragma once

#include "tools/play/gifts.h"

namespace gridlane {

namespace gifts {

/// Every match of so many areas, counted through all festivals from the first, is won with three stars.
Gift FestivalAreasWon(int count);

}  // namespace gifts

}  // namespace gridlane
