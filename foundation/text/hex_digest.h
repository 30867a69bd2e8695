// Fingerprints of a text, in lower-case hexadecimal digits.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

std::string Sha256Hex(std::string_view text);
/// Only for formats that ask for MD5: it protects nothing.
std::string Md5Hex(std::string_view text);

}  // namespace gridlane
