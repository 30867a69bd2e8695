// How the stand-ins for the social providers show the game server who has signed in.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// The person's id at the provider ("facebook"), signed. The key is in the environment variable GRIDLANE_SIGN_IN_KEY.
/// If it isn't set, the program makes a key, which the programs that it starts inherit: so the local server has the
/// same key as the game.
std::string NewSignInToken(std::string_view socialType, std::string_view id);
/// The id in a token; no result when it wasn't made with this key for this provider.
std::optional<std::string> CheckSignInToken(std::string_view socialType, std::string_view token);

}  // namespace gridlane
