// The report of a screen about popups that have precedence over the maker's messages.
#pragma once

#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(PopupState, int, WontDisplay, WaitingToDisplay, WaitingToClose, HasDisplayed)

/// The parameter of Interstitials_ReportOptionalPopupStatus. Messages wait while one of these popups may still come or
/// is open.
struct PopupStateReport {
    std::string PopupName{};
    gridlane::PopupState PopupState{};
};

}  // namespace gridlane
