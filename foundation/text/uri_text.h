// Texts inside addresses.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

/// Writes everything but letters, digits, "-", "_", "." and "~" as %XX, so that the text can stand anywhere in an
/// address.
std::string EscapeUriText(std::string_view text);
std::string UnescapeUriText(std::string_view text);

}  // namespace gridlane
