// The list of sectors in which the player can race now.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/clubs/map/clubs_war_map_sector.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class ClubsManager;

class UIPlayerInformationSidePanelPlayableEventsGrid : public UIPooledScroll {
    DESCRIBE(UIPlayerInformationSidePanelPlayableEventsGrid, UIPooledScroll)
public:
    /// Battles come first, those with the most players at the top.
    void Show(std::vector<std::shared_ptr<ClubsWarMapSector>> sectors);
    GridItems GridDataSource() const override { return m_sectors; }

private:
    std::vector<Param> m_sectors;  // copies of the sectors
};

class UIPlayerInformationSidePanelPlayableEventsGridEntry : public UIGridEntry {
    DESCRIBE(UIPlayerInformationSidePanelPlayableEventsGridEntry, UIGridEntry, m_sidebarImage, m_quantityOfPlayersImage,
             m_eventNameLabel, m_numberOfPlayersLabel, m_factionsParticipatingLabel, m_clubsManager,
             OnGoToEventScreenButtonClicked)
public:
    void IsOnscreenCallback() override;
    void OnGoToEventScreenButtonClicked();

private:
    Ref<Image> m_sidebarImage, m_quantityOfPlayersImage;
    Ref<Label> m_eventNameLabel, m_numberOfPlayersLabel, m_factionsParticipatingLabel;
    Use<ClubsManager> m_clubsManager;
};

}  // namespace gridlane
