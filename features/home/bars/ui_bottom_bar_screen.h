// Contains the bars at the bottom of the screen, and opens the screens to which their buttons lead.
#pragma once

#include "contracts/ui/hand_mode.h"
#include "features/home/bars/i_ui_bottom_bar_screen_controller.h"
#include "features/home/bars/ui_bottom_bar.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

/// Its object is "BottomBarScreen". At most one bar is shown at a time. Bars are identified by the names of their
/// objects.
class UIBottomBarScreen : public ScreenBase {
    DESCRIBE(UIBottomBarScreen, ScreenBase)
public:
    int SortingOrder() const override { return ScreenLayers::BottomBar; }
    void OnWillTransitionIn() override;

    void ShowBottomBar(const std::string& name);

    const std::vector<Ref<UIBottomBar>>& BottomBars() const { return m_bottomBars; }
    const Ref<UIBottomBar>& BottomBarShowing() const { return m_bottomBarShowing; }

protected:
    void AwakeCallback() override;

private:
    void OnBottomBarShow(const Param& parameter);
    void OnBottomBarHide();
    void OnCarGalleryClicked();
    void OnMyCarsClicked();
    void OnAllCarsClicked();
    void OnCardPackStoreClicked();
    void OnDailyRewardsClicked();
    void OpenGarage(PickPlayerDeckMode mode);

    std::vector<Ref<UIBottomBar>> m_bottomBars;
    Ref<UIBottomBar> m_bottomBarShowing;
    Ref<IUIBottomBarScreenController> m_controller;
};

}  // namespace gridlane
