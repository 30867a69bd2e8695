// The panel beside the war map for the player: their faction and rank, and their battle or those that they could join.
#pragma once

#include "features/clubs/battle/ui_event_information_preview.h"
#include "features/clubs/side_panels/playable_events_grid.h"
#include "features/clubs/side_panels/ui_clubs_map_side_panel.h"

namespace gridlane {

class ITutorialManager;

/// Its parameter is the id of the player's battle; the invalid id if they have none.
class UIPlayerInformationSidePanel : public UIClubsMapSidePanel {
    DESCRIBE(UIPlayerInformationSidePanel, UIClubsMapSidePanel, m_teamSymbol, m_teamColourGradient, m_teamName,
             m_playerLevel, m_totalXp, m_todaysXp, m_joinedEvent, m_joinedEventName, m_joinedEventInformationPreview,
             m_playableEvents, m_playableEventsGrid, m_noPlayableEventsHint, m_tutorialManager,
             OnGoToEventButtonClicked, OnInformationButton)
public:
    void OnGoToEventButtonClicked() { GoToEvent(m_currentlyViewingEventId); }
    /// Starts the tutorial that explains the war, even if the player has seen it.
    void OnInformationButton();

protected:
    void OnShow(const Param& eventId) override;

private:
    void SetupUI();
    void SetupFaction();
    void SetupForListOfEvents();

    Ref<Image> m_teamSymbol, m_teamColourGradient;
    Ref<Label> m_teamName, m_playerLevel, m_totalXp, m_todaysXp, m_joinedEventName;
    Ref<SceneObject> m_joinedEvent, m_playableEvents, m_noPlayableEventsHint;
    Ref<UIEventInformationPreview> m_joinedEventInformationPreview;
    Ref<UIPlayerInformationSidePanelPlayableEventsGrid> m_playableEventsGrid;
    Use<ITutorialManager> m_tutorialManager;
    GUID m_currentlyViewingEventId;
};

}  // namespace gridlane
