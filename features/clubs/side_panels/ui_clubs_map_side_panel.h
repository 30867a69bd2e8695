// What the three panels beside the war map have in common.
#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

class ClubsManager;

/// It listens to events only while it is shown.
class UIClubsMapSidePanel : public UIElement {
    DESCRIBE(UIClubsMapSidePanel, UIElement, m_clubsManager, OnBackButtonClicked)
public:
    void Show(const Param& parameter);
    void Hide();
    /// Goes back to the player's own panel.
    void OnBackButtonClicked();

protected:
    virtual void OnShow(const Param& parameter) = 0;
    /// Opens the page of the battle, if it still exists.
    void GoToEvent(const GUID& eventId) const;

    Use<ClubsManager> m_clubsManager;
};

}  // namespace gridlane
