// Contains the top bar, and opens the screens to which its buttons lead.
#pragma once

#include "features/home/bars/ui_top_bar.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ScreenCameras;

/// Its object is "TopBarScreen".
class UITopBarScreen : public ScreenBase {
    DESCRIBE(UITopBarScreen, ScreenBase, m_screenCameras)
public:
    int SortingOrder() const override { return ScreenLayers::TopBar; }
    void OnWillTransitionIn() override;
    const Ref<UITopBar>& TopBar() const { return m_topBar; }
    /// The game's top bar; empty until its screen has loaded.
    static Ref<UITopBar> FindTopBar(const IScreenManager& screens);

protected:
    void AwakeCallback() override;

private:
    void OnTopBarBackButtonClicked(const Param& topScreen);
    bool IsWayBackLost() const;
    void OnTopBarOptionsButtonClicked();
    void OnTopBarCurrencyButtonClicked();
    void OnTopBarHelpShiftButtonClicked();
    /// Puts the bar above a popup that blurs everything else.
    void OnTopBarSetLayerForBlur(const Param& popup);

    Ref<UITopBar> m_topBar;
    Use<ScreenCameras> m_screenCameras;
};

}  // namespace gridlane
