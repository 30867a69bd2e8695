// A message that the player is to read before the game goes on.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/routine.h"

namespace gridlane {

/// Opens the message and waits until it is gone. A switch of screens closes popups without running their closing
/// action, so this waits until that action is destroyed, whether it has run or not. While another popup of that name is
/// open, the message waits for its turn.
///
///     AWAIT(UntilRead(m_screenManager, "MessagePopup", text));
inline Routine UntilRead(Use<IScreenManager> screens, std::string popupName, std::string text) {
    auto hasOpened = std::make_shared<bool>(false);
    while (!*hasOpened) {
        screens->OpenPopup(popupName, text, [hasOpened](PopupBase&) { *hasOpened = true; }, [hasOpened] {});
        AWAIT(NextFrame);
        AWAIT(Until([&hasOpened] { return hasOpened.use_count() == 1; }));
    }
}

}  // namespace gridlane
