/*
 * Holds only the component's DESCRIBED entry, as its methods are inline in the class.
 */
#include "spare/ui/orientation_enforcer.h"

namespace gridlane {

DESCRIBED(OrientationEnforcer)

}  // namespace gridlane
