/*
 * Places a topmost screen just in front of the top popup, using that popup's camera, or on the
 * front layers if no popup is open.
 */
#include "features/home/screens/ui_topmost_screen.h"

#include "contracts/onboarding/i_tutorial_manager.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(UITopmostScreen)

void UITopmostScreen::LieAbovePopups() {
    Ref<PopupBase> popup = m_screenManager->TopPopup();
    if (!popup) {
        SetScreenSpaceCamera(m_screenCameras->FrontLayers(), CameraPlaneDistance(), 0);
        return;
    }
    bool hasTutorial = m_tutorialManager->ActiveParentPopup() == popup;
    // One layer above the popup, or two if the active tutorial belongs to it.
    int layer = ScreenLayers::Popup + m_screenManager->PopupSortingOrderModifier() + (hasTutorial ? 2 : 1);
    SetScreenSpaceCamera(popup->HasUICamera() ? popup->UICamera() : m_screenCameras->PopupLayers(),
                         popup->CameraPlaneDistance(), layer - SortingOrder());
}

}  // namespace gridlane
