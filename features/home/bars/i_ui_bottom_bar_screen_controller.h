// Lets a game mode decide what the bottom bar shows.
#pragma once

#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIBottomBarScreen;

/// Comes as the parameter of BottomBar_Show, and stays until a bar is asked for by name. RefreshUI shows a bar.
class IUIBottomBarScreenController : public IUIScreenController<UIBottomBarScreen> {
public:
    /// In place of opening the garage.
    virtual void OnBottomBarMyCarsClicked(UIBottomBarScreen& screen) = 0;
};

}  // namespace gridlane
