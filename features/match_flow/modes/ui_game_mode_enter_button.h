// A button that leads into a game mode.
#pragma once

#include "platform/variables/game_mode_enum.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIGameModeEnterButton : public UIElement {
    DESCRIBE(UIGameModeEnterButton, UIElement, m_gameModeEnum, OnButtonClick)
public:
    void OnButtonClick();

private:
    std::shared_ptr<GameModeEnum> m_gameModeEnum;
};

}  // namespace gridlane
