/*
 * Collects the tiles of the mode selection and sets up the screen around them. A refresh without
 * the grid controller routes a request for the tiles; one that brings the controller doesn't, so
 * the two can't go round in a circle.
 */
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/home/screens/ui_home_screen.h"

namespace gridlane {

DESCRIBED(UISinglePlayerModeSelectGrid)
DESCRIBED(UISinglePlayerModeSelectGridEntry)
DESCRIBED(UISinglePlayerModeSelectScreen)

void SinglePlayerModeSelectGridController::AddModeSelectTileController(
    TileController<UISinglePlayerModeSelectTile> tile) {
    if (tile) {
        m_tileControllers.push_back(std::move(tile));
    }
}

void UISinglePlayerModeSelectScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    // Set at every refresh, so that the home screen counts as the previous one, whichever way led
    // here.
    m_prevScreen = m_screenManager->Get<UIHomeScreen>();
    if (!parameter.As<SinglePlayerModeSelectGridController>()) {  // back from a mode that was entered by another way
        Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
    }
}

}  // namespace gridlane
