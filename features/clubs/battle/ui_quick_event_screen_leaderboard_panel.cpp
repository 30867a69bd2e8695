/*
 * Shows how many players fight on each side of a battle and lets the player filter its leaderboard
 * by side. Setup brings the battle and the way of counting; Choose sends the filter as an event
 * and then redraws this panel. Both end in ShowSide, which draws from the stored battle, count
 * mode and side.
 */
#include "features/clubs/battle/ui_quick_event_screen_leaderboard_panel.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/records/club_event_leaderboard_entry_data.h"
#include "features/events/leaderboard/ui_event_leaderboard_grid.h"

namespace gridlane {

DESCRIBED(UIQuickEventScreenLeaderboardPanel)
DESCRIBED(UILeaderboardFactionMarks)

void UIQuickEventScreenLeaderboardPanel::Setup(const std::shared_ptr<ClubEvent>& event,
                                               ClubEvent::CountFrom countFrom) {
    m_clubEvent = event;
    m_countFrom = countFrom;
    // A sector without an attacker has no second faction to name, so the labels stay untouched
    // until there is one.
    Owner().SetActive(event->IsUnderAttack());
    if (!event->IsUnderAttack()) {
        return;
    }
    for (const auto& [label, faction] :
         {std::pair(m_teamALabel, event->m_defenderId), {m_teamBLabel, event->m_attackerId}}) {
        label->SetText(club_looks::Of(faction).ClubName());
        club_looks::Tint(*label, faction);
    }
    ShowSide();
}

// Goes back to both sides and clears the grid's own filter to match. A refresh may come before
// Setup, when there is no battle to count yet.
void UIQuickEventScreenLeaderboardPanel::OnRefreshContent(const Param&) {
    m_side = All;
    Owner().FindBelow<UIEventLeaderboardGrid>(Inactive::Include)->ClearFilter();
    if (m_clubEvent) {
        ShowSide();
    }
}

void UIQuickEventScreenLeaderboardPanel::Choose(Side side) {
    m_side = side;
    GUID faction = side == TeamA ? m_clubEvent->m_defenderId : m_clubEvent->m_attackerId;
    // A null filter means both sides; the id chosen above is then unused.
    Route(GameEventCode::Events_LeaderboardFilter,
          side == All ? nullptr : std::make_shared<ClubEventLeaderboardFactionFilter>(faction));
    ShowSide();
}

void UIQuickEventScreenLeaderboardPanel::ShowSide() {
    for (int side = All; const Ref<SceneObject>& indicator : m_filterActiveIndicators) {
        indicator->SetActive(side++ == m_side);
    }
    // Each side is left out when the other one is chosen. With 12 defenders, 9 attackers and a
    // bucket size of 20, All gives "21/40" and TeamB gives "9/20".
    int players = (m_side == TeamB ? 0 : m_clubEvent->GetDefenderPlayerCount(m_countFrom)) +
                  (m_side == TeamA ? 0 : m_clubEvent->GetAttackerPlayerCount(m_countFrom));
    m_numPlayersLabel->SetText(Format("{0}/{1}", players, m_clubEvent->BucketSize() * (m_side == All ? 2 : 1)));
}

void UIQuickEventScreenLeaderboardPanel::OnLeaderboardFocusTopClicked() {
    Route(UIEventCode::Events_LeaderboardFocusTop, m_clubEvent->Id());
}

void UIQuickEventScreenLeaderboardPanel::OnLeaderboardFocusMeClicked() {
    Route(UIEventCode::Events_LeaderboardFocusMe, m_clubEvent->Id());
}

void UILeaderboardFactionMarks::ShowFaction(const GUID& factionId) {
    Owner().SetActive(factionId.IsValid());
    club_looks::Tint(*m_stripe, factionId);
    club_looks::ShowPicture(*m_symbol, club_looks::Of(factionId).m_symbol);
}

}  // namespace gridlane
