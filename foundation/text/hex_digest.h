// Fingerprints of a text, in lower-case hexadecimal digits.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

std::string Sha256Hex(std::string_view text);
/// For formats that ask for it: it protects nothing.
std::string Md5Hex(std::string_view text);

}  // namespace gridlane
