// The buttons of the garage's bar, for those who show one of them as pressed.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// BottomBar_Cars_ShowButtonPressed
NAMED_ENUM(BottomBarCardButton, int, GalleryButton, MyCarsButton, AllCarsButton)

}  // namespace gridlane
