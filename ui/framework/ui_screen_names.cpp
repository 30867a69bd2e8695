/*
 * Supplies the out-of-class part that DESCRIBE needs for the list of screens.
 */
#include "ui/framework/ui_screen_names.h"

namespace gridlane {

DESCRIBED(UIScreenNames)

}  // namespace gridlane
