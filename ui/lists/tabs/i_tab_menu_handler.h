// Decides what a tab does.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

class UITabbedMenu;

/// The usual handlers are in tab_menu_behaviours.h. The menu shares the ownership.
class ITabMenuHandler : public Object {
public:
    virtual void OnTabEntered(UITabbedMenu& menu) = 0;
    virtual void OnTabExited(UITabbedMenu& menu) = 0;
    /// If true, a click on the tab waits a moment for a second click.
    virtual bool CanBeDoubleClicked() const { return false; }

    // The menu sets these before it opens the tab, and resets them when the tab has been left.
    bool WasDoubleClicked = false;
    bool WasTabEnteredByClick = false;
};

}  // namespace gridlane
