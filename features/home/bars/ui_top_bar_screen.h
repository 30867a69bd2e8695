// Contains the top bar, and opens the screens to which its buttons lead.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

class ScreenCameras;

/// Its object is "TopBarScreen".
class UITopBarScreen : public ScreenBase {
    DESCRIBE(UITopBarScreen, ScreenBase, m_screenCameras)
public:
    int SortingOrder() const override { return ScreenLayers::TopBar; }
    void OnWillTransitionIn() override;

private:
    void OnTopBarBackButtonClicked(const Param& left);
    bool IsWayBackLost() const;
    void OnTopBarOptionsButtonClicked();
    void OnTopBarCurrencyButtonClicked();
    void OnTopBarHelpShiftButtonClicked();
    /// Puts the bar above a popup that blurs everything else.
    void OnTopBarSetLayerForBlur(const Param& popup);

    Use<ScreenCameras> m_screenCameras;
};

}  // namespace gridlane
