// Texts that only who has the key can have written.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// Random bytes that nobody can guess, whatever the seed of a test.
std::string NewSigningKey();
/// The text, a point, and its signature in base64.
std::string Signed(std::string_view text, std::string_view key);
/// None when it wasn't signed with this key.
std::optional<std::string> WithoutSignature(std::string_view signedText, std::string_view key);

}  // namespace gridlane
