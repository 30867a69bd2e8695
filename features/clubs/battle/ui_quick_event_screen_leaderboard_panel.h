// The leaderboard of a battle. It shows both sides together, or only one of them.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/clubs/records/club_event.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Team A defends, team B attacks.
class UIQuickEventScreenLeaderboardPanel : public UIElement {
    DESCRIBE(UIQuickEventScreenLeaderboardPanel, UIElement, m_teamALabel, m_teamBLabel, m_numPlayersLabel,
             m_filterActiveIndicators, OnLeaderboardAllClicked, OnLeaderboardTeamAClicked, OnLeaderboardTeamBClicked,
             OnLeaderboardFocusTopClicked, OnLeaderboardFocusMeClicked)
public:
    /// Hidden until somebody attacks the sector. A side that the player has chosen stays chosen.
    void Setup(const std::shared_ptr<ClubEvent>& event, ClubEvent::CountFrom countFrom);
    void OnRefreshContent(const Param& parameter) override;

    void OnLeaderboardAllClicked() { Choose(All); }
    void OnLeaderboardTeamAClicked() { Choose(TeamA); }
    void OnLeaderboardTeamBClicked() { Choose(TeamB); }
    void OnLeaderboardFocusTopClicked();
    void OnLeaderboardFocusMeClicked();

private:
    enum Side { All, TeamA, TeamB };

    void Choose(Side side);
    void ShowSide();

    Ref<Label> m_teamALabel, m_teamBLabel, m_numPlayersLabel;
    std::vector<Ref<SceneObject>> m_filterActiveIndicators;  // indexed by side
    std::shared_ptr<ClubEvent> m_clubEvent;
    ClubEvent::CountFrom m_countFrom{};
    Side m_side = All;
};

/// Part of a leaderboard's row in the events of the clubs: the colour and the symbol of the driver's faction.
class UILeaderboardFactionMarks : public Component {
    DESCRIBE(UILeaderboardFactionMarks, Component, m_stripe, m_symbol)
public:
    /// Shows nothing for the invalid id.
    void ShowFaction(const GUID& factionId);

private:
    Ref<Image> m_stripe, m_symbol;
};

}  // namespace gridlane
