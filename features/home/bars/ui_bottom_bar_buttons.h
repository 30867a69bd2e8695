// The buttons of the garage's bar, for callers that show one of them as pressed.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// The parameter of BottomBar_Cars_ShowButtonPressed.
NAMED_ENUM(BottomBarCardButton, int, GalleryButton, MyCarsButton, AllCarsButton)

}  // namespace gridlane
