/*
 * Places the DESCRIBED entries of Variable and its concrete types; GenericVariable has none.
 */
#include "platform/variables/variable.h"

namespace gridlane {

DESCRIBED(Variable)
DESCRIBED(BoolVariable)
DESCRIBED(IntVariable)
DESCRIBED(FloatVariable)
DESCRIBED(CurrencyVariable)

}  // namespace gridlane
