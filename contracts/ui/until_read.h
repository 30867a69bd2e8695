// A message that the player is to read before the game goes on.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/routine.h"

namespace gridlane {

/// Opens it and waits until it is gone. A switch of screens sweeps it away without its closing action, and it may not
/// even open: so this waits for the end of that action, whether it has run or not.
///
///     AWAIT(UntilRead(*m_screenManager, "MessagePopup", text));
inline Wait UntilRead(IScreenManager& screens, const std::string& popupName, const std::string& text) {
    auto action = std::make_shared<bool>();
    screens.OpenPopup(popupName, text, nullptr, [action] {});
    return Until([action = std::move(action)] { return action.use_count() == 1; });
}

}  // namespace gridlane
