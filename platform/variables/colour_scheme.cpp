/*
 * Places the DESCRIBED entry of ColourScheme in one source file.
 */
#include "platform/variables/colour_scheme.h"

namespace gridlane {

DESCRIBED(ColourScheme)

}  // namespace gridlane
