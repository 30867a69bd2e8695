// The steps of the start, with the time that each was reached.
#pragma once

#include <string_view>

namespace gridlane {

/// "0.412: Boot - game awake." in seconds since the program started.
void LogBoot(std::string_view step);

}  // namespace gridlane
