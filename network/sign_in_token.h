// How the stand-ins for the social providers show the game server who has signed in.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// The person's id at the provider ("facebook"), signed. The key is the environment variable GRIDLANE_SIGN_IN_KEY. A
/// program that finds none makes one up, which the programs that it starts inherit: so the local server has the game's.
std::string NewSignInToken(std::string_view socialType, std::string_view id);
/// The id; none for a token that wasn't made with this key for this provider.
std::optional<std::string> CheckSignInToken(std::string_view socialType, std::string_view token);

}  // namespace gridlane
