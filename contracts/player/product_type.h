// What is sold for real money.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Other stands for the packs of offers.
NAMED_ENUM(ProductType, int, None, Cash, Gold, Free, Other)
NAMED_ENUM(FreeProductType, int, None, OfferWall, IncentivisedVideo)

}  // namespace gridlane
