// Progress in the festivals, for a journey that begins in the middle of one.
#pragma once

#include "tools/play/gifts.h"

namespace gridlane {

namespace gifts {

/// Every match of the first `count` areas is won with three stars. The areas are counted through all festivals.
Gift FestivalAreasWon(int count);

}  // namespace gifts

}  // namespace gridlane
