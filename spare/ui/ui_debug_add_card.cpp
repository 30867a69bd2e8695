/*
 * Holds only the description of a component without behaviour.
 */
#include "spare/ui/ui_debug_add_card.h"

namespace gridlane {

DESCRIBED(UIDebugAddCard)

}  // namespace gridlane
