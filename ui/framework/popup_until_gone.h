// A popup after which something must go on.
#pragma once

#include <functional>
#include <string>

#include "engine/core/param.h"

namespace gridlane {

/// `ended` is called once, however the popup goes: closed, swept away by a switch of screens, or never opened.
void OpenPopupUntilGone(const std::string& name, const Param& parameter, std::function<void()> ended);

}  // namespace gridlane
