// Here a player without a faction meets the three leaders, and joins one of them.
#pragma once

#include "features/clubs/factions/ui_club_faction_poster.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ClubEventsController;
class ClubsManager;

class UIClubEventFactionSelectScreen : public ScreenBase {
    DESCRIBE(UIClubEventFactionSelectScreen, ScreenBase, m_buttons, m_factionSelectionInfoPopup, m_clubsManager,
             m_buttonPadding, OnShowFactionInfoPopup)
public:
    void OnShowFactionInfoPopup(int button);
    /// For a war between two factions: the first two buttons that can be chosen move to the middle, side by side.
    void RearrangeButtonPositions();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

private:
    void Event_JoinFaction();
    void Event_CancelJoinFaction() { m_selectedFactionButton = nullptr; }

    std::vector<Ref<UIClubsFactionSelectButton>> m_buttons;  // in the order of the sheet "ClubFactions"
    float m_buttonPadding = 20;
    Ref<UIClubEventFactionSelectInfoPopup> m_factionSelectionInfoPopup;
    Use<ClubsManager> m_clubsManager;

    std::shared_ptr<ClubEventsController> m_controller;
    Ref<UIClubsFactionSelectButton> m_selectedFactionButton;
};

}  // namespace gridlane
