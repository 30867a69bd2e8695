// Signs texts, so that only somebody who has the key can have written them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// A key of random bytes that nobody can guess, even if a test has set the seed of the random numbers.
std::string NewSigningKey();
/// The signed text: the text itself, a point, and its signature in base64.
std::string Signed(std::string_view text, std::string_view key);
/// The text without its signature; no result when it wasn't signed with this key.
std::optional<std::string> WithoutSignature(std::string_view signedText, std::string_view key);

}  // namespace gridlane
