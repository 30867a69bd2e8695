#pragma once

#include <string>
#include <string_view>

namespace gridlane {

/// Compresses the bytes to one gzip stream.
std::string GZip(std::string_view raw);
/// The text in a gzip stream: UTF-8, or the encoding that its byte-order mark names. Raises std::runtime_error for
/// anything else.
std::string GunZip(std::string_view data);

}  // namespace gridlane
