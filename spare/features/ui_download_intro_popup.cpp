/*
 * Leads from the invitation to the download screen, which starts downloading when it is refreshed.
 */
#include "spare/features/ui_download_intro_popup.h"

#include "spare/features/ui_download_screen.h"

namespace gridlane {

DESCRIBED(UIDownloadIntroPopup)

void UIDownloadIntroPopup::OnStartDownloadClicked() {
    m_screenManager->Show<UIDownloadScreen>();
}

}  // namespace gridlane
