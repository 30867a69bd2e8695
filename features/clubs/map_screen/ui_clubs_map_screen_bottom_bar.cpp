/*
 * Refreshes the countdown, the warning about the final battles and the play button once per server
 * second, or at once when the content is refreshed.
 */
#include "features/clubs/map_screen/ui_clubs_map_screen_bottom_bar.h"

#include <cmath>

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIClubsMapScreenBottomBar)

void UIClubsMapScreenBottomBar::UpdateCallback() {
    // Compares whole seconds, so further frames within the same second skip the lookups and the
    // text building.
    if (Game::ServerTime().UnixSeconds() != m_secondShown) {
        ShowSeason();
    }
}

void UIClubsMapScreenBottomBar::ShowSeason() {
    m_secondShown = Game::ServerTime().UnixSeconds();
    m_playButton->SetInteractable(m_clubsManager->War().FindRegisteredClubEventPlayerDataForCurrentMap() != nullptr);
    // The early return keeps an ended season away from the code below, which dereferences the
    // active season.
    if (WarState::HasSeasonEnded(m_clubsManager->War().ActiveSeason())) {
        m_countdownTimer->SetText(Localisation::Localise("NO_ACTIVE_SEASON_RUNNING"));
        m_noMoreEventsSpawningText->Owner().SetActive(false);
        return;
    }
    TimeSpan timeLeft = WarState::GetTimeLeftForSeason(*m_clubsManager->War().ActiveSeason());
    m_countdownTimer->SetText(m_countdownTimer->BuildTimeText(timeLeft));
    UpdateNoMoreEventsSpawnedText(timeLeft);
}

/// Near the end of a season no new battles start. The warning appears one battle's length before that.
void UIClubsMapScreenBottomBar::UpdateNoMoreEventsSpawnedText(TimeSpan timeLeft) {
    int battleMS = m_clubsManager->War().Config()->ClubEventDurationMS;
    // With battles of 30 minutes the warning appears when less than 60 minutes are left. The
    // factor 2.0 makes the product a double, so a long duration can't overflow int.
    bool isNear = timeLeft.TotalMilliseconds() < 2.0 * battleMS;
    m_noMoreEventsSpawningText->Owner().SetActive(isNear);
    if (isNear) {
        auto minutes = static_cast<int>(std::nearbyint(battleMS / 60000.0));
        m_noMoreEventsSpawningText->SetText(
            Localisation::LocaliseFormat("CLUB_NO_NEW_EVENTS_IN_FINAL_MINUTES", minutes));
    }
}

void UIClubsMapScreenBottomBar::OnPlayButtonClick() {
    // Looked up again, because the battle may have gone since the button was last enabled.
    if (const ClubEventPlayerData* joined = m_clubsManager->War().FindRegisteredClubEventPlayerDataForCurrentMap()) {
        Route(UIEventCode::ClubEvent_OnTileClicked, joined->m_eventId);
    }
}

}  // namespace gridlane
