// Popups and dialogs that come without the player asking for them, and the tap that gets rid of each.
#pragma once

#include <string>

namespace gridlane {

/// What to tap there; null for a place that only comes when it is asked for.
const char* WayToDecline(const std::string& place);

}  // namespace gridlane
