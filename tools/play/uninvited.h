// Popups and dialogs that come without the player asking for them, and the tap that gets rid of each.
#pragma once

#include <string>

namespace gridlane {

/// The name of what to tap to get rid of it; null for a place that appears only if the player asks for it.
const char* WayToDecline(const std::string& place);

}  // namespace gridlane
