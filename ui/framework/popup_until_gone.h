// Opens a popup for code that must continue when the popup is gone.
#pragma once

#include <functional>
#include <string>

#include "engine/core/param.h"

namespace gridlane {

/// `ended` is called exactly once, whether the popup was closed, removed by a switch of screens, or never opened.
void OpenPopupUntilGone(const std::string& name, const Param& parameter, std::function<void()> ended);

}  // namespace gridlane
