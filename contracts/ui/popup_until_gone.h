// Opens a popup for code that must go on when the popup is gone.
#pragma once

#include <functional>
#include <string>

#include "engine/core/param.h"

namespace gridlane {

/// What becomes of a popup while another one of its name is open.
enum class IfAlreadyOpen : uint8_t {
    GoOn,  // it isn't opened, and its opener goes on at once
    Wait,  // it is opened afterwards: for a message that the player must have read before the game goes on. If somebody
           // else plays by then, its opener goes on.
    Insist,  // the same, and it is opened again if a change of screens has removed it unread
};

/// `ended` is called exactly once, whether the popup was closed, removed by a switch of screens (but see Insist), or
/// never opened.
void OpenPopupUntilGone(const std::string& name, const Param& parameter, std::function<void()> ended,
                        IfAlreadyOpen taken = IfAlreadyOpen::GoOn);

}  // namespace gridlane
