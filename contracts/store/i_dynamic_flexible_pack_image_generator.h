// Pictures of the packs that the server defines.
#pragma once

#include "contracts/ui/i_dynamic_image_generator.h"

namespace gridlane {

class IDynamicFlexiblePackImageGenerator : public IDynamicImageGenerator {};

}  // namespace gridlane
