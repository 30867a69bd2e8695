// Lets a game mode decide what the bar at the bottom shows.
#pragma once

#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIBottomBarScreen;

/// It is the parameter of BottomBar_Show, and is used until another bar is requested by its name. RefreshUI must show a
/// bar.
class IUIBottomBarScreenController : public IUIScreenController<UIBottomBarScreen> {
public:
    /// Called in place of opening the garage.
    virtual void OnBottomBarMyCarsClicked(UIBottomBarScreen& screen) = 0;
};

}  // namespace gridlane
