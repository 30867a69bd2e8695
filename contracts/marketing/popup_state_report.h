// What screens say of popups that come before the campaign messages.
#pragma once

#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(PopupState, int, WontDisplay, WaitingToDisplay, WaitingToClose, HasDisplayed)

/// Interstitials_ReportOptionalPopupStatus. Messages wait while one of these popups may still come or is open.
struct PopupStateReport {
    std::string PopupName{};
    gridlane::PopupState PopupState{};
};

}  // namespace gridlane
