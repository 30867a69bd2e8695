#pragma once

#include <string>
#include <string_view>

namespace gridlane {

/// The bytes as one gzip stream.
std::string GZip(std::string_view raw);
/// The text of a gzip stream: UTF-8, or what a byte-order mark names. Raises std::runtime_error for anything else.
std::string GunZip(std::string_view data);

}  // namespace gridlane
