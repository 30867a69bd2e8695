/*
 * Hides the graphic at once, then restores its original alpha after the delay.
 */
#include "features/onboarding/guides/ui_show_image_after_time.h"

namespace gridlane {

DESCRIBED(UIShowImageAfterTime)

Routine UIShowImageAfterTime::ShowLater() {
    m_image->SetAlpha(0);
    AWAIT(Seconds(m_delay));
    m_image->SetAlpha(m_startAlpha);
}

}  // namespace gridlane
