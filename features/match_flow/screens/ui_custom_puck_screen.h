// A clear view of what lies behind the screens, with nothing but a way back.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

class UICustomPuckScreen : public ScreenBase {
    DESCRIBE(UICustomPuckScreen, ScreenBase, OnBackButtonPressed)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnBackButtonPressed() { m_screenManager->SwitchBack(); }
};

}  // namespace gridlane
