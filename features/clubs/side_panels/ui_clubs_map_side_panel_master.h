// Shows one of the panels beside the war map: the player's own, or that of the sector that was tapped.
#pragma once

#include "contracts/ui/i_back_button_service.h"
#include "features/clubs/side_panels/ui_clubs_map_side_panel.h"

namespace gridlane {

class UIClubsMapScreen;

class UIClubsMapSidePanelMaster : public UIElement, public IClosesFirst {
    DESCRIBE(UIClubsMapSidePanelMaster, UIElement, m_clubsMapScreen, m_playerPanel, m_eventPanel, m_cooldownPanel,
             m_clubsManager)
public:
    void OnRefreshContent(const Param&) override { RefreshUI(); }
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override { HideAllPanels(); }
    bool CloseBeforeGoingBack() override;

private:
    void RefreshUI();
    void HideAllPanels();
    void ShowSidePanel(UIClubsMapSidePanel& panel, const Param& parameter, const GUID& eventId);
    void OnTileClicked(const Param& tileOrEventId);
    void OnRequestViewEventInformationSidePanel(const GUID& eventId);

    Ref<UIClubsMapScreen> m_clubsMapScreen;
    Ref<UIClubsMapSidePanel> m_playerPanel, m_eventPanel, m_cooldownPanel;
    Use<ClubsManager> m_clubsManager;
    GUID m_currentlyViewingEventId;  // invalid while the player's own panel is shown
};

}  // namespace gridlane
