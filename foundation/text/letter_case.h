// Upper and lower case in every script, the same whatever the player's language.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
/// The text as people type it whose keyboard lacks the accents: "Coupe" for "Coupé".
std::string WithoutAccents(std::string_view text);

}  // namespace gridlane
