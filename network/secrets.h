// Keeps tokens out of the log.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

/// A request or an answer as it may be written to the log: without the values of the keys that hold tokens.
std::string WithoutSecrets(std::string_view json);

}  // namespace gridlane
