#include "ui/cards/decorations/ui_card_drop_vfx_controller.h"

namespace gridlane {

DESCRIBED(UICardDropVFXController)

}  // namespace gridlane
