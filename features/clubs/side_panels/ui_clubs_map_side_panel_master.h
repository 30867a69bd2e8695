// Shows one of the panels beside the war map: the player's own, or that of the sector that was tapped. Going back
// closes a sector's panel first.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "features/clubs/side_panels/ui_clubs_map_side_panel.h"

namespace gridlane {

class UIClubsMapScreen;

class UIClubsMapSidePanelMaster : public UIElement {
    DESCRIBE(UIClubsMapSidePanelMaster, UIElement, m_clubsMapScreen, m_playerPanel, m_eventPanel, m_cooldownPanel,
             m_clubsManager, m_screenManager)
public:
    void OnRefreshContent(const Param&) override { RefreshUI(); }
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override { HideAllPanels(); }

private:
    void RefreshUI();
    void HideAllPanels();
    bool CloseBeforeGoingBack();
    void ShowSidePanel(UIClubsMapSidePanel& panel, const Param& parameter, const GUID& eventId);
    void OnTileClicked(const Param& tileOrEventId);
    void OnRequestViewEventInformationSidePanel(const GUID& eventId);

    Ref<UIClubsMapScreen> m_clubsMapScreen;
    Ref<UIClubsMapSidePanel> m_playerPanel, m_eventPanel, m_cooldownPanel;
    Use<ClubsManager> m_clubsManager;
    Use<IScreenManager> m_screenManager;
    GUID m_currentlyViewingEventId;  // invalid while the player's own panel is shown
};

}  // namespace gridlane
