// Logs the steps of the game's start, each with its time.
#pragma once

#include <string_view>

namespace gridlane {

/// Writes a line such as "0.412: Boot - game awake.", with the seconds since the program started.
void LogBoot(std::string_view step);

}  // namespace gridlane
