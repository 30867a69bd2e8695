/*
 * Leads from a tapped campaign to the game mode that shows its map. The selection starts a routine
 * that waits for a pending unlock, fetches the progress except on the first visit, and then hands
 * the campaign to the mode and asks to enter it.
 */
#include "spare/features/ui_pick_campaign_screen.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/home/screens/ui_home_screen.h"
#include "match/campaign/campaign_list.h"
#include "player/progress/player_match_history.h"

namespace gridlane {

DESCRIBED(UIPickCampaignScreen)

void UIPickCampaignScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    // The home screen becomes the previous one, whichever screen led here.
    m_prevScreen = m_screenManager->Get<UIHomeScreen>();
}

void UIPickCampaignScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Campaign_Selected}, &UIPickCampaignScreen::OnCampaignSelected);
}

void UIPickCampaignScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    // Cleared only once the screen has gone, so each selection during the first visit skips the
    // fetch.
    m_isFirstVisit = false;
}

void UIPickCampaignScreen::OnCampaignSelected(UICampaign& tile) {
    StartRoutine(DelayedSwitchToPickLocationScreen(&tile));
}

Routine UIPickCampaignScreen::DelayedSwitchToPickLocationScreen(Ref<UICampaign> tile) {
    // Read before the waits, so the choice holds even if the tile is set up anew meanwhile.
    const CampaignData* campaign = tile->CampaignData();
    if (m_history->LastUnlock().IsPending()) {
        Route(GameEventCode::Network_RequestStarted, "api/campaignprogress/unlocklocation");
        AWAIT(m_history->LastUnlock());
        Route(GameEventCode::Network_RequestSucceeded);
    }
    if (!m_isFirstVisit) {
        Reply progress = m_history->NetworkRequestCampaignProgress(false);
        AWAIT(progress);
        // Without the progress the mode isn't requested, and the player can choose again.
        if (!progress) {
            co_return;
        }
    }
    // Only the game mode has the controller that fills the map.
    auto mode = Assets::Get<GameModeEnum>(CampaignModeManager::kGameMode);
    // The request carries only the mode, so the campaign must be in it beforehand.
    mode->NavigationData = campaign;
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
}

}  // namespace gridlane
