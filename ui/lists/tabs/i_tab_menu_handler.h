// What a tab does.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

class UITabbedMenu;

/// The usual ones are in tab_menu_behaviours.h. The menu shares it.
class ITabMenuHandler : public Object {
public:
    virtual void OnTabEntered(UITabbedMenu& menu) = 0;
    virtual void OnTabExited(UITabbedMenu& menu) = 0;
    /// Then a click waits a moment for a second one.
    virtual bool CanBeDoubleClicked() const { return false; }

    // Set by the menu before the tab is entered, and cleared once it has been left.
    bool WasDoubleClicked = false;
    bool WasTabEnteredByClick = false;
};

}  // namespace gridlane
