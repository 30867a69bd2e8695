/*
 * Completes the description of the two colours begun in the class.
 */
#include "spare/platform/colour_scheme.h"

namespace gridlane {

DESCRIBED(ColourScheme)

}  // namespace gridlane
