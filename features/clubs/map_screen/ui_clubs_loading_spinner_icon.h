// A spinner that is shown by one event and hidden by another.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Most waits last only a frame or two, so its template fades it in late.
class UIClubsLoadingSpinnerIcon : public UIElement {
    DESCRIBE(UIClubsLoadingSpinnerIcon, UIElement, m_showLoadingIconEventCode, m_hideLoadingIconEventCode, m_spinner)
protected:
    void AwakeCallback() override;
    void OnDisableCallback() override { OnHide(); }

private:
    void OnShow() { m_spinner->SetActive(true); }
    void OnHide() { m_spinner->SetActive(false); }

    UIEventCode m_showLoadingIconEventCode = UIEventCode::ClubEvent_ShowMapLoadingIcon;
    UIEventCode m_hideLoadingIconEventCode = UIEventCode::ClubEvent_HideMapLoadingIcon;
    Ref<SceneObject> m_spinner;
};

}  // namespace gridlane
