// Chooses the language of the few texts that the server sends in words and not as keys: the names of ladders, events
// and tabs.
#pragma once

#include <string>

namespace gridlane {

class ServerPlayer;

/// Returns the text in the language of the player's last login; in English if the server doesn't speak that language.
const std::string& InLanguageOf(ServerPlayer& player, const std::string& english, const std::string& german);

}  // namespace gridlane
