/*
 * Answers a click with a light haptic tap, then routes a request to enter the mode that is set on
 * the button.
 */
#include "features/match_flow/modes/ui_game_mode_enter_button.h"

#include "contracts/game/game_event_code.h"
#include "platform/haptics.h"

namespace gridlane {

DESCRIBED(UIGameModeEnterButton)

void UIGameModeEnterButton::OnButtonClick() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::GameMode_RequestEnterGameMode, m_gameModeEnum);
}

}  // namespace gridlane
