/*
 * Switches the look of one button by turning parts of it on and off, each part being optional.
 */
#include "features/home/screens/ui_challenges_home_screen_button.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIChallengesHomeScreenButton)

void UIChallengesHomeScreenButton::Setup(bool isDungeonsOn) {
    UIUtils::SetGameObjectActive(m_ladderImagePanel, !isDungeonsOn);
    UIUtils::SetGameObjectActive(m_dungeonsImagePanel, isDungeonsOn);
}

void UIChallengesHomeScreenButton::SetLockPanel(bool isLocked) {
    UIUtils::SetGameObjectActive(m_ladderLockedPanel, isLocked);
    // The grey is all or nothing: 1 when locked, 0 when open.
    if (m_backgroundImage) {
        m_backgroundImage->SetMaterialFloatPropertyAsInstance("_EffectAmount", isLocked ? 1.0f : 0.0f);
    }
}

}  // namespace gridlane
