/*
 * Keeps one of three panels open beside the war map and remembers which battle it is about. Tapped
 * tiles, requests for a battle and the way back all end in ShowSidePanel, which closes the panels,
 * announces the new id and then opens the chosen one. RefreshUI leads back to the player's own
 * panel.
 */
#include "features/clubs/side_panels/ui_clubs_map_side_panel_master.h"

#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/map_screen/ui_clubs_map_screen.h"

namespace gridlane {

DESCRIBED(UIClubsMapSidePanelMaster)

void UIClubsMapSidePanelMaster::OnWillTransitionIn() {
    using enum UIEventCode;
    Listen({ClubEvent_SidePanelBackButtonPressed}, &UIClubsMapSidePanelMaster::RefreshUI);
    Listen({ClubEvent_OnTileClicked}, &UIClubsMapSidePanelMaster::OnTileClicked);
    Listen({ClubEvent_RequestViewEventInformationSidePanel},
           &UIClubsMapSidePanelMaster::OnRequestViewEventInformationSidePanel);
}

bool UIClubsMapSidePanelMaster::CloseBeforeGoingBack() {
    bool isSectorShown = !m_playerPanel->Owner().IsActiveSelf();
    if (isSectorShown) {
        RefreshUI();
    }
    return isSectorShown;
}

void UIClubsMapSidePanelMaster::RefreshUI() {
    const ClubEventPlayerData* joined = m_clubsManager->War().FindRegisteredClubEventPlayerDataForCurrentMap();
    GUID eventId = joined && m_clubsManager->War().CalculateCanPlayClubEvent(joined->m_eventId) ? joined->m_eventId
                                                                                                : GUID::Invalid;
    ShowSidePanel(*m_playerPanel, eventId, eventId);
    // ShowSidePanel has just stored the player's battle here. Clearing it lets a tap on the tile
    // of that battle open its panel; OnTileClicked would otherwise ignore the tap as already
    // shown.
    m_currentlyViewingEventId = GUID::Invalid;
}

void UIClubsMapSidePanelMaster::HideAllPanels() {
    for (const Ref<UIClubsMapSidePanel>& panel : {m_playerPanel, m_eventPanel, m_cooldownPanel}) {
        panel->Hide();
    }
}

/// The panel is shown last, because it may switch back at once.
void UIClubsMapSidePanelMaster::ShowSidePanel(UIClubsMapSidePanel& panel, const Param& parameter, const GUID& eventId) {
    // This also hides the panel that is about to be shown. Its old subscriptions are cleared that
    // way, so OnShow doesn't add a second set to them.
    HideAllPanels();
    m_currentlyViewingEventId = eventId;
    Route(UIEventCode::ClubEvent_CurrentlyViewing, eventId);
    panel.Show(parameter);
}

void UIClubsMapSidePanelMaster::OnTileClicked(const Param& tileOrEventId) {
    Ref<UIClubsMapTile> tile = tileOrEventId.As<UIClubsMapTile>();
    // The parameter is either the tile itself or an event id, for which the map screen finds the
    // tile.
    tile = tile ? tile : m_clubsMapScreen->GetTile(tileOrEventId.ValueOr(GUID::Invalid));
    if (!tile) {
        DebugUtils::LogError(this,
                             "UIClubsMapSidePanel::OnTileClicked - Expected to work out the UIClubsMapTile instance "
                             "that was clicked, but failed.");
    } else if (tile->EventId() == m_currentlyViewingEventId) {
        return;
    } else if (tile->IsInCooldown()) {
        ShowSidePanel(*m_cooldownPanel, tile, tile->EventId());
    } else {
        OnRequestViewEventInformationSidePanel(tile->EventId());
    }
}

void UIClubsMapSidePanelMaster::OnRequestViewEventInformationSidePanel(const GUID& eventId) {
    ShowSidePanel(*m_eventPanel, eventId, eventId);
}

}  // namespace gridlane
