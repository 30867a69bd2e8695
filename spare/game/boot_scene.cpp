/*
 * Switches the iOS canvas off and the Android canvas on; either may be missing.
 */
#include "spare/game/boot_scene.h"

namespace gridlane {

DESCRIBED(BootScene)

void BootScene::OnCreated() {
    if (m_iOSCanvas) {
        m_iOSCanvas->SetEnabled(false);
    }
    if (m_androidCanvas) {
        m_androidCanvas->SetEnabled(true);
    }
}

}  // namespace gridlane
