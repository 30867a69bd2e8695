// An empty screen that shows what lies behind all screens, with nothing but a way back.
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
