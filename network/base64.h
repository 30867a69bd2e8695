// Standard base64 without line breaks. The closing "=" may be missing when reading.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

std::string ToBase64(std::string_view bytes);
/// The bytes; no result for a text that is no base64.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace gridlane
